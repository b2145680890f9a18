/*
 * Shows the challenge of one random war, to fight or, once won, to sweep. addChallengePanel builds
 * the frame and returns the bar on which init places drops, cost and buttons. A sweep goes from
 * the dialog to updateRTDate, which sends it, and on to SendNetDateResult, which applies the
 * reply. callBackConfirm finally informs the country layer, asks for the position again and closes
 * the dialog.
 */
#include "ui/modes/random/ChallengeRandom.h"

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/screens/GetNetDateTool.h"
#include "net/screens/HttpReqTools.h"
#include "ui/battle/DropGoodsTableView.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/citywar/CityData.h"
#include "ui/hub/ShortcutFunctionLayer.h"
#include "ui/kit/Portrait.h"
#include "ui/kit/Toast.h"
#include "ui/kit/overlays/Overlays.h"
#include "ui/scenarios/SweepTableView.h"

using namespace engine;

// The caller gets the lower bar back to fill it; portrait, name and texts are finished here. The
// close button acts on the dialog passed in, not on the panel alone.
Node* addChallengePanel(Node* dialog, int heroId, const std::string& name, const std::string& provocation,
                        const std::string& description) {
    Sprite* const panel = addPanel(dialog, "img_ui/city/gjgk_bg1.png");
    panel->setPositionY(screenMiddle().y + 77);
    const auto [width, height] = panel->contentSize();
    panel->addChild(bigPortrait(heroId, {98, 102}, 0.64f));
    Sprite* const plate = addTo(panel, sharedPicture("img_ui/city/gjgk_bg3.png", {34, 70}));
    // A box 25 wide at size 20 has room for about one wide character a line, so the name runs down
    // the plate.
    plate->addChild(textAt({21, middleOf(*plate).y}, name,
                           {.size = 20, .color = Colors::Cyan, .box = {25, 0}, .outline = Colors::Black}));
    Sprite* const speech =
        addTo(panel, sharedPicture("img_ui/city/jd_box1.png", {115, height + 4}, Anchors::TopLeft));
    speech->addChild(
        textAt({40, 50}, provocation, {.size = 16, .color = Colors::Black, .anchor = Anchors::Left}));
    panel->addChild(
        textAt({335, height - 100}, description, {.size = 16, .color = {102, 21, 0}, .box = {310, 90}}));
    // Anchored by its top edge 26 above the panel's lower edge, so the bar extends downwards from
    // there. What callers add uses the bar's own coordinates.
    Sprite* const bar =
        addTo(panel, sharedPicture("img_ui/city/gjgk_bg2.png", {width / 2, 26}, Anchors::Top));
    panel->addChild(closeButton({539, 145}, dialog));
    return bar;
}

ChallengeRandom* ChallengeRandom::create(int warId) {
    return makeInit<ChallengeRandom>(warId);
}

bool ChallengeRandom::init(int warId) {
    const NetRandomWar* const war = qmData->net_random_war.row(warId);
    // An unknown war makes init fail before anything is built, so the rest may rely on the row.
    if (!war || !VxLayer::init()) return false;
    warId_ = warId;
    Node* const bar = addChallengePanel(this, war->hid, war->name, war->provocation, war->describe);
    std::vector<DropData> drops;
    for (const auto& [goodsId, count] : war->dropGoods) drops.push_back({goodsId, count});
    addTo(bar, DropGoodsTableView::create(std::move(drops)))->setPosition(25, 68);
    bar->addChild(
        textAt({105, 35}, formatText("%s: %d", LL("tiaozhanxiaohao"), cost_),
               {.size = 16, .color = Colors::Yellow, .anchor = Anchors::Left, .outline = Colors::Brown}));
    bar->addChild(sharedPicture("img_ui/city/gjgk_icon1.png", {222, 35}));
    addButtons(*bar);
    return true;
}

// Both buttons differ only in shift, captions and handler. The local helper holds the bar by
// reference, which is fine as it is not kept beyond this method, unlike the handlers.
void ChallengeRandom::addButtons(Node& bar) {
    const auto addButton = [&bar](float shift, const char* caption, const char* heldCaption,
                                  Pressed pressed) {
        return addTo(&bar, pictureButton("img_ui/city/jd_ban1_1.png", {middleOf(bar).x + shift, 35},
                                         std::move(pressed),
                                         {.held = "img_ui/city/jd_ban1_2.png",
                                          .caption = caption,
                                          .heldCaption = heldCaption,
                                          .grey = true}));
    };
    addButton(0, "img_ui/city/jd_txt1_1.png", "img_ui/city/jd_txt1_2.png", [this] {
        if (canPay()) openDeployment(BattleModes::RandomWar, warId_, 0, this);
    });
    // The dialog is opened for one sweep at cost_, without a check of the cost; that comes in
    // updateRTDate. The button stays disabled until the war has been won.
    addButton(120, "img_ui/city/jd_txt1_7.png", "img_ui/city/jd_txt1_8.png", [this] {
        SceneHandler::getInstance()->addFuncLayer(
            ShortcutFunctionLayer::create(this, ShortcutType::RandomWarSweep, 1, cost_));
    })->setEnabled(history->mapProgress->isPassed(warId_));
}

bool ChallengeRandom::canPay() const {
    if (cost_ > 0) refuseWith(LL("xingdonglibuzu"));
    return cost_ <= 0;
}

// Both arguments are ignored: whichever button was pressed, one sweep is sent.
void ChallengeRandom::updateRTDate(int, int) {
    if (canPay()) GetNetDateTool::getInstance()->SendSweepDate(warId_, 1, this);
}

// Failures and replies of another kind are dropped, and the dialog stays as it is.
void ChallengeRandom::SendNetDateResult(bool ok, Json::Value result, int kind) {
    if (ok && kind == GetNetDateTool::Sweep) applySweep(result, warId_, this);
}

// CurLayCountry must be set when this runs, as it is used without a test. Removing the dialog
// comes last because it may destroy this object, so no member may be touched after it.
void ChallengeRandom::callBackConfirm() {
    addLoading();
    CityData::getInstance()->CurLayCountry->ChildCloseLayer(0);
    HttpReqTools::getInstance()->onHttpRequest(HttpReqTools::MyPosition, "", nullptr);
    removeFromParent();
}
