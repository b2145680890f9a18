// The battle map: paints it, takes the player's touches and lets the controller tick.
#pragma once
#include <map>
#include <string>

#include "app/EventDelegate.h"
#include "app/Screen.h"
#include "battle/flow/BattleControler.h"
#include "battle/screen/OverlaySlot.h"
#include "script/ScriptUnits.h"

class ActionGainSprite;
class ActorInfoSprite;
class LabelSprite;
class LandInfoSprite;
class MenuBarLayer;
class MiniMap;
class SceneTitleLayer;
class SelectActionLayer;
class TalkLayer;

class BattleScreen : public Screen, public EventDelegate {
public:
    BattleScreen();
    ~BattleScreen() override;
    /// Null while no battle is open.
    static BattleScreen* current();

    BattleControler controler;
    int winFlag = 1;  // a script clears it before it ends the battle as a defeat
    std::map<int, std::string> conditionTextsA, conditionTextsB;  // of victory and of defeat
    int highlightFrame = -1;                                      // below 0 while nothing blinks

    // The battle waits for these.
    OverlaySlot modalLayer, choiceBox, buffEffect;

    // The nodes live as long as the screen.
    engine::Ref<engine::Node> nodeLayer;
    SelectActionLayer* actionMenu = nullptr;
    MenuBarLayer* menuBar = nullptr;
    TalkLayer* talkLayer = nullptr;
    ActionGainSprite* gainPanel = nullptr;
    LabelSprite* tipBox = nullptr;
    ActorInfoSprite* unitPanel = nullptr;
    LandInfoSprite* landPanel = nullptr;
    // From the entry on.
    engine::WeakRef<SceneTitleLayer> titleBar;
    MiniMap* miniMap = nullptr;

    /// Builds the minimap and the title bar, when the battle is entered.
    void initControl();
    /// Opens the banner of a turn: 0 own, 1 enemy.
    void showRoundBanner(int kind);
    /// Slides the minimap in or out.
    void toggleMiniMap();
    void setMiniMapVisible(bool visible);
    /// Lets the war's stored area blink, when it has one.
    void SetHighLightArea();
    /// Lets cells blink; with a unit, its panel shows meanwhile.
    void highlight(const CellRect& cells, HistoryActor* unit = nullptr);
    /// Plays how a unit's buff begins or ends.
    void addArmBuff(HistoryActor* unit, int buffId);
    /// Tells a refusal in the tip box.
    void updateNotice(const std::string& text);
    /// Asks whether the own turn is to end.
    void nextRound();
    /// The computer's click, which takes the player's way.
    void autopointClicked(int x, int y);
    void resetWindow();

    /// With 1, the player leaves or the time is up.
    void updateRTDate(int answer) override;
    void ChildCloseLayer(int) override;
};
