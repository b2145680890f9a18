/*
 * Lists the levy boxes of a server reply and opens them for tickets and jade. The reply becomes
 * the rows of boxes_, which the chest list reads by index. A tap fixes a price, the popup shows
 * it, and only a confirmed one is sent; tickets, jade and the state of the box change when the
 * reply is there. The callbacks hold references into boxes_, so it must not grow or shrink after
 * init.
 */
#include "ui/campaign/LevyLayer.h"

#include <algorithm>

#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/goods/GoodsIds.h"
#include "model/state/History.h"
#include "net/BlankResult.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Gains.h"
#include "ui/kit/overlays/PopLayer.h"
#include "ui/shops/Prices.h"

using namespace engine;

namespace {

constexpr ChestListLook kLevyLook{"new_ui/battle/battle_sbg4.png",
                                  "new_ui/battle/zs2_icon.png",
                                  "new_ui/battle/zs1_icon.png",
                                  {"new_ui/img_text/imgtxt7_7.png", "new_ui/img_text/imgtxt7_8.png"}};

}  // namespace

// The first map sorts the wars by id across all groups, and the second keeps the first war that it
// meets for each box. If wars 12 (opened) and 15 (ready) share a box, its one row is opened.
std::vector<LevyData> LevyData::listed(const Json::Value& levyBox) {
    std::map<int, ChestState> states;  // by war id
    eachNumbered(levyBox, [&](int, const Json::Value& wars) {
        eachNumbered(wars, [&](int warId, const Json::Value& state) {
            // Whatever is neither the number 1 nor 2 counts as locked, a number sent as text
            // included.
            states[warId] = state == 1   ? ChestState::Ready
                            : state == 2 ? ChestState::Opened
                                         : ChestState::Locked;
        });
    });
    std::map<int, LevyData> byBox;
    for (const auto& [warId, state] : states)
        if (const LevyChest* const chest = qmData->net_levy.row(warId))
            byBox.try_emplace(chest->id, LevyData{chest, state});
    std::vector<LevyData> rows;
    for (const auto& [id, row] : byBox) rows.push_back(row);
    return rows;
}

LevyLayer* LevyLayer::create(const Json::Value& result) {
    return makeInit<LevyLayer>(result);
}

bool LevyLayer::init(const Json::Value& result) {
    if (!VxLayer::init()) return false;
    boxes_ = LevyData::listed(memberOf(result, "levyBox"));
    // Reads boxes_ anew at each call, so a refresh of the list picks up a changed state.
    const auto rowAt = [this](int index) {
        const auto [chest, state] = boxes_[static_cast<size_t>(index)];
        return ChestRow{chest->describe, {chest->rewardGoods.begin(), chest->rewardGoods.end()}, state};
    };
    list_ = addChestList(
        this, kLevyLook, static_cast<int>(boxes_.size()), rowAt,
        [this](int index) { askToOpen(boxes_[static_cast<size_t>(index)]); }, [this] { removeFromParent(); });
    return true;
}

void LevyLayer::showPrice(Node& panel, Price price) {
    const float middle = middleOf(panel).x;
    panel.addChild(textAt({middle, 144}, LL("yltxlevynotice")));
    const auto addPart = [&](const char* picture, float shift, int amount, Color color) {
        if (amount < 1) return;
        Sprite* const icon = addTo(&panel, sharedPicture(picture, {middle - 12 + shift, 109}));
        const auto [width, height] = icon->contentSize();
        icon->addChild(textAt({width + 2, height / 2}, std::to_string(amount),
                              {.color = color, .anchor = Anchors::Left}));
    };
    // Two parts move 50 to either side, a single one stays put. With the middle at 200 the icons
    // stand at 138 and 238, or one alone at 188.
    const float apart = price.tickets > 0 && price.jade > 0 ? 50 : 0;
    addPart("new_ui/img_global/icon_sdj.png", -apart, price.tickets, Colors::Yellow);
    addPart("new_ui/img_global/icon_gy.png", apart, price.jade, Colors::Green);
}

void LevyLayer::askToOpen(LevyData& box) {
    // Tickets go first and jade fills the rest: a levy of 5 with 3 tickets held costs 3 tickets
    // and 2 jade, with 8 held 5 tickets and no jade. The clamp needs a levy that is not negative.
    const int tickets = std::clamp(valueAt(history->consumables, GoodsIds::SweepTicket), 0, box.chest->levy);
    const Price price{tickets, box.chest->levy - tickets};
    // The price is captured by value, so what is shown, checked and taken off is the same.
    PopLayer::open(PopType::Levy, this,
                   {.fill = [price](Sprite* panel) { showPrice(*panel, price); },
                    .confirmed = [this, &box, price] { openBox(box, price); }});
}

void LevyLayer::openBox(LevyData& box, Price price) {
    // Only jade can fall short here, as the ticket part was limited to the tickets held.
    if (!canPay(PayType::Jade, price.jade)) return;
    Ask(this, "openLevyBox", SignedRequest().add("countryID", box.chest->id).addToken())
        .spends()
        .then(unlessBlank([this, &box, price](const Json::Value& result) {
            if (price.tickets > 0) history->consumables[GoodsIds::SweepTicket] -= price.tickets;
            history->jade -= price.jade;
            applyGains(this, result);
            // Must come before the refresh, which draws the row from this state.
            box.state = ChestState::Opened;
            list_->refresh();
        }));
}
