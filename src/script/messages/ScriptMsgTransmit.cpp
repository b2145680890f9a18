/*
 * Runs one of many small effects, chosen by its number from a table. The first step clears work_,
 * splits the text into lines and calls the set-up of the type. A type with a step function has it
 * called in that same step and in those that follow, where it moves waitUntil to keep the command
 * going. Set-ups hand over through work_, whose lists the step functions go through with the
 * shared index.
 */
#include "script/messages/ScriptMsgTransmit.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "battle/flow/LateUnits.h"
#include "battle/flow/Terms.h"
#include "battle/panels/LabelSprite.h"
#include "battle/screen/BattleActor.h"
#include "battle/screen/BattleScreen.h"
#include "data/TextLookup.h"
#include "model/state/BattleSides.h"
#include "model/state/History.h"
#include "ui/heroes/ActorJoinOwnLayer.h"

struct ScriptMsgTransmit::Type {
    int number;
    size_t lines;  // that it needs
    void (ScriptMsgTransmit::*setUp)(const MessageLines&);
    void (ScriptMsgTransmit::*step)() = nullptr;  // in every frame; it sets how long the command goes on
};

const ScriptMsgTransmit::Type ScriptMsgTransmit::kTypes[] = {
    {5, 2, &ScriptMsgTransmit::refreshUnit},
    {6, 2, &ScriptMsgTransmit::limitMovement},
    {9, 3, &ScriptMsgTransmit::ActorAcquisitionSeid},
    {10, 3, &ScriptMsgTransmit::GoodsAcquisitionSeid},
    {80, 0, &ScriptMsgTransmit::setEliteBonuses},
    {87, 1, &ScriptMsgTransmit::setEquipmentLevels},
    {88, 1, &ScriptMsgTransmit::equipFromTable<0>},
    {89, 1, &ScriptMsgTransmit::equipFromTable<1>},
    {99, 1, &ScriptMsgTransmit::withdrawOwnUnits},
    {100, 1, &ScriptMsgTransmit::NetAddActorOrGoods, &ScriptMsgTransmit::presentGrants},
    {111, 4, &ScriptMsgTransmit::DispatchRandEnemy},
    {112, 1, &ScriptMsgTransmit::findAmbushers, &ScriptMsgTransmit::showNextAmbusher},
    {115, 1, &ScriptMsgTransmit::drawBuffs, &ScriptMsgTransmit::runSubCommands},
    {116, 1, &ScriptMsgTransmit::putBuffsOn},
    {120, 1, &ScriptMsgTransmit::dressAtOnce},
    {121, 1, &ScriptMsgTransmit::dressInSight, &ScriptMsgTransmit::runSubCommands},
    {160, 1, &ScriptMsgTransmit::raiseAbilities},
    {200, 1, &ScriptMsgTransmit::RunSkillAction},
    {201, 0, &ScriptMsgTransmit::setMirrorImages},
    {202, 1, &ScriptMsgTransmit::findSinkingUnits, &ScriptMsgTransmit::sinkNextUnit},
    {210, 1, &ScriptMsgTransmit::RunSkillBossAction, &ScriptMsgTransmit::waitForBoss},
    {300, 1, &ScriptMsgTransmit::setWeatherByRound},
    {301, 1, &ScriptMsgTransmit::setWeatherFromNow},
    {333, 1, &ScriptMsgTransmit::countEquipment},
    {334, 1, &ScriptMsgTransmit::countQualities},
    {400, 4, &ScriptMsgTransmit::changeHpInArea, &ScriptMsgTransmit::runSubCommands},
    {401, 1, &ScriptMsgTransmit::setFailReason},
};

void ScriptMsgTransmit::initPara(ParamReader& in) {
    msgType = in.wide();
    msgText = in.text();
}

int ScriptMsgTransmit::HandleScript() {
    if (isFirstStep()) {
        work_ = {};
        waitUntil = 0;
        const MessageLines lines = splitText(msgText, '\n');
        const Type* const type = std::ranges::find(kTypes, msgType, &Type::number);
        // An unknown number or too few lines leave type_ null, and nothing is done: type 10 with
        // two lines has no effect. Set-ups rely on this test when they index lines without looking
        // at the size.
        type_ = type != std::end(kTypes) && lines.size() >= type->lines ? type : nullptr;
        if (type_) (this->*type_->setUp)(lines);
    }
    if (type_ && type_->step) (this->*type_->step)();
    return std::max(framesLeft(), kDone);
}

void ScriptMsgTransmit::runSubCommands() {
    constexpr int kLongest = 9999;
    const bool done = work_.index == work_.subCommands.size();
    // This is set before the sub-command runs, and index moves on only when that one is done, so
    // an unfinished one is called again in the next step. Two sub-commands of one step each take
    // three steps, the third finding the list used up.
    waitUntil = done ? runCount : kLongest;
    if (!done && work_.subCommands[work_.index]->HandleScript() == kDone) ++work_.index;
}

/// The card of one new hero after the other, and then the goods. The battle goes on when a card is closed.
void ScriptMsgTransmit::presentGrants() {
    BattleScreen* const screen = BattleScreen::current();
    if (!screen || work_.recruits.empty()) return ShowGetGoodsAction();
    engine::Layer* const card =
        ActorJoinOwnLayer::create(work_.recruits.front(), ActorJoinOwnLayer::Joined, screen);
    work_.recruits.erase(work_.recruits.begin());
    SceneHandler::getInstance()->addFuncLayer(card);
    screen->modalLayer = card;
    // The goods may begin only after the last card, so entryStart moves along with each one. Left
    // at 0 it would no longer match runCount, and the goods would not be raised.
    work_.entryStart = waitUntil = runCount + 1;
}

/// The unit that holds up what the player gets: the acting one, or the first own one that is on the field.
BattleActor* ScriptMsgTransmit::goodsBearer() {
    std::vector<HistoryActor*> candidates = unitsOfSide(Sides::Own);
    candidates.insert(candidates.begin(), history->curActor);
    // A hidden acting unit is passed over like a fallen one.
    for (const HistoryActor* const unit : candidates)
        if (isAlive(unit) && unit->hidden != 1) return BattleControler::getBattleActor(unit->actorId);
    return nullptr;
}

/// For each entry a unit holds the goods up, then the tip box names them.
void ScriptMsgTransmit::ShowGetGoodsAction() {
    constexpr int kBeforeText = 2, kAfterText = 5;
    if (work_.goodsShowList.empty()) return;
    const auto [goodsId, count] = work_.goodsShowList[work_.index];
    if (runCount == work_.entryStart) {
        BattleActor::SetGoodImage(goodsId);
        BattleActor* const figure = goodsBearer();
        // At least two steps, because the text needs a later step in which waitUntil is runCount +
        // 1. Starting at 0 with a pose of 6 steps, the text appears in step 5 and waitUntil
        // becomes 11; in step 10 the next entry is set to begin at 11.
        waitUntil = runCount + std::max(figure ? figure->setState(Pose::RaiseItem, 0) : 0, kBeforeText);
        return;
    }
    BattleScreen* const screen = BattleScreen::current();
    if (!screen || waitUntil != runCount + 1) return;
    // goodsTold flips each time this is reached: first the text is shown, then the turn passes to
    // the next entry.
    if (!std::exchange(work_.goodsTold, !work_.goodsTold)) {
        screen->tipBox->updateSprite(formatText(LL("dedaos"), HistoryGoods(goodsId).GetGoodsName(count)), 1,
                                     0.8f);
        waitUntil += kAfterText;
    } else if (++work_.index < work_.goodsShowList.size()) {
        work_.entryStart = waitUntil = runCount + 1;
    } else {
        // The command has to end in this step, as index now lies past the list.
        waitUntil = runCount;
    }
}

void ScriptMsgTransmit::showNextAmbusher() {
    // One unit every four steps: three of them appear in steps 0, 4 and 8, and waitUntil ends at
    // 12.
    if (runCount != waitUntil || work_.index == work_.units.size()) return;
    bringOntoField(*work_.units[work_.index++]);
    playSound(15);
    waitUntil += 4;
}

void ScriptMsgTransmit::sinkNextUnit() {
    if (runCount != waitUntil || work_.index == work_.units.size()) return;
    // The count restarts for each unit, so the length of its pose can serve as waitUntil without
    // adding anything.
    runCount = 0;
    BattleActor* const figure = BattleControler::getBattleActor(work_.units[work_.index++]->actorId);
    if (figure && figure->actor->hidden != 1) waitUntil = figure->setState(Pose::Sink, 0);
}

void ScriptMsgTransmit::waitForBoss() {
    // Asks for one step more as long as the shared number isn't 0. Without a bossBusy there is no
    // wait.
    waitUntil = runCount + (work_.bossBusy && *work_.bossBusy != 0);
}
