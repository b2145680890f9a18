// Plays a war's story, and hands over to its battle.
#pragma once
#include <string>
#include <vector>

#include "app/canvas/Screen.h"
#include "app/nodes/EventDelegate.h"
#include "base/DPoint.h"
#include "battle/screen/CanvasPicture.h"
#include "battle/screen/OverlaySlot.h"
#include "battle/story/RedeMenuLayer.h"
#include "script/ScriptHandler.h"

namespace engine {
class Label;
}

enum class StoryState {
    Running = 0,
    Walking = 1,
    CampOpening = 2,
    Camp = 3,
    Background = 4,
    FaceAppears = 5,
    FaceMoves = 6,
    FaceLeaves = 7,
    Telling = 8,
    ArmySent = 9,
};

/// Its units have places and walk, which scripts can test, but they aren't drawn.
class RedeScreen final : public Screen, public EventDelegate {
public:
    /// With the story of the chosen war. One that can't be loaded ends at the first tick.
    RedeScreen();
    /// Null while no story plays.
    static RedeScreen* current();

    StoryState state = StoryState::Running;
    ScriptHandler scripts;
    engine::WeakRef<engine::Node> nodeLayer;  // holds the screen's nodes
    // The story waits for these.
    OverlaySlot modalLayer, choiceBox;
    int chapterNumber = 0;    // from 0
    std::string chapterName;  // shows unless it is empty

    /// Shows the name of the place at the top.
    void SetScreenName(const std::string& name);
    /// Shows one or two lines for so many frames, or until a tap. With `keep` the text follows what was told
    /// before, unless that fills both lines.
    void tell(const std::string& text, bool keep, bool newLine, int frames);
    void clearInfoLines() { infoLines_.clear(); }

    HistoryActor* selectedUnit() const { return selected_; }
    void select(HistoryActor* unit);
    /// The script waits until all who walk have arrived. A negative facing keeps that of the last step.
    void startWalk(HistoryActor& unit, DPoint cell, int arrivalFacing);

    /// Opens or closes the camp.
    void setMenuVisible(bool visible);
    bool GetMenuVisible() const;
    void gameEnding() {}

    void onAppend() override;
    void onRemove() override;
    void handleTimer() override;
    void onPaint(DBufferGraphics* canvas) override;
    int pointerClicked(int x, int y) override;
    void onMessage(Message* message) override;
    void setLayerVisible(bool visible) override;
    void ChildCloseLayer(int) override { modalLayer = nullptr; }

private:
    void runStory();
    void runCamp();
    void releaseSelected();
    void handleActorMove();
    void paintChapter(DBufferGraphics& canvas) const;
    void paintInfoLines(DBufferGraphics& canvas) const;

    int counter_ = 0;  // of the state's frames; in the camp 1 once its section has run
    bool campRequested_ = false;
    std::vector<std::string> infoLines_;
    std::vector<HistoryActor*> walkers_;
    HistoryActor* selected_ = nullptr;
    int16_t selectedFacing_ = 0;
    CanvasPicture tapMark_ = canvasBitmap("Mark/11");
    engine::Ref<RedeMenuLayer> campMenu_;
    engine::WeakRef<engine::Label> title_;
};
