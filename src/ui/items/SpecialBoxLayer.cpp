/*
 * Lets the player pick one reward of a box and sends the choice to the server. init() finds the
 * box's row, and initControl() builds the panel, the grid of choices and, for ManyAtOnce, the
 * stepper. The button runs callBackSell(), which sends at once or, for AsksFirst, after a
 * question. The local stock changes only when the answer arrives.
 */
#include "ui/items/SpecialBoxLayer.h"

#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "net/Ask.h"
#include "ui/items/ItemUse.h"
#include "ui/items/SpecialBoxTableView.h"
#include "ui/kit/CountStepper.h"
#include "ui/kit/Gains.h"
#include "ui/kit/Toast.h"
#include "ui/kit/overlays/PopLayer.h"

using namespace engine;

SpecialBoxLayer* SpecialBoxLayer::create(EventDelegate* owner, const HistoryGoods& box) {
    return makeInit<SpecialBoxLayer>(owner, box);
}

bool SpecialBoxLayer::init(EventDelegate* owner, const HistoryGoods& box) {
    const SpecialBox* const row = qmData->net_select_chest.row(box.getGoodsId());
    if (!row || !VxLayer::init()) return false;
    owner_ = owner;
    box_ = box;
    type_ = row->type;
    initControl(*row);
    return true;
}

void SpecialBoxLayer::initControl(const SpecialBox& row) {
    Sprite* const panel = addPanel(this, "new_ui/img_global/xz_box_bg1.png");
    const auto [width, height] = panel->contentSize();
    panel->addChild(
        textAt({32, height - 30}, row.name,
               {.size = 20, .color = Colors::Yellow, .anchor = Anchors::Left, .outline = Colors::DarkRed}));
    panel->addChild(
        textAt({width / 2 + 150, height - 40}, LL("qcyxjlxqyg"), {.size = 16, .outline = Colors::Brown}));

    const float y = height / 2 - 140;
    if (type_ == ManyAtOnce)
        count_ = addTo(panel, CountStepper::create({width / 2 - 157, y}, box_.getStoreNum()));
    // The stepper must be settled before this, because the button moves to the middle when there
    // is none.
    panel->addChild(pictureButton("new_ui/img_global/xz_box_ban.png", {count_ ? width - 92 : width / 2, y},
                                  [this] { callBackSell(); }));
    panel->addChild(closeButton({width - 16, height - 16}, this));

    std::vector<SpecialBoxData> rewards;
    for (const auto& [index, reward] : row.rewards)
        rewards.push_back({valueAt(reward, 0), valueAt(reward, 1)});
    // Added to the layer rather than the panel, because the grid places itself by the middle of
    // the screen.
    choices_ = addTo(this, SpecialBoxTableView::create(std::move(rewards)));
}

void SpecialBoxLayer::callBackSell() {
    // Null only when the box's row has no rewards, as the grid otherwise starts with the first one
    // selected.
    if (!choices_->selected()) return;
    const HistoryGoods reward(choices_->selected()->goodsId);
    if (!reward.isGetEnable()) return refuseWith(LL("wufaduihuan"));
    // Keeps the id by value, since `reward` is gone by the time the player answers the question.
    // The name in `ask` is copied for the same reason.
    const auto send = [this, goodsId = reward.getGoodsId()] { SendUpdateSpecialBox(goodsId); };
    if (type_ != AsksFirst) return send();
    const auto ask = [name = reward.GetGoodsName(0)](Sprite* panel) {
        panel->addChild(textAt(middleOf(*panel) + Vec2{0, 25}, formatText(LL("shifoukaiqi"), name),
                               {.outline = Colors::Brown}));
    };
    PopLayer::open(PopType::OpenBox, this, {.fill = ask, .confirmed = send});
}

void SpecialBoxLayer::SendUpdateSpecialBox(int goodsId) {
    // Read once, so that the number taken from the stock matches the number sent, even if the
    // stepper is moved before the answer. Without a stepper one box is used.
    const int count = count_ ? count_->count() : 1;
    Ask(this, "useOptionalBox",
        SignedRequest().add("id", box_.getNetID()).add("goodID", goodsId).add("num", count).addToken())
        .tag("REQ_DEAL_BUY")
        .spends()
        .then([this, count](const Json::Value& result) {
            const std::vector<std::string> gains = takeGains(result);
            // The stock is kept by goods id, while the request named the box by its net id. It is
            // lowered before the owner hears of it, so that the owner redraws with the new count;
            // closing comes last because these steps still use the layer's members.
            takeFromStack(box_.getGoodsId(), count);
            owner_->updateShow(0);
            closeWithToasts(this, gains);
        });
}
