#include "ui/modes/random/RandomWarIdLayer.h"

#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/BlankResult.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/citywar/RandomData.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/FullSize.h"
#include "ui/kit/NoticeBox.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/Toast.h"
#include "ui/kit/lists/ListView.h"
#include "ui/kit/overlays/PopLayer.h"
#include "ui/modes/random/RandomWarIdCell.h"
#include "ui/scenarios/SweepTableView.h"
#include "ui/shops/Prices.h"

using namespace engine;

namespace {

RandomData& dealtWars() {
    return *RandomData::getInstance();
}

/// Otherwise a toast says so.
bool hasEntryLeft() {
    if (dealtWars().entriesLeft() < 1) refuseWith(LL("dailytimeout"));
    return dealtWars().entriesLeft() > 0;
}

}  // namespace

RandomWarIdLayer* RandomWarIdLayer::create() {
    return makeInit<RandomWarIdLayer>();
}

bool RandomWarIdLayer::init() {
    if (!VxLayer::init()) return false;
    addBackdrop("new_ui/main/xc_bg2.jpg");
    const auto fill = [this](Node& row, int index) {
        if (index >= std::ssize(dealtWars().randomWars)) return;
        const RandomWarId& war = dealtWars().randomWars[static_cast<size_t>(index)];
        const int id = war.mWarId;
        fillRandomWarRow(
            row, war, [this, id] { fight(id); }, [this, id] { askToSweep(id); });
    };
    const auto [right, top] = fullSize();
    const float width = kRandomWarRow.width;
    const float scale = std::min(1.f, (right - 58) / width);  // clear of the back button
    const Rect view{std::max(screenMiddle().x - 335, 0.f), 55, width, (top - 90) / scale};
    list_ = addTo(this, ListView::create({.view = view, .tile = kRandomWarRow}, 0, fill));
    list_->setScale(scale);
    addBackButton();
    addChild(dialogButton(
        Caption{"new_ui/img_text/imgtxt2_5.png", "new_ui/img_text/imgtxt2_6.png"}, {right - 105, 25}, [this] {
            PopLayer::open(PopType::RandomWarRefresh, this,
                           {.value = dealtWars().RefJade, .confirmed = [this] { refresh(); }});
        }));
    entries_ = addTo(
        this,
        textAt({right - 155, 25}, "",
               {.size = 16, .color = Colors::Yellow, .anchor = Anchors::Right, .outline = {158, 116, 48}}));
    atDayEnd(this);
    showWars();
    return true;
}

void RandomWarIdLayer::showWars() {
    list_->refresh(static_cast<int>(dealtWars().randomWars.size()));
    entries_->setText(formatText(LL("pvpentertimes"), dealtWars().entriesLeft(), dealtWars().MaxmNum));
}

void RandomWarIdLayer::fight(int warId) {
    if (hasEntryLeft()) openDeployment(BattleModes::RandomWar, warId, 0, this);
}

void RandomWarIdLayer::askToSweep(int warId) {
    if (!hasEntryLeft()) return;
    notice_ = addNoticeBox(this, formatText(LL("randompopupnotice"), qmData->net_random_war.row(warId)->name),
                           LL("randompopupnotice1"), [this, warId] { sweep(warId); });
}

void RandomWarIdLayer::sweep(int warId) {
    Ask(this, "warSweep", SignedRequest().add("warID", warId).add("type", 1).addToken())
        .spends()
        .then(unlessBlank([this, warId](const Json::Value& result) {
            if (notice_) notice_->removeFromParent();
            ++dealtWars().UsedmNum;
            dealtWars().updateRandomData(warId);
            showWars();
            applySweep(result, warId);
        }));
}

void RandomWarIdLayer::refresh() {
    if (!canPay(PayType::Jade, dealtWars().RefJade)) return;
    Ask(this, "refreshRandomWar").spends().then(unlessBlank([this](const Json::Value& result) {
        dealtWars().loadJson(result);
        takeMember(history->jade, result, "jade");
        updateTitleBar();
        showWars();
    }));
}
