// The battle's title bar: the war's name, the round and the time that is left.
#pragma once
#include "app/nodes/VxLayer.h"

namespace engine {
class Label;
}

/// Two players' names in an arena, a countdown at a stronghold, else a title that slides out of the way.
class SceneTitleLayer : public VxLayer {
public:
    SceneTitleLayer() { setCover(engine::TouchListener::Cover::Veil); }  // the battle shows around its bar
    static SceneTitleLayer* create();
    bool init() override;

    void UpdateRound();

    bool onTouchBegan(engine::Touch& touch) override;
    bool onWheel(engine::Vec2) override { return false; }
    void onExit() override;

private:
    void addDuelBar();
    void addCityWarBar();
    void addSlidingTitle();

    void slide(float delay);
    void updateTitleX();
    void updateTime();
    void countSecond();

    engine::Node *bar_ = nullptr, *title_ = nullptr;
    engine::Label *round_ = nullptr, *time_ = nullptr;
    bool touchable_ = false;  // the sliding title rests
    bool hidesNext_ = true;
    int ticks_ = 0;  // of the slide
    float step_ = 0;
};
