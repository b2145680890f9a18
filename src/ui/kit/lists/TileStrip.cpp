/*
 * Builds a sideways list sized for one to three tiles, centres it and gives it arrows. A tap goes
 * from the list to the bounce of its tile, and only the end of the bounce plays the click and
 * calls `chosen`.
 */
#include "ui/kit/lists/TileStrip.h"

#include <algorithm>

#include "app/Sound.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/TouchBlock.h"

using namespace engine;

ListView* tileStrip(int count, std::function<Node*(int)> picture, std::function<void(int)> chosen,
                    const StripLook& look) {
    const Size view{static_cast<float>(std::clamp(count, 1, 3)) * look.tile.width, look.tile.height};
    constexpr float kMargin = 55;  // for the arrows, and the VIP badge of the title bar
    // Reckoned for three tiles whatever the count: with the middle at 240 and tiles 200 wide it is
    // 2 * 185 / 600, about 0.62.
    const float scale = std::min(1.f, 2 * (screenMiddle().x - kMargin) / (3 * look.tile.width));
    const Vec2 corner = screenMiddle() + Vec2{-scale * view.width / 2, look.lift - scale * view.height / 2};
    ListView* const strip = ListView::create(
        {.view = {corner.x, corner.y, view.width, view.height}, .tile = look.tile, .sideways = true}, count,
        [picture = std::move(picture)](Node& tile, int index) {
            if (Node* const shown = picture(index)) addTo(&tile, shown)->setPosition(middleOf(tile));
        });
    // Comes before the arrows, because addArrows reads the scale.
    strip->setScale(scale);
    strip->addArrows(look.leftArrow);
    strip->onTap = [strip, chosen = std::move(chosen)](int index) {
        pressBounce(strip->tileAt(index), [chosen, index] {
            playSound(Button::kClick);
            chosen(index);
        });
    };
    return strip;
}
