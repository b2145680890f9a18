// All that outlives a request.
#pragma once
#include <algorithm>
#include <map>
#include <string>
#include <vector>

#include "standin/world/Chance.h"
#include "standin/world/Clock.h"
#include "standin/world/Player.h"

struct Account {
    Account(int code, const Tables& tables) : markCode(code), player(tables) {}

    std::string userName, passwordDigest;  // empty for a guest
    std::string openId;
    std::string token;  // while logged in
    int markCode;
    bool hasRealName = true;
    bool closesAtResult = false;     // as the real server closes the account of a cheat
    std::vector<int> recentServers;  // the last one first
    /// The last battle result, as long as the client may send it again.
    struct {
        Json::Value fields, reply;
    } lastResult;
    Player player;
};

struct Clan : Records {
    int id = 0;
    std::string name;
    std::vector<int> members;  // mark codes, the leader first
};

/// What changes through play.
struct PlayedWorld : Records {
    Chance chance;
    std::map<int, Account> accounts;  // by mark code; those of the cast too
    std::vector<int> cast;            // mark codes of the invented players, from weak to strong
    std::map<int, Clan> clans;        // by id
};

/// What was done before a change of the rules is done again by those of its time, so that nobody loses by it.
enum class Rules {
    Timeless,     // offers, signing in and seasons knew neither days nor months
    HighBoard,    // nobody could come first on the board of a season's boss
    BareMirror,   // the mirror war paid by its chests alone
    AlliesAtWar,  // members of a clan could attack each other's strongholds
    HollowGifts,  // some of what was promised, bought or earned brought nothing
    FarDates,     // what was dated while this machine's clock was ahead waited for its date
    CostlyBlows,  // a score race took points for enemies felled within one round
    HastyDates,   // the clock counted as right on a day on which it went back
    Newest        // after a change, what was the newest gets a name above
};

struct World : PlayedWorld {
    /// With the cast and the accounts that can be played.
    explicit World(Tables first, Clock start = {});

    Account& addAccount();
    /// Throws std::runtime_error for a user name that nobody has.
    Account& accountNamed(const std::string& userName);
    /// Whether this machine's clock counts as right: from the next later day on after it went back.
    bool knowsDate() const { return rules <= Rules::HastyDates || !clock.wentBack(); }
    /// Gives the date that counts instead of one that was noted while the clock was ahead, and corrects it
    /// once the clock counts as right.
    template <class Date>
    Date bringBack(Date& date, Date latest) const {
        if (date <= latest || rules <= Rules::FarDates) return date;
        if (knowsDate()) date = latest;
        return latest;
    }
    /// The one that counts. The hasty rules took what was noted.
    int firstDayOf(const Player& player) const {
        const int latest = clock.day() - player.pastDays;
        return rules <= Rules::HastyDates ? player.firstDay : std::min(player.firstDay, latest);
    }

    Tables tables;
    Clock clock;
    Rules rules = Rules::Newest;
    std::string notice = "本服仅供试玩，重启后一切从头，战绩与宝物均不保留。";

private:
    int nextMarkCode_ = 10001;
};

/// Invents the players and clans that fill every ranking, arena, city and clan. Nobody can log in as them.
void addCast(World& world);
/// Adds the accounts that the README names.
void addKnownAccounts(World& world);
/// Adds one more like laojiang; the name is also its password and that of its role.
void addVeteran(World& world, const std::string& name);
