/*
 * Enlists the forced heroes first and then fills up from the army, in army order, until the limit
 * is reached.
 */
#include "script/dispatch/ScriptConfigOwnForce.h"

#include <algorithm>

#include "model/state/History.h"
#include "script/ScriptUnits.h"

void ScriptConfigOwnForce::initPara(ParamReader& in) {
    forceLimit = in.wide();
    for (int& hero : heroes_) hero = in.value();
}

int ScriptConfigOwnForce::HandleScript() {
    auto named = heroes_;
    std::ranges::transform(named, named.begin(), resolveUnit);
    // Clears the list only at the first such command of a scene; a repeated one adds to it.
    if (std::exchange(history->commandMemory.forcedScene, history->battleSceneNo) != history->battleSceneNo)
        history->ownList.clear();

    // A hero whom the scene has put on another side stays there.
    const auto enlist = [](int hero) {
        if (!history->FindBattleActor(hero)) history->AddBattleOwn(hero);
    };
    // The limit isn't checked here, but these heroes count toward it below.
    std::ranges::for_each(std::span(named).first(kForced), enlist);
    for (const int hero : history->army)
        if (std::ssize(history->ownList) < forceLimit && std::ranges::find(named, hero) == named.end())
            enlist(hero);
    history->CalcBaseLevel();
    return kDone;
}
