/*
 * Asks how many times an exchange is to be made and hands the number to the caller's callback.
 * init takes the upper limit from the season's store, draws the costs and gains, and builds the
 * stepper. The keys change amount_ through setAmount, which also rewrites the label, so the two
 * stay in step. Nothing is booked or sent here.
 */
#include "ui/season/exchange/StandActExchNumLayer.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "data/TextLookup.h"
#include "ui/activities/centre/ActBaseSprite.h"
#include "ui/items/NGoodsSprite.h"
#include "ui/season/SeasonParts.h"
#include "ui/season/exchange/StandVxActivity.h"

using namespace engine;

namespace {

std::string shortStock(int count) {
    constexpr int kTenThousand = 10000;
    // The division drops the rest: 9999 is written out, while 25999 becomes 2 in the text for ten
    // thousands.
    return count < kTenThousand ? std::to_string(count) : formatText(LL("wan"), count / kTenThousand);
}

void addExchangeLine(Node& box, const ActGiftElem& row) {
    constexpr float kStep = 64, kFirstByTiles[] = {140, 140, 140, 100, 60, 40};
    // The number of tiles on both sides picks where the first one stands, further left the more
    // there are. Two costs and one gain make 3, so x is 100; five or more share the last entry,
    // 40, which also keeps the index inside the array.
    const size_t tiles = std::min(row.original.size() + row.goods.size(), std::size(kFirstByTiles) - 1);
    Vec2 place{kFirstByTiles[tiles], middleOf(box).y + 56};
    for (const auto& [goodsId, cost] : row.original) {
        addTo(&box, NGoodsSprite::create(goodsId, 0))->setPosition(place);
        const int held = StandVxActivity::getInstance()->getConsumeGoods(goodsId);
        // Held and needed stand side by side, the held part red when it doesn't cover even a
        // single exchange. The amount chosen below doesn't change these numbers.
        box.addChild(textRun(
            place - Vec2{0, 34},
            {{shortStock(held), held < cost ? Colors::LightRed : Colors::Green}, {"/" + shortStock(cost)}},
            {.size = 12, .outline = Colors::Black}));
        place.x += kStep;
    }
    box.addChild(sharedPicture("img_ui/activity/hd_jd1.png", place - Vec2{10, 0}));
    // The gains begin 44 past the arrow's place and get the box's width less 12 as their right
    // limit.
    addGoodsTiles(&box, row.goods, place + Vec2{44, 0}, box.contentSize().width - 12, kStep);
}

}  // namespace

void StandActExchNumLayer::open(const ActGiftElem& row, Chosen chosen) {
    SceneHandler::getInstance()->addFuncLayer(makeInit<StandActExchNumLayer>(&row, std::move(chosen)));
}

// The row is read during init only and no pointer to it is kept, so it needs to live no longer
// than this call.
bool StandActExchNumLayer::init(const ActGiftElem* row, Chosen chosen) {
    if (!VxLayer::init()) return false;
    // Needed before addStepper, which writes it into the label.
    most_ = StandVxActivity::getInstance()->mostExchanges(*row);
    Sprite* const box = addPanel(this, "img_ui/activity/hd_box1.png", kSeasonShade);
    const auto [width, height] = box->contentSize();
    box->addChild(textAt({width / 2, height - 24}, LL("duihuanInfo")));
    addExchangeLine(*box, *row);
    addStepper(*box);
    box->addChild(captionedButton("img_ui/activity/btn_2.png", {width / 2, 44}, LL("duihuan"),
                                  {.color = Colors::Yellow, .outline = Colors::DarkRed},
                                  [this, chosen = std::move(chosen)] {
                                      // The callback runs before the removal, which may free this
                                      // layer and with it amount_ and the callback itself.
                                      chosen(amount_);
                                      removeFromParent();
                                  }));
    box->addChild(pictureButton("img_ui/activity/hl_ban2.png", {width - 10, height - 20},
                                [this] { removeFromParent(); }));
    return true;
}

void StandActExchNumLayer::addStepper(Node& box) {
    const Vec2 middle{middleOf(box).x, 110};
    Sprite* const field = addTo(&box, sharedPicture("img_ui/activity/sd_bg1.png", middle - Vec2{45, 0}));
    label_ = addTo(field, textAt(middleOf(*field), ""));
    const auto addKey = [&](const char* picture, float x, const char* key, Pressed pressed) {
        box.addChild(captionedButton(picture, middle + Vec2{x, 0}, LL(key),
                                     {.color = {255, 255, 204}, .outline = Colors::Brown},
                                     std::move(pressed)));
    };
    // At 1 this asks for 0, which setAmount raises to 1 again.
    addKey("img_ui/activity/sd_ban1.png", -130, "duihuanreduce", [this] { setAmount(amount_ - 1); });
    // The comparison counts as 1 below the limit and as 0 at it, so 5/5 stays 5/5.
    addKey("img_ui/activity/sd_ban1.png", 40, "duihuanadd",
           [this] { setAmount(amount_ + (amount_ < most_)); });
    addKey("img_ui/activity/sd_ban2.png", 120, "duihuanMax", [this] { setAmount(most_); });
    setAmount(1);
}

// Keeps the lower bound only; the callers have to stay within most_.
void StandActExchNumLayer::setAmount(int amount) {
    amount_ = std::max(amount, 1);
    label_->setText(formatText("%d/%d", amount_, most_));
}
