// Today's random wars, as RandomData has them.
#pragma once
#include "ui/modes/ModeScreen.h"

class ListView;

class RandomWarIdLayer : public ModeScreen {
public:
    static RandomWarIdLayer* create();
    bool init() override;

private:
    void showWars();
    void fight(int warId);
    void askToSweep(int warId);
    void sweep(int warId);
    void refresh();

    ListView* list_ = nullptr;
    engine::Label* entries_ = nullptr;
    engine::WeakRef<engine::Node> notice_;
};
