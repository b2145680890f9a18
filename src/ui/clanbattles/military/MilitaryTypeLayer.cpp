/*
 * Lets the player pick one entry of net_army_tpye from pages of up to nine boxes. The pager calls
 * showPage(), which rebuilds the boxes of the page; a tap on a box reports its type id to owner_
 * and closes the picker. A touch that ends beside the panel closes it without a report.
 */
#include "ui/clanbattles/military/MilitaryTypeLayer.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "data/ChessData.h"
#include "ui/kit/Figure.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/pages/Pager.h"

using namespace engine;

namespace {
constexpr int kTypeColumns = 3, kTypesOfPage = 9;
}

void MilitaryTypeLayer::open(EventDelegate* owner) {
    MilitaryTypeLayer* const picker = make<MilitaryTypeLayer>();
    if (!picker->init()) return;
    picker->owner_ = owner;
    picker->panel_ = addPanel(picker, "new_ui/gh/jjc_bg4.png");
    picker->boxes_ = addMiddle(picker->panel_);
    addTo(picker, Pager::create(screenMiddle(), [picker](int page) { picker->showPage(page); },
                                {.arrows = 155, .mark = PagerLook::Dots, .markAt = {0, -168}}))
        ->setEntries(static_cast<size_t>(qmData->net_army_tpye.size()), kTypesOfPage);
    SceneHandler::getInstance()->addFuncLayer(picker);
}

void MilitaryTypeLayer::showPage(int page) {
    boxes_->removeAllChildren();
    for (int index = 0; const auto& [id, type] : qmData->net_army_tpye) {
        // Taking off the indexes of earlier pages leaves the place on this one: on page 1, index
        // 10 gives cell 1, while indexes 0 to 8 turn negative and are skipped.
        const int cell = index++ - page * kTypesOfPage;
        if (cell < 0 || cell >= kTypesOfPage) continue;
        const int column = cell % kTypeColumns, line = cell / kTypeColumns;
        const Vec2 place{88 * static_cast<float>(column - 1), 96 * static_cast<float>(1 - line)};
        Sprite* const box = addTo(boxes_, sharedPicture("new_ui/img_global/item_box_bg2.png", place));
        box->addChild(Figure::create({33, 38})->showUnit(valueAt(type.img, 0), valueAt(type.img, 1)));
        box->addChild(textAt({33, 4}, type.name, {.size = 16, .outline = Colors::Black}));
        // The owner is told first, because close() takes the picker, which holds owner_, out of
        // the scene.
        const auto choose = [this, typeId = type.id] {
            owner_->updateShow(typeId);
            close();
        };
        onTap(box, choose, {TapSprite::kAnyReach, TapSprite::kAnyReach});
    }
}

void MilitaryTypeLayer::onTouchEnded(Touch& touch) {
    if (!touch.isOn(*panel_)) close();
}

void MilitaryTypeLayer::close() {
    playSound(Button::kClick);
    removeFromParent();
}
