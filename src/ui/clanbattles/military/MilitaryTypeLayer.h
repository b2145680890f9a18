// The choice of the type of soldiers that the drill ground shows.
#pragma once
#include "app/nodes/VxLayer.h"

class MilitaryTypeLayer : public VxLayer {
public:
    /// The owner hears of the choice by updateShow(type id).
    static void open(EventDelegate* owner);

    /// Beside the panel it closes the picker.
    void onTouchEnded(engine::Touch& touch) override;

private:
    void showPage(int page);
    void close();

    DelegateRef owner_;
    engine::Node *panel_ = nullptr, *boxes_ = nullptr;
};
