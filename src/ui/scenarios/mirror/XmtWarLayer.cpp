/*
 * Shows the wars of one difficulty as a tower that scrolls, with one war open to play. open()
 * decides between the choice of difficulty and the tower itself; init() settles the difficulty,
 * and addTower() stacks a storeyPlate() for each known war, each with a chest from addChest().
 * Progress and opened chests are read from the shared mirror war data in history, and the chest
 * dialog writes its mark back there.
 */
#include "ui/scenarios/mirror/XmtWarLayer.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "app/nodes/GreyNode.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "engine/widgets/ScrollView.h"
#include "model/state/History.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/FullSize.h"
#include "ui/kit/ScreenEffect.h"
#include "ui/kit/overlays/Overlays.h"
#include "ui/scenarios/StageChest.h"
#include "ui/scenarios/mirror/XmtWarTableView.h"

using namespace engine;

namespace {

// kMirrorMap is the map id under which the chests of all storeys are looked up and claimed; the
// chest number tells them apart.
constexpr int kMirrorMusic = 104, kMirrorMap = 9100;
constexpr const char* kOpenedMirrorChest = "new_ui/xmt/xmt_xz2.png";

BattleImageWar& mirrorWar() {
    return *history->mapProgress->GetBattleImageData();
}

}  // namespace

void XmtWarLayer::open() {
    removeLoading();
    // With nothing passed and a stage number of 1 the choice is skipped. GetCurStage() then gives
    // 0, which init() replaces by the lowest difficulty if there are no wars for 0.
    if (mirrorWar().GetAllBattleData().empty() && mirrorWar().GetStageNum() != 1)
        return SceneHandler::getInstance()->addFuncLayer(XmtWarTableView::create());
    SceneHandler::getInstance()->addFuncLayer(create(GetCurStage()));
}

XmtWarLayer* XmtWarLayer::create(int difficulty) {
    return makeInit<XmtWarLayer>(difficulty);
}

int XmtWarLayer::GetCurStage() {
    const auto& passed = mirrorWar().GetAllBattleData();
    // A passed war that the table does not know also counts as difficulty 0.
    const NetWarInfo* const war = passed.empty() ? nullptr : qmData->warMap.row(passed.begin()->first);
    return war ? war->difficulty : 0;
}

bool XmtWarLayer::init(int difficulty) {
    if (!VxLayer::init()) return false;
    const auto& stages = mirrorWar().stages;
    // With wars for difficulties 2 and 3, a wish for 0 becomes 2. The test for empty comes first,
    // because an empty map has no first entry to fall back on.
    difficulty_ = stages.empty() || stages.contains(difficulty) ? difficulty : stages.begin()->first;

    ChessPlayMp3(kMirrorMusic, false);
    addBackdrop("new_ui/xmt/xmt_bgs.jpg");
    addChild(screenEffect("xmt_ani", "xmt_txt1", screenMiddle()));
    addTower();
    addChild(sharedPicture("new_ui/img_global/global_ph_txt3.png", {fullSize().width - 4, 2},
                           Anchors::BottomRight));
    // Shared by the back button and the end of the day, so both ways out bring back the city
    // music.
    const auto leave = [this] {
        ChessPlayMp3(kCityMusic, false);
        removeFromParent();
    };
    addBackButton(leave);
    atDayEnd(this, leave);
    return true;
}

void XmtWarLayer::addTower() {
    constexpr float kAxis = 190, kBase = 137, kStorey = 95, kRoof = 132;
    const auto [width, height] = fullSize();
    ScrollView* const view = addTo(this, ScrollView::create({width, height}));
    view->setDirection(ScrollDirection::Vertical);
    view->setBounces(false);

    const int current = mirrorWar().GetCurBattleWar(difficulty_);
    float y = kBase, offset = 0;
    view->addChild(screenEffect("xmt_ani", "xmt3", {kAxis, 0}));
    for (const auto& [warId, one] : valueAt(mirrorWar().stages, difficulty_)) {
        const NetWarInfo* const war = qmData->warMap.row(warId);
        // An unknown war takes no storey: y does not rise, and the tower has no gap.
        if (!war) continue;
        view->addChild(screenEffect("xmt_ani", "xmt2", {kAxis, y}));
        addTo(view, storeyPlate(*war, warId == current), 1)->setPosition(kAxis, y);
        // Brings the point 32 above the foot of the current storey to mid-screen. At a height of
        // 640 the third storey has y = 327, which gives 320 - 327 - 32 = -39.
        if (warId == current) offset = height / 2 - y - 32;
        y += kStorey;
    }
    view->addChild(screenEffect("xmt_ani", "xmt1", {kAxis, y}));

    // At least the height of the screen, so that the lower bound of the clamp below is never above
    // 0. Five storeys end at y = 612 and make 744, so at a height of 640 the offset stays between
    // -104 and 0; the first storey's 151 becomes 0.
    const float tall = std::max(height, y + kRoof);
    view->setContainerSize({width, tall});
    view->setOffset({0, std::clamp(offset, height - tall, 0.f)});
}

Sprite* XmtWarLayer::storeyPlate(const NetWarInfo& war, bool current) {
    const int warId = war.warId;
    Sprite* const plate = sharedPicture("new_ui/xmt/xmt_png3.png", {}, Anchors::Bottom);
    const Vec2 middle = middleOf(*plate);
    plate->addChild(
        sharedPicture(formatText("new_ui/xmt/xmt_icon%d.png", war.img), {2, middle.y}, Anchors::Left));
    plate->addChild(textAt({88, middle.y}, war.name, {.color = Colors::Yellow, .outline = Colors::Brown}));
    // A passed war keeps its mark even if it is the current one; the third picture is for wars
    // neither passed nor current.
    const char* const mark = mirrorWar().GetBattleState(warId) != 0 ? "new_ui/xmt/xmt_png1.png"
                             : current                              ? "new_ui/xmt/xmt_png4.png"
                                                                    : "new_ui/xmt/xmt_png2.png";
    plate->addChild(sharedPicture(mark, middle));
    // Only the current war leads to the deployment, though the chest on every plate can be tapped.
    if (current)
        onStageTap(plate, [this, warId] { openDeployment(BattleModes::Mirror, warId, difficulty_, this); });
    addChest(plate, warId);
    return plate;
}

void XmtWarLayer::addChest(Node* plate, int warId) {
    const int number = mirrorWar().GetXMTWarStar(warId, difficulty_);
    const bool passed = mirrorWar().GetBattleState(warId) != 0;
    // Asked anew at each tap, so a chest claimed a moment ago is no longer offered as ready.
    // `passed`, in contrast, is fixed when the plate is built.
    const auto isOpened = [number] { return mirrorWar().GetTreasures().contains(number); };
    Sprite* const chest =
        addTo(plate, sharedPicture(isOpened() ? kOpenedMirrorChest : "new_ui/xmt/xmt_xz1.png",
                                   {203, middleOf(*plate).y - 7}));
    if (!passed) addSpriteGray(chest);
    onStageTap(chest, [=, this] {
        // The chest of a war not yet passed, drawn grey, still shows what it holds but cannot be
        // claimed. The callback may use the chest's node, as it runs only while this screen lives.
        showStageChest(this, kMirrorMap, number, passed && !isOpened(), [chest, number] {
            mirrorWar().SetTreasures(number, 1);
            showPicture(chest, kOpenedMirrorChest);
        });
    });
}
