/*
 * Adds toasts to the director's scene at a depth of their own, not to a screen; refuseWith and
 * tellNews only choose the tone.
 */
#include "ui/kit/Toast.h"

#include "app/SceneDepths.h"
#include "data/TextLookup.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"
#include "model/state/History.h"
#include "ui/kit/overlays/GlobalPrompt.h"

GlobalPrompt* showToast(const std::string& text, bool positive) {
    GlobalPrompt* const toast = GlobalPrompt::create(text, positive);
    engine::Director::instance().scene()->addChild(toast, SceneDepths::Toasts);
    return toast;
}

void refuseWith(const std::string& text) {
    showToast(text, false);
}

void tellNews(const std::string& text) {
    showToast(text, true);
}

// True means that the caller must stop; the player has been told by then.
bool refusedInSeason() {
    if (history->seasonBattle) refuseWith(LL("saijinfo13"));
    return history->seasonBattle;
}
