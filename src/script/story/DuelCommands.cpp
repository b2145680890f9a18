/*
 * Lets a script open a duel over the running battle and then lead it step by step. The opening
 * command puts a new duel screen on top, and the later commands fetch that screen through
 * PKScreen::current() and make the one call that their lead() holds. They keep no pointer to the
 * duel, so when the opening command was passed over, the steps after it run through without
 * effect.
 */
#include "script/story/DuelCommands.h"

#include "app/canvas/Chess.h"
#include "battle/duel/PKScreen.h"
#include "battle/screen/BattleScreen.h"
#include "model/state/History.h"
#include "script/ScriptValues.h"

void ScriptPKStart::initPara(ParamReader& in) {
    first_ = in.value();
    second_ = in.value();
    background_ = in.value();
}

int ScriptPKStart::HandleScript() {
    return onceThenDone([this] {
        BattleScreen* const battle = BattleScreen::current();
        // No second duel opens over one that is already there, and a script variable that holds 1
        // leaves the duel out.
        if (!battle || PKScreen::current() || history->scriptVars[ScriptValues::SkipsDuels] == 1) return;
        // Both heroes must be known, as the screen is built from references to them.
        const HistoryActor *const first = history->heroes.find(first_), *const second =
                                                                            history->heroes.find(second_);
        if (first && second)
            Chess::getInstance()->appendScreen(new PKScreen(*battle, *first, *second, background_));
    });
}

void ScriptDuelStep::initPara(ParamReader& in) {
    side = in.value();
    how = in.value();
    flag = in.value() != 0;
}

int ScriptDuelStep::HandleScript() {
    return onceThenDone([this] {
        if (PKScreen* const duel = PKScreen::current()) lead(*duel);
    });
}

void ScriptPKActorAppear::initPara(ParamReader& in) {
    side = in.value();
    // Reading the text moves the reader on; without this call the next number would be taken from
    // the wrong place.
    in.text();  // isn't shown
    how = in.value();
}

void ScriptPKActorAppear::lead(PKScreen& duel) const {
    duel.PKActorAppear(side, how);
}

void ScriptPKActorAction::lead(PKScreen& duel) const {
    duel.PKActorAction(side, how);
}

void ScriptPKActorAttack1::lead(PKScreen& duel) const {
    duel.PKActorAttack1(side, how, flag);
}

void ScriptPKActorAttack2::lead(PKScreen& duel) const {
    duel.PKActorAttack2(side, how, flag);
}

void ScriptPKActorDie::lead(PKScreen& duel) const {
    duel.PKActorDie(side);
}

void ScriptPKShowKO::lead(PKScreen& duel) const {
    duel.PKShowKO();
}

void ScriptPKEnd::lead(PKScreen& duel) const {
    duel.PKEnd();
}
