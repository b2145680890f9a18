/*
 * Starts an animation and its sound on the first step and returns kDone at once, so this command
 * doesn't wait for the animation to end.
 */
#include "script/actions/ScriptRunAction.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "ui/battle/overlays/ActionLayer.h"

int ScriptRunAction::HandleScript() {
    if (!isFirstStep()) return kDone;
    const auto& [id, variant, source, target, atSource, name, netSound] = animation;
    if (ActionLayer* const layer = SceneHandler::getInstance()->getActionLayer())
        layer->RunAction(id, variant, source, target, name, atSource);
    if (netSound >= 1 && !ActionLayer::calmsDown(source, target)) ChessPlayNetSound(netSound, "skill");
    return kDone;
}
