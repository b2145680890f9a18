/*
 * Draws a scenario's wars as pictures on one ground node and moves that node to scroll the map.
 * GetWarList has to come first in init, since the pictures, the lines and the opening position all
 * read wars_. AddWarShowElem then creates the ground and works out how far it may move, which the
 * lines and panTo rely on. Whether a war is open or won is asked of the scenario rules.
 */
#include "ui/scenarios/story/RomanceDetailsLayer.h"

#include <algorithm>
#include <cmath>

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "app/nodes/GreyNode.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "ui/kit/FullSize.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/Toast.h"
#include "ui/kit/overlays/Overlays.h"
#include "ui/scenarios/TreasureBoxLayer.h"
#include "ui/scenarios/story/RomanceDetailsWarLayer.h"
#include "ui/scenarios/story/RomanceInfoLayer.h"
#include "ui/scenarios/story/RomanceLayer.h"
#include "ui/scenarios/story/ScenarioRules.h"

using namespace engine;

namespace {

/// The table counts y downwards.
Vec2 fromMiddle(const NetWarInfo& war) {
    // A war at (120, 80) in the table lies 120 to the right of the middle and 80 below it, at
    // (120, -80).
    return {static_cast<float>(war.x), static_cast<float>(-war.y)};
}

// A closed war is grey with a lock, a won one carries a mark in its corner, and an open one that
// isn't won has neither. Picture and plate are greyed by separate calls; the badge and the lock
// get no such call.
Sprite* storyWarPicture(const NetWarInfo& war) {
    const bool open = isStoryWarOpen(war.warId);
    Sprite* const picture =
        sharedPicture(formatText("img_ui/script/s%d.png", war.img), screenMiddle() + fromMiddle(war));
    const auto [width, height] = picture->contentSize();
    Sprite* const plate =
        addTo(picture, sharedPicture("new_ui/img_global/imgs_bg9.png", {width / 2, 8}, Anchors::Bottom));
    plate->addChild(
        textAt(middleOf(*plate), war.name, {.size = 16, .color = open ? Colors::Cyan : Colors::Grey}));
    if (const int level = vipBadgeOfWar(war.warId); level > 0)
        plate->addChild(
            sharedPicture(formatText("new_ui/main/vip1_%d.png", level), {10, 30}, Anchors::Bottom));

    if (!open) {
        addSpriteGray(picture);
        addSpriteGray(plate);
        picture->addChild(sharedPicture("new_ui/img_global/imgs_lock.png", {width / 2, height / 2 + 10}));
    } else if (isStoryWarWon(war.warId)) {
        picture->addChild(
            sharedPicture("new_ui/battle/icon_tuguan1.png", {width - 5, height - 5}, Anchors::TopRight));
    }
    return picture;
}

// The left anchor sits on the first war, so the line has to cover just the way to the second. From
// (100, 50) to (160, 130) in the table that way is (60, -80), a length of 100.
Sprite* lineBetween(const NetWarInfo& from, const NetWarInfo& to) {
    const Vec2 way = fromMiddle(to) - fromMiddle(from);
    Sprite* const line =
        sharedPicture("new_ui/img_global/imgs_line.png", screenMiddle() + fromMiddle(from), Anchors::Left);
    stretchAlong(line, way);
    return line;
}

}  // namespace

void RomanceDetailsLayer::open(int mapId, From from) {
    // This comes before the lookup so that the loading screen also goes when the pages are opened
    // instead.
    removeLoading();
    const NetStory* const scenario = qmData->net_story.row(mapId);
    if (!scenario) return RomanceLayer::open();
    SceneHandler::getInstance()->addFuncLayer(makeInit<RomanceDetailsLayer>(*scenario, from));
}

bool RomanceDetailsLayer::init(const NetStory& scenario, From from) {
    if (!VxLayer::init()) return false;
    mapId_ = scenario.mapId;
    // The scenario pages can start this track themselves, so arriving from them or from an unlock
    // doesn't start it again.
    if (from == From::Elsewhere) ChessPlayMp3(kScenarioMusic, false);
    if (from == From::Unlocking) tellNews(formatText("%s %s", scenario.name, LL("zyykq")));

    addBackdrop(formatText("img_ui/script/script_map_%d.jpg", scenario.mapImg).c_str());
    GetWarList();
    AddWarShowElem();
    AddShowElemLine();
    addProgress();
    addButtons();
    // The last war fought may belong to another scenario or another mode, and then the map stays
    // where it is. Otherwise the ground moves by the opposite of the war's offset: a war at (120,
    // -80) asks for (-120, 80), which brings it to the middle.
    if (const NetWarInfo* const fought = valueAt(wars_, history->battleWarId);
        fought && history->BattleMode == BattleModes::Scenario)
        panTo(Vec2{} - fromMiddle(*fought));
    return true;
}

void RomanceDetailsLayer::GetWarList() {
    for (const auto& [warId, war] : qmData->warMap)
        if (war->battleMode == BattleModes::Scenario && war->mapId == mapId_) wars_[warId] = war;
}

void RomanceDetailsLayer::addProgress() {
    Sprite* const panel = addTo(
        this, sharedPicture("new_ui/img_global/imgs_bg4.png", {0, fullSize().height}, Anchors::TopLeft), 1);
    const float y = middleOf(*panel).y;
    const Sprite* const title = addTo(
        panel, sharedPicture(formatText("img_ui/script/tit_%d.png", mapId_), {10, y + 8}, Anchors::Left));
    panel->addChild(textRun({title->contentSize().width + 14, y + 6},
                            {{LL("jindu")}, {formatText("%d%%", percentWon(mapId_)), Colors::Yellow}},
                            {.size = 16, .anchor = Anchors::Left}));
}

void RomanceDetailsLayer::AddWarShowElem() {
    constexpr Vec2 kReach{1.9f, 1.9f};  // any more is a drag of the map
    ground_ = addTo(this, Node::create());
    for (const auto& [warId, war] : wars_) {
        // Whether the war is open is judged at the tap, not when the picture was drawn.
        const auto choose = [this, id = warId] {
            playSound(Button::kClick);
            SceneHandler::getInstance()->addFuncLayer(
                RomanceDetailsWarLayer::create(id, isStoryWarOpen(id), this));
        };
        // The order of 1 keeps the pictures above the lines, which are added to the same ground
        // later.
        onTap(addTo(ground_, storyWarPicture(*war), 1), choose, kReach);

        // Every war can be brought to the middle, and no more than that.
        const Vec2 centring = Vec2{} - fromMiddle(*war);
        // Both limits start from zero, so the unmoved ground is within them. Wars at x 100 and 300
        // give a range from -300 to 0.
        leastOffset_ = {std::min(leastOffset_.x, centring.x), std::min(leastOffset_.y, centring.y)};
        mostOffset_ = {std::max(mostOffset_.x, centring.x), std::max(mostOffset_.y, centring.y)};
    }
}

void RomanceDetailsLayer::AddShowElemLine() {
    // A link to a war outside this scenario finds nothing in wars_ and gets no line.
    for (const auto& [warId, war] : wars_)
        for (const auto& [position, nextId] : war->reach)
            if (const NetWarInfo* const next = valueAt(wars_, nextId))
                ground_->addChild(lineBetween(*war, *next));
}

void RomanceDetailsLayer::addButtons() {
    const auto show = [](VxLayer* dialog) { SceneHandler::getInstance()->addFuncLayer(dialog); };
    // The pages open without music, as the track belongs to both screens. Removal comes last
    // because it may destroy this layer.
    addBackButton([this] {
        RomanceLayer::open(false);
        removeFromParent();
    });
    addChild(pictureButton("new_ui/battle/battle_jiangl.png", {35, 35}, [this, show] {
        show(TreasureBoxLayer::create(mapId_, nullptr, BattleModes::Scenario));
    }));
    addChild(pictureButton("new_ui/battle/battle_jbeng.png", {35, 105},
                           [this, show] { show(RomanceInfoLayer::create(mapId_, this, false)); }));
}

void RomanceDetailsLayer::drag(Vec2 way) {
    panTo(ground_->position() + way);
}

// Each axis is clamped alone, so a drag against one edge still slides along the other. The clamp
// needs the least offset not to exceed the most, which holds because zero lies between them.
void RomanceDetailsLayer::panTo(Vec2 offset) {
    ground_->setPosition(std::clamp(offset.x, leastOffset_.x, mostOffset_.x),
                         std::clamp(offset.y, leastOffset_.y, mostOffset_.y));
}
