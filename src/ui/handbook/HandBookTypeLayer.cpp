/*
 * Lists the rows of net_imgbook side by side, each with the share the player has, and opens the
 * screen of the one tapped. initData must fill owned_ before the list is made, because the cells
 * read it. A category carries two numbers with separate jobs: id picks the total to divide by, key
 * picks the set in owned_ and the screen to open.
 */
#include "ui/handbook/HandBookTypeLayer.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "model/state/History.h"
#include "ui/handbook/HandActorInfoLayer.h"
#include "ui/handbook/HandTreasureLayer.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/TouchBlock.h"

using namespace engine;

HandBookTypeLayer* HandBookTypeLayer::create(const Json::Value& result) {
    return makeInit<HandBookTypeLayer>(result);
}

bool HandBookTypeLayer::init(const Json::Value& result) {
    if (!VxLayer::init()) return false;
    initData(result);
    addHandbookCover(this);
    addMiddle(this)->addChild(ListView::create(
        {.view = {-270, -125, 540, 250}, .tile = {180, 250}, .sideways = true}, qmData->net_imgbook.size(),
        [this](Node& cell, int position) { upDateCell(cell, *qmData->net_imgbook.row(position)); }));
    return true;
}

void HandBookTypeLayer::initData(const Json::Value& result) {
    // Army indices count from 0, hero ids from 1. Being sets, both collections count a repeated id
    // once.
    for (const int heroIndex : history->army) owned_[kHeroes].insert(heroIndex + 1);
    // Entries that aren't integers are skipped.
    for (const Json::Value& goodsId : listOf(memberOf(result, "manual")))
        if (goodsId.isInt()) owned_[kTreasures].insert(goodsId.asInt());
}

float HandBookTypeLayer::getPercentVal(const HandBookType& category) const {
    constexpr int kOfHeroes = 1, kOfTreasures = 2;
    const int all = category.id == kOfHeroes      ? qmData->net_hero_list.size()
                    : category.id == kOfTreasures ? qmData->dic_good_info.size()
                                                  : 0;
    // An id other than 1 or 2 leaves the total at 0, and a key from kPositions up has no set in
    // owned_; either way the cell shows 0.0%, without a division by zero or a read past the array.
    if (all == 0 || category.key >= kPositions) return 0;
    // 30 owned of 120 give 30 * 100 / 120 = 25.
    return static_cast<float>(owned_[static_cast<size_t>(category.key)].size()) * 100 /
           static_cast<float>(all);
}

void HandBookTypeLayer::upDateCell(Node& cell, const HandBookType& category) {
    Sprite* const picture = addTo(
        &cell, sharedPicture(formatText("img_ui/imgbook/imgbook_%d.png", category.aux), middleOf(cell)));
    picture->addChild(textAt({picture->contentSize().width - 5, 40},
                             formatText("%0.1f%%", getPercentVal(category)),
                             {.size = 16, .anchor = Anchors::Right, .outline = Colors::Black}));
    // The key is copied out, so the stored tap doesn't hold on to the category's reference.
    onTap(picture, [this, picture, position = category.key] {
        pressBounce(picture, [this, position] { showSelectLayer(position); });
    });
}

void HandBookTypeLayer::showSelectLayer(int position) {
    playSound(Button::kClick);
    SceneHandler* const scene = SceneHandler::getInstance();
    // The new screen gets a copy of the set, and owned_ stays whole for the next tap.
    if (position == kHeroes) scene->addFuncLayer(HandActorInfoLayer::create(owned_[kHeroes]));
    if (position == kTreasures) scene->addFuncLayer(HandTreasureLayer::create(owned_[kTreasures]));
}
