// The battle map: paints it, takes the player's touches and lets the controller tick.
#pragma once
#include <map>
#include <set>
#include <string>
#include <vector>

#include "app/canvas/Screen.h"
#include "app/nodes/EventDelegate.h"
#include "battle/flow/BattleControler.h"
#include "battle/screen/CanvasPicture.h"
#include "battle/screen/OverlaySlot.h"
#include "model/wars/CellRect.h"

class ActionGainSprite;
class ActorInfoSprite;
class CanvasButton;
class LabelSprite;
class LandInfoSprite;
class BattleRoundStart;
class MenuBarLayer;
class MiniMap;
class SceneTitleLayer;
class SelectActionLayer;
class TalkLayer;
namespace engine {
class Skeleton;
}

class BattleScreen final : public Screen, public EventDelegate {
public:
    BattleScreen();
    ~BattleScreen() override;
    /// Null while no battle is open.
    static BattleScreen* current();

    static constexpr int kChooseSound = 0, kCancelSound = 1, kRefuseSound = 2;

    BattleControler controler;
    int winFlag = 1;  // a script clears it before it ends the battle as a defeat
    std::map<int, std::string> conditionTextsA, conditionTextsB;  // of victory and of defeat
    int highlightFrame = -1;                                      // below 0 while nothing blinks
    bool skipNextClick = false;                                   // the player's next tap does nothing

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

    // --- Set-up, the timer and what others ask of it (BattleScreen.cpp)
    /// Builds the minimap and the title bar, when the battle is entered.
    void initControl();
    /// Whether something shows that the battle waits for.
    bool isWaiting() const;
    /// Opens the banner of a turn: 0 own, 1 enemy.
    void showRoundBanner(int kind);
    /// Slides the minimap in or out.
    void toggleMiniMap();
    void setMiniMapVisible(bool visible);
    /// Whether the banner or the minimap lies over a cell. Nodes lie above both, so those of a unit there
    /// have to hide.
    bool covers(DPoint cell) const;
    /// Lets the war's stored area blink, when it has one and nothing blinks yet.
    void SetHighLightArea();
    /// Lets cells blink; with a unit, its panel shows meanwhile.
    void highlight(const CellRect& cells, HistoryActor* unit = nullptr);
    /// Plays how a unit's buff begins or ends.
    void addArmBuff(HistoryActor* unit, int buffId);
    /// Tells a refusal in the tip box.
    void updateNotice(const std::string& text);
    /// Shows the weather of the round over the map.
    void updateWeather();
    void updateWeatherScale(float factor);
    /// Asks whether the own turn is to end.
    void nextRound();
    /// Opens the details of the selected unit. The battle rests until they call ResetBattleScreenState.
    void showActorInfo();
    void resetWindow();

    void onAppend() override;
    void onRemove() override;
    void handleTimer() override;
    void onMessage(Message* message) override;
    /// With 1, the own turn ends.
    void RunFunction(int answer) override;
    /// With 1, the player leaves or the time is up.
    void updateRTDate(int answer) override;
    void ChildCloseLayer(int) override;
    void ResetBattleScreenState() override;

    // --- BattleScreenPainting.cpp
    /// Moves the figures on in every step, and fills the canvas only in one that is looked at.
    void onPaint(DBufferGraphics* canvas) override;

    // --- BattleScreenInput.cpp
    /// The computer's click, which takes the player's way.
    void autopointClicked(int x, int y);
    int pointerPressed(int x, int y) override;
    int pointerDragged(int x, int y) override;
    int pointerPressDragged(int x, int y) override;
    /// Scrolls the map while the player may choose.
    void drag(DPoint way) override;
    int pointerClicked(int x, int y) override;
    int RpointerPressed(int x, int y) override;

private:
    struct Pictures {
        CanvasPicture cursor = canvasBitmap("Mark/14");
        CanvasPicture effectMark = canvasBitmap("Mark/13");
        CanvasPicture miniMapTab = canvasBitmap("ui/MiniMap");
        CanvasPicture targetFrame = canvasPicture("ui/hongbiankuang.png");
        CanvasPicture redCell = canvasPicture("ui/honggezi.png");
        CanvasPicture blueCell = canvasPicture("ui/langezi.png");
        CanvasPicture greenCell = canvasPicture("ui/lvgezi.png");
        std::map<int, CanvasPicture> bossIcons;            // by badge, from their first use
        std::map<std::string, CanvasPicture> clearImages;  // by name
    };

    void addNodes();
    void AddBattleScreenShield();
    void removeShield();
    void showUnitPanel(HistoryActor* unit, DPoint cell);

    void advance();
    void advanceHighlight();
    bool showsMap() const;
    void paintMap(DBufferGraphics& canvas);
    void paintMoveRegion(DBufferGraphics& canvas, bool noAttackArea);
    void paintAttackRegion(DBufferGraphics& canvas);
    void paintAttackGainRegion(DBufferGraphics& canvas);
    void paintActionGain(DBufferGraphics& canvas);
    void paintHighlight(DBufferGraphics& canvas) const;
    void paintActor(DBufferGraphics& canvas);
    void paintBossIcon(DBufferGraphics& canvas);
    void paintTranslucentImg(DBufferGraphics& canvas) const;

    void selectUnit(HistoryActor* unit);
    void clickUnit();
    void clickDestination();
    void clickOtherUnit();
    void clickOwnDestination();
    void clickDispatchDestination();
    void giveUpDispatch();
    void refuseMove(const char* key);
    void cancelChoice();
    void stepBackFromTarget();
    void dropChoice();

    // BattleScreenTargets.cpp. These answer why a target is refused; empty when it isn't.
    std::string clickTarget();
    std::string clickExchangeTarget();
    std::string clickBesideTargets();
    void actOnTarget();

    Pictures pictures_;
    DPoint press_;                 // where the finger was last
    bool hasSteppedBack_ = false;  // from a target, with the finger that is down
    DPoint cursor_;                // the cell that it points at
    HistoryActor* pointedUnit_ = nullptr;
    bool landInfoRequest_ = false;
    bool controlsHidden_ = false;  // by the script
    CellRect highlighted_;
    CanvasButton* miniMapButton_ = nullptr;
    BattleRoundStart* roundBanner_ = nullptr;
    bool bannerHasGone_ = false;  // but not from the canvas
    ControlerState paintedState_ = ControlerState::StartSection;
    engine::Skeleton* weatherEffect_ = nullptr;
    std::set<int> enemyIds_;  // hero ids at the entry; only these wear a badge
    // Kept for their room
    std::vector<BattleActor*> drawingOrder_;
    std::vector<const HistoryActor*> framedUnits_;
};
