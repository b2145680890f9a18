/*
 * Lists the periods of a benefit activity, with a countdown strip and a grid of pack tiles for
 * each, and keeps the countdowns running. create() builds the list first and then asks the server
 * for the remaining times; the reply goes through takeTimes(), which starts the tick of one
 * second. A tap on a tile opens the pack's dialog with this pane as its owner, so the purchase
 * result comes back to paymentResult(). Pane, tiles and dialog share the pack records, so a
 * changed count shows wherever the pack is drawn again.
 */
#include "ui/payments/packs/BeneDailyTableView.h"

#include "app/SceneHandler.h"
#include "data/TextLookup.h"
#include "data/rows/RowTables.h"
#include "net/Ask.h"
#include "ui/kit/lists/ListView.h"
#include "ui/payments/packs/BeneGiftSprite.h"
#include "ui/payments/packs/PackDialog.h"

using namespace engine;

namespace {

constexpr int kPacksInLine = 3;

// Rounds up, so a line that is partly filled still counts: 4 packs give (4 + 2) / 3 = 2 lines, and
// no packs give 0.
int packLinesOf(const BeneDaily& period) {
    return (static_cast<int>(period.packs.size()) + kPacksInLine - 1) / kPacksInLine;
}

// 140 for a line of tiles and 40 for the strip above them: 2 lines make 320, and a period without
// packs keeps just its 40.
float periodHeight(const BeneDaily& period) {
    return static_cast<float>(packLinesOf(period) * 140 + 40);
}

}  // namespace

BeneDailyTableView* BeneDailyTableView::create(ActivityElem& benefit) {
    BeneDailyTableView* const pane = makeInit<BeneDailyTableView>();
    // Must be set before the list is made, since the list's callbacks reach the periods through
    // it.
    pane->benefit_ = &benefit;
    // Drops times left from an earlier showing; takeTimes() puts in the new ones when the reply
    // arrives.
    for (BeneDaily& period : benefit.periods) period.remainTime = -1;
    pane->setPosition(17, 10);
    const ListShape shape{.view = {0, 0, 400, 320}, .tile = {400, 180}, .lengthOf = [pane](int row) {
                              return periodHeight(pane->period(row));
                          }};
    pane->list_ = addTo(pane, ListView::create(shape, static_cast<int>(benefit.periods.size()),
                                               [pane](Node& row, int index) { pane->fillRow(row, index); }));
    Ask(pane, HttpData::create("getBenefitsPacksRefTime")).then([pane](const Json::Value& result) {
        pane->takeTimes(result);
    });
    return pane;
}

void BeneDailyTableView::fillRow(Node& row, int index) {
    const BeneDaily& shown = period(index);
    Sprite* const strip = addTo(
        &row, sharedPicture("img_ui/activity/activity_bg3.png", {0, periodHeight(shown)}, Anchors::TopLeft));
    const float line = middleOf(*strip).y;
    strip->addChild(textAt({10, line}, shown.title, {.color = Colors::Yellow, .anchor = Anchors::Left}));
    // A row that is filled again replaces its old label here. The references are weak, so
    // showTimes() can skip a label that has gone.
    countdowns_[index] = addTo(strip, textAt({300, line}, "", {.size = 16}));
    showTimes();

    const int lines = packLinesOf(shown);
    auto pack = shown.packs.begin();
    for (int slot = 0; slot < lines * kPacksInLine; ++slot) {
        // Slots run from left to right and from the top line down, while y grows upwards. With 2
        // lines, slot 0 lies at (64, 211) and slot 4 at (200, 71).
        const Vec2 place{static_cast<float>(slot % kPacksInLine * 136 + 64),
                         static_cast<float>((lines - slot / kPacksInLine) * 140 - 69)};
        // Slots after the last pack get an empty tile, so the last line is always full.
        if (pack == shown.packs.end()) {
            row.addChild(sharedPicture("img_ui/activity/activity_bg5.png", place));
            continue;
        }
        row.addChild(BeneGiftSprite::create(
            *pack->second, place, [this, index, giftId = pack->first] { openPack(index, giftId); }));
        ++pack;
    }
}

void BeneDailyTableView::openPack(int index, int giftId) {
    // The result of a purchase tells just success or failure, so the pack has to be remembered
    // before its dialog opens. The period is kept as well, for the dialog's countdown.
    openedPeriod_ = index;
    opened_ = period(index).packs.at(giftId);
    dialog_ = BeneGiftLayer::create(period(index), giftId, this);
    SceneHandler::getInstance()->addFuncLayer(dialog_.get());
}

void BeneDailyTableView::paymentResult(bool ok) {
    if (!ok || !opened_) return;
    // The comparison counts as 1 or 0, so 3 becomes 2 and 0 stays 0.
    opened_->buyNum -= opened_->buyNum > 0;
    list_->refresh();
}

/// A period ends when its first pack does.
void BeneDailyTableView::takeTimes(const Json::Value& result) {
    IntMap seconds;
    for (const Json::Value& entry : listOf(result["time"]))
        seconds[intMember(entry, "id")] = intMember(entry, "remainTime");
    // Looks the time up under the id of the period's first pack. A period without packs has no
    // such id and keeps its -1.
    for (BeneDaily& one : benefit_->periods)
        if (!one.packs.empty()) one.remainTime = valueAt(seconds, one.packs.begin()->first);
    // Called once directly, so that the times appear with the reply and not a second later.
    updateRetime();
    schedule(
        "BeneGiftRemainTime", [this](float) { updateRetime(); }, 1, Clock::Real);
}

void BeneDailyTableView::updateRetime() {
    for (BeneDaily& one : benefit_->periods) one.updateRetime();
    showTimes();
    // The dialog is held weakly: once it is gone, the test fails and the tick serves the list
    // alone.
    if (dialog_) dialog_->updateRetime(period(openedPeriod_));
}

void BeneDailyTableView::showTimes() {
    // An empty time string leaves the label's text as it was.
    for (const auto& [index, label] : countdowns_)
        if (const std::string time = period(index).getTimeString(); label && !time.empty())
            label->setText(time + LL("houchongzhi"));
}
