/*
 * Shows a question of a few lines in a shaded panel, with a button to cancel and one to confirm.
 * Cancelling only closes the panel; the callback handed to open is kept by the confirm button
 * alone.
 */
#include "ui/season/DJPopLayer.h"

#include "app/SceneHandler.h"
#include "ui/season/SeasonParts.h"

using namespace engine;

void DJPopLayer::open(const std::vector<std::string>& lines, Pressed confirmed) {
    SceneHandler::getInstance()->addFuncLayer(makeInit<DJPopLayer>(lines, std::move(confirmed)));
}

bool DJPopLayer::init(const std::vector<std::string>& lines, Pressed confirmed) {
    if (!VxLayer::init()) return false;
    Sprite* const box = addPanel(this, "new_ui/img_global/pop_bg1.png", kSeasonShade);
    const float x = middleOf(*box).x;
    // The box is of dark lacquer.
    const TextLook look{.size = 16, .color = kSeasonPeach, .anchor = Anchors::Top};
    // Three lines start 52 below the top and stand at 52, 72 and 92. A single line starts at 72,
    // where the middle one of three would be.
    for (float y = box->contentSize().height - (lines.size() > 1 ? 52 : 72);
         const std::string& line : lines) {
        box->addChild(textAt({x, y}, line, look));
        y -= 20;
    }
    box->addChild(dialogButton(kCancelCaption, {x - 70, 47}, [this] { removeFromParent(); }));
    const auto confirm = [this, confirmed = std::move(confirmed)] {
        removeFromParent();
        confirmed();
    };
    box->addChild(plateButton(
        3, {x + 70, 47}, confirm,
        {.caption = kConfirmCaption.idle, .heldCaption = kConfirmCaption.pressed, .sound = Button::kSilent}));
    return true;
}
