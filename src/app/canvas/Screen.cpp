/*
 * Passes painting, timer calls and pointer events along `controls`, while keys go to
 * `activeControl_` alone. Removing a control only moves it to `removedControls_`, which
 * `onSysTimer` empties before it calls `handleTimer`. The delay keeps a control alive while its
 * own handler, or a loop over a copy of the list, still uses it.
 */
#include "app/canvas/Screen.h"

#include "app/canvas/Chess.h"
#include "app/canvas/VisitList.h"

Screen::Screen(int screenId) : id(screenId), chess_(Chess::getInstance()) {}

Screen::~Screen() {
    // `controls` doesn't own its elements; moved to `removedControls_`, they are deleted along
    // with that list.
    removeAllControl();
}

void Screen::onPaint(DBufferGraphics* canvas) {
    visitAll(controls, [canvas](QmControl& control) {
        if (control.active) control.onPaint(canvas);
    });
}

void Screen::onSysTimer() {
    while (removedControls_.count > 0) removedControls_.removeElementAt(removedControls_.count - 1);
    handleTimer();
}

void Screen::handleTimer() {
    visitAll(controls, [](QmControl& control) { control.handleTimer(); });
    ++count;
}

int Screen::onKeyPressed(int key) {
    // Key −1 counts as taken without reaching a control. Other keys answer 0 even when the active
    // control reacted.
    if (key == -1) return 1;
    if (activeControl_) activeControl_->onPressed(key);
    return 0;
}

int Screen::onKeyReleased(int key) {
    if (activeControl_) activeControl_->onReleased(key);
    return 0;
}

int Screen::offer(PointerEvent event, int x, int y) const {
    // Whatever nonzero value a control answers, the result is 1. If the second of three controls
    // takes the event, the third isn't asked.
    return visitUntil(controls, [=](QmControl& control) { return control.active && (control.*event)(x, y); });
}

int Screen::pointerPressed(int x, int y) {
    return offer(&QmControl::pointerPressed, x, y);
}
int Screen::pointerReleased(int x, int y) {
    return offer(&QmControl::pointerReleased, x, y);
}
int Screen::pointerDragged(int x, int y) {
    return offer(&QmControl::pointerDragged, x, y);
}
int Screen::pointerPressDragged(int x, int y) {
    return offer(&QmControl::pointerPressDragged, x, y);
}
int Screen::RpointerPressed(int x, int y) {
    return offer(&QmControl::RpointerPressed, x, y);
}
int Screen::RpointerReleased(int x, int y) {
    return offer(&QmControl::RpointerReleased, x, y);
}
int Screen::pointerClicked(int x, int y) {
    return offer(&QmControl::pointerClicked, x, y);
}

void Screen::appendControl(QmControl* control) {
    control->setOwner(this);
    controls.addElement(control);
}

void Screen::appendActiveControl(QmControl* control) {
    appendControl(control);
    setActiveControl(control);
}

void Screen::setActiveControl(QmControl* control) {
    // Clearing comes before setting, so a control that is given the focus again keeps it.
    if (activeControl_) activeControl_->focused = false;
    activeControl_ = control;
    if (control) control->focused = true;
}

void Screen::removeControl(QmControl* control) {
    // Otherwise keys would still go to the control after the next timer call has deleted it.
    if (control == activeControl_) activeControl_ = nullptr;
    controls.removeElement(control);
    removedControls_.addElement(control);
}

void Screen::removeAllControl() {
    while (controls.count > 0) removedControls_.addElement(controls.removeElementAt(controls.count - 1));
    activeControl_ = nullptr;
}
