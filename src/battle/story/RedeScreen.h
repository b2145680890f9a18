// Plays a war's story, and hands over to its battle.
#pragma once
#include "app/EventDelegate.h"
#include "app/Screen.h"
#include "battle/screen/OverlaySlot.h"
#include "script/ScriptHandler.h"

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

class RedeScreen : public Screen, public EventDelegate {
public:
    RedeScreen();
    /// Null while no story plays.
    static RedeScreen* current();

    StoryState state = StoryState::Running;
    ScriptHandler scripts;
    engine::WeakRef<engine::Node> nodeLayer;  // holds the screen's nodes
    // The story waits for these.
    OverlaySlot modalLayer, choiceBox;

    /// Opens or closes the camp.
    void setMenuVisible(bool visible);
    void gameEnding() {}
};
