/*
 * Holds the game's global data and a stack of painted screens, of which at most one is active.
 * Timer, pointer, key and message events go to the active screen, painting goes to all of them,
 * and a server's response is offered to one after another. Removed screens first move to a second
 * list, which the next timer tick empties. Handlers may add or remove screens, so active_ can
 * change during any call into a screen.
 */
#include "app/canvas/Chess.h"

#include "app/Sound.h"
#include "app/StatConfig.h"
#include "app/canvas/Message.h"
#include "app/canvas/Screen.h"
#include "app/canvas/VisitList.h"
#include "base/canvas/DBufferGraphics.h"
#include "data/ChessData.h"
#include "data/ModConst.h"
#include "model/state/History.h"
#include "model/unit/AutoRun.h"

Chess* Chess::getInstance() {
    static Chess& instance = *new Chess;  // never destroyed: screens may outlive the program's static objects
    return &instance;
}

Chess::Chess() {
    // Each global is set before the next object is built, so a later constructor can already read
    // the earlier ones.
    tables_ = std::make_unique<ChessData>();
    qmData = tables_.get();
    constants_ = std::make_unique<ModConst>();
    modConst = constants_.get();
    state_ = std::make_unique<History>();
    history = state_.get();
    statistics_ = std::make_unique<StatConfig>();
}

Chess::~Chess() = default;

void Chess::setGraphics(std::unique_ptr<DBufferGraphics> canvas) {
    canvas_ = std::move(canvas);
}

void Chess::appendScreen(Screen* screen) {
    if (!screen) return;
    // The screen is active and listed before onAppend runs, so onAppend may look it up or put
    // another one on top.
    active_ = screen;
    screens_.addElement(screen);
    screen->onAppend();
}

void Chess::removeScreen(Screen* screen, int activateBelow) {
    // The search goes by id, so the first screen with this id is the one removed. The pointer
    // itself must not be null.
    const Screen* const found = getScreenByID(screen->id);
    if (!found) return;
    removeAt(static_cast<int>(std::find(screens_.begin(), screens_.end(), found) - screens_.begin()),
             activateBelow != 0);
}

void Chess::removeAt(int index, bool activateBelow) {
    Screen* const removed = screens_.removeElementAt(index);
    // Having no active screen counts as having removed it, so the top one can then be activated.
    const bool wasActive = !active_ || active_ == removed;
    removed->onRemove();
    // Parked until the next OnTimer, since a screen may be removed from within its own handler,
    // which still has to return.
    removedScreens_.addElement(removed);
    if (!wasActive) return;
    active_ = activateBelow && screens_.count > 0 ? screens_.items[screens_.count - 1] : nullptr;
}

void Chess::removeAllScreen() {
    while (screens_.count > 0) removeAt(screens_.count - 1, false);
}

void Chess::removeAllScreen(int keepId) {
    // onRemove may take out further screens, so the index is held within the new count. If 3 was
    // removed and only two screens are left, the loop goes on at 1.
    for (int i = screens_.count - 1; i >= 0; i = std::min(i, screens_.count) - 1) {
        const Screen* const screen = screens_.items[i];
        if (screen->id != keepId && screen != active_) removeAt(i, false);
    }
}

Screen* Chess::getScreenByID(int id) const {
    const auto found = std::find_if(screens_.begin(), screens_.end(),
                                    [id](const Screen* screen) { return screen->id == id; });
    return found == screens_.end() ? nullptr : *found;
}

void Chess::ExitGame() {
    ChessStopMp3();
}

void Chess::OnTimer() {
    while (removedScreens_.count > 0) removedScreens_.removeElementAt(removedScreens_.count - 1);
    // Comes after the emptying, so a screen removed during this tick stays parked until the next
    // one.
    if (active_) active_->onSysTimer();
}

void Chess::OnPaint() {
    // Runs before the painting, so what the queued work changes shows in the same frame.
    runnables_.runList();
    visitAll(screens_, [this](Screen& screen) { screen.onPaint(canvas_.get()); });
}

void Chess::OnPointerPressed(int x, int y) {
    dragged_ = false;
    if (active_) active_->pointerPressed(x, y);
}

void Chess::OnPointerDragged(int x, int y) {
    if (active_) active_->pointerDragged(x, y);
}

void Chess::OnPointerPressDragged(int x, int y) {
    dragged_ = true;
    if (active_) active_->pointerPressDragged(x, y);
}

void Chess::OnWheel(DPoint way) {
    if (active_) active_->drag(way);
}

void Chess::OnPointerReleased(int x, int y) {
    const bool taken = active_ && active_->pointerReleased(x, y);
    // A click needs a release that nobody took and no drag since the press. active_ is tested
    // again because pointerReleased may have closed the screen; if another became active, that one
    // gets the click.
    if (!taken && !dragged_ && active_) active_->pointerClicked(x, y);
    dragged_ = false;
}

void Chess::OnRPointerPressed(int x, int y) {
    if (active_) active_->RpointerPressed(x, y);
}

void Chess::OnRPointerReleased(int x, int y) {
    if (active_) active_->RpointerReleased(x, y);
}

void Chess::OnKeyDown(int key) {
    // Keys are dropped while auto_run is set; pointer events aren't.
    if (active_ && !AutoRun::auto_run) active_->onKeyPressed(key);
}

void Chess::OnKeyUp(int key) {
    if (active_ && !AutoRun::auto_run) active_->onKeyReleased(key);
}

void Chess::OnMsg(Message* message) {
    if (active_) active_->onMessage(message);
    // The message is given up here even without an active screen, so the caller must not use it
    // afterwards.
    DelMessage(message);
}

void Chess::OnResponse(ScreenResponse* response) {
    if (!active_) return;
    // The order is built beforehand, with the active screen first and the others from the top
    // down. With A, B and C on the stack and B active, it is B, C, A.
    DList<Screen> order(false);
    order.addElement(active_);
    for (int i = screens_.count - 1; i >= 0; --i)
        if (screens_.items[i] != active_) order.addElement(screens_.items[i]);
    visitUntil(order, [response](Screen& screen) { return screen.onResponse(response) != 0; });
}
