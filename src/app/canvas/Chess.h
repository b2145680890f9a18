// The stack of painted screens and what lives as long as the program.
#pragma once
#include <memory>

#include "app/canvas/DThreadRun.h"
#include "base/ChessMemory.h"
#include "base/DList.h"
#include "base/DPoint.h"
#include "base/DVector.h"

class ChessData;
class DBufferGraphics;
class History;
class ModConst;
class Screen;
class ScreenResponse;
class StatConfig;
struct Message;

/// The active screen gets the input and the timer calls; all screens of the stack are painted, the lowest
/// first. Removed screens live until the next frame, so a handler may remove its own screen.
class Chess {
public:
    /// The first call creates the table store, the game constants and the game state.
    static Chess* getInstance();

    int askAnswer = 0;  // 1: the player said yes to the question of the script
    DVector<int> choiceAnswers;

    /// Puts a screen, which Chess owns from now on, on top and activates it.
    void appendScreen(Screen* screen);
    /// Removes the lowest screen that has this one's id. If it was active, the new top becomes active or,
    /// with `activateBelow` 0, none.
    void removeScreen(Screen* screen, int activateBelow);
    void removeAllScreen();
    /// Leaves the active screen and those with the id.
    void removeAllScreen(int keepId);
    /// The lowest one; null when there is none.
    Screen* getScreenByID(int id) const;
    bool hasScreens() const { return screens_.count > 0; }

    void ExitGame();

    StatConfig* getStatConfig() const { return statistics_.get(); }
    DThreadRun* getThreadRun() { return &runnables_; }
    DBufferGraphics* getGraphics() const { return canvas_.get(); }
    void setGraphics(std::unique_ptr<DBufferGraphics> canvas);
    /// Keeps a block from ChessAlloc until the next one comes.
    void SetTalkBuf(char* buffer) { talk_.reset(buffer); }
    void ClearTalkBuf() { talk_.reset(); }

    // What the engine reports
    void OnTimer();
    void OnPaint();
    void OnPointerPressed(int x, int y);
    void OnPointerDragged(int x, int y);
    void OnPointerPressDragged(int x, int y);
    void OnWheel(DPoint way);
    /// A release that no screen took after a touch that wasn't dragged is a click.
    void OnPointerReleased(int x, int y);
    /// Forgets the touch.
    void OnPointerCancelled() { dragged_ = false; }
    void OnRPointerPressed(int x, int y);
    void OnRPointerReleased(int x, int y);
    void OnKeyDown(int key);
    void OnKeyUp(int key);
    /// Releases the message.
    void OnMsg(Message* message);
    /// The active screen first, then the others from the top until one answers.
    void OnResponse(ScreenResponse* response);

private:
    Chess();
    ~Chess();
    void removeAt(int index, bool activateBelow);

    std::unique_ptr<ChessData> tables_;
    std::unique_ptr<ModConst> constants_;
    std::unique_ptr<History> state_;
    DList<Screen> screens_{false}, removedScreens_{true};
    Screen* active_ = nullptr;
    bool dragged_ = false;
    DThreadRun runnables_;
    std::unique_ptr<StatConfig> statistics_;
    ChessBlock talk_;
    std::unique_ptr<DBufferGraphics> canvas_;
};
