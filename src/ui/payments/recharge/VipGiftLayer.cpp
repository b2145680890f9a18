/*
 * Builds the dialog in two parts: the privileges and goods of one data row, laid out once, and a
 * standing part that is redrawn with each end date. create() draws the standing from what history
 * holds already and only then asks the server. The reply goes through takeVipDate(), which may
 * raise history->vipFlag, and that flag picks the text and the button captions of the redrawn
 * part.
 */
#include "ui/payments/recharge/VipGiftLayer.h"

#include "app/Sound.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/Ask.h"
#include "ui/items/GoodsLayer.h"
#include "ui/kit/GoodsFace.h"
#include "ui/kit/TapSprite.h"
#include "ui/payments/recharge/BuyJadeLayer.h"
#include "ui/payments/recharge/VipTime.h"

using namespace engine;

VipGiftLayer* VipGiftLayer::create(EventDelegate* owner) {
    VipGiftLayer* const dialog = makeInit<VipGiftLayer>();
    dialog->owner_ = owner;
    Node* const middle = addMiddle(addPanel(dialog, "new_ui/img_global/vip_bg1.png"));
    if (const VipInfo* const info = qmData->net_vip_info.row(1)) addPrivileges(middle, *info);
    dialog->standing_ = addTo(middle, Node::create());
    middle->addChild(closeButton({202, 152}, dialog));
    dialog->updateVipLayer("");
    dialog->updateMoneyShow();
    return dialog;
}

void VipGiftLayer::addPrivileges(Node* middle, const VipInfo& info) {
    constexpr int kAcross = 6, kStep = 66;
    constexpr GoodsLook kLook{.frame = "new_ui/img_global/xydb_bg4.png", .scale = 0.92f, .countSize = 16};
    middle->addChild(textAt({-168, 90}, info.vipInfo,
                            {.color = Colors::Yellow, .anchor = Anchors::TopLeft, .box = {340, 0}}));
    const int count = static_cast<int>(info.items.size());
    // Fewer than six goods are centred on x = 0: three give left = -66 and stand at -66, 0 and 66.
    // Eight goods take two rows, at 208 and 142; however many rows there are, their centre stays
    // at 175.
    const int left = count < kAcross ? 33 - 33 * count : -160,
              top = 33 * ((count + kAcross - 1) / kAcross) + 142;
    for (int index = 0; const auto& [goodsId, number] : info.items) {
        // The row heights are counted in the parent of `middle`, so its own y is taken off.
        const Vec2 place{static_cast<float>(left + kStep * (index % kAcross)),
                         static_cast<float>(top - kStep * (index / kAcross)) - middle->position().y};
        onTap(addTo(middle, GoodsFace::create(place, kLook)->show(goodsId, number)), [id = goodsId] {
            playSound(Button::kClick);
            GoodsLayer::open(id);
        });
        ++index;
    }
}

void VipGiftLayer::updateVipLayer(const std::string& endDate) {
    const bool isVip = history->vipFlag != 0;
    standing_->removeAllChildren();
    standing_->addChild(textRun(
        {0, -68}, {{LL(isVip ? "vipendtime" : "vipnotice2"), Colors::Yellow}, {endDate}}, {.size = 16}));
    standing_->addChild(plateButton(
        1, {0, -127}, [this] { BuyJadeLayer::open(this); },
        {.caption = isVip ? "new_ui/img_text/vip_txt3.png" : "new_ui/img_text/vip_txt1.png",
         .heldCaption = isVip ? "new_ui/img_text/vip_txt4.png" : "new_ui/img_text/vip_txt2.png"}));
}

void VipGiftLayer::updateMoneyShow() {
    Ask(this, "getCurVIPDate").then([this](const Json::Value& result) {
        // Must run before updateVipLayer(), which reads the flag that this call sets. Without a
        // date the standing stays as drawn and the owner hears nothing.
        const std::optional<std::string> endDate = takeVipDate(result);
        if (!endDate) return;
        updateVipLayer(*endDate);
        owner_->updateState();
    });
}
