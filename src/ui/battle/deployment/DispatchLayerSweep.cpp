// A stage of the wolf city that was passed before can be swept instead of fought.
#include "app/SceneHandler.h"
#include "base/Format.h"
#include "data/TextLookup.h"
#include "model/goods/GoodsIds.h"
#include "model/state/History.h"
#include "net/VIPData.h"
#include "net/screens/GetNetDateTool.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/hub/ShortcutFunctionLayer.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/Toast.h"
#include "ui/scenarios/SweepTableView.h"

using namespace engine;

void DispatchLayer::addSweepButton() {
    const auto stage =
        valueAt(history->mapProgress->GetBattleWolfData()->getWolfGLCData(), history->battleWarId);
    // Wars that aren't stages of the wolf city get no sweep button.
    if (!stage) return;
    sweepCost_ = stage->mTicKet;
    // The dialog gets this layer as its delegate, and its confirmation comes back through
    // updateRTDate.
    const auto confirm = [this] {
        if (canPaySweep())
            SceneHandler::getInstance()->addFuncLayer(
                ShortcutFunctionLayer::create(this, ShortcutType::StageSweep, 1, sweepCost_));
    };
    constexpr Vec2 kPlace{450, 65};
    Button* const sweep =
        addTo(panel_, pictureButton("new_ui/battle/battle_sd.png", kPlace, confirm, {.grey = true}));
    // The button shows greyed until the stage is passed, may be swept and the VIP level suffices.
    sweep->setEnabled(stage->mIsPass && stage->mCanSweep && VIPData::getInstance()->mVipLv >= stage->mVipLV);
    if (!stage->mIsPass) panel_->addChild(sweepHint(kPlace));
    // A negative level stands for no badge.
    if (stage->mVipLV >= 0)
        panel_->addChild(sharedPicture(formatText("new_ui/main/vip1_%d.png", stage->mVipLV), {450, 96}), 2);
}

bool DispatchLayer::canPaySweep() const {
    // Tickets and jade count together: a cost of 10 is met by 4 tickets and 6 jade. The sum is
    // formed in 64 bits so that it can't overflow.
    if (int64_t{valueAt(history->consumables, GoodsIds::SweepTicket)} + history->jade >= sweepCost_)
        return true;
    refuseWith(LL("gouyubuzu"));
    return false;
}

void DispatchLayer::updateRTDate(int, int) {
    // Checked again, as the stock may have changed while the dialog was open.
    if (canPaySweep()) GetNetDateTool::getInstance()->SendSweepDate(history->battleWarId, 1, this);
}

void DispatchLayer::SendNetDateResult(bool ok, Json::Value result, int kind) {
    // After a failure the screen stays and no tickets are taken off.
    if (!ok || kind != GetNetDateTool::Sweep) return;
    const Ref<Node> self = this;  // the owner may close it
    if (const auto tickets = history->consumables.find(GoodsIds::SweepTicket);
        tickets != history->consumables.end())
        tickets->second = tickets->second < sweepCost_ ? 0 : tickets->second - sweepCost_;
    history->onHttpGoodsAdd(result, false, true);
    updateTitleBar();
    history->mapProgress->GetBattleWolfData()->LoadJsonValue(result, false);
    // Comes after the goods and the stage data are stored, so that the owner can draw the new
    // state.
    owner_->updateShow(history->battleWarId);
    removeFromParent();
}
