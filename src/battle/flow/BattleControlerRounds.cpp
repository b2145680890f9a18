// The starts of rounds and turns.
#include <algorithm>

#include "battle/flow/BattleControler.h"
#include "battle/flow/Reinforcements.h"
#include "battle/flow/Terms.h"
#include "battle/flow/TurnStartSkills.h"
#include "battle/screen/BattleScreen.h"
#include "battle/screen/MapView.h"
#include "data/ChessData.h"
#include "model/state/BattleSides.h"
#include "model/unit/HeroTypes.h"
#include "model/unit/KnownHeroes.h"
#include "model/wars/StandDetailsTool.h"
#include "model/wars/WinConditionTool.h"
#include "ui/battle/overlays/SceneTitleLayer.h"
#include "ui/citywar/EliteArmyData.h"

namespace {

/// Friends and enemies that are neither another player's heroes nor equipped by the script.
void equipByJob() {
    // externalEquipUnits counts units from 1 and actorId from 0, hence the + 1 in the last test.
    for (const int side : {Sides::Enemy, Sides::Friendly})
        for (const HistoryActor* const unit : unitsOfSide(side))
            if (!kLentRecords.contains(unit->actorId) && !kLineUpPlaces.contains(unit->actorId) &&
                !history->externalEquipUnits.contains(unit->actorId + 1))
                history->SetNetExternalEquip(unit->actorId, 0, EquipWays::ByJob);
}

// Rank 1 takes the elite traits, rank 2 the boss traits, and another value those of a soldier. A
// boss also gets the bossSkill lists whose position 0 names it, counted from 1: a list {0: 13, 1:
// 40} adds trait 40 to the unit with actorId 12. Zero entries are skipped.
IntMap seasonTraitsOf(const HistoryActor& enemy, const SeasonWarUp& step) {
    enum { kElite = 1, kBoss };
    const int rank = valueAt(history->bossUnits, enemy.actorId + 1);
    if (rank != kBoss) return rank == kElite ? step.seidElite : step.seidSoldier;
    IntMap traits = step.seidBoss;
    for (const auto& [index, list] : step.bossSkill)
        for (const auto& [position, trait] : list)
            if (position != 0 && trait != 0 && valueAt(list, 0) == enemy.actorId + 1) append(traits, trait);
    return traits;
}

void strengthenSeasonEnemies() {
    const int war = history->battleWarId;
    const SeasonWarUp* const step =
        qmData->net_seasonnew_war_up.row(war, StandDetailsTool::getInstance()->getBossAddAffectOrder(war));
    // Without a row for this war and its step the enemies stay as they are.
    if (!step) return;
    for (HistoryActor* const enemy : history->enemyList) {
        enemy->battleSeids = seasonTraitsOf(*enemy, *step);
        enemy->addBaseAbility(step->property, 1);
    }
}

/// The elite army keeps the wounds that everybody has dealt it.
void woundEliteArmy() {
    for (const auto& [heroId, hp] : EliteArmyData::getInstance()->mEliteArmyData.heroHp) {
        // heroId counts from 1 and actorId from 0. A hero who isn't among the enemies is passed
        // over.
        const auto found = std::ranges::find(history->enemyList, heroId - int64_t{1}, &HistoryActor::actorId);
        if (found == history->enemyList.end()) continue;
        HistoryActor& enemy = **found;
        enemy.setActorIdAttribute("CUR_HP", hp);
        if (hp >= 1) continue;
        // Whoever comes in without HP is taken off the field at once, with the same two flags that
        // showDeaths sets for a unit without a figure.
        enemy.hidden = 1;
        enemy.withdrawn = 1;
        enemy.updateBuffPosition(false);
    }
}

// A record for round 3 still holds in round 3 and ends once the current round is 4. The shadow in
// expireMarks follows the same count.
void expireRoundRecord(HistoryActor& unit) {
    if (!unit.special159Active || unit.special159Round >= history->GetCurRound()) return;
    unit.special159Active = false;
    unit.special159Round = 0;
}

void expireMarks(HistoryActor& unit) {
    unit.movedThisRound = false;
    if (unit.shadowState != 0 && unit.shadowRound < history->GetCurRound())
        unit.shadowState = unit.shadowRound = 0;
    expireRoundRecord(unit);
}

}  // namespace

void BattleControler::startFirstRound() {
    if (isArenaFight()) {
        history->autoBattle = history->autoBattleAll = true;
    } else {
        equipByJob();
        if (history->BattleMode == BattleModes::Season) strengthenSeasonEnemies();
        if (history->BattleMode == BattleModes::EliteArmy) woundEliteArmy();
    }
    // The round number is set before RoundStartOwn, because beginTurnOf expires marks by comparing
    // with it.
    history->SetCurRound(1, 0);
    RoundStartOwn();
    if (history->settingFlags[SettingFlag::MiniMap]) screen->toggleMiniMap();
    centreOnLord();
}

// Hero 0 is shown if he is in the own list and not hidden, otherwise the first own unit that isn't
// hidden. With nobody to show, the view stays where it is.
void BattleControler::centreOnLord() {
    const auto isShown = [](const HistoryActor* unit) { return unit->hidden == 0; };
    const HistoryActor* const lord = history->getActorOwnIndex(0) >= 0 ? history->heroes.find(0) : nullptr;
    if (lord && isShown(lord))
        CenterActor(lord);
    else if (const auto first = std::ranges::find_if(history->ownList, isShown);
             first != history->ownList.end())
        CenterActor(*first);
}

void BattleControler::startNewRound() {
    newRoundPending = false;
    history->SetCurRound(-1, 1);
    history->changeAir(TurnStartSkills::GetActorChangeWeatherId());
    RoundStartOwn();
}

// Opens the turns of the own side and the friends together and closes the enemy's; RoundStartEnemy
// does the reverse. Resetting turnEndOffered lets chooseOwnUnit offer the end of the turn once
// more.
void BattleControler::RoundStartOwn() {
    if (screen->titleBar) screen->titleBar->UpdateRound();
    screen->showRoundBanner(0);
    brushSoldiers();
    brushElite();
    beginTurnOf(Sides::Own);
    beginTurnOf(Sides::Friendly);
    endTurnOf(Sides::Enemy);
    turnEndOffered = false;
    if (isArenaFight()) startNextRound();
    enter(ControlerState::OwnTurnStart);
}

// Goes through the event checks first; after them chooseUnit finds the friends' side set and hands
// over to chooseFriend.
void BattleControler::RoundStartFriend() {
    WinConditionTool::getInstance()->BattleRoundEndSetCon();
    history->actionSide = Sides::Friendly;
    history->curActor = nullptr;
    checkEvents();
}

void BattleControler::RoundStartEnemy() {
    screen->showRoundBanner(1);
    endTurnOf(Sides::Own);
    endTurnOf(Sides::Friendly);
    beginTurnOf(Sides::Enemy);
    enter(ControlerState::EnemyTurnStart);
}

// Serves the rotation, where the sides act alternately and none has a stretch of its own to close,
// so the three are closed together.
void BattleControler::startNextRound() {
    for (const int side : {Sides::Own, Sides::Friendly, Sides::Enemy}) {
        for (HistoryActor* const unit : unitsOfSide(side)) {
            unit->movedThisRound = false;
            if (side != Sides::Enemy) expireRoundRecord(*unit);
        }
        endTurnOf(side);
    }
}

// Of a pair, the main hero stands on the field in its side's turn and the mirror unit in the other's.

void BattleControler::beginTurnOf(int side) {
    for (HistoryActor* const unit : unitsOfSide(side)) {
        expireMarks(*unit);
        exchangeWithPartner(unit, HeroTypes::Mirror);
    }
}

void BattleControler::endTurnOf(int side) {
    for (HistoryActor* const unit : unitsOfSide(side)) {
        unit->updateRoundState();
        exchangeWithPartner(unit, HeroTypes::Main);
    }
}

// heroType is the kind that leaves: Mirror brings the main hero in, Main brings the mirror unit.
// The result is the unit that now stands on the field, which is the one passed in if it is of
// another kind, if its partner is already fighting or if it has none.
HistoryActor* BattleControler::exchangeWithPartner(HistoryActor* unit, int heroType) {
    if (unit->getHeroType() != heroType || history->FindBattleActor(unit->partnerIndex)) return unit;
    HistoryActor* const partner = unit->getPartnerActor();
    if (!partner) return unit;
    // The lists of the three sides are searched, so the unit's side needn't be known, and the
    // partner takes over its position in the order.
    for (History::Units* const list : {&history->ownList, &history->friendList, &history->enemyList})
        std::ranges::replace(*list, unit, partner);
    changeBattleActor(unit, partner);
    return partner;
}

void BattleControler::changeActionSide() {
    const HistoryActor* const unit = history->curActor;
    // Just the rotation passes the side on, and not before the unit is done, so a unit with
    // another action coming keeps its side. The sides run 0, 1, 2 and back to 0.
    if (history->autoBattleAll && (!unit || unit->getActorIdAttributeValue("ACTION_FINISHED") != 0))
        history->actionSide = (history->actionSide + 1) % kAllSides;
}
