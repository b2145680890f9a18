/*
 * Shows one item in a dialog: a head with face, title and stars, a scrolling text, and buttons
 * that depend on the mode. The buttons for equipping, taking off and strengthening pass the wish
 * on to the owner, while the suit button opens its own layer. A touch is judged in two steps: its
 * start decides whether it may close the dialog, and its release closes it.
 */
#include "ui/items/GoodsInfoLayer.h"

#include "app/Pictures.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/unit/HistoryActor.h"
#include "model/wars/GuideTool.h"
#include "ui/items/GoodsInfoTableView.h"
#include "ui/items/ItemFacts.h"
#include "ui/items/SuitInfoLayer.h"
#include "ui/items/TileLooks.h"
#include "ui/kit/Toast.h"

using namespace engine;

namespace {

constexpr Caption kEquipCaption{"new_ui/img_text/imgtxt3_9.png", "new_ui/img_text/imgtxt3_10.png", true};
constexpr Caption kTakeOffCaption{"new_ui/img_text/imgtxt3_7.png", "new_ui/img_text/imgtxt3_8.png", true};
constexpr Caption kStrengthenCaption{"new_ui/img_text/imgtxt2_1.png", "new_ui/img_text/imgtxt2_2.png", true};

}  // namespace

GoodsInfoLayer* GoodsInfoLayer::create(const HistoryGoods& item, const HistoryActor& hero, Mode mode,
                                       EventDelegate* owner) {
    return makeInit<GoodsInfoLayer>(item, hero, mode, owner);
}

bool GoodsInfoLayer::init(const HistoryGoods& item, const HistoryActor& hero, Mode mode,
                          EventDelegate* owner) {
    // The item is tested first, so an empty one is refused before anything is built.
    if (!item.isGoods() || !VxLayer::init()) return false;
    item_ = item;
    // The hero is read while the dialog is built. Afterwards the index is enough to ask whether
    // this hero may equip the item.
    heroIndex_ = hero.actorId;
    mode_ = mode;
    owner_ = owner;
    shade_ = addShade(this);
    panel_ = addTo(this, sharedPicture("new_ui/img_global/box_bg1.png", screenMiddle()));
    addHead();
    const auto [width, height] = panel_->contentSize();
    // The position is the lower left corner, so the text is centred and reaches from 319 to 94
    // below the panel's top.
    addTo(panel_, GoodsInfoTableView::create(item, {250, 225}, hero))
        ->setPosition(width / 2 - 125, height - 319);
    if (mode == Equip || mode == TakeOff) addButtons();
    return true;
}

void GoodsInfoLayer::addHead() {
    const float top = std::floor(panel_->contentSize().height - 20);
    // Goods other than weapons and armour count as having no stars here, so their title and glow
    // take the quality of level 0.
    const int stars = isWeaponOrArmour(item_) ? item_.starLevel() : 0, quality = starLevelRow(stars).quality;
    GoodsFace* const face =
        addTo(panel_, GoodsFace::create({62, top}, TileLooks::Card)->show(item_.getGoodsId()));
    face->setAnchor(Anchors::Top);
    face->addChild(qualityGlow(middleOf(*face), quality));
    if (stars > 0) face->addChild(largeStar({middleOf(*face).x, 6}, stars));

    panel_->addChild(itemTitle({102, top - 11}, item_, itemGradeColor(quality)));
    addCategoryAndGem(panel_, {102, top - 34}, item_);
    if (item_.GetGoodsType() == kGoodsStackable)
        panel_->addChild(textAt({102, top - 56}, formatText(LL("yiyongyoudjian"), item_.getStoreNum()),
                                {.size = 16, .color = Colors::DarkRed, .anchor = Anchors::Left}));
    if (item_.isSuit())
        panel_->addChild(pictureButton(SuitInfoLayer::kButton, {236, 330}, [this] { clickSuitMenu(); }));
}

void GoodsInfoLayer::addButtons() {
    const bool strengthens =
        item_.isForgeEnable() && item_.starLevel() < item_.getMaxStar() && !item_.isAssist();
    // Two buttons stand 65 to either side of the middle; a single one has an offset of 0 and takes
    // the middle itself.
    const Vec2 middle{middleOf(*panel_).x, 40}, apart{strengthens ? 65.f : 0.f, 0};
    button_ = addTo(panel_, dialogButton(mode_ == Equip ? kEquipCaption : kTakeOffCaption, middle - apart,
                                         [this] { clickButMenu(); }));
    if (strengthens)
        panel_->addChild(dialogButton(kStrengthenCaption, middle + apart, [this] { clickStrengMenu(); }));
}

void GoodsInfoLayer::setBgPoint(int x, int y, float anchorX, float anchorY) {
    // The anchor names the point of the panel that comes to lie at x, y: {0, 0.5} puts the middle
    // of its left edge there. The shade stays where it is.
    panel_->setAnchor({anchorX, anchorY});
    panel_->setPosition(static_cast<float>(x), static_cast<float>(y));
}

void GoodsInfoLayer::enableButton() {
    if (button_) button_->setEnabled(true);
}

void GoodsInfoLayer::clickButMenu() {
    // Both early returns come before the button is disabled, so after a refusal it can be pressed
    // again.
    if (mode_ == Equip && !item_.isEquipEnable(heroIndex_)) return refuseWith(LL("equipforbidden"));
    if (!owner_) return;
    // This has to come before the call. The owner may remove the dialog during it, and if it calls
    // enableButton at once, a later disabling would undo that and leave the button dead.
    button_->setEnabled(false);
    owner_->UpdateEquipment(mode_);
}

void GoodsInfoLayer::clickStrengMenu() {
    if (!GuideTool::getInstance()->getIsOpenGuide()) owner_->RunFunction(kStrengthen);
}

void GoodsInfoLayer::clickSuitMenu() {
    SuitInfoLayer::open(item_.getGoodsId());
}

bool GoodsInfoLayer::onTouchBegan(Touch& touch) {
    playSound(Button::kClick);
    // Worn has the lowest value of the modes, so the comparison holds for it alone. The place
    // where the finger lands counts: a touch that begins on the panel and slides off leaves the
    // dialog open.
    closesOnRelease_ = mode_ <= Worn || !touch.isOn(*panel_);
    return true;
}

void GoodsInfoLayer::onTouchEnded(Touch&) {
    // removable_ is read at the release, so a change made during the touch still takes effect.
    if (closesOnRelease_ && removable_) removeFromParent();
}
