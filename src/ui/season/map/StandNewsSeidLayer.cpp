/*
 * Builds a pop-up with one trait's name, icon and description over a shade. All of it is read from
 * the trait in init, and the layer keeps no pointer to it, only to the panel. The panel serves
 * later to tell a touch beside it, which removes the layer, from one on it.
 */
#include "ui/season/map/StandNewsSeidLayer.h"

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "ui/season/SeasonParts.h"

using namespace engine;

void StandNewsSeidLayer::open(const Seid& trait) {
    SceneHandler::getInstance()->addFuncLayer(makeInit<StandNewsSeidLayer>(&trait));
}

bool StandNewsSeidLayer::init(const Seid* trait) {
    if (!VxLayer::init()) return false;
    panel_ = addPanel(this, "img_ui/battle/war_bg1_g4.png", kSeasonShade);
    panel_->addChild(
        textAt({12, 78}, trait->name, {.size = 20, .anchor = Anchors::TopLeft, .outline = Colors::Black}));
    Sprite* const box =
        addTo(panel_, sharedPicture("img_ui/battle/skill_box1.png", {7, 6}, Anchors::BottomLeft));
    Sprite* const icon = addTo(box, dataPicture(formatText("img/Seid/%d.png", trait->img), middleOf(*box)));
    // The icon is fitted to the box with 3 to spare on either side: a box 60 wide and an icon 108
    // wide give a scale of 0.5. A picture without width keeps its scale, as dividing by it would
    // fail.
    if (const float width = icon->contentSize().width; width > 0)
        icon->setScale((box->contentSize().width - 6) / width);
    box->addChild(
        textAt({50, 44}, trait->info,
               {.size = 16, .anchor = Anchors::TopLeft, .box = {324, 0}, .outline = Colors::Black}));
    return true;
}

bool StandNewsSeidLayer::onTouchBegan(Touch& touch) {
    if (!touch.isOn(*panel_)) removeFromParent();
    return true;
}
