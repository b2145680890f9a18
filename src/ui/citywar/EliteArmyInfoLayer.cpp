/*
 * Builds the panel of the elite army from two sources: the table row gives the general's portrait,
 * words and drops, and the server's record gives health, status and attempts. open finds the row
 * and makes the layer only if there is one, so init can rely on both. The helpers each add their
 * part to the panel or to the plate that hangs from its lower edge. The values are drawn once, and
 * nothing here updates them later.
 */
#include "ui/citywar/EliteArmyInfoLayer.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "data/BattleMode.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "net/screens/GetNetDateTool.h"
#include "ui/battle/DropGoodsTableView.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/citywar/EliteArmyData.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/Portrait.h"

using namespace engine;

namespace {

void addEliteHealth(Node* panel, const EliteArmyInfo& army) {
    // A total of 0 or less gives an empty bar instead of a division by zero, and the clamp keeps
    // the bar within its frame. With 450 of 1200 the share is 0.375: the bar is drawn at that part
    // of its width and the label says 37.5%.
    const float share =
        army.TotalHp > 0
            ? std::clamp(static_cast<float>(army.CurHp) / static_cast<float>(army.TotalHp), 0.f, 1.f)
            : 0;
    Node* const frame =
        addTo(panel, sharedPicture("img_ui/city/gjgk_hp1.png", {320, panel->contentSize().height - 60}));
    const Vec2 middle = middleOf(*frame) - Vec2{0, 9};
    // Anchored at its left end, so that scaling shortens the bar from the right.
    addTo(frame, sharedPicture("img_ui/city/gjgk_hp2.png", {48, middle.y}, Anchors::Left))->setScaleX(share);
    frame->addChild(textAt(middle + Vec2{13, 0}, formatText("%0.1f%%", static_cast<double>(share) * 100),
                           {.size = 14, .outline = Colors::Black}));
}

void addEliteGeneral(Node* panel, const NetEliteWar& war) {
    const float height = panel->contentSize().height;
    panel->addChild(bigPortrait(war.hid, {98, 102}, 0.64f));
    addTo(panel, sharedPicture("img_ui/city/jd_box1.png", {115, height + 4}, Anchors::TopLeft))
        ->addChild(
            textAt({40, 50}, war.provocation, {.size = 16, .color = Colors::Black, .anchor = Anchors::Left}));
    panel->addChild(
        textAt({335, height - 135}, war.describe, {.size = 16, .color = {102, 21, 0}, .box = {310, 90}}));
    Node* const plate = addTo(panel, sharedPicture("img_ui/city/gjgk_bg3.png", {11, 75}));
    plate->addChild(
        textAt(middleOf(*plate) + Vec2{2, 0}, war.name,
               {.size = 20, .color = Colors::LightRed, .box = {25, 0}, .outline = Colors::Black}));
}

// The status decides what the plate offers: a notice during a battle, the button and the attempts
// while the army can be attacked, and nothing for any other status.
void addEliteAttack(Node* plate, const EliteArmyInfo& army, Pressed attack) {
    const Vec2 place{middleOf(*plate).x, 35};
    if (army.ArmyStatus == EliteArmyInfo::InBattle)
        plate->addChild(
            textAt(place, LL("eliteinwar"), {.color = Colors::LightRed, .outline = Colors::Black}));
    if (army.ArmyStatus != EliteArmyInfo::Attackable) return;

    // Both counters are raised to at least 0 before the subtraction, so a negative one can neither
    // add attempts nor overflow. Used 2 of 5 leaves 3; used 7 of 5 leaves 0.
    const int left = std::max(std::max(army.MaxmNum, 0) - std::max(army.UsedmNum, 0), 0);
    // Without attempts the button still shows, but it is disabled.
    addTo(plate, pictureButton("img_ui/city/jd_ban1_1.png", place, std::move(attack),
                               {.held = "img_ui/city/jd_ban1_2.png",
                                .caption = "img_ui/city/jd_txt1_1.png",
                                .heldCaption = "img_ui/city/jd_txt1_2.png",
                                .grey = true}))
        ->setEnabled(left > 0);
    plate->addChild(
        textAt(place + Vec2{68, 0}, formatText("%s %d/%d", LL("actscenetimes"), left, army.MaxmNum),
               {.size = 16, .color = kYellow, .anchor = Anchors::Left, .outline = Colors::Brown}));
}

}  // namespace

// The layer gets the army and the row by reference and reads them only during init, so neither has
// to outlive this call on its account.
void EliteArmyInfoLayer::open(const EliteArmyInfo& army) {
    if (const NetEliteWar* const war = qmData->net_elite_war.row(army.WarId))
        SceneHandler::getInstance()->addFuncLayer(makeInit<EliteArmyInfoLayer>(army, *war));
}

bool EliteArmyInfoLayer::init(const EliteArmyInfo& army, const NetEliteWar& war) {
    if (!VxLayer::init()) return false;
    // The button handlers capture this number rather than the army, which is only a reference and
    // may have been replaced or gone by the time a button is pressed.
    const int warId = army.WarId;
    Node* const panel = addPanel(this, "img_ui/city/gjgk_bg1.png");
    panel->setPosition(screenMiddle() + Vec2{0, 77});
    addEliteGeneral(panel, war);
    addEliteHealth(panel, army);
    // When half the screen is narrower than 345, the button moves down from 145 to 108 to clear
    // the back button: a middle of 320 gives 108, one of 400 gives 145.
    const bool underBackButton = screenMiddle().x < 345;
    panel->addChild(pictureButton("new_ui/img_global/global_ph_icon4.png",
                                  {539, underBackButton ? 108.f : 145.f},
                                  [warId] { GetNetDateTool::getInstance()->SendEliteArmy(warId); }));

    Node* const plate =
        addTo(panel, sharedPicture("img_ui/city/gjgk_bg2.png", {middleOf(*panel).x, 26}, Anchors::Top));
    addEliteAttack(plate, army, [this, warId] { openDeployment(BattleModes::EliteArmy, warId, 0, this); });
    std::vector<DropData> drops;
    // The row's goods are copied into a list of their own, which is then handed over to the view.
    for (const auto& [goodsId, count] : war.dropGoods) drops.push_back({goodsId, count});
    addTo(plate, DropGoodsTableView::create(std::move(drops)))->setPosition(25, 68);
    addBackButton();
    atDayEnd(this);
    return true;
}
