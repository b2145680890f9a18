// The control channel: what tests and play scripts change from outside.
#include <algorithm>
#include <sstream>

#include "base/JsonRead.h"
#include "standin/GameServer.h"
#include "standin/world/Activities.h"
#include "standin/world/Clans.h"
#include "standin/world/Seasons.h"

namespace {

/// None for arguments that a command doesn't understand.
using Output = std::optional<std::string>;

int numberIn(const std::string& text) {
    return std::atoi(text.c_str());
}

/// Inside a season the player has its army, and the own currencies.
Json::Value infoInPlay(Player& player, const Clock& clock) {
    const SeasonPart& season = player.record<SeasonPart>();
    // In a season the army's info is taken instead of the player's, but the currencies then come
    // from the player in both cases.
    Json::Value info = (season.inside ? *season.army : player).info(clock);
    player.tellCurrencies(info);
    return info;
}

void expel(World& world, const std::string& userName) {
    const int member = world.accountNamed(userName).markCode;
    Clan* const clan = findClan(world, member);
    // A leader can't be thrown out, nor somebody without a clan. The exception becomes status 400
    // on the control channel.
    if (!clan || jobIn(*clan, member) == ClanJobs::Leader)
        throw std::runtime_error("nobody can expel " + userName);
    dropMember(*clan, member);
}

}  // namespace

struct GameServer::Command {
    std::string_view name;
    // A plain function pointer, so the lambdas can't capture; all they need comes as arguments. An
    // empty optional makes control throw, while an empty text is a success with nothing to tell.
    Output (*run)(GameServer& server, const std::string& value, std::istream& more);
    // If set, the line goes into the journal and is carried out again at the next start.
    bool changesWorld = false;
};

// All of these run while control holds the mutex. They must use the members directly and not call
// misbehave, received or withWorld, which would lock it again.
const GameServer::Command GameServer::kCommands[] = {
    {"clock",
     [](GameServer& server, const std::string& value, std::istream&) -> Output {
         // The sign is required, so "-60" is not understood and the clock can't be set back. atoll
         // reads "+60" as 60.
         if (!value.starts_with('+')) return {};
         server.world_.clock.advance(std::atoll(value.c_str()));
         return "";
     },
     true},
    {"expel",
     [](GameServer& server, const std::string& value, std::istream&) -> Output {
         expel(server.world_, value);
         return "";
     },
     true},
    {"displace",
     [](GameServer& server, const std::string& value, std::istream&) -> Output {
         // The token that the client holds then fits no account, so checkedAccount refuses its
         // next signed request that needs one as logged out.
         server.world_.accountNamed(value).token = "elsewhere";
         return "";
     }},
    {"veteran",
     [](GameServer& server, const std::string& value, std::istream&) -> Output {
         if (value.empty()) return {};
         addVeteran(server.world_, value);
         return "";
     },
     true},
    {"invite",
     [](GameServer& server, const std::string& value, std::istream& more) -> Output {
         int warId = 0, type = 0;
         // Both numbers must be there, or the world stays as it was.
         if (!(more >> warId >> type)) return {};
         auto& wars = server.world_.accountNamed(value).player.record<Invitations>().wars;
         wars[warId] = static_cast<Invitations::WarType>(type);
         return "";
     },
     true},
    {"keep",
     [](GameServer& server, const std::string&, std::istream&) -> Output {
         // Only the PlayedWorld part of the world is copied. The line is noted so that a later
         // "rewind" finds the same state when the journal is done again.
         server.kept_ = server.world_;
         return "";
     },
     true},
    {"rewind",
     [](GameServer& server, const std::string&, std::istream&) -> Output {
         if (!server.kept_) return {};
         // Assigns that part alone and leaves the rest of the world as it is. The kept state
         // remains, so one can rewind to it repeatedly.
         static_cast<PlayedWorld&>(server.world_) = *server.kept_;
         return "";
     },
     true},
    {"seed",
     [](GameServer& server, const std::string& value, std::istream&) -> Output {
         if (value.empty()) return {};
         // Isn't noted. With a journal each noted entry seeds the chance afresh, so this holds
         // only until the next of them.
         server.world_.chance = Chance(static_cast<unsigned>(std::atoll(value.c_str())));
         return "";
     }},
    {"fault",
     [](GameServer& server, const std::string& value, std::istream& more) -> Output {
         // Splits at the first sign only: "NAME=refuse=5" gives the request NAME and the kind
         // "refuse=5", whose number Fault::parse reads.
         const size_t sign = value.find('=');
         if (sign == value.npos) return {};
         const std::string request = value.substr(0, sign), kind = value.substr(sign + 1);
         int times = 1;
         // At the end of the line this leaves the 1 as it is.
         more >> times;
         if (kind == "none")
             server.faults_.erase(request);
         else
             server.faults_.insert_or_assign(request, std::pair{Fault::parse(kind), times});
         return "";
     }},
    {"mishaps",
     [](GameServer& server, const std::string& value, std::istream& more) -> Output {
         int percent = 0;
         if (!(more >> percent)) return {};
         server.mishaps_ = {numberIn(value), percent};
         return "";
     }},
    {"received",
     [](GameServer& server, const std::string& value, std::istream&) -> Output {
         // Looked up with find, so that asking about a name doesn't add it.
         const auto count = server.received_.find(value);
         return std::to_string(count == server.received_.end() ? 0 : count->second);
     }},
    {"player",
     [](GameServer& server, const std::string& value, std::istream&) -> Output {
         const auto account = server.world_.accounts.find(numberIn(value));
         if (account == server.world_.accounts.end()) return {};
         return oneLineJson(infoInPlay(account->second.player, server.world_.clock));
     }},
    {"complaints",
     [](GameServer& server, const std::string&, std::istream&) -> Output {
         std::string lines;
         for (const std::string& complaint : server.complaints_) lines += complaint + '\n';
         return lines;
     }},
};

std::string GameServer::control(const std::string& line) {
    std::istringstream words(line);
    std::string name, value;
    // With a single word, as in "keep", the value stays empty. What follows the second word is
    // left in the stream for the command.
    words >> name >> value;
    const auto misunderstood = [&line] {
        return std::runtime_error("the stand-in doesn't understand: " + line);
    };
    const auto command = std::ranges::find(kCommands, name, &Command::name);
    // An unknown name is turned away before the journal is touched.
    if (command == std::end(kCommands)) throw misunderstood();

    const std::lock_guard lock(mutex_);
    // Comes after the lock, so that the line is written before the mutex is released. A null
    // journal makes it do nothing.
    const Journal::Writing writing(command->changesWorld ? journal_.get() : nullptr, world_,
                                   {.name = Journal::kControl, .fields = line});
    const Output output = command->run(*this, value, words);
    // Arguments that weren't understood leave through Writing's destructor, so the line of a
    // command that changes the world is noted as refused.
    if (!output) throw misunderstood();
    return *output;
}
