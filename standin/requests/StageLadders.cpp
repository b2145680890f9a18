/*
 * Keeps two ladders of war stages: one whose pages are played in weekly rounds and whose won
 * stages can be guarded by heroes, and a mirror ladder that begins anew each day. Access to the
 * won stages of the weekly ladder goes through wolfStagesWon, which first ends a round of a past
 * week and mails what its chests still hold. The mirror ladder keeps no list of its own; it is
 * worked out from the wins and the opened chests. Other requests ask here whether a stage is open
 * or a chest is earned, and what to tell the client.
 */
#include "standin/requests/StageLadders.h"

#include <algorithm>

#include "model/wars/GuardYield.h"
#include "standin/requests/Settlement.h"
#include "standin/requests/WarLimits.h"
#include "standin/world/MailBox.h"

namespace {

constexpr int kMirrorChests = 9100;

bool isWolfPage(const Call& call, int mapId) {
    return !call.world.tables.row("net_glc_war", "mapid", mapId).isNull();
}

/// What still waits in its chests comes by mail. The next round fills them again.
void endWolfRound(const Call& call, WolfRound& round) {
    Player& player = call.player();
    Goods rest;
    for (const Json::Value& chest : call.world.tables.rows("net_chest")) {
        const int mapId = chest["mapid"].asInt(), number = chest["star"].asInt();
        if (!isWolfPage(call, mapId)) continue;
        // The erase both forgets the opened chest for the next round and tells whether there was
        // one. It therefore runs for each chest of these pages, before any is skipped.
        const bool isOpened = player.record<OpenedChests>().chests.erase({mapId, number}) > 0;
        if (isOpened || !isChestEarned(call, mapId, number)) continue;
        addTo(rest, contentsOf(chest));
    }
    // Only after the loop, because isChestEarned reads the won stages.
    round.won.clear();
    mailUnclaimed(call.world, player, rest, "高狼城的宝箱", "上周攻下的关卡尚有宝箱未开，现随信送上。");
}

std::map<int, WolfRound::Stage>& wolfStagesWon(const Call& call) {
    endPastWolfRound(call);
    return call.player().record<WolfRound>().won;
}

// Looks at the lasting record of wins, which the end of a round doesn't clear.
bool wasEverWon(const Call& call, int warId) {
    return call.player().record<WarProgress>().won.contains(warId);
}

/// In the order of the table; without a key all of them.
std::vector<int> warIdsOf(const Call& call, const char* table, const char* key = nullptr, int value = 0) {
    std::vector<int> ids;
    for (const Json::Value& row : call.world.tables.rows(table))
        if (!key || row[key] == value) ids.push_back(row["warid"].asInt());
    return ids;
}

/// Those that stand as won: the ladder begins anew each day, but for chests that still wait to be opened.
std::set<int> mirrorWarsWon(const Call& call) {
    const auto& opened = call.player().record<OpenedChests>().chests;
    std::set<int> won;
    // A chest's number is the place of its war in the table, so the counter must move on for every
    // war. A war won yesterday still stands as won while its chest is closed, and is free again
    // once that is opened.
    for (int chest = 1; const int warId : warIdsOf(call, "net_xmt_war")) {
        const bool isOpened = opened.contains({kMirrorChests, chest++});
        const bool isOfToday = call.player().record<WarProgress>().winsToday(warId, call.world.clock) > 0;
        if (isOfToday || (wasEverWon(call, warId) && !isOpened)) won.insert(warId);
    }
    return won;
}

Json::Value setGaoLangHero(const Call& call) {
    const War war = warOf(call);
    auto& stages = wolfStagesWon(call);
    // The order of the two checks matters: the brackets would create a missing stage, and a stage
    // that exists counts as won.
    if (!stages.contains(war.id) || !stages[war.id].guards.empty())
        throw Refusal{Errors::NotOpen, "no place waits for guards"};

    // The list has one number per guard wanted, and its first is the level that each of them
    // needs.
    const std::vector<int> places = numbersOf(war.row["guarding"]);
    // Starts with the guards of all stages. As chosen heroes are inserted too, one who guards
    // elsewhere or is named twice is dropped.
    std::set<int> busy;
    for (const auto& [warId, stage] : stages) busy.insert(stage.guards.begin(), stage.guards.end());
    std::vector<int> guards;
    for (const Json::Value& id : call.fields["heroes"]) {
        const auto hero = call.player().heroes.find(id.asInt());
        if (hero != call.player().heroes.end() && hero->second.level >= places.at(0) &&
            busy.insert(hero->first).second)
            guards.push_back(hero->first);
    }
    // A single dropped hero, or one too many, refuses the whole request before anything is stored.
    if (guards.size() != places.size()) throw Refusal{Errors::Failed, "unfit guards"};

    stages[war.id].guards = std::move(guards);
    // Marks today's yield as already taken, which makes tellWolfStage pass over it until the day
    // changes.
    stages[war.id].yielded.today(call.world.clock) = true;  // from tomorrow on
    return affirmed();
}

}  // namespace

void endPastWolfRound(const Call& call) {
    if (call.world.rules <= Rules::HollowGifts || !call.world.knowsDate()) return;  // then none ends
    auto& round = call.player().record<WolfRound>();
    const int week = call.world.clock.week();
    // One that was noted while the clock was ahead counts as this one; the hasty rules ended it.
    if (call.world.rules > Rules::HastyDates) call.world.bringBack(round.week, week);
    // The new week is noted before the round is ended. endWolfRound asks isChestEarned, which
    // comes back here through wolfStagesWon; with the old week still noted, it would end the round
    // again and again.
    const int before = std::exchange(round.week, week);
    // A week of 0 means that no round was noted yet, so there is none to end.
    if (before != 0 && before != week) endWolfRound(call, round);
}

bool isWolfStageOpen(const Call& call, const War& war) {
    // The war must have a row in this table, since front() needs a page that isn't empty.
    const std::vector<int> page = warIdsOf(call, "net_glc_war", "mapid", war.row["mapid"].asInt());
    const auto& stages = wolfStagesWon(call);
    if (stages.contains(war.id)) return false;
    // Has to be answered before the next line, as nothing stands before the first stage. Every
    // later stage needs the one before it won in this round and guarded.
    if (page.front() == war.id) return true;
    const auto before = stages.find(*std::prev(std::ranges::find(page, war.id)));
    return before != stages.end() && !before->second.guards.empty();
}

void countWolfStage(const Call& call, const War& war, bool won) {
    // A stage that is there already keeps its guards, because try_emplace doesn't replace it.
    if (won) wolfStagesWon(call).try_emplace(war.id);
}

bool isMirrorWarOpen(const Call& call, const War& war) {
    const std::set<int> won = mirrorWarsWon(call);
    if (won.contains(war.id)) return false;
    for (const Json::Value& row : call.world.tables.rows("net_xmt_war")) {
        const int id = row["warid"].asInt();
        const bool isSameLadder = row["difficulty"] == war.row["difficulty"];
        // Within the war's own difficulty, each war with a lower id must have been won at some
        // time. In another difficulty none may stand as won, so only one ladder is climbed at a
        // time.
        if (isSameLadder ? id < war.id && !wasEverWon(call, id) : won.contains(id)) return false;
    }
    return true;
}

void tellStageLadders(const Call& call, Json::Value& result) {
    // Set beforehand, so that a player without any stage gets empty lists instead of missing ones.
    result["gaolang"] = result["xinmo"] = Json::arrayValue;
    for (const auto& [warId, stage] : wolfStagesWon(call)) {
        Json::Value& told = result["gaolang"].append(Json::objectValue);
        told["warID"] = warId;
        told["heroID"] = Json::arrayValue;
        for (const int heroId : stage.guards) told["heroID"].append(heroId);
    }
    for (const int warId : mirrorWarsWon(call)) result["xinmo"].append(Json::objectValue)["warID"] = warId;

    result["map9000"] = result["map9100"] = Json::objectValue;
    // Opened mirror chests are told by number alone, those of the weekly pages by page and then
    // number. Chests of other maps are left out.
    for (const auto& [mapId, number] : call.player().record<OpenedChests>().chests) {
        if (mapId == kMirrorChests) result["map9100"][std::to_string(number)] = 1;
        if (isWolfPage(call, mapId)) result["map9000"][std::to_string(mapId)][std::to_string(number)] = 1;
    }
}

void tellWolfStage(const Call& call, const War& war, Json::Value& state, Json::Value& result) {
    state["hasPassed"] = wasEverWon(call, war.id);
    state["canSweep"] = true;
    state["vipLv"] = -1;  // for everybody
    state["ticket"] = 1;

    const auto stage = wolfStagesWon(call).find(war.id);
    // The exchange sets today's mark and returns what it was, so the first call of a day pays and
    // later ones return here. It isn't reached for a stage without guards, which therefore doesn't
    // use up its day.
    if (stage == wolfStagesWon(call).end() || stage->second.guards.empty() ||
        std::exchange(stage->second.yielded.today(call.world.clock), true))
        return;
    int best = 0;
    // The best guard's quality alone sets the yield; the others add nothing to it.
    for (const int heroId : stage->second.guards)
        best = std::max(best, call.player().heroes.at(heroId).quality);
    Goods yield = goodsOf(war.row["drop"]);
    for (auto& [goodsId, count] : yield) count = guardYield(best, count);
    call.player().grant(yield, result);
}

bool isChestEarned(const Call& call, int mapId, int star) {
    // For these ladders the star is the chest's number and names the stage at that place: 2 is the
    // second war. A number outside the list gives 0 for no war.
    const auto stageAmong = [star](const std::vector<int>& wars) {
        return star >= 1 && star <= std::ssize(wars) ? wars[static_cast<size_t>(star - 1)] : 0;
    };
    if (mapId == kMirrorChests) return wasEverWon(call, stageAmong(warIdsOf(call, "net_xmt_war")));
    if (const auto page = warIdsOf(call, "net_glc_war", "mapid", mapId); !page.empty())
        return wolfStagesWon(call).contains(stageAmong(page));
    // On these pages the star is how many of the wars must have been won, whichever they are.
    if (const auto story = warIdsOf(call, "net_story_war", "mapid", mapId); !story.empty())
        return std::ranges::count_if(story, [&call](int warId) { return wasEverWon(call, warId); }) >= star;
    return starsOnMap(call, mapId) >= star;
}

Goods contentsOf(const Json::Value& chest) {
    Goods goods = goodsOf(chest["itemid"]);
    // A chest may hold the same goods in "itemid" as well, so these are added and don't replace
    // the count.
    goods[kGold] += chest["gold"].asInt();
    goods[kJade] += chest["jade"].asInt();
    goods[kStrengtheningStones] += chest["improvedStone"].asInt();
    return goods;
}

Requests stageLadderRequests() {
    return {{"setGaoLangHero", {"gameToken warID heroes", setGaoLangHero}}};
}
