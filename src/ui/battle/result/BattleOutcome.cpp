/*
 * Turns the server's reply to a battle report into changes of the game's state and into the
 * outcome that the result panel draws. The function applyResult picks a path by the kind of
 * result; wars and won seasons share LoadBattleWinDate, which records progress, heroes,
 * currencies, goods and newly opened wars in that order. Arenas and score races take much less
 * from the reply. The state in history is changed directly, so applying the same reply twice would
 * add its goods twice.
 */
#include "ui/battle/result/BattleOutcome.h"

#include <algorithm>

#include "data/ChessData.h"
#include "model/Arithmetic.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "model/state/ReplyLists.h"
#include "model/state/ServerRecords.h"
#include "model/state/WarCodes.h"
#include "model/unit/Vitals.h"
#include "model/wars/CurrentWar.h"
#include "model/wars/StandDetailsTool.h"
#include "model/wars/WinConditionTool.h"
#include "net/RoleReport.h"
#include "ui/battle/result/BattleReport.h"
#include "ui/challenges/expedition/BattleLadder.h"
#include "ui/kit/Toast.h"

namespace {

// Campaign and city wars return with their own record of stars and score. The cases that break
// also reach the last line, which files the win under stagedWarId and not warId.
void recordProgress(const BattleReport& report) {
    using enum ModeRules::Progress;
    MapDateInfo& progress = *history->mapProgress;
    const int warId = report.warId, mapId = currentWar().mapId;
    switch (report.rules.progress) {
        case None:
            return;
        case Campaign:
            progress.AddBattleWinDate(mapId, warId, report.stars, report.score, 1);
            return history->popOpenNotice(warId);
        case CityConquest:
            return progress.AddBattleCityWinDate(mapId, warId, report.stars, report.score, 1);
        case Expedition:
            BattleLadder::getInstance()->SetLadderLevelData(warId);
            break;
        case WolfCity:
            progress.GetBattleWolfData()->SetWolfBattleData(warId);
            break;
        case Mirror:
            progress.GetBattleImageData()->SetBattleData(warId);
            break;
        case GreatBattle:
            progress.GetBattleGreatData()->SetBattleData(warId);
            break;
        case Other:
            break;
    }
    progress.AddHeroicBattleWinDate(report.stagedWarId, 1);
}

// --- Heroes

/// One who joined in the battle becomes the hero that the server knows. Answers whether that is a level-up.
bool enlistJoined(HistoryActor& hero, const HeroElem& record) {
    // Has to come first, since init below gives the hero another actorId and the army entry is
    // found by the old one.
    history->ArmyLeave(hero.actorId, 0);
    hero.init(record.HeroID - 1);
    history->initNetHeroElem(record, true);
    history->popOpenNotice(kArmyGrownNotice);
    // Clears what a war's cap may have saved, so that takeExperience won't later restore values
    // from before the hero was enlisted.
    hero.setActorIdAttribute("ACTOR_OLDLEVEL", 0);
    hero.savedQuality = 0;
    return levelOf(hero) > 1;
}

/// Ends a war's cap on level and quality too. Answers whether the hero has gained a level.
bool takeExperience(HistoryActor& hero, const HeroElem& record) {
    // The exchange empties the saved value, so the quality is restored once.
    if (hero.savedQuality > 0) hero.quality = static_cast<uint16_t>(std::exchange(hero.savedQuality, 0));
    const int uncapped = hero.getActorIdAttributeValue("ACTOR_OLDLEVEL");
    // Compares with the level from before the cap. For a hero of level 30 held at 20, a reply of
    // 30 is no level-up, while 31 is one.
    const int before = uncapped > 0 ? uncapped : levelOf(hero);
    // A level without a row is not taken over; the hero keeps the one it had before.
    const int level = qmData->net_hero_exp.row(record.LV) ? record.LV : before;
    hero.setActorIdAttribute("ACTOR_LEVEL", level);
    hero.experience = std::max(record.EXP, 0);
    // A lifted cap changes the level even without a level-up, so the effects are worked out again
    // in both cases.
    if (level > before || uncapped > 0) hero.UpdataGoodEffect();
    hero.UpdateSkills(0);
    hero.setActorIdAttribute("ACTOR_OLDLEVEL", 0);
    return level > before;
}

void dismissJoined(HistoryActor& hero) {
    history->ArmyLeave(hero.actorId, 0);
    if (std::ranges::count(history->ownList, &hero) == 0) return;
    // Read before recoverState clears it, because it decides how the unit goes: one taken over
    // leaves through delete_controlled_by_enemy, another is struck from ownList here.
    const bool takenOver = hero.controlRounds != 0;  // which recoverState forgets
    hero.recoverState();
    if (takenOver)
        hero.delete_controlled_by_enemy();
    else
        std::erase(history->ownList, &hero);
}

std::set<int> applyHeroes(const Json::Value& entries) {
    std::set<int> levelUps;
    // A copy of the heroes that the battle's script brought in. Each one that the reply names is
    // crossed off and enlisted, and those left at the end are dismissed.
    IntMap unconfirmed = WinConditionTool::getInstance()->GetScriptActorList();
    for (const Json::Value& entry : listOf(entries)) {
        HeroElem record;
        record.loadJson(entry);
        HistoryActor* const hero = heroWithId(record.HeroID);
        if (!hero) continue;
        // Erasing answers whether the hero was on the list. If the reply names a joined hero
        // twice, the second entry counts as plain experience.
        const bool joined = unconfirmed.erase(record.HeroID) > 0;
        if (joined ? enlistJoined(*hero, record) : takeExperience(*hero, record))
            levelUps.insert(record.HeroID);
    }
    if (levelUps.contains(kLordId)) updateChannelData("levelup");
    for (const auto& [heroId, place] : unconfirmed)
        if (HistoryActor* const hero = heroWithId(heroId)) dismissJoined(*hero);
    return levelUps;
}

// --- Goods

/// The entries of a list whose goods have a row.
std::vector<ConsumeElem> knownGoodsIn(const Json::Value& result, const char* list) {
    std::vector<ConsumeElem> goods;
    for (const Json::Value& entry : listOf(memberOf(result, list))) {
        ConsumeElem record;
        record.loadJson(entry);
        if (qmData->dic_item.row(record.GoodID)) goods.push_back(record);
    }
    return goods;
}

/// Answers the gold gained.
int applyCurrencies(const Json::Value& result) {
    const Json::Value& gold = memberOf(result, "gold");
    const int before = history->gold;
    // Settled before the members are taken, while history still holds the old total. The reply
    // sends a new total and not a gain, so a missing or equal figure means that no gold was won.
    const bool goldChanged = !gold.isNull() && !(gold.isInt() && gold.asInt() == before);
    takeMember(history->gold, result, "gold");
    takeMember(history->jade, result, "jade");
    takeMember(history->improvedStone, result, "improvedStone");
    takeMember(history->longCoin, result, "long");
    takeMember(history->glory, result, "glory");
    takeMember(history->jadeSeal, result, "jadeSeal");
    return goldChanged ? goldOfWin(currentWar(), growthOf(history->gold, before)) : 0;
}

IntMap applyGoods(const Json::Value& result) {
    // These entries are totals and replace the stored count, unlike the gains below, which are
    // added.
    for (const ConsumeElem& total : knownGoodsIn(result, "consumes")) {
        history->consumables[total.GoodID] = total.Count;
        history->consumableNetIds[total.GoodID] = total.NetID;
    }
    IntMap rewards;
    for (const char* list : {"goods", "scriptGoods"})
        for (const ConsumeElem& gain : knownGoodsIn(result, list)) {
            // The same goods may come in both lists: 3 and 2 show as one reward of 5. The sum is
            // made in 64 bits and then limited, as two large counts could overflow an int.
            rewards[gain.GoodID] = saturated(int64_t{rewards[gain.GoodID]} + gain.Count);
            history->packGoodsAdd(gain.GoodID, gain.NetID, gain.Count, false);
        }
    // Items that go straight onto a hero are not listed among the rewards. An entry for a hero who
    // isn't found is skipped.
    for (const Json::Value& entry : listOf(memberOf(result, "heroGoods"))) {
        GoodsElem item;
        item.loadJson(entry);
        HistoryActor* const hero = heroWithId(item.HeroID);
        if (!hero) continue;
        hero->wear(HistoryGoods(item));
        hero->UpdataGoodEffect();
    }
    return rewards;
}

// --- What the battle opens

void openWars(const Json::Value& warIds) {
    for (const Json::Value& id : listOf(warIds)) {
        if (!id.isInt()) continue;
        const NetWarInfo* const war = qmData->warMap.row(id.asInt());
        // Only a scenario war is marked in the progress, but the notice is queued for each
        // whole-number id, even one without a row.
        if (war && war->battleMode == BattleModes::Scenario)
            history->scenarioProgress[war->mapId][war->warId] = 1;
        history->popOpenNotice(id.asInt());
    }
}

void recordScriptCodes(int warId) {
    // The entry is chosen by warOfCode from the war and the code together, not by warId alone.
    for (const auto& [code, reached] : WinConditionTool::getInstance()->GetScriptCodeList())
        history->warFlags[warOfCode(warId, code)][code] = 1;
}

// --- By the kind of result

BattleOutcome LoadBattleWinDate(const BattleReport& report, const Json::Value& result) {
    BattleOutcome outcome;
    outcome.victory = true;
    outcome.score = report.score;
    recordProgress(report);
    // Heroes come before goods, so that one who has just joined is set up anew before applyGoods
    // puts items on it.
    outcome.levelUps = applyHeroes(memberOf(result, "hero"));
    outcome.gold = applyCurrencies(result);
    const Json::Value& hasExp = memberOf(result, "hasExp");
    // Experience counts as given unless the reply says false; a missing or odd value means yes.
    outcome.hasExp = !hasExp.isBool() || hasExp.asBool();
    outcome.rewards = applyGoods(result);
    openWars(memberOf(result, "openWarID"));
    recordScriptCodes(report.warId);
    return outcome;
}

BattleOutcome warOutcome(const BattleReport& report, const Json::Value& result) {
    // A defeat that pays nothing changes no state. One that pays goes on as a victory, with
    // progress and rewards.
    if (report.lost && !report.rules.paysDefeat) return {};
    BattleOutcome outcome = LoadBattleWinDate(report, result);
    if (report.result() == ModeRules::Result::ClanBoss) takeMember(outcome.score, result, "score");
    return outcome;
}

BattleOutcome arenaOutcome(const BattleReport& report, const Json::Value& result) {
    const int counted = intMember(result, "isTrue");
    BattleOutcome outcome;
    // Winning the fight isn't enough: the server must count it too. Its message is then shown for
    // the arena, but not for the city arena.
    outcome.victory = !report.lost && counted != 0;
    const Json::Value& message = memberOf(result, "message");
    if (!outcome.victory && report.result() == ModeRules::Result::Arena && message.isString())
        refuseWith(message.asString());
    return outcome;
}

BattleOutcome scoreRaceOutcome(const BattleReport& report, const Json::Value& result) {
    BattleOutcome outcome;
    if (report.lost) return outcome;
    outcome.victory = true;
    // A won race scores at least 1, so a reply of 0 becomes 1. A score that isn't a whole number
    // leaves the default.
    if (const Json::Value& score = memberOf(result, "score"); score.isInt())
        outcome.score = std::max(score.asInt(), 1);
    takeMember(outcome.scoreText, result, "str");
    // A race only lends its goods.
    if (ActSceneInfo* const race = currentScoreRace())
        for (const auto& [goodsId, count] : WinConditionTool::getInstance()->GetConsumesList())
            race->items[goodsId] += count;
    return outcome;
}

BattleOutcome seasonOutcome(const BattleReport& report, const Json::Value& result) {
    if (report.lost) return {};
    BattleOutcome outcome = LoadBattleWinDate(report, result);
    takeMember(outcome.score, result, "score");
    std::set<int> fought;
    // Gathered after the reply is applied, so heroes dismissed from ownList are left out. The ids
    // are shifted by one: a deployedId of 4 is kept as 5.
    for (const HistoryActor* unit : history->ownList) fought.insert(unit->deployedId() + 1);
    StandDetailsTool& season = *StandDetailsTool::getInstance();
    season.setWarIdActorList(report.warId, std::move(fought));
    season.setWarIdScore(report.warId, outcome.score);
    season.AddBattleWinDate(report.warId, report.conditions);
    return outcome;
}

}  // namespace

BattleOutcome applyResult(const BattleReport& report, const Json::Value& result) {
    using enum ModeRules::Result;
    switch (report.result()) {
        case Arena:
        case CityArena:
            return arenaOutcome(report, result);
        case ScoreRace:
            return scoreRaceOutcome(report, result);
        case Season:
            return seasonOutcome(report, result);
        // Rewards and progress are applied as for a win, and only then is the victory withdrawn,
        // so the defeat panel can show what was gained.
        case StrongholdLost: {
            BattleOutcome outcome = LoadBattleWinDate(report, result);
            outcome.victory = false;
            return outcome;
        }
        case War:
        case StrongholdWon:
        case ClanBoss:
            break;
    }
    return warOutcome(report, result);
}
