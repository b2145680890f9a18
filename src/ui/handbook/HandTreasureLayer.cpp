/*
 * Fills the page grid with treasures: a page for each row of dic_itemtypename, with the ids
 * treasuresOf collects for its type. The base class keeps the pages and the collected ids, and
 * calls makeTile and makeDetails when a cell or a tap needs them.
 */
#include "ui/handbook/HandTreasureLayer.h"

#include <algorithm>

#include "app/Pictures.h"
#include "app/nodes/GreyNode.h"
#include "data/ChessData.h"
#include "ui/handbook/TreasureInfoLayer.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

HandTreasureLayer* HandTreasureLayer::create(std::set<int> collectedGoodsIds) {
    return makeInit<HandTreasureLayer>(std::move(collectedGoodsIds));
}

bool HandTreasureLayer::init(std::set<int> collectedGoodsIds) {
    std::vector<Page> pages;
    for (const ItemTypeName& type : qmData->dic_itemtypename)
        pages.push_back({type.name, treasuresOf(type.id)});
    return initPages(std::move(pages), std::move(collectedGoodsIds),
                     {.view = {-285, -187, 490, 330}, .tile = {70, 66}, .across = 7});
}

std::vector<int> HandTreasureLayer::treasuresOf(int type) {
    constexpr int kAllTypes = 99;
    std::map<int, std::vector<int>, std::greater<>> byType;
    for (const auto& [goodsId, row] : qmData->dic_good_info) byType[row.typeId].push_back(goodsId);
    // For a type without treasures, operator[] makes an empty list in this local map, so its page
    // is simply empty.
    if (type != kAllTypes || !byType.contains(kAllTypes)) return byType[type];
    std::vector<int> all;
    // With types 1, 3 and 99 the ids of 99 come first, then those of 3, then those of 1.
    for (const auto& [each, ids] : byType) all.insert(all.end(), ids.begin(), ids.end());
    return all;
}

Node* HandTreasureLayer::makeTile(int goodsId, bool collected) {
    Sprite* const frame = sharedPicture("img_ui/img_global/globs_box3.png");
    Sprite* const icon = addTo(frame, Sprite::create(getGoodsTexture(goodsId)));
    icon->setPosition(middleOf(*frame));
    // Shrinks the icon on a frame narrower than 60 and never enlarges it: a width of 45 gives
    // 0.75.
    icon->setScale(std::min(frame->contentSize().width / 60, 1.f));
    if (!collected) addSpriteGrayAndChild(frame, -1);
    return frame;
}

Layer* HandTreasureLayer::makeDetails(int goodsId, bool collected) {
    return TreasureInfoLayer::create(goodsId, collected);
}
