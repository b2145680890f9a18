// Victory, defeat and leaving, and the clean-up that follows all of them.
#include <algorithm>

#include "app/SceneDepths.h"
#include "app/SceneHandler.h"
#include "app/canvas/Chess.h"
#include "battle/flow/BattleControler.h"
#include "battle/flow/Terms.h"
#include "battle/panels/MenuBarLayer.h"
#include "battle/screen/BattleActor.h"
#include "battle/screen/BattleScreen.h"
#include "data/ChessData.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"
#include "model/state/BattleSides.h"
#include "model/state/BorrowedHeroes.h"
#include "model/unit/HeroTypes.h"
#include "model/wars/WinConditionTool.h"
#include "ui/battle/ReturnScreens.h"
#include "ui/battle/overlays/ActionLayer.h"
#include "ui/battle/result/BattleEndLayer.h"

namespace {

void giveTakenOverUnitsBack() {
    for (HistoryActor* const unit : unitsOfSide(Sides::Own))
        if (unit->controlRounds != 0) {
            unit->recoverState();
            unit->delete_controlled_by_enemy();
        }
}

bool isMachine(const HistoryActor* unit) {
    return unit->jobRow() && unit->jobRow()->isRobot == 1;
}

/// What a war has capped comes back, and what the battle has added goes.
void restoreOwnHero(HistoryActor& hero) {
    if (const int level = hero.getActorIdAttributeValue("ACTOR_OLDLEVEL"); level >= 1) {
        hero.setActorIdAttribute("ACTOR_LEVEL", level);
        hero.setActorIdAttribute("ACTOR_OLDLEVEL", 0);
    }
    if (hero.savedQuality != 0) hero.quality = static_cast<uint16_t>(std::exchange(hero.savedQuality, 0));
    hero.side = Sides::Own;
    hero.InitAbility();
    hero.UpdateSkills(0);
}

}  // namespace

void BattleControler::endInVictory() {
    if (!scriptIsDone()) return;
    noteParticipants();
    giveTakenOverUnitsBack();
    std::erase_if(history->ownList, isMachine);
    WinConditionTool::getInstance()->BattleEndSetCondition();
    if (history->BattleMode == BattleModes::ClanBoss)
        history->armyBossBattle->SetEndBossGainHp(history->battleWarId);
    history->battleEndFlag = true;
    SceneHandler::getInstance()->addFuncLayer(BattleEndLayer::create(false));
    clearField();
}

void BattleControler::endWithoutVictory() {
    noteParticipants();
    history->battleEndFlag = state == ControlerState::Defeat;
    if (history->battleEndFlag)
        engine::Director::instance().scene()->addChild(BattleEndLayer::create(true), SceneDepths::Dialogs);
    giveTakenOverUnitsBack();
    clearField();
    WinConditionTool::getInstance()->BattleFailedSetDate();
}

/// Everybody whom the battle has touched, with both halves of a pair. The lists forget them at the end.
void BattleControler::noteParticipants() {
    History::Units units = unitsOfSide(kAllSides);
    for (const auto& figure : actors) units.push_back(figure->actor);
    for (const HistoryActor* const unit : units) {
        participants_.insert(unit->actorId);
        if (history->heroes.find(unit->partnerIndex)) participants_.insert(unit->partnerIndex);
    }
}

/// Only after the result screen was made, which reads the units' HP.
void BattleControler::clearField() {
    engine::Director::instance().setTimeScale(1);
    history->sceneMode = SceneModes::Result;
    screen->menuBar->setVisible(false);
    for (const int index : participants_) history->heroes[index].recoverState();
    returnBorrowedHeroes();
    history->clearSceneData();
    history->mapElems.clear();
    state = ControlerState::Leaving;
}

void BattleControler::leaveAfterResult() {
    if (!history->battleEndFlag) leaveFor(openReturnScreen);
}

void BattleControler::leaveFor(const std::function<void()>& next) {
    Chess::getInstance()->removeScreen(screen, 0);
    history->sceneMode = SceneModes::Story;
    next();
    openPendingNotice();
}

void BattleControler::cleanUp() {
    if (std::exchange(cleanedUp_, true)) return;
    if (state != ControlerState::Leaving) {
        noteParticipants();
        giveTakenOverUnitsBack();
        clearField();
        WinConditionTool::getInstance()->BattleFailedSetDate();
    }
    restoreHeroes();

    scripts.ClearScriptList();
    clearChoice();
    BattleActor::resetShared();
    ActionGain::msSwapActorId.clear();
    Chess::getInstance()->choiceAnswers.count = 0;
    history->backgroundImage.reset();
    history->unitPositions.clear();
    history->bossUnits.clear();
    history->battleEndFlag = false;
    history->scriptActorActionState = 0;

    removeTitleCard();
    if (engine::Node* const dialog = screen->modalLayer.get()) dialog->removeFromParent();
    if (ActionLayer* const effects = SceneHandler::getInstance()->getActionLayer()) effects->clear();
}

/// Not before the battle is left: the result screen still shows the borrowed rows and the capped levels.
void BattleControler::restoreHeroes() {
    for (const auto& [heroId, ratio] : history->getRatioListMap())
        if (history->heroes.find(heroId - 1)) participants_.insert(heroId - 1);
    history->clearRatioList();
    for (const int index : qmData->restoreHeroRows()) participants_.insert(index);
    // A scene may cap a hero and then take it out of the list, before it has a figure.
    for (const int index : history->army)
        if (const HistoryActor& hero = history->heroes[index];
            hero.getActorIdAttributeValue("ACTOR_OLDLEVEL") >= 1 || hero.savedQuality != 0)
            participants_.insert(index);

    for (const int index : participants_) {
        HistoryActor* const hero = history->heroes.find(index);
        if (!hero) continue;
        if (history->inArmy(index) ||
            (hero->getHeroType() == HeroTypes::Mirror && history->inArmy(hero->partnerIndex)))
            restoreOwnHero(*hero);
        else
            hero->init(index);  // scenes change jobs, traits and looks, which no dispatch puts back
    }
}
