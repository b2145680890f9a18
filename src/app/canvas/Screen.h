// The base of the screens that paint themselves on the software canvas.
#pragma once
#include "app/canvas/QmControl.h"
#include "base/DList.h"
#include "base/DPoint.h"
#include "base/DString.h"

class Chess;
class DBufferGraphics;
struct Message;

struct ScreenIds {
    enum : int { Story = 2, Battle = 3, Duel = 15, Shield = 26 };
};

class ScreenResponse {
public:
    DString text, detail;
    bool flag = false;
    const int type;

    explicit ScreenResponse(int responseType) : type(responseType) {}
    virtual ~ScreenResponse() = default;
};

/// Events go to the active controls in order until one takes them. Handlers may change the controls and
/// remove the screen itself: what is removed lives until the next timer call.
class Screen {
public:
    int count = 0;  // timer calls so far
    const int id;
    DList<QmControl> controls{false};

    explicit Screen(int screenId);
    Screen(const Screen&) = delete;
    Screen& operator=(const Screen&) = delete;
    virtual ~Screen();

    virtual void onAppend() {}
    virtual void onRemove() {}
    virtual void onPaint(DBufferGraphics* canvas);
    virtual void onSysTimer();
    virtual int onKeyPressed(int key);
    virtual int onKeyReleased(int key);
    // 1 when a control took it.
    virtual int pointerPressed(int x, int y);
    virtual int pointerReleased(int x, int y);
    virtual int pointerDragged(int x, int y);
    virtual int pointerPressDragged(int x, int y);
    virtual int RpointerPressed(int x, int y);
    virtual int RpointerReleased(int x, int y);
    virtual int pointerClicked(int x, int y);
    /// Moves what the screen shows, as far as that goes.
    virtual void drag(DPoint) {}
    virtual void onMessage(Message*) {}
    virtual int onResponse(ScreenResponse*) { return 0; }
    virtual Chess* getChess() { return chess_; }
    virtual void setLayerVisible(bool) {}
    virtual void handleTimer();

    void appendControl(QmControl* control);
    void appendActiveControl(QmControl* control);
    /// Gives the key focus to a control, or to none.
    void setActiveControl(QmControl* control);
    QmControl* getActiveControl() const { return activeControl_; }
    /// Takes a control of this screen off and deletes it at the next timer call.
    void removeControl(QmControl* control);
    void removeAllControl();

private:
    using PointerEvent = int (QmControl::*)(int x, int y);
    int offer(PointerEvent event, int x, int y) const;

    QmControl* activeControl_ = nullptr;
    DList<QmControl> removedControls_{true};
    Chess* const chess_;
};
