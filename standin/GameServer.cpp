/*
 * Answers the game's requests over HTTP from a world in memory. A request is counted, perhaps
 * given a fault, checked for client keys, signature and token, carried out, and its result signed.
 * One mutex guards the world and the bookkeeping, and handlers take it on the server's threads.
 * With a journal, the constructor first does all noted entries again with their old time, chance
 * and rules, and only then listens. Later no answer goes out while lines of the journal are still
 * unwritten.
 */
#include "standin/GameServer.h"

#include <algorithm>
#include <cmath>
#include <iostream>
#include <optional>
#include <sstream>

#include "base/JsonRead.h"
#include "base/JsonText.h"
#include "base/TeskMD5.h"
#include "engine/services/Base64.h"
#include "standin/world/Activities.h"
#include "standin/world/Clans.h"
#include "standin/world/Passwords.h"
#include "standin/world/Purchases.h"
#include "standin/world/Seasons.h"

namespace {

constexpr std::chrono::seconds kLate(3);
constexpr std::chrono::milliseconds kPollPause(250);

/// A request that no client of ours should send.
struct Complaint : Refusal {};

std::string written(const Json::Value& value) {
    // Built once, at the first call. Without indentation the text stays on one line, and the
    // signature is made over just these characters.
    static const Json::StreamWriterBuilder builder = [] {
        Json::StreamWriterBuilder settings;
        settings["indentation"] = "";
        settings["emitUTF8"] = true;
        return settings;
    }();
    return Json::writeString(builder, value);
}

/// The result with its signature at the end.
std::string signedReply(const Json::Value& result, bool rightly) {
    // The signature covers the result's text before "validate" is put in. {"a":1} is signed as it
    // stands and sent as {"result":{"a":1,"validate":"..."}}. An empty result, or one that is no
    // object, is signed as a lone "}" and sent with nothing but its signature.
    const std::string text = result.isObject() && !result.empty() ? written(result) : "}";
    const std::string signature = TeskMD5().ToMD5(rightly ? text : text + ' ');
    const std::string members = text.size() > 1 ? text.substr(0, text.size() - 1) + ',' : "{";
    return R"({"result":)" + members + R"("validate":")" + signature + "\"}}";
}

/// A field as it stands in the body; a text without its quotes.
std::string plain(const Json::Value& value, const std::string& body) {
    if (value.isString()) return value.asString();
    // The offsets point into the text that was parsed, so `body` must be that same text. A number
    // thus keeps its spelling: 1.50 isn't turned into 1.5, which would give another signature.
    const auto begin = static_cast<size_t>(value.getOffsetStart());
    return body.substr(begin, static_cast<size_t>(value.getOffsetLimit()) - begin);
}

bool is(std::optional<Fault> fault, Fault::Kind kind) {
    return fault && fault->kind == kind;
}

std::string refusalText(const Refusal& refusal) {
    // The error goes in as JSON since it may be an object as well as a text; see the refusal for a
    // lost login.
    return JsonText().add("code", refusal.code).addJson("error", written(refusal.error)).text();
}

void closeConnection(httplib::Response& response) {
    // Promises 100 bytes and gives up at the first call, so the client sees a broken transfer and
    // not an error status.
    response.set_content_provider(100, "application/json",
                                  [](size_t, size_t, httplib::DataSink&) { return false; });
}

void sendErrorPage(httplib::Response& response, int status) {
    response.status = status;
    response.set_content("<html><h1>" + std::to_string(status) + "</h1></html>", "text/html");
}

// Heartbeats aren't noted in the journal and don't make the server forget the last result.
constexpr const char* kHeartbeat = "heartbeatWA";

/// A result that comes again with nothing but heartbeats in between is a resend.
Json::Value carryOut(const std::string& name, const Request& request, const Call& call) {
    // Without an account there is nowhere to remember a result.
    if (!call.account || name == kHeartbeat) return request.answer(call);
    auto& last = call.account->lastResult;
    // The fields are compared without token and signature, which are gone by now. A resend gets
    // the earlier reply and the world isn't touched, so nothing is granted twice.
    if (request.isResult && last.fields == call.fields) return last.reply;
    // Cleared before answering: if the answer throws, no older result stays behind, and the same
    // fields sent again are tried afresh.
    last = {};
    Json::Value result = request.answer(call);
    if (request.isResult) last = {call.fields, result};
    return result;
}

/// What a request may know of its fields, and the journal tell.
void takeSecrets(Json::Value& fields) {
    // Must come after checkedAccount, which still needs both members.
    fields.removeMember("gameToken");
    fields.removeMember("validateCode");
    std::string userName, password;
    takeMember(userName, fields, "username");
    takeMember(password, fields, "password");
    if (fields.isMember("password"))
        fields["password"] = passwordDigest(engine::base64Decode(userName), engine::base64Decode(password));
}

/// Tells the player once how long it still takes, unless that is short.
class SlowStart {
public:
    explicit SlowStart(size_t steps) : steps_(steps) {}

    void countStep() {
        ++done_;
        const std::chrono::duration<double> taken = std::chrono::steady_clock::now() - begun_;
        // The time so far, scaled to the steps that are left: 3 seconds for 100 of 500 steps give
        // 3 * 400 / 100 = 12. As the step is counted first, the divisor is at least 1; no more
        // than `steps_` calls may come, or the unsigned difference wraps.
        const auto left = taken * static_cast<double>(steps_ - done_) / static_cast<double>(done_);
        if (isTold_ || taken < kUnnoticed || left < kUnnoticed) return;
        isTold_ = true;
        std::cerr << "Much was played so far. Recalling it takes about " << std::ceil(left.count())
                  << " more seconds.\n";
    }

private:
    static constexpr std::chrono::seconds kUnnoticed{2};

    // Runs from construction, so the object should be made just before the work begins.
    const std::chrono::steady_clock::time_point begun_ = std::chrono::steady_clock::now();
    size_t steps_, done_ = 0;
    bool isTold_ = false;
};

Tables firstTables(const std::string& dataFolder, Journal* journal) {
    const Tables::Texts today = Tables::textsIn(dataFolder);
    // With a journal the world starts with the tables its first entries were played by; entries
    // with changed tables replace them on the way.
    return Tables(journal ? journal->noteTables(today) : today);
}

Clock heldAt(Clock clock, const Journal* journal) {
    // The world is built at the time the journal began. The clock stays held until doAgain has
    // gone through all entries.
    if (journal) clock.hold(journal->beginning());
    return clock;
}

Requests allRequests() {
    Requests all;
    for (const auto& family : {
             accountRequests,    sessionRequests,   campaignRequests,     modeRequests,
             countryRequests,    eliteArmyRequests, scenarioRequests,     stageLadderRequests,
             heroRequests,       seasonRequests,    seasonRewardRequests, warEntryRequests,
             warResultRequests,  equipmentRequests, expeditionRequests,   trialRequests,
             rankingRequests,    arenaRequests,     clanRequests,         clanWorkRequests,
             clanBattleRequests, militaryRequests,  mailRequests,         orderRequests,
             benefitRequests,    itemRequests,      shopRequests,         drawRequests,
             activityRequests,   calendarRequests,  cityArenaRequests,
         })
        all.merge(family());
    // Comes after the loop since it is to see the requests of all families.
    countTowardsClanTasks(all);
    return all;
}

}  // namespace

GameServer::GameServer(const std::string& dataFolder, int wantedPort, Clock clock,
                       std::unique_ptr<Journal> journal)
    : world_(firstTables(dataFolder, journal.get()), heldAt(clock, journal.get())),
      requests_(allRequests()),
      server_(std::make_unique<httplib::Server>(), wantedPort) {
    // `journal_` is still null while the past is done again, so control and hearOfPayment, which
    // are used for it, don't note the old entries a second time.
    if (journal) {
        doAgain(*journal);
        journal_ = std::move(journal);
    }
    // Comes last, so that no request meets a world that is only half recalled.
    listen();
}

void GameServer::listen() {
    server_->Post("/control", [this](const httplib::Request& request, httplib::Response& response) {
        try {
            response.set_content(control(request.body), "text/plain");
        } catch (const std::runtime_error& mistake) {
            response.status = 400;
            response.set_content(mistake.what(), "text/plain");
        }
    });
    server_->Post("/payNotice", [this](const httplib::Request& request, httplib::Response& response) {
        // hearOfPayment takes the mutex itself, so it must have returned before the lock below; a
        // std::mutex can't be locked twice by one thread.
        response.status = hearOfPayment(request.body) ? 200 : 404;
        const std::lock_guard lock(mutex_);
        if (!remembersAll()) closeConnection(response);  // then the service tells it again
    });
    // Matches every path, and httplib takes the first pattern that fits, so the two routes above
    // must be registered before it.
    server_->Post("/(.*)", [this](const httplib::Request& request, httplib::Response& response) {
        respond(request, response);
    });
    server_.start();
}

void GameServer::handle(const std::string& name, Request request) {
    const std::lock_guard lock(mutex_);
    requests_[name] = std::move(request);
}

void GameServer::misbehave(const std::string& name, Fault fault, int times) {
    const std::lock_guard lock(mutex_);
    // Replaces an earlier fault for that name along with what was left of its count.
    faults_.insert_or_assign(name, std::pair{fault, times});
}

int GameServer::received(const std::string& name) const {
    const std::lock_guard lock(mutex_);
    const auto count = received_.find(name);
    return count == received_.end() ? 0 : count->second;
}

/// What a payment service posts.
bool GameServer::hearOfPayment(const std::string& body) {
    Json::Value notice;
    readJson(body, notice);
    std::string order, token;
    takeMember(order, notice, "order");
    takeMember(token, notice, "token");
    const std::lock_guard lock(mutex_);
    // Declared after the lock, so it is destroyed first and the line is written while the mutex is
    // still held. The body is noted as it came, since doAgain hands it to this method again.
    const Journal::Writing writing(journal_.get(), world_, {.name = Journal::kPayNotice, .fields = body});
    return takePaymentNotice(world_, order, token);
}

void GameServer::respond(const httplib::Request& request, httplib::Response& response) {
    const std::string name = request.matches[1];
    std::optional<Fault> fault;
    Reply reply;
    {
        // Held only in this block; the pauses further down mustn't keep other requests waiting.
        const std::lock_guard lock(mutex_);
        // While older lines can't be written, nothing new is carried out.
        if (!remembersAll()) return closeConnection(response);
        // Counted before any fault, so spoilt requests count too. The count also goes into the
        // draw of a mishap, which is why the same request sent again may fare otherwise.
        ++received_[name];
        if (const auto found = faults_.find(name); found != faults_.end()) {
            fault = found->second.first;
            // A fault for 2 times goes to 1 at the first request and is erased at the second. It
            // was copied before, as erasing destroys it.
            if (--found->second.second <= 0) faults_.erase(found);
        } else if ((fault = mishaps_.faultOf(name, received_[name]))) {
            // Such a line holds what the control command "fault" takes, for example
            // NAME=garble=42.
            std::cerr << "mishap: " + name + '=' + fault->text() + '\n';
        }
        // These two faults return before the request is carried out, so the world stays as it was.
        if (is(fault, Fault::CloseConnection)) return closeConnection(response);
        if (is(fault, Fault::UnknownRequest)) return sendErrorPage(response, 404);
        reply = answer(name, request, fault);
        // The request may have changed the world, but its line isn't in the file yet, so the
        // client mustn't hear of success.
        if (!remembersAll()) return closeConnection(response);
    }
    // Here the world has changed already; a client that asks again with the same fields can get
    // the remembered reply.
    if (is(fault, Fault::LoseAnswer)) return closeConnection(response);
    if (is(fault, Fault::BadGateway)) return sendErrorPage(response, 502);
    if (reply.isHeld) std::this_thread::sleep_for(kPollPause);
    if (is(fault, Fault::AnswerLate)) std::this_thread::sleep_for(kLate);
    // Half of the text lacks its closing braces and can't be parsed.
    if (is(fault, Fault::BreakJson)) reply.body.resize(reply.body.size() / 2);
    response.status = reply.status;
    response.set_content(reply.body, "application/json");
}

GameServer::Reply GameServer::answer(const std::string& name, const httplib::Request& sent,
                                     std::optional<Fault> fault) {
    try {
        const Json::Value& servers = world_.tables.rows("fenfu");
        if (std::ranges::none_of(servers, [&](const Json::Value& server) {
                return server["appId"] == sent.get_header_value("X-LC-Id") &&
                       server["appkey"] == sent.get_header_value("X-LC-Key");
            })) {
            // The same refusal in two forms: as a Complaint it is also listed for the control
            // channel. Once the server list was garbled on purpose, wrong keys may stem from that,
            // so they are only refused.
            const Refusal refusal{403, "unknown client", 403};
            if (garbledServerKeys_) throw refusal;
            throw Complaint{refusal};
        }
        const auto request = requests_.find(name);
        if (request == requests_.end()) throw Complaint{{404, "unknown request", 404}};
        Json::Value fields;
        if (!readJson(sent.body, fields) || !fields.isObject())
            throw Complaint{{400, "the body is no object"}};
        Account* const account = checkedAccount(request->second, fields, sent.body);
        // Comes after the signature check, so a wrongly signed request is still a complaint, and
        // before the journal's entry, so nothing is noted or carried out. Without a number of its
        // own the fault gives Errors::Failed.
        if (is(fault, Fault::Refuse))
            throw Refusal{fault->number != 0 ? fault->number : Errors::Failed, "refused"};
        takeSecrets(fields);
        // Even a request that only reads or is refused draws chance and begins records.
        const bool isWritten = request->second.signedFields && name != kHeartbeat;
        // Opened after the checks, so complaints don't get into the journal, and after
        // takeSecrets, so neither token nor signature does. If carryOut throws, the destructor
        // notes the entry as refused.
        const Journal::Writing writing(isWritten ? journal_.get() : nullptr, world_,
                                       {name, account ? account->markCode : 0, fields});
        const Call call{fields, "http://" + sent.get_header_value("Host") + '/', world_, account};
        Json::Value result = carryOut(name, request->second, call);
        // Only the copy on its way out is spoilt. The account's last result was stored in carryOut
        // and stays whole, so a resend can still get the right one.
        if (is(fault, Fault::Empty)) result = {};
        if (is(fault, Fault::Garble)) result = garbled(std::move(result), fault->number);
        // Once set it stays set, as the client may keep the garbled keys.
        garbledServerKeys_ |= is(fault, Fault::Garble) && name == "getServerList";
        // Status 0 of a polled request makes respond pause a little before answering, unless the
        // clock is stopped.
        return {200, signedReply(result, !is(fault, Fault::SignWrongly)),
                request->second.isPolled && memberOf(result, "status") == 0 && !world_.clock.isStopped()};
    } catch (const Complaint& complaint) {
        // Caught before Refusal, its base, which would otherwise take it and leave it off the
        // list.
        complaints_.push_back(name + ": " + complaint.error.asString());
        return {complaint.status, refusalText(complaint)};
    } catch (const Refusal& refusal) {
        return {refusal.status, refusalText(refusal)};
    } catch (const Json::Exception& mistake) {  // a field of the wrong type
        return {400, JsonText().add("code", 400).add("error", mistake.what()).text()};
    }
}

/// Refuses a wrong signature and a token that nobody has.
Account* GameServer::checkedAccount(const Request& request, const Json::Value& fields,
                                    const std::string& body) {
    // A request without a list of signed fields is neither checked nor tied to an account.
    if (!request.signedFields) return nullptr;
    std::istringstream names(request.signedFields);
    std::string query;
    bool needsToken = false;
    for (std::string name; names >> name;) {
        // A question mark in the list marks a field that may be missing. The list "a b? c" with no
        // b in the body gives the query "a=1&c=2"; the order is that of the list, not of the body.
        const bool mayBeMissing = name.back() == '?';
        if (mayBeMissing) name.pop_back();
        if (!fields.isMember(name)) {
            if (mayBeMissing) continue;
            throw Complaint{{400, "no field " + name}};
        }
        needsToken = needsToken || name == "gameToken";
        query += (query.empty() ? "" : "&") + name + '=' + plain(fields[name], body);
    }
    // The signature is the MD5 of that query and is compared before the token is looked up.
    if (fields["validateCode"] != TeskMD5().ToMD5(query)) throw Complaint{{403, "wrong signature", 403}};
    if (!needsToken) return nullptr;
    const auto owner = std::ranges::find_if(world_.accounts, [&](const auto& entry) {
        // An account with an empty token is passed over, or an empty token in a request would
        // match it.
        return !entry.second.token.empty() && fields["gameToken"] == entry.second.token;
    });
    if (owner == world_.accounts.end()) {
        // Before play has begun a plain text will do; later the refusal carries an object with a
        // message for the player.
        if (request.isFromStart) throw Refusal{Errors::LoggedOut, "not logged in"};
        Json::Value leadsToTheStart;
        leadsToTheStart["error"] = "登录已失效，此账号可能已在别处登录。\n若要继续，请重新启动游戏。";
        leadsToTheStart["isOpen"] = 1;
        throw Refusal{Errors::LoggedOut, leadsToTheStart};
    }
    return &owner->second;
}

void GameServer::doAgain(const Journal& journal) {
    int changed = 0;
    SlowStart slowStart(journal.past().size());
    for (const Journal::Entry& entry : journal.past()) {
        // Entries that end otherwise are only counted, and the replay goes on. Journal::Outdated
        // isn't caught here and ends the start.
        changed += int{!doAgain(entry)};
        slowStart.countStep();
    }
    world_.clock.release();
    // Each entry set its own rules; from now on the newest hold.
    world_.rules = Rules::Newest;
    world_.notice = "本服仅供试玩，战绩与宝物都存在这台机器上，重启后依旧。";
    if (changed == 0) return;
    std::cerr << "By this version's rules " << changed << " of the things done before end otherwise.\n";
    world_.notice += "新版本的规则有所改动，从前的一些收获或与记忆不同。";
}

/// Whether it was granted or refused as it was the first time, which another version's rules may change.
bool GameServer::doAgain(const Journal::Entry& entry) {
    // An entry with tables has nothing to carry out and ends here, before its time, seed or name
    // is looked at.
    if (const Tables::Texts tables = Journal::tablesOf(entry); !tables.empty()) {
        world_.tables.change(tables);
        return true;
    }
    // The same time and seed that the entry's Writing had set, so the request sees the same clock
    // and draws the same chance.
    world_.clock.hold(entry.time);
    world_.chance = Chance(entry.seed);
    world_.rules = entry.rules;
    const auto request = requests_.find(entry.name);
    const auto account = world_.accounts.find(entry.markCode);
    const bool isRequest = entry.name != Journal::kControl && entry.name != Journal::kPayNotice;
    // Thrown outside the try block below, so it isn't mistaken for a refusal.
    if (isRequest && request == requests_.end()) throw Journal::Outdated("unknown request " + entry.name);
    if (entry.markCode != 0 && account == world_.accounts.end())
        throw Journal::Outdated("unknown account " + std::to_string(entry.markCode));
    try {
        if (entry.name == Journal::kControl)
            control(entry.fields.asString());
        else if (entry.name == Journal::kPayNotice)
            hearOfPayment(entry.fields.asString());
        else if (request->second.onlyReads)
            account->second.lastResult = {};  // what comes after it is no resend
        else
            carryOut(entry.name, request->second,
                     {entry.fields, "", world_, entry.markCode != 0 ? &account->second : nullptr});
        // An entry that was refused then and succeeds now counts as changed, as does the reverse
        // in the handler below.
        return !entry.isRefused;
    } catch (...) {  // a Refusal is no std::exception
        return entry.isRefused;
    }
}
