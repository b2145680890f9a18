/*
 * Shows the worn item and the bag's fitting items in a paged grid, with the details of the
 * selected one beside it. A touched box arrives in updateShow, which redraws the grid and builds
 * new details; their buttons come back through UpdateEquipment and RunFunction. items_ holds
 * copies made once on opening, so the layer closes after a successful change instead of refreshing
 * its list.
 */
#include "ui/equipment/NetEquipLayer.h"

#include <cmath>

#include "model/state/History.h"
#include "ui/equipment/BoxSprite.h"
#include "ui/equipment/EquipmentChange.h"
#include "ui/equipment/smithy/EquipmentUp.h"
#include "ui/hub/GuideLayer.h"
#include "ui/items/GoodsInfoLayer.h"
#include "ui/kit/Toast.h"
#include "ui/kit/pages/Pager.h"

using namespace engine;

NetEquipLayer* NetEquipLayer::create(HistoryActor* hero, EventDelegate* owner, int slotKind) {
    return makeInit<NetEquipLayer>(hero, owner, slotKind);
}

// The candidates are collected before any control is built, since the pager needs their number and
// an empty list makes creation fail.
bool NetEquipLayer::init(HistoryActor* hero, EventDelegate* owner, int slotKind) {
    if (!hero || !VxLayer::init()) return false;
    hero_ = hero;
    owner_ = owner;
    slotKind_ = slotKind;
    findCandidates();
    if (items_.empty()) return false;
    initControl();
    if (history->guideRunning && wearsOne_) chooseUnworn();
    updateGuide();
    return true;
}

// The worn item must go in first: isWorn takes index 0 for it whenever wearsOne_ is set.
void NetEquipLayer::findCandidates() {
    const HistoryGoods& worn = wornItem(*hero_, slotKind_);
    wearsOne_ = worn.isGoods();
    if (wearsOne_) items_.push_back(worn);
    for (const History::GoodsRef& item : history->bag)
        if (item->GetGoodsType() == slotKind_ && hero_->isEquipEnable(item.get(), -1))
            items_.push_back(*item);
}

void NetEquipLayer::initControl() {
    addShade(this);
    // Above the details, which swallow every touch.
    Sprite* const panel = addTo(
        this, sharedPicture("new_ui/img_global/box_bg1.png", screenMiddle() - Vec2{5, 0}, Anchors::Right), 1);
    const float middle = std::floor(middleOf(*panel).x);
    panel->addChild(sharedPicture("new_ui/hero/hero_txt5.png", {middle, 344}));
    // Rows of four, 62 apart, from the upper left. Place 5 is column 1 of row 1, so it stands at
    // 58 + 62 = 120 and 296 - 62 = 234.
    for (int place = 0; BoxSprite * &box : boxes_) {
        box = addTo(panel, BoxSprite::create(boxModel(boxModel::Chooser), this));
        box->setPosition(static_cast<float>(58 + place % kColumns * 62),
                         static_cast<float>(296 - place / kColumns * 62));
        ++place;
    }
    panel->addChild(closeButton({602, 364}, this));
    pager_ = addTo(
        panel, Pager::create({middle, 45}, [this](int) { updateShow(pager_->first(), boxModel::Chooser); },
                             {.arrows = 45, .numbers = {.size = 18, .color = kYellow}}));
    // The page callback reads pager_, so the entries are set only after pager_ has been assigned.
    pager_->setEntries(items_.size(), kBoxes);
}

/// The guide's hand presses the button of the chosen item, which is to be put on.
void NetEquipLayer::chooseUnworn() {
    // Index 0 is the worn item here, so index 1 is the first from the bag. With the worn one alone
    // there is nothing to put on, and the guide is dismissed.
    items_.size() > 1 ? updateShow(1, boxModel::Chooser) : GuideLayer::dismiss();
}

// An index outside the list is ignored, which keeps selected_ valid for selectedItem(), where it
// is not checked.
void NetEquipLayer::updateShow(int index, int) {
    if (index < 0 || index >= std::ssize(items_)) return;
    selected_ = index;
    upDateAllBox();
    UpdateRightLayer();
}

void NetEquipLayer::upDateAllBox() {
    // Box 0 shows the first entry of the page: if that is 16, the boxes show entries 16 to 31, and
    // those past the end of the list get an empty record.
    for (int index = pager_->first(); BoxSprite* const box : boxes_) {
        boxModel record(boxModel::Chooser);
        if (index < std::ssize(items_))
            record = {boxModel::Chooser, items_[static_cast<size_t>(index)], index};
        if (isWorn(index)) record.IsOwn = "new_ui/hero/hero_e.png";
        // This also moves on to the next entry, so it has to stay the last use of index in the
        // loop.
        record.IsSelected = index++ == selected_;
        box->updateBox(record);
    }
}

void NetEquipLayer::UpdateRightLayer() {
    if (detail_) detail_->removeFromParent();
    const auto mode = isWorn(selected_) ? GoodsInfoLayer::TakeOff : GoodsInfoLayer::Equip;
    detail_ = addTo(this, GoodsInfoLayer::create(selectedItem(), *hero_, mode, this));
    detail_->setBlackLayerVisible(false);
    detail_->setEnableRemove(false);
    detail_->setBgPoint(static_cast<int>(screenMiddle().x) + 5, static_cast<int>(screenMiddle().y), 0, 0.5f);
}

// Taking off is sent as a change to an empty item. The callback has its own copy of the item and a
// weak reference, because the layer may be closed by the time the answer comes; a refusal makes
// the details' button usable again.
void NetEquipLayer::UpdateEquipment(int action) {
    const bool putOn = action == GoodsInfoLayer::Equip;
    changeEquipment(*hero_, slotKind_, putOn ? selectedItem() : HistoryGoods(),
                    [self = WeakRef(this), item = selectedItem(), putOn](bool changed) {
                        if (self) changed ? self->showChange(item, putOn) : self->detail_->enableButton();
                    });
}

void NetEquipLayer::showChange(const HistoryGoods& item, bool putOn) {
    // Keeps the layer alive to the end of the method, even if the owner reacts by removing it.
    const Ref<NetEquipLayer> self = this;
    tellEquipmentChange(item, putOn, true);
    owner_->updateShow(0);
    updateGuide();
    removeFromParent();
}

void NetEquipLayer::RunFunction(int code) {
    if (refusedInSeason() || code != GoodsInfoLayer::kStrengthen) return;
    // The smithy gets a pointer into items_, so the layer must outlive the call even if the
    // owner's clean-up removes it.
    const Ref<NetEquipLayer> self = this;
    owner_->RemoveAllParentLayer();
    EquipmentUp::open(&selectedItem());
    removeFromParent();
}
