/*
 * Shows the suits of one item on a panel with a page for each. init() collects the suits first,
 * then makes page_, an empty node that UpdateElemShow() clears and fills whenever the pager shows
 * another suit. The height and the place of page_ must be set before the pager exists, since the
 * layout of a page is worked out from them. suits_ points into the suit table and owns nothing.
 */
#include "ui/items/SuitInfoLayer.h"

#include "app/SceneHandler.h"
#include "data/ChessData.h"
#include "ui/items/ItemFacts.h"
#include "ui/kit/FitText.h"
#include "ui/kit/GoodsFace.h"
#include "ui/kit/pages/Pager.h"

using namespace engine;

namespace {

constexpr Color kSuitOutline{102, 102, 102};

/// Weapon, armour and accessory, as far as the suit has them.
std::vector<const GoodsItem*> piecesOf(const NetSuitData& suit) {
    // Fixed slots give the order weapon, armour, accessory, however the suit lists them. Slots
    // left empty are removed at the end, and of two items for one slot the later stays.
    std::vector<const GoodsItem*> pieces(3);
    for (const auto& [goodsId, position] : suit.itemIds) {
        const GoodsItem* const item = qmData->dic_item.row(goodsId);
        const int type = item ? item->goodsType : 0;
        if (type == kGoodsWeapon || type == kGoodsWeaponSkin) pieces[0] = item;
        if (type == kGoodsArmour || type == kGoodsFashion) pieces[1] = item;
        if (type == kGoodsAccessory) pieces[2] = item;
    }
    std::erase(pieces, nullptr);
    return pieces;
}

// Only a set that holds nothing but 0 makes a suit general; {5}, {0, 5} and an empty set count as
// a hero's.
bool isHeroSuit(const NetSuitData& suit) {
    return suit.heroSet.size() != 1 || !suit.heroSet.contains(0);
}

/// Of the n-th lowest id.
std::string bonusInfo(const IntMap& traitIds, int n) {
    // For the ids 12 and 7, n = 0 gives trait 7, n = 1 gives trait 12 and n = 2 an empty text.
    return n < std::ssize(traitIds) ? traitInfo(std::next(traitIds.begin(), n)->first) : "";
}

}  // namespace

SuitInfoLayer* SuitInfoLayer::create(int goodsId) {
    return makeInit<SuitInfoLayer>(goodsId);
}

void SuitInfoLayer::open(int goodsId) {
    SceneHandler::getInstance()->addFuncLayer(create(goodsId));
}

bool SuitInfoLayer::init(int goodsId) {
    if (!VxLayer::init()) return false;
    GetDataElem(goodsId);
    Sprite* const panel = addPanel(this, "new_ui/img_global/suit_bg1.png");
    const auto [width, height] = panel->contentSize();
    height_ = height;
    page_ = addTo(panel, Node::create());
    page_->setPositionX(std::floor(width / 2));
    panel->addChild(closeButton({width - 5, height - 5}, this));
    // Without suits the panel stays empty but can be closed. The pager must not be made then, as
    // its callback indexes suits_.
    if (suits_.empty()) return true;

    // The picture is made only to be measured. A panel of 400 with an arrow of 40 puts the arrows
    // 180 from the middle, so that they end at the panel's edge.
    const float arrowWidth = sharedPicture(PagerLook().leftArrow)->contentSize().width;
    const PagerLook look{.arrows = suits_.size() > 1 ? (width - arrowWidth) / 2 : 0,
                         .mark = PagerLook::Dots,
                         .markAt = {0, 20 - height / 2}};
    const auto show = [this](int page) { UpdateElemShow(*suits_[static_cast<size_t>(page)]); };
    addTo(panel, Pager::create(middleOf(*panel), show, look))->setEntries(suits_.size(), 1);
    return true;
}

void SuitInfoLayer::GetDataElem(int goodsId) {
    const GoodsItem* const item = qmData->dic_item.row(goodsId);
    if (!item) return;
    // Id 0 is skipped even if the table has a row for it, as are ids without a row.
    for (const auto& [suitId, position] : item->suitIds)
        if (const NetSuitData* const suit = qmData->net_suit.row(suitId); suit && suitId != 0)
            suits_.push_back(suit);
}

void SuitInfoLayer::UpdateElemShow(const NetSuitData& suit) {
    // page_ stands at half the panel's width, so this is the full width less 10 on each side: a
    // panel of 401 gives 2 * 200 - 20 = 380.
    const float room = 2 * page_->position().x - 20;
    const auto addLine = [this, room](float y, const std::string& text) {
        page_->addChild(fitText(textAt({0, y}, text, {.size = 16, .outline = kSuitOutline}), {room, 0}));
    };
    // The node is reused from page to page; without this the texts of two suits would lie over
    // each other.
    page_->removeAllChildren();
    page_->addChild(textAt({0, height_ - 22}, suit.name, {.size = 20, .outline = Colors::Brown}));
    addPieces(suit);
    addLine(142, bonusInfo(suit.seid1, 0));
    addLine(122, bonusInfo(suit.seid1, 1));
    // A general suit ends after the two shared bonuses.
    if (!isHeroSuit(suit)) return;
    addLine(66, suit.info);
    addLine(46, bonusInfo(suit.seid2, 0));
}

void SuitInfoLayer::addPieces(const NetSuitData& suit) {
    constexpr float kStep = 78;
    const std::vector<const GoodsItem*> pieces = piecesOf(suit);
    // Three pieces stand at -78, 0 and 78, two at -39 and 39, which centres them on the page.
    float x = pieces.size() < 3 ? -kStep / 2 : -kStep;
    for (const GoodsItem* const piece : pieces) {
        GoodsFace* const face = addTo(page_, GoodsFace::create({x, 226})->show(piece->goodId));
        // The name hangs 4 below the tile and may be 74 wide, so neighbouring names stay 4 apart.
        face->addChild(fitText(textAt({middleOf(*face).x, -4}, piece->name,
                                      {.size = 14, .anchor = Anchors::Top, .outline = kSuitOutline}),
                               {kStep - 4, 0}));
        x += kStep;
    }
}
