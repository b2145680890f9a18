/*
 * Shows a battle's two lists of condition texts and its round limit on one panel. The create
 * method passes the screen and the closing mode to init, which builds the panel once, so later
 * changes to the screen's lists don't reach it.
 */
#include "ui/battle/overlays/BattleWinConditionLayer.h"

#include "battle/screen/BattleScreen.h"
#include "data/rows/WarRows.h"
#include "model/state/History.h"
#include "model/wars/CurrentWar.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

BattleWinConditionLayer* BattleWinConditionLayer::create(BattleScreen* screen, bool autoClose) {
    return makeInit<BattleWinConditionLayer>(*screen, autoClose);
}

bool BattleWinConditionLayer::init(const BattleScreen& screen, bool autoClose) {
    constexpr float kSecondsShown = 4, kLineHeight = 18;
    if (!VxLayer::init()) return false;
    autoClose_ = autoClose;

    Sprite* const panel = addPanel(this, "new_ui/battle/warround_bg1.png");
    const TextLook look{.size = 16, .anchor = Anchors::TopLeft};
    const auto addLines = [&](const std::map<int, std::string>& lines, float top) {
        // The map's key is the row, so a missing key leaves a gap: row 2 of the first list lies at
        // 214 - 36 = 178.
        for (const auto& [row, text] : lines)
            panel->addChild(textAt({59, top - kLineHeight * static_cast<float>(row)}, text, look));
    };
    addLines(screen.conditionTextsA, 214);
    addLines(screen.conditionTextsB, 134);
    const int limit =
        history->BattleMode == BattleModes::Campaign ? currentWar().round : history->GetMaxRound();
    panel->addChild(textAt({166, 78}, std::to_string(limit), look));

    if (autoClose)
        scheduleOnce(
            "RemoveThis", [this](float) { removeFromParent(); }, kSecondsShown);
    return true;
}

void BattleWinConditionLayer::onTouchEnded(Touch&) {
    BattleScreen* const battle = BattleScreen::current();
    // Only a touch on a card without autoClose asks the battle for its highlight; the timer in
    // init just removes the card.
    if (!autoClose_ && battle) battle->SetHighLightArea();
    removeFromParent();
}
