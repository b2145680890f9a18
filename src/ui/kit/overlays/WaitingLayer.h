// Holds every touch back while a request is under way.
#pragma once
#include "app/nodes/VxLayer.h"

class WaitingLayer : public VxLayer {
public:
    WaitingLayer() { setCover(engine::TouchListener::Cover::Veil); }
    /// `delayed`: the spinner shows only when the wait takes longer than a second.
    static WaitingLayer* create(bool delayed);
    bool init(bool delayed);
    /// In the middle of a screen.
    static void addSpinner(engine::Node* screen);

private:
    void showSpinner();
};
