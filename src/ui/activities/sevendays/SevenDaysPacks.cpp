// The cards of a day's packs. A pack's first task holds its goods and whether it is taken.
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "ui/activities/centre/ActBaseSprite.h"
#include "ui/activities/data/SevenDaysDaily.h"
#include "ui/activities/sevendays/SevenDaysMainLayer.h"
#include "ui/items/GoodsGrid.h"
#include "ui/kit/Toast.h"
#include "ui/kit/lists/ListView.h"
#include "ui/payments/Purchase.h"
#include "ui/payments/SellerParts.h"

using namespace engine;

namespace {

// Paid packs show their price, free ones the caption for claiming.
std::string packCaption(const OneKindDaily& pack) {
    return pack.typeId == OneKindDaily::kPaidPack ? buyText(pack.price, "yuangoumai") : LL("lingqu");
}

}  // namespace

ListView* SevenDaysMainLayer::packList() {
    // The cells are filled through a callback that can outlive the store's present load, so it
    // gets copies rather than the store's pointers. Packs without tasks are left out because
    // fillCard() reads the first task unchecked.
    std::vector<OneKindDaily> packs;
    for (const OneKindDaily* const pack : SevenDaysDaily::getInstance()->packs(selDay_))
        if (!pack->tasks.empty()) packs.push_back(*pack);
    return ListView::create(
        {.view = {166, middleOf(*panel_).y - 170, 470, 270}, .tile = {239, 270}, .sideways = true},
        static_cast<int>(packs.size()),
        [this, packs](Node& cell, int index) { fillCard(cell, packs[static_cast<size_t>(index)]); });
}

void SevenDaysMainLayer::fillCard(Node& cell, const OneKindDaily& pack) {
    // The tasks are ordered by id, so this is the one with the lowest id.
    const OneKindElem& content = pack.tasks.begin()->second;
    Sprite* const card =
        addTo(&cell, sharedPicture("img_ui/tower/dayhappy007.png", {0, middleOf(cell).y}, Anchors::Left));
    const Vec2 middle = middleOf(*card), foot{middle.x, 40};
    Sprite* const heading = addTo(
        card, sharedPicture("img_ui/tower/dayhappy008.png", {middle.x, 2 * middle.y - 10}, Anchors::Top), 2);
    heading->addChild(textAt(middleOf(*heading), pack.title));
    card->addChild(goodsGrid(content.goods, {middle.x - 100, middle.y - 70, 200, 150}, 3));
    // A taken pack shows a picture where its button would be and can't be pressed again.
    if (content.status == RewardState::Claimed) {
        card->addChild(sharedPicture("img_ui/tower/yk_kp_icon1.png", foot));
        return;
    }
    // Captures plain values and no reference to the pack, so a press works whatever became of the
    // record. Paid packs go through the purchase, free ones are claimed like a task.
    const auto take = [this, key = TaskKey{pack.indexId, pack.actId, content.elemId},
                       chargeId = pack.chargeId, isPaid = pack.typeId == OneKindDaily::kPaidPack] {
        isPaid ? buy(key, chargeId) : claim(key);
    };
    // Packs of coming days can be seen but not taken: if the screen opened on day 3, the button
    // works for days 1 to 3 and is disabled for day 4.
    addTo(card, captionedButton("img_ui/tower/global_ban4.png", foot, packCaption(pack),
                                {.outline = {170, 106, 51}}, take))
        ->setEnabled(dayHasCome());
}

// A charge id without a row in the table ends here, before anything is remembered or bought.
void SevenDaysMainLayer::buy(TaskKey task, int chargeId) {
    if (!qmData->net_jade_charge.row(chargeId)) return;
    // paymentResult() is told only whether it was paid, so the task has to be noted before the
    // purchase begins.
    beingBought_ = task;
    beginPurchase({.chargeId = chargeId, .sid = task.actId}, this);
}

// After a payment the pack is marked as taken in the store and the screen redrawn from it, without
// asking for the event again. A failed one leaves both as they were.
void SevenDaysMainLayer::paymentResult(bool paid) {
    showToast(LL(paid ? "zhifuchenggong" : "zhifuweiwancheng"), paid);
    if (!paid) return;
    SevenDaysDaily::getInstance()->markTaken(beingBought_.indexId, beingBought_.taskId);
    updateState();
}
