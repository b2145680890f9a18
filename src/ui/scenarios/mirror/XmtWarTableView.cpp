/*
 * Lets the player choose a difficulty of the mirror war from a strip of pictures. The choices are
 * the keys of the stages in history, so only difficulties that have an entry there appear. A tap
 * creates the tower screen for the chosen one and hands it to the scene handler.
 */
#include "ui/scenarios/mirror/XmtWarTableView.h"

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "ui/kit/lists/TileStrip.h"
#include "ui/scenarios/mirror/XmtWarLayer.h"

using namespace engine;

XmtWarTableView* XmtWarTableView::create() {
    return makeInit<XmtWarTableView>();
}

bool XmtWarTableView::init() {
    if (!VxLayer::init()) return false;
    Sprite* const panel = addPanel(this, "new_ui/daily/daily_bg1.png");
    addChild(sharedPicture("new_ui/daily/daily_txt5.png", screenMiddle() + Vec2{0, 124}));
    const TextLook hint{.size = 16, .outline = {102, 50, 0}};
    panel->addChild(textAt({middleOf(*panel).x, 230}, LL("xmjmxfjf"), hint));
    panel->addChild(textAt({middleOf(*panel).x, 46}, LL("mzkfskxztzms"), hint));

    // Maps a tile's index to its difficulty, as the keys need not start at 0 or be consecutive:
    // with the keys 1 and 3, tile 1 stands for difficulty 3.
    std::vector<int> difficulties;
    for (const auto& [difficulty, wars] : history->mapProgress->GetBattleImageData()->stages)
        difficulties.push_back(difficulty);
    // Both callbacks hold their own copy of the list, since the local one is gone once init()
    // returns.
    const auto picture = [difficulties](int index) {
        return sharedPicture(
            formatText("new_ui/daily/xmt_icon%d.png", difficulties[static_cast<size_t>(index)]));
    };
    const auto showDispatch = [difficulties](int index) {
        SceneHandler::getInstance()->addFuncLayer(
            XmtWarLayer::create(difficulties[static_cast<size_t>(index)]));
    };
    addChild(tileStrip(static_cast<int>(difficulties.size()), picture, showDispatch,
                       {.tile = {136, 100}, .lift = -10, .leftArrow = "new_ui/battle/battle_arrow2.png"}));
    addChild(closeButton(screenMiddle() + Vec2{235, 123}, this));
    return true;
}
