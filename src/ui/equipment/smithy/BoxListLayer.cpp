/*
 * Shows nine boxes in three rows around the layer's position and passes a tapped record's index on
 * to the owner with a click.
 */
#include "ui/equipment/smithy/BoxListLayer.h"

#include "app/Sound.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

BoxListLayer* BoxListLayer::create(EventDelegate* owner) {
    BoxListLayer* const list = makeInit<BoxListLayer>();
    list->owner_ = owner;
    list->addChild(sharedPicture("new_ui/img_global/hero_bg2.png"));
    for (int place = 0; BoxSprite * &box : list->boxes_) {
        box = addTo(list, BoxSprite::create(boxModel(boxModel::Smithy), list));
        // Place 0 is at (-78, 78), place 4 in the middle at (0, 0) and place 8 at (78, -78).
        box->setPosition(static_cast<float>(place % 3 * 78 - 78), static_cast<float>(78 - place / 3 * 78));
        ++place;
    }
    return list;
}

// Updates every box, so nothing of a fuller page stays behind; records after the ninth are not
// shown.
void BoxListLayer::updateAll(const std::vector<boxModel>& records) {
    for (size_t place = 0; place < boxes_.size(); ++place)
        boxes_[place]->updateBox(place < records.size() ? records[place] : boxModel(boxModel::Smithy));
}

void BoxListLayer::updateShow(int index, int) {
    playSound(Button::kClick);
    owner_->updateShow(index);
}
