/*
 * Turns a reported battle into changes of the player's record and the reply that tells them.
 * settle takes what was used up and then runs a Settling through its steps, which share the goods,
 * the script's goods, the changed heroes and the reply. Their order is fixed: booking the win
 * fills what the later steps train, tell and pay. First rewards are found by comparing the
 * player's progress before and after the win, so they must be looked up around the moment it is
 * noted. A defeat only tells the currencies.
 */
#include "standin/requests/Settlement.h"

#include <algorithm>

#include "model/state/WarCodes.h"

namespace {

// warOfCode decides under which war a code is kept, so reading and writing must both come through
// here to meet in the same set. A set that isn't there yet is created empty.
std::set<int>& codesWith(WarProgress& progress, const War& war, int code) {
    return progress.codes[warOfCode(war.row["warid"].asInt(), code)];
}

// The client names goods by their netId, which is matched against the holdings. The count is held
// between 0 and what is there: of 3 held, a report of 5 takes 3 and one of -2 takes nothing.
void takeConsumed(Player& player, const Json::Value& consumed) {
    for (const Json::Value& used : consumed)
        for (const auto& [goodsId, holding] : player.holdings)
            if (used["id"] == holding.netId)
                player.pay({{goodsId, std::clamp(used["count"].asInt(), 0, holding.count)}});
}

/// The rows of "net_nwar_good" that a player has earned by now, in the table's order: by stars, by a script
/// code or by any win.
std::vector<const Json::Value*> earnedRows(const Tables& tables, const War& war, WarProgress& progress) {
    // These point into the table instead of copying rows, and bookWin relies on that: it tells the
    // rows of its two lists apart by address.
    std::vector<const Json::Value*> earned;
    // A war never won has earned nothing, so its first win makes every row it fulfils a new one.
    const auto standing = progress.won.find(war.id);
    if (standing == progress.won.end()) return earned;
    for (const Json::Value& row : tables.rows("net_nwar_good")) {
        if (row["warid"] != war.id) continue;
        // A positive "star" decides alone: a row with 3 isn't earned while the war stands at 2.
        // Without stars, a code of 0 asks for any win and another code must have been set.
        const int star = row["star"].asInt(), code = row["variable"].asInt();
        if (star > 0 ? standing->second.star >= star
                     : code == 0 || codesWith(progress, war, code).contains(code))
            earned.push_back(&row);
    }
    return earned;
}

/// Wars without rows in "net_nwar_good" pay those of "net_war_good" for the first win.
Goods firstLoot(const Tables& tables, const War& war) {
    Goods goods;
    if (!tables.row("net_nwar_good", "warid", war.id).isNull()) return goods;
    for (const Json::Value& row : tables.rows("net_war_good"))
        if (row["warid"] == war.id) goods[row["good_id"].asInt()] += row["van"].asInt();
    return goods;
}

/// The rows of "net_story_goods" whose code a victory sets for the first time.
std::vector<const Json::Value*> newStoryRewards(const Tables& tables, const Victory& victory,
                                                WarProgress& progress) {
    std::vector<const Json::Value*> rows;
    for (const Json::Value& row : tables.rows("net_story_goods")) {
        const int code = row["variable"].asInt();
        if (row["warid"] == victory.war.id &&
            std::count(victory.codes.begin(), victory.codes.end(), code) > 0 &&
            !codesWith(progress, victory.war, code).contains(code))
            rows.push_back(&row);
    }
    return rows;
}

void openSequels(const War& war, WarProgress& progress, Json::Value& result) {
    if (war.mode != BattleModes::Scenario) return;
    // Only a plot that is newly inserted is told, so winning the same war again doesn't announce
    // its sequels twice.
    for (const int next : numbersOf(war.row["reach"]))
        if (next > 0 && progress.plots[war.mapId].insert(next).second) result["openWarID"].append(next);
}

}  // namespace

// A level below 1 is raised to 1. If no weapon fits, the hero still joins and "heroGoods" is left
// alone.
bool enlist(Player& player, int heroId, int level, Json::Value& result) {
    if (!player.addHero(heroId, std::max(level, 1))) return false;
    if (const int weapon = player.fittingItem(heroId, Player::Slot::Weapon, 0))
        result["heroGoods"].append(player.wear(heroId, weapon).json());
    return true;
}

War warOf(const Call& call) {
    const std::optional<War> war = findWar(call.world.tables, call.number("warID"));
    if (!war) throw Refusal{Errors::NotOpen, "no such war"};
    return *war;
}

namespace {

/// A victory while its reply is made. Goods that the war's script brings are listed apart.
struct Settling {
    const Call& call;
    const Victory& victory;
    Player& player = call.player();
    // Members are set up in the order of their declaration, so this must stay below player, and
    // player below call.
    WarProgress& progress = player.record<WarProgress>();
    Goods goods{}, scriptGoods{};
    std::set<int> changedHeroes{};
    Json::Value result{};

    // A hero who is there already is paid out as souls among the script's goods instead.
    void recruit(int heroId) {
        if (enlist(player, heroId, victory.war.row["enemy_lv"].asInt(), result))
            changedHeroes.insert(heroId);
        else
            addTo(scriptGoods, player.soulsOf(heroId));
    }

    void bookWin() {
        const Tables& tables = call.world.tables;
        const War& war = victory.war;
        // Under rules up to BareMirror a mirror war brings no spoils of its own, and the goods
        // start empty.
        if (war.mode != BattleModes::Mirror || call.world.rules > Rules::BareMirror) goods = war.spoils();
        // Must come before addWin, after which the war would count as won and its first loot would
        // be lost.
        if (!progress.won.contains(war.id)) addTo(goods, firstLoot(tables, war));
        // Both lists are taken before the win and its codes are noted. Taken later, they would
        // already contain what this win brings, and nothing would look new.
        const auto earnedBefore = earnedRows(tables, war, progress);
        const auto storyRewards = newStoryRewards(tables, victory, progress);
        progress.addWin(war, victory.star, victory.score, call.world.clock);
        for (const Json::Value& code : victory.codes)
            codesWith(progress, war, code.asInt()).insert(code.asInt());

        // Only the difference is paid: if rows ask for 1, 2 and 3 stars and the war rises from 1
        // to 3, the rows for 2 and 3 are taken.
        for (const Json::Value* row : earnedRows(tables, war, progress))
            if (std::ranges::count(earnedBefore, row) == 0) takeEarned(*row);
        for (const Json::Value* row : storyRewards) {
            addTo(scriptGoods, goodsOf((*row)["good_id"]));
            for (const int heroId : numbersOf((*row)["hid"])) recruit(heroId);
        }
    }

    void takeEarned(const Json::Value& row) {
        // A row with a hero gives the hero alone; its goods aren't read.
        if (const int heroId = row["hid"].asInt(); heroId != 0) return recruit(heroId);
        (row["variable"] == 0 ? goods : scriptGoods)[row["good_id"].asInt()] += row["num"].asInt();
    }

    void trainHeroes() {
        std::set<int> fought;
        // Ids of heroes the player doesn't have are dropped, and one reported twice is trained
        // once.
        for (const Json::Value& id : victory.heroes)
            if (player.heroes.contains(id.asInt())) fought.insert(id.asInt());
        // There those whom the lord leaves behind come to his help.
        if (victory.war.id == WarProgress::kWarOfGuide)
            for (const auto& [heroId, hero] : player.heroes) fought.insert(heroId);
        for (const int heroId : fought) player.gainExp(heroId, victory.war.exp());
        // The merge moves entries out of fought, so the experience has to be given before it. The
        // records are told afterwards and show it. Recruits who didn't fight are told without
        // having gained any.
        changedHeroes.merge(fought);
        for (const int heroId : changedHeroes) result["hero"].append(player.heroRecord(heroId));
        result["hasExp"] = victory.war.exp() > 0;
    }

    /// What the client tells in a line of its own: the war's gold, or all of a war without any. The elite
    /// army's result has no such line.
    int goldOfLine() {
        const int ownGold = victory.war.row["gold"].asInt();
        return ownGold != 0 || victory.war.mode == BattleModes::EliteArmy ? ownGold : goods[kGold];
    }

    // The consumables are listed last, after every grant, so that their counts are the final ones.
    void payGoods() {
        result["scriptGoods"] = player.grant(scriptGoods);
        const int gold = goldOfLine();
        player.grant({{kGold, gold}});
        // Keeps the gold of the line from being paid twice: of 800 in the goods with a line of
        // 500, 300 are left for the list.
        goods[kGold] -= gold;
        player.grantForShow(goods, result);
        // The client takes the counts of consumables from this list alone.
        for (const auto& [goodsId, holding] : player.holdings)
            if (player.isConsumable(goodsId)) result["consumes"].append(player.holdingRecord(goodsId));
    }
};

}  // namespace

Json::Value settle(const Call& call, const Victory& victory) {
    // Comes before the rewards, so that the count is limited by what the player held before this
    // win paid anything.
    takeConsumed(call.player(), victory.consumed);
    Settling settling{call, victory};
    settling.bookWin();
    settling.trainHeroes();
    settling.payGoods();
    openSequels(victory.war, settling.progress, settling.result);
    // A member isn't moved by itself on return, and without the move the whole reply would be
    // copied.
    return std::move(settling.result);
}

Json::Value settleDefeat(const Call& call) {
    Json::Value result;
    result["hasExp"] = false;
    call.player().tellCurrencies(result);
    return result;
}
