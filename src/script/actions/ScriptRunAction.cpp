#include "script/actions/ScriptRunAction.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "battle/rules/States.h"
#include "model/unit/HistoryActor.h"
#include "ui/battle/overlays/ActionLayer.h"

int ScriptRunAction::HandleScript() {
    constexpr int kFrenzySkill = 81;
    if (!isFirstStep()) return kDone;
    const auto& [id, variant, source, target, atSource, name, netSound] = animation;
    if (ActionLayer* const layer = SceneHandler::getInstance()->getActionLayer())
        layer->RunAction(id, variant, source, target, name, atSource);

    const bool calmsDown = source && source == target && source->GetSelfSkillLevel(kFrenzySkill) != 0 &&
                           !source->buffFlags[States::Frenzy];
    if (netSound >= 1 && !calmsDown) ChessPlayNetSound(netSound, "skill");
    return kDone;
}
