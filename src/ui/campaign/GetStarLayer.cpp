/*
 * Lists the star conditions of a war, one row each, and goes away at a touch. Before a battle the
 * rows are plain text; from the battle on, WinConditionTool judges them and each row gets a box
 * for met or unmet. The rows come from the game state, while the war id only picks the heading, so
 * the state must already hold the conditions of that war when the layer opens.
 */
#include "ui/campaign/GetStarLayer.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "app/nodes/GreyNode.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/wars/WinConditionTool.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

namespace {

std::string starHeading(const NetWarInfo& war) {
    if (war.battleMode == BattleModes::Season) return LL("getstarnotice2");
    if (war.battleMode == BattleModes::Chapter) return LL("getstarnotice");
    return formatText(LL("rwwcxj"), valueAt(war.starLimit, 0), valueAt(war.starLimit, 1),
                      valueAt(war.starLimit, 2));
}

// Rows run downwards from 304. A condition without a table row is skipped before the height moves,
// so it leaves no gap.
void addConditionRows(Node& panel, GetStarLayer::Source source) {
    constexpr float kLineHeight = 20;
    constexpr const char *kUnmet = "new_ui/battle/box_no.png", *kMet = "new_ui/battle/box_ok.png";
    const bool judged = source != GetStarLayer::BeforeBattle;
    const IntMap results =
        judged ? WinConditionTool::getInstance()->ReachConditionResult(source == GetStarLayer::OnResult)
               : IntMap{};
    // Measured even when no box is drawn, because the indent and the row height depend on it.
    const Size box = sharedPicture(kUnmet)->contentSize();
    float top = 304;
    for (const auto& [position, index] : history->winConditions) {
        const NetWarCondition* const condition = qmData->net_war_conditions.row(index);
        if (!condition) continue;
        if (judged)
            panel.addChild(
                sharedPicture(valueAt(results, index) == 1 ? kMet : kUnmet, {32, top}, Anchors::TopLeft));
        // The first line is centred on the box: for a box 26 high the text starts 3 lower than the
        // box. Without boxes it moves left by half a box.
        Label* const text = addTo(
            &panel, textAt({42 + (judged ? box.width : box.width / 2), top - (box.height - kLineHeight) / 2},
                           condition->describe,
                           {.size = 16, .color = {120, 0, 0}, .anchor = Anchors::TopLeft, .box = {230, 0}}));
        text->setLineHeight(kLineHeight);
        // A box 26 high beside three lines takes 26 + 2 + 40 = 68. The lower bound of 0 keeps a
        // text without lines from shortening the step.
        top -= box.height + 2 + kLineHeight * static_cast<float>(std::max(text->lineCount() - 1, 0));
    }
}

}  // namespace

Node* starRow(Vec2 position, int earned) {
    Node* const row = Node::create();
    row->setPosition(position);
    // Counting starts at 1, so with 2 earned only the third turns grey, and with 0 all three.
    for (int star = 1; star <= kStarsOfWar; ++star) {
        Sprite* const picture = addTo(row, sharedPicture(formatText("new_ui/battle/s%d.png", star)));
        if (star > earned) addSpriteGray(picture);
    }
    return row;
}

Button* starConditionButton(Vec2 position, int warId, int earned) {
    Button* const button = pictureButton("new_ui/battle/battle_bg8.png", position,
                                         [warId] { GetStarLayer::open(warId, GetStarLayer::BeforeBattle); });
    Node& item = button->item();
    item.addChild(starRow({middleOf(item).x, item.contentSize().height}, earned), 1);
    return button;
}

GetStarLayer* GetStarLayer::create(int warId, Source source, std::function<void()> closed) {
    GetStarLayer* const layer = makeInit<GetStarLayer>(warId, source);
    layer->closed_ = std::move(closed);
    return layer;
}

void GetStarLayer::open(int warId, Source source, std::function<void()> closed) {
    SceneHandler::getInstance()->addFuncLayer(create(warId, source, std::move(closed)));
}

bool GetStarLayer::init(int warId, Source source) {
    if (!VxLayer::init()) return false;
    Sprite* const panel = addPanel(this, "new_ui/battle/battle_sbg1.png");
    // An unknown war only loses its heading; the conditions are listed all the same.
    if (const NetWarInfo* const war = qmData->warMap.row(warId))
        panel->addChild(
            textAt({middleOf(*panel).x, 56}, starHeading(*war), {.size = 16, .color = Colors::Yellow}));
    addConditionRows(*panel, source);
    return true;
}

bool GetStarLayer::onTouchBegan(Touch&) {
    playSound(Button::kClick);
    return true;
}

void GetStarLayer::onTouchEnded(Touch&) {
    // Runs before the removal, which may destroy this layer and the callback with it.
    if (closed_) closed_();
    removeFromParent();
}
