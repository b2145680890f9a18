// Where things stand on the crafting screen.
#include "app/Sound.h"
#include "data/TextLookup.h"
#include "ui/items/crafting/MaterialSprite.h"
#include "ui/items/crafting/MergeLayer.h"
#include "ui/kit/GoodsFace.h"
#include "ui/kit/pages/Pager.h"

using namespace engine;

namespace {

// Panel, product and recipe texts share this place, so the texts can be set out from the middle of
// the product.
constexpr Vec2 kRecipePlace{132, -6};
// Indexed by the recipe's slot number: slot 0 stands above the product, the others in pairs to its
// left and right.
constexpr std::array<Vec2, CraftOrder::kSlots> kSlotPlaces{
    {{133, 108}, {38, 42}, {228, 42}, {38, -54}, {228, -54}}};
constexpr Vec2 kAnywhereOnIt{TapSprite::kAnyReach, TapSprite::kAnyReach};
constexpr Caption kCraftCaption{"new_ui/img_text/imgtxt7_3.png", "new_ui/img_text/imgtxt7_4.png", true};

Label* craftText(const std::string& text, Color color = Colors::White, Vec2 position = {}) {
    return textAt(position, text, {.size = 16, .color = color, .outline = Colors::Black});
}

void addCentredPair(Node* parent, float y, Node* left, Node* right) {
    // `half` reaches from the centre to either outer edge. Widths of 30 and 65 with the gap of 5
    // make 100, so the left node starts at -50 and the right one ends at 50.
    const float half = std::trunc((left->contentSize().width + 5 + right->contentSize().width) / 2);
    // The anchors make the positions below mean the outer edges; with anchors in the middle the
    // nodes would stick out by half their widths.
    left->setAnchor(Anchors::Left);
    right->setAnchor(Anchors::Right);
    addTo(parent, left)->setPosition(-half, y);
    addTo(parent, right)->setPosition(half, y);
}

}  // namespace

// Builds the parts that stay and wires their taps. What they show comes later, from
// `updateItemBox` and `updateState`.
void MergeLayer::initControl() {
    Sprite* const background = addPanel(this, "new_ui/img_global/global_bg.png");
    background->addChild(sharedPicture("new_ui/img_text/bt4_1.png", {middleOf(*background).x, 362}));
    Node* const middle = addMiddle(this);
    categoryName_ = addTo(addTo(middle, sharedPicture("new_ui/img_global/make_bg2.png", {-172, 138})),
                          craftText("", Colors::White, {30, 13}));
    // Names of any length then begin at the same point.
    categoryName_->setAnchor(Anchors::Left);
    middle->addChild(plateButton(
        11, {-248, 138}, [this] { callBackType(); },
        {.caption = "new_ui/img_text/imgtxt7_1.png", .heldCaption = "new_ui/img_text/imgtxt7_2.png"}));
    addProductGrid(middle);
    addRecipePanel(middle);
    middle->addChild(dialogButton(kCraftCaption, {132, -158}, [this] { callBackMerge(); }));
    middle->addChild(closeButton({295, 164}, [this] { callBackClose(); }));
}

void MergeLayer::addProductGrid(Node* middle) {
    middle->addChild(sharedPicture("new_ui/img_global/hero_bg2.png", {-154, -12}));
    for (size_t cell = 0; cell < cells_.size(); ++cell) {
        // Four cells to a row, 58 apart. Cell 5 is column 1 of row 1: x is 58 - 241 = -183 and y
        // is 75 - 58 = 17. The row needs the integer division, so the cast comes after it.
        const Vec2 place{static_cast<float>(cell % 4) * 58 - 241, 75 - static_cast<float>(cell / 4) * 58};
        const auto tapped = [this, cell] {
            // Looked up at the tap, not when the handler is made, because page and category change
            // while the cells stay.
            if (productIn(cell) == 0) return;
            playSound(Button::kClick);
            selectCell(cell);
        };
        onTap(cells_[cell] = addTo(middle, GoodsFace::create(place)), tapped, kAnywhereOnIt);
    }
    selection_ = addTo(middle, sharedPicture("new_ui/img_global/selected_box1.png"));
    pager_ = addTo(
        middle, Pager::create({-153, -160}, [this](int) { updateItemBox(); },
                              {.numbers = {.size = 16, .color = Colors::Yellow, .outline = Colors::Black}}));
}

void MergeLayer::addRecipePanel(Node* middle) {
    // Half the panel's height, negative: a panel 200 high gives -100. `recipeTexts_` has its
    // origin in the panel's middle, so adding to this counts upwards from the lower edge.
    recipeBottom_ =
        -middleOf(*addTo(middle, sharedPicture("new_ui/img_global/make_bg1.png", kRecipePlace))).y;
    for (size_t slot = 0; slot < slots_.size(); ++slot) {
        // The frame is a child of `middle`, not of the slot, so it stays visible when
        // `updateState` hides an unused slot.
        addTo(middle, sharedPicture(kLargeGoods.frame, kSlotPlaces[slot]))->setScale(0.75f);
        slots_[slot] =
            addTo(middle, MaterialSprite::create([this, slot] { callBackMaterial(static_cast<int>(slot)); }));
        slots_[slot]->setPosition(kSlotPlaces[slot]);
    }
    GoodsLook look = kLargeGoods;
    look.count.shift = {-5, 5};
    look.countStyle = GoodsLook::Count::Plain;
    product_ = addTo(middle, GoodsFace::create(kRecipePlace, look));
    onTap(
        product_, [this] { callBackGoods(); }, kAnywhereOnIt);
    // An empty node of their own lets `showProductAndPrice` clear all the texts in one call
    // without touching the product.
    recipeTexts_ = addTo(middle, Node::create());
    recipeTexts_->setPosition(kRecipePlace);
}

void MergeLayer::showProductAndPrice() {
    recipeTexts_->removeAllChildren();
    if (!order_) return product_->clear();
    product_->show(order_->goodsId, order_->count);
    recipeTexts_->addChild(craftText(HistoryGoods(order_->goodsId).GetGoodsName(0), Colors::White, {0, -43}));
    // Stones come only from chosen pieces, so this line is missing until a strengthened one has
    // been picked.
    if (const int stones = order_->returnedStones(); stones > 0)
        addCentredPair(recipeTexts_, recipeBottom_ + 45, craftText(LL("returnstone")),
                       craftText(std::to_string(stones), Colors::Magenta));
    addCentredPair(recipeTexts_, recipeBottom_ + 18, sharedPicture("new_ui/img_global/icon_gb.png"),
                   craftText(std::to_string(order_->gold), Colors::Yellow));
}
