// One tick of each state. The computer plays by clicks on the screen, so it takes the player's way.
#include <algorithm>

#include "app/Sound.h"
#include "battle/flow/BattleControler.h"
#include "battle/flow/Terms.h"
#include "battle/flow/TurnStartSkills.h"
#include "battle/rules/Aims.h"
#include "battle/screen/BattleActor.h"
#include "battle/screen/BattleScreen.h"
#include "battle/screen/MapView.h"
#include "battle/story/TalkLayer.h"
#include "data/ChessData.h"
#include "model/unit/HeroTypes.h"
#include "model/unit/States.h"
#include "model/wars/WinConditionTool.h"

// Drives the battle as a state machine: a tick looks up the current state and calls its method,
// which waits for a script or a countdown and then sets the next state. A turn's start leads
// through the event checks and the deaths to chooseUnit, and from there a walk, a target and the
// played action lead back to the event checks. The counter is shared by the states and set by
// enter, so a state that is assigned directly inherits the old count.
void BattleControler::Ontimer() {
    using enum ControlerState;
    using Self = BattleControler;
    // A null tick means that the state does nothing by itself and waits for input. figuresStir
    // lets the figures' shared frame advance. A state without a row here is passed over.
    static constexpr struct Handler {
        ControlerState state;
        void (Self::*tick)();
        bool figuresStir = false;
    } kHandlers[] = {
        {StartSection, &Self::runStartSection},
        {Entering, &Self::playEntry},
        {OwnTurnStart, &Self::startTurn},
        {EnemyTurnStart, &Self::startTurn},
        {RotationStart, &Self::startTurn},
        {PlayTurnStart, &Self::playTurnStart},
        {AfterTurnStart, &Self::playTurnStart},
        {EventChecks, &Self::runEventChecks},
        {Deaths, &Self::showDeaths},
        {ChooseUnit, &Self::chooseUnit, true},
        {Idle, nullptr, true},
        {ChooseDestination, nullptr, true},
        {AutoDestination, &Self::clickDestination, true},
        {DispatchDestination, &Self::clickDestination, true},
        {Walking, &Self::finishWalk},
        {DispatchWalking, &Self::finishWalk},
        {WalkThenAct, &Self::actAfterWalk},
        {ChooseTarget, &Self::chooseTarget, true},
        {AutoTarget, &Self::clickTarget},
        {PlayAction, &Self::playAction},
        {FollowUpDelay, &Self::delayFollowUp},
        {PlayPrepared, &Self::playPrepared, true},
        {Victory, &Self::endInVictory},
        {Defeat, &Self::endWithoutVictory},
        {Abandoned, &Self::endWithoutVictory},
        {Leaving, &Self::leaveAfterResult},
    };
    // Withdrawn on each tick, so it holds just for the ticks on which chooseUnit sets it again.
    history->playerInputReady = false;
    const Handler* const handler = std::ranges::find(kHandlers, state, &Handler::state);
    if (handler == std::end(kHandlers)) return;
    BattleActor::normal_frame += handler->figuresStir;
    if (handler->tick) (this->*handler->tick)();
}

void BattleControler::enter(ControlerState next, int ticks) {
    state = next;
    counter = ticks;
}

// Queues the checks without running them; runEventChecks plays them on the ticks that follow.
void BattleControler::checkEvents() {
    state = ControlerState::EventChecks;
    scripts.SetScriptList(Sections::EventChecks);
}

/// False while a command waits, and when the script has chosen another state.
bool BattleControler::scriptIsDone() {
    const ControlerState before = state;
    return scripts.RunScript() == 0 && state == before;
}

// --- Into the battle and into a turn

void BattleControler::runStartSection() {
    history->extraRounds = 0;
    if (!scriptIsDone()) return;
    entered_ ? startFirstRound() : failToStart("its scene never enters the battle");
}

void BattleControler::playEntry() {
    // The tests below see the count before this step: the sound comes at 201, the figures at 101
    // and the battle itself at 1.
    const int left = counter--;
    if (left == 201) {
        entering = true;
        playSound(4);
    }
    if (left == 101) GenerateActorList();
    if (left > 1) return;
    EnterBattle();
    // Nobody is to see the corner of the map: neither behind the conditions nor until somebody speaks.
    if (history->viewX == 0 && history->viewY == 0) centreOnLord();
    runStartSection();
}

void BattleControler::startTurn() {
    // The old state is kept while the new one is set, because it decides whose start is played and
    // whether actionSide changes.
    const ControlerState start = std::exchange(state, ControlerState::PlayTurnStart);
    // In rotation the own side's start comes with the new round.
    const int side = start == ControlerState::OwnTurnStart ? Sides::Own : Sides::Enemy;
    if (start != ControlerState::RotationStart) history->actionSide = side;
    scripts.GenerateScriptListActorState(side, history, true);
}

void BattleControler::playTurnStart() {
    // Stays 0 on the ticks on which the script is still busy, since the return comes before it is
    // set to 1 again.
    auto_run = 0;
    if (!scriptIsDone()) return;
    auto_run = 1;
    if (state == ControlerState::AfterTurnStart) {
        reviveFallen();  // no later, or whom the scene fells would rise too
        return checkEvents();
    }
    // A skill that puts a scene into curList leaves the state at PlayTurnStart, so the scene plays
    // and this part runs once more. When neither skill adds one, AfterTurnStart passes through
    // this method a last time and ends in the event checks.
    scripts.ClearScriptList();
    followUps_.playLastBlows();
    TurnStartSkills skills(*this);
    skills.TheUpperHandSkill();
    if (!scripts.curList) skills.TheUpperHandSkill2();
    if (!scripts.curList) state = ControlerState::AfterTurnStart;
}

// --- Between two actions

void BattleControler::runEventChecks() {
    auto_run = 0;
    if (!scriptIsDone()) {
        // A script that took more than one tick may have changed the field, so the checks start
        // over until a pass finishes at once.
        recheckEvents = true;
        return;
    }
    auto_run = 1;
    if (std::exchange(recheckEvents, false)) return checkEvents();
    // Whom the scene has just felled leaves first, or he might rise at the turn's start.
    if (newRoundPending && !history->getNextDeadActor()) return startNewRound();
    history->curActor = nullptr;
    enter(ControlerState::Deaths);
}

// curActor tells the stage: when null, the next dead unit is looked for; when set, its last words
// have been started and its fall is due. A unit without last words goes through both in one tick.
// Once nobody is left, the events are checked again if anybody has fallen.
void BattleControler::showDeaths() {
    if (countsDown()) return;
    if (!history->curActor) {
        history->curActor = history->getNextDeadActor();
        if (!history->curActor)
            return std::exchange(recheckEvents, false) ? checkEvents() : enter(ControlerState::ChooseUnit, 1);
        bookDeath(*history->curActor);
        if (sayLastWords(*history->curActor)) return;
    }
    // Cleared here, so that after the pause the next tick looks for another dead unit.
    HistoryActor& dead = *std::exchange(history->curActor, nullptr);
    BattleActor* const figure = getBattleActor(dead.actorId);
    const int frames =
        figure ? figure->setState(dead.actorId == history->fallPoseUnitId ? Pose::Fall : Pose::BlinkOut, 0)
               : 0;
    if (frames == 0) dead.withdrawn = dead.hidden = 1;  // or it would be found again for ever
    counter = frames + kPause;
    recheckEvents = true;
}

void BattleControler::bookDeath(HistoryActor& dead) {
    if (dead.buffFlags[States::Provoked]) dead.updateActorBuff(States::Provoked, 1, false);
    // Emptied before the loop, which then runs over a list of its own whatever updateActorBuff
    // does to the unit's.
    for (const int id : std::exchange(dead.controlledUnits, {}))
        if (HistoryActor* const provoked = history->FindActor(id)) {
            provoked->updateActorBuff(States::Provoked, 1, false);
            screen->addArmBuff(provoked, States::Provoked);
        }
    if (dead.side == Sides::Enemy && dead.fullHpMark)
        WinConditionTool::getInstance()->addKOActor(dead.actorId);
}

// Tells whether a talk was opened; showDeaths then leaves the fall to a later tick. A text that
// reads "null" counts as none.
bool BattleControler::sayLastWords(const HistoryActor& unit) {
    const ActorAttr* const hero = unit.heroRow();
    if (unit.side != Sides::Own || isArenaFight() || !hero || hero->retreat.empty() ||
        hero->retreat == "null")
        return false;
    screen->talkLayer->updateLayer(hero->retreat, unit.actorId);
    return true;
}

// --- Who acts next

void BattleControler::chooseUnit() {
    history->playerInputReady = true;
    if (history->autoBattleAll) return autoRunAction();
    if (history->actionSide == Sides::Own) return chooseOwnUnit();
    auto_run = 1;
    history->actionSide == Sides::Friendly ? chooseFriend() : chooseEnemy();
}

void BattleControler::chooseOwnUnit() {
    // A reference to curActor, so the assignments below choose the current unit.
    HistoryActor*& unit = history->curActor;
    if (history->getBattleEnemyNum() + history->getBattleAssistNum() == 0) history->autoBattle = false;
    // Without auto battle the computer leads just the unit that getNextTauntActor names; a null
    // leaves the choice to the player.
    if (!history->autoBattle)
        unit = history->getNextTauntActor();
    else if (!unit)
        unit = history->getNextActiveOwn();
    auto_run = history->autoBattle || unit;
    if (unit) return leadUnit();

    if (history->getBattleOwnNum() == 0) return RoundStartFriend();
    if (history->getActiveOwnNum() > 0 && !history->autoBattle) return;
    // The player is asked about the end of the turn once, since this runs on each tick;
    // RoundStartOwn resets the flag. In auto battle the friends follow without asking.
    const bool wasOffered = std::exchange(turnEndOffered, true);
    if (history->autoBattle)
        RoundStartFriend();
    else if (!wasOffered)
        screen->nextRound();
}

void BattleControler::chooseFriend() {
    if (!history->curActor) history->curActor = history->getNextActiveFriend();
    if (history->curActor) return leadUnit();
    endSurrounding();
    RoundStartEnemy();
}

void BattleControler::chooseEnemy() {
    history->curActor = history->getNextActiveEnemy();
    if (history->curActor) return leadUnit();
    // The round doesn't start here: runEventChecks starts it when the events and the deaths are
    // through.
    newRoundPending = true;
    clearChoice();
    checkEvents();
}

/// In rotation.
void BattleControler::autoRunAction() {
    auto_run = history->autoBattle;
    // Indexed by actionSide below, so the order must match the values of Sides.
    HistoryActor* const next[] = {history->getNextActiveOwn(), history->getNextActiveFriend(),
                                  history->getNextActiveEnemy()};
    // With nobody left on the three sides, their turns are closed and RotationStart plays the
    // start scenes. The new round itself waits behind newRoundPending.
    if (std::ranges::count(next, nullptr) == std::ssize(next)) {
        clearChoice();
        newRoundPending = true;
        startNextRound();
        return enter(ControlerState::RotationStart);
    }
    HistoryActor* const unit = next[history->actionSide];
    history->curActor = unit ? exchangeWithPartner(unit, HeroTypes::Mirror) : nullptr;
    if (unit) leadUnit();
    // leadUnit clears curActor for a unit that has passed, so a side with nobody to act and a side
    // whose unit was idle both give way to the next side.
    if (!history->curActor) changeActionSide();
}

/// The computer chooses for the unit whose turn it is, and clicks on it unless it has nothing to do.
void BattleControler::leadUnit() {
    HistoryActor& unit = *history->curActor;
    ai.GenerateMoveList(&unit);
    ai.GenerateMostGain();
    // A gain with kNone as its path counts as no choice, and the unit passes.
    const ActionGain* const choice =
        ai.mostGain && ai.mostGain->moveIndex != ActionGain::kNone ? &*ai.mostGain : nullptr;
    const bool rotates = history->autoBattleAll;
    // Outside the rotation the player's side and the friends are shown even when they only stand.
    const bool isShown = choice && (choice->moveIndex != 0 || !choice->targets.empty() ||
                                    (unit.side != Sides::Enemy && !rotates));
    if (!isShown || (rotates && (isDisabled(unit) || unit.isHeld()))) {
        passIdleUnit();
        // In rotation a unit that isn't finished stays current, so autoRunAction doesn't move on
        // to the next side.
        if (!rotates || unit.getActorIdAttributeValue("ACTION_FINISHED") != 0) history->curActor = nullptr;
        return;
    }
    if (unit.side != Sides::Own || rotates) selectedSkill = choice->skill;
    CheckPosActor(&unit);
    clickCell(standingCell(unit));
}

// Unlike endWithoutAction, this changes neither the side nor the state, so the callers see to what
// follows.
void BattleControler::passIdleUnit() {
    ai.ClearGain();
    SetActionfinish();
    clearChoice();
}

void BattleControler::clickCell(DPoint cell) {
    const DPoint pixel = mapview::corner(cell);
    screen->autopointClicked(pixel.x, pixel.y);
}

// --- The steps of one action

bool BattleControler::hasTarget() const {
    return ai.mostGain && !ai.mostGain->targets.empty();
}

void BattleControler::clickDestination() {
    if (!auto_run || !history->curActor) return;
    const int left = counter;
    // The count falls by 1 on the first tick and by 2 afterwards. An even kPause such as 10 gives
    // 10, 9, 7, 5, 3, 1 and the click comes at 1; with 9 it would go 9, 8, 6 and step over 1.
    counter -= left == kPause ? 1 : 2;
    const DPoint destination =
        ai.mostGain ? DPoint{ai.mostGain->fromX, ai.mostGain->fromY} : standingCell(*history->curActor);
    if (left == 1) return clickCell(destination);
    // Decided on the first tick: a unit that is already where it wants to be needs no click on a
    // cell and goes on to its target, or passes if it has none.
    if (left != kPause || destination != standingCell(*history->curActor)) return;
    if (hasTarget()) return enter(ControlerState::ChooseTarget);
    passIdleUnit();
    checkEvents();
}

void BattleControler::finishWalk() {
    if (countsDown()) return;
    // Tested before the plan is followed, because a cut walk may have ended short of the chosen
    // cell. walkWasCut lets SetActionfinish decide whether the unit keeps its turn.
    if (interceptorIndex >= 0) {
        walkWasCut = true;
        return playInterception();
    }
    if (auto_run) return hasTarget() ? enter(ControlerState::ChooseTarget, kPause) : endWithoutAction();

    // These gains were worked out for the cells that the unit could reach; SelectAction lists the
    // attacks anew from where it now stands.
    ai.ClearGainList();
    if (state == ControlerState::DispatchWalking) {
        MoveList::clearMoveList();
        return checkEvents();
    }
    SelectAction(mayOnlyMove(*history->curActor) ? ActionChoice::Stand : ActionChoice::Attack);
}

void BattleControler::actAfterWalk() {
    if (!countsDown()) ActorDoAction();
}

// When the player acts himself, the tick does nothing and the target comes from a click on the
// screen.
void BattleControler::chooseTarget() {
    if (auto_run && !countsDown())
        hasTarget() ? enter(ControlerState::AutoTarget, kPause) : endWithoutAction();
}

void BattleControler::clickTarget() {
    if (!auto_run || countsDown()) return;
    if (!hasTarget()) return endWithoutAction();
    // The click goes to the cell of the first unit that the action hits, and to the target cell if
    // it names no unit.
    const HistoryActor* const target = ai.mostGain->firstUnit();
    clickCell(target ? standingCell(*target) : DPoint{ai.mostGain->targetX, ai.mostGain->targetY});
}

void BattleControler::playAction() {
    if (!scriptIsDone()) return;
    // The finished script is dropped before followUps_ decides what comes next.
    scripts.ClearScriptList();
    followUps_.next();
}

// A follow-up waits out a second pause in playPrepared, as enter sets the counter anew.
void BattleControler::delayFollowUp() {
    if (!countsDown()) enter(ControlerState::PlayPrepared, kPause);
}

void BattleControler::playPrepared() {
    if (countsDown()) return;
    state = ControlerState::PlayAction;
    // The script is built from ai at this moment, so the prepared gain must have been left in
    // place during the pause.
    scripts.GenerateScriptListFromAI(ai, true);
}
