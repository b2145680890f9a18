// The battle's menu: settings, leaving, conditions, end of turn, speed and automatic battle.
#pragma once
#include <vector>

#include "app/nodes/VxLayer.h"

class Button;
class Screen;

class MenuBarLayer : public VxLayer {
public:
    MenuBarLayer() { setCover(engine::TouchListener::Cover::Veil); }  // the battle shows around its buttons
    static MenuBarLayer* create(Screen* screen);
    using VxLayer::init;
    bool init(Screen* screen);

    engine::Node* mainMenu = nullptr;  // the row of buttons
    engine::Node* sideMenu = nullptr;  // the tab that opens it; in a battle that plays itself only the speed

    /// Of the row.
    void SetMenuEnabled(bool enabled);
    bool getMenuEnabled() const;
    /// What the row covers above the lower edge of the screen, 0 while it is closed.
    float openHeight() const;
    /// Applies the chosen speed.
    void updateState() override;
    /// A touch beside the open row closes it. In a story it hides the bar and shows the screen's own layer.
    bool onTouchBegan(engine::Touch&) override;
    bool onWheel(engine::Vec2) override { return false; }

private:
    void addToRow(Button* button);
    Button* speedButton();
    void addTab();
    void tuckTabAwayLater();
    void callBackMenu();
    void callBackSpeed();

    Screen* screen_ = nullptr;
    std::vector<Button*> row_;
    Button *speedButton_ = nullptr, *tab_ = nullptr;
    engine::Vec2 tabHome_;
    int speedIndex_ = 0;
};
