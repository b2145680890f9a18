/*
 * Draws one slot of a recipe and passes taps to the callback given at creation. `create` builds
 * the fixed parts once; the material isn't kept, so `updateSprite` must run again after each
 * change to it.
 */
#include "ui/items/crafting/MaterialSprite.h"

#include "base/Format.h"
#include "ui/items/TileLooks.h"
#include "ui/items/crafting/CraftOrder.h"

using namespace engine;

MaterialSprite* MaterialSprite::create(std::function<void()> tapped) {
    MaterialSprite* const slot = makeInit<MaterialSprite>();
    slot->callback_ = std::move(tapped);
    slot->setContentSize({50, 50});
    slot->picture_ = slot;
    slot->face_ = addTo(slot, GoodsFace::create(middleOf(*slot), TileLooks::Material));
    slot->plus_ = addTo(slot, sharedPicture("new_ui/hero/hero_add.png", middleOf(*slot)));
    return slot;
}

void MaterialSprite::updateSprite(const CraftMaterial& material) {
    face_->show(material.goodsId, 1, material.chosen ? material.chosen->starLevel() : 0);
    plus_->setVisible(material.isEquipment() && !material.chosen);
    // Made anew because numbers and colour both depend on the material. With 3 held of 5 needed it
    // reads 3/5, the 3 in light red.
    if (counts_) counts_->removeFromParent();
    counts_ = addTo(
        this,
        textRun({middleOf(*this).x, -10},
                {{std::to_string(material.held()), material.isFinished() ? Colors::Green : Colors::LightRed},
                 {formatText("/%d", material.needed)}},
                {.size = 16, .outline = Colors::Black}));
}
