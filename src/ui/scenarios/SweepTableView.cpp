/*
 * Books the gains of a sweep and then plays them back pass by pass. applySweep() changes the
 * game's state first, so the dialog is display only and skipping it loses nothing. In the dialog a
 * timer calls tick(), which scrolls when needed and reveals one more pass; revealed_ counts the
 * passes shown and tells the list which tiles to fill. A mask lies over everything until finish()
 * takes it away and shows the confirm button.
 */
#include "ui/scenarios/SweepTableView.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "engine/scene/Action.h"
#include "model/Arithmetic.h"
#include "model/state/History.h"
#include "model/state/ReplyLists.h"
#include "model/wars/CurrentWar.h"
#include "ui/kit/FitText.h"
#include "ui/kit/GoodsFace.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

namespace {

constexpr Size kPassRow{344, 104};
constexpr int kPassesInSight = 2;

/// Keeps the list still while the passes appear.
class SweepMaskLayer : public VxLayer {
public:
    explicit SweepMaskLayer(bool& tapped) : tapped_(tapped) {}
    // The assignment is intended: it raises the dialog's skips_ through the reference and also
    // answers true. The next tick() acts on it.
    bool onTouchBegan(Touch&) override { return tapped_ = true; }

private:
    bool& tapped_;
};

}  // namespace

Label* sweepHint(Vec2 button) {
    constexpr float kButtonWidth = 56;
    return fitText(textAt(button + Vec2{0, 12}, LL("guoguansaodang"),
                          {.size = 16, .color = Colors::Yellow, .outline = Colors::Black}),
                   {kButtonWidth, 0});
}

void applySweep(const Json::Value& result, int warId, EventDelegate* opener) {
    // Has to be read before onHttpGoodsAdd() changes the gold, as the gold per pass comes from the
    // difference.
    const int goldBefore = history->gold;
    history->onHttpGoodsAdd(result, false, true);
    updateTitleBar();
    const Json::Value& passes = memberOf(result, "goods");
    // Without a list of passes the gains are still booked, but no dialog opens and the opener
    // hears nothing.
    if (!passes.isArray()) return;
    const NetWarInfo* const war = qmData->warMap.row(warId);
    // An average, rounded down: 900 more gold over three passes gives 300, which goldOfWin() then
    // takes. The lower bound of 1 avoids a division by zero for an empty list.
    const int goldPerPass =
        growthOf(history->gold, goldBefore) / std::max(static_cast<int>(passes.size()), 1);
    SceneHandler::getInstance()->addFuncLayer(
        SweepTableView::create(passes, war ? goldOfWin(*war, goldPerPass) : 0, opener));
}

SweepTableView* SweepTableView::create(const Json::Value& passes, int goldPerPass, EventDelegate* opener) {
    return makeInit<SweepTableView>(passes, goldPerPass, opener);
}

bool SweepTableView::init(const Json::Value& passes, int goldPerPass, EventDelegate* opener) {
    if (!VxLayer::init()) return false;
    for (const Json::Value& pass : listOf(passes)) {
        GoodsMap& drops = passes_.emplace_back();
        for (const auto& [goodsId, count] : wholeGoodsIn(pass)) drops[goodsId] = count;
    }
    gold_ = goldPerPass;
    opener_ = opener;

    const float middle = screenMiddle().x;
    addShade(this, 215);
    addChild(sharedPicture("new_ui/img_global/heroz_txt2.png", {middle, 350}));
    const Rect view{middle - kPassRow.width / 2, 100, kPassRow.width, kPassesInSight * kPassRow.height};
    list_ = addTo(
        this, ListView::create({.view = view, .tile = kPassRow}, passCount(), [this](Node& tile, int pass) {
            // Tiles of passes still to come stay empty, so scrolling cannot give them away early.
            if (pass < revealed_) fillPass(tile, pass, false);
        }));
    sure_ = addTo(this, dialogButton(kConfirmCaption, {middle, 65}, [this] { clickSureMenu(); }));
    sure_->setVisible(false);
    mask_ = addTo(this, make<SweepMaskLayer>(skips_));
    // One tick reveals one pass. An empty list still needs a single tick, or finish() would never
    // run and the mask would stay.
    scheduleTimes(
        "reveal", [this](float) { tick(); }, std::max(passCount(), 1), 1.04f, 0.2f);
    return true;
}

bool SweepTableView::onTouchBegan(Touch&) {
    playSound(Button::kClick);
    return true;
}

void SweepTableView::fillPass(Node& tile, int pass, bool popsIn) const {
    Sprite* const heading = addTo(
        &tile, sharedPicture("new_ui/img_global/heroz_txtbg4.png", {172, kPassRow.height}, Anchors::Top));
    const float y = middleOf(*heading).y;
    heading->addChild(textAt({88, y}, formatText(LL("ddcsd"), pass + 1), {.anchor = Anchors::Left}));
    const Node* const coin = addTo(heading, sharedPicture("new_ui/img_global/icon_gb.png", {197, y}));
    heading->addChild(textAt({coin->boundingBox().right(), y}, IntToString_Sign(gold_),
                             {.color = Colors::Yellow, .anchor = Anchors::Left}));

    float place = 0;
    for (const auto& [goodsId, count] : passes_[static_cast<size_t>(pass)]) {
        // The increment comes before the delay below is worked out: the first face stands at x =
        // 32 and pops in after 0.12 s, the second at 88 after 0.24 s.
        Node* const face = addTo(&tile, GoodsFace::create({32 + 56 * place++, 35})->show(goodsId, count));
        if (!popsIn) continue;
        face->setVisible(false);
        face->setScale(1.2f);
        face->runAction(sequence({delay(0.12f * place), show(), scaleTo(0.1f, 1)}));
    }
}

void SweepTableView::tick() {
    constexpr int kScrollSteps = 5;
    if (skips_ || passes_.empty()) {
        // Raised before the refresh, because the list fills only tiles below revealed_.
        revealed_ = passCount();
        list_->refresh();
        list_->scrollTo(passCount());
        return finish();
    }
    // The first two passes fit without scrolling. From the third on, the list moves by one row of
    // 104 in five steps of 20.8, and the pass appears after the last step.
    if (revealed_ < kPassesInSight) return revealNext();
    const auto scrollStep = [this, steps = 0](float) mutable {
        list_->setScrolled(list_->scrolled() + kPassRow.height / kScrollSteps);
        if (++steps == kScrollSteps) revealNext();
    };
    scheduleTimes("scroll", scrollStep, kScrollSteps, 0.016f, 0);
}

void SweepTableView::revealNext() {
    // Filled before revealed_ goes up: until then the list's own callback leaves this tile empty,
    // so it is not filled twice. Without a tile the pass still counts, and the callback fills it
    // later.
    if (Node* const tile = list_->tileAt(revealed_)) fillPass(*tile, revealed_, true);
    if (++revealed_ >= passCount()) finish();
}

void SweepTableView::finish() {
    unschedule("reveal");
    if (mask_) std::exchange(mask_, nullptr)->removeFromParent();
    sure_->setVisible(true);
}

void SweepTableView::clickSureMenu() {
    const Ref<Node> self = this;  // the opener may close all screens
    opener_->callBackConfirm();
    removeFromParent();
}
