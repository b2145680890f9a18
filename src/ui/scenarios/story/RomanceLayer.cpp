/*
 * Shows the scenarios as tiles on sliding pages, in the order that the scenario rules give. A tap
 * on an opened scenario leads to its map and closes this screen. A tap on a locked one opens the
 * unlock dialog with this screen as owner; the screen then stays until the dialog calls
 * ChildCloseLayer.
 */
#include "ui/scenarios/story/RomanceLayer.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "app/nodes/GreyNode.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/hub/TitleBarLayer.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/pages/SlidingPages.h"
#include "ui/scenarios/story/RomanceDetailsLayer.h"
#include "ui/scenarios/story/RomanceInfoLayer.h"
#include "ui/scenarios/story/ScenarioRules.h"
#include "ui/scenarios/story/UnlockMarker.h"

using namespace engine;

namespace {

Sprite* scenarioTile(const NetStory& scenario, Vec2 corner) {
    Sprite* const tile =
        sharedPicture(formatText("img_ui/script/imgs_%d.png", scenario.mapId), corner, Anchors::BottomLeft);
    // An opened scenario shows its share of won wars and returns early; what follows dresses only
    // locked ones.
    if (isScenarioOpened(scenario.mapId)) {
        tile->addChild(textAt({4, 50}, formatText("%d%%", percentWon(scenario.mapId)),
                              {.size = 14, .anchor = Anchors::Left, .outline = Colors::Black}));
        return tile;
    }
    addSpriteGray(tile);
    const float middle = middleOf(*tile).x;
    addUnlockMarker(addTo(tile, sharedPicture("new_ui/img_global/imgs_bg2.png", {middle, 56})), scenario);
    tile->addChild(sharedPicture("new_ui/img_global/imgs_lock.png", {middle, 91}));
    return tile;
}

}  // namespace

RomanceLayer* RomanceLayer::create(bool withMusic) {
    return makeInit<RomanceLayer>(withMusic);
}

void RomanceLayer::open(bool withMusic) {
    SceneHandler::getInstance()->addFuncLayer(create(withMusic));
}

bool RomanceLayer::init(bool withMusic) {
    if (!VxLayer::init()) return false;
    if (withMusic) ChessPlayMp3(kScenarioMusic, false);
    addBackdrop("img_ui/script/imgs_bg1.jpg");

    constexpr size_t kPerPage = 6;
    constexpr float kWidth = 510;
    const std::vector<int> order = scenarioOrder();
    // The lambda borrows order, a local of init, so it may be called only while init is running.
    const auto page = [&](int number) {
        // The last page may be short: of 14 scenarios, the third page skips 12 and takes the 2
        // that are left.
        const auto rest = std::span(order).subspan(static_cast<size_t>(number) * kPerPage);
        return makePage(rest.first(std::min(rest.size(), kPerPage)));
    };
    // The count rounds up, so 14 scenarios give 19 / 6 = 3 pages, and none give 0.
    addSlidingPages(this, {.view = {screenMiddle().x - kWidth / 2, 30, kWidth, 316},
                           .count = static_cast<int>((order.size() + kPerPage - 1) / kPerPage),
                           .arrows = kWidth / 2 + 11,
                           .make = page});
    addBackButton([this] { clickMenuBack(); });
    TitleBarLayer::install(this, BarSlot::Scenarios);
    return true;
}

Node* RomanceLayer::makePage(std::span<const int> mapIds) {
    Node* const page = Node::create();
    for (int place = 0; const int mapId : mapIds) {
        // Three tiles to a row, the upper row first: place 4 is the middle of the lower row, at
        // (175, 20).
        const Vec2 corner{static_cast<float>(place % 3 * 175), static_cast<float>(168 - place / 3 * 148)};
        // The row is used without a check because the ids come from scenarioOrder, which reads
        // them from this same table.
        Sprite* const tile = addTo(page, scenarioTile(*qmData->net_story.row(mapId), corner));
        onTap(tile, [this, mapId] { tapScenario(mapId); }, {5, 5});
        ++place;
    }
    return page;
}

void RomanceLayer::tapScenario(int mapId) {
    playSound(Button::kClick);
    if (!isScenarioOpened(mapId))
        return SceneHandler::getInstance()->addFuncLayer(RomanceInfoLayer::create(mapId, this, true));
    RomanceDetailsLayer::open(mapId, RomanceDetailsLayer::From::Pages);
    // Removal comes last, as it may destroy this screen.
    removeFromParent();
}

void RomanceLayer::clickMenuBack() {
    Net_HomePage::open();
    removeFromParent();
}
