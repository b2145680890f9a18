// The strip along the top of a screen: who the player is and what the player owns.
#pragma once
#include "app/nodes/VxLayer.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

/// The screens that have a bar; updateTitleBar() redraws them in this order.
enum class BarSlot {
    Hub,
    Tavern,
    Scenarios,
    Daily,
    Challenges,
    ArenaSelect,
    CountryMap,
    BattleTower,
    Regions,
    ClanArmy
};

class TitleBarLayer : public VxLayer {
public:
    enum Type { Usual, JadeOnly, Counters, MoneyOnly, MoneyInMiddle };

    /// Gives a screen the bar of its slot and registers it. The slot empties with the screen.
    static TitleBarLayer* install(engine::Node* screen, BarSlot slot);
    /// Null while that screen isn't open.
    static TitleBarLayer* inSlot(BarSlot slot);

    TitleBarLayer() : VxLayer(false) {}
    static TitleBarLayer* create(int type);
    bool init(int type);

    /// Redraws it from the game state.
    void updateShow(int) override;
    void updateMoneyShow() override { updateShow(0); }
    /// Redraws the main hero in what it wears now.
    void UpdataFashionShow();
    /// Sets the stamina counter. A countdown that runs goes on, unless stamina rose or was full before.
    void updateStrengh(int current, int maximum, int secondsLeft, int interval);

private:
    struct Stamina {
        int current = 0, maximum = 0;
        int secondsLeft = 0, interval = 0;  // until the next point, and between two
    };

    void initControl(int type);
    void addPlayer();
    void addGold(float x);
    void addJade(float x, float numberEnd);
    void addCounters();
    void showStamina();
    void showCountdown(int seconds);
    void updateCountTime();
    void callBackHero();
    void callBackGold();
    void callBackJade();

    Stamina stamina_;
    // Each is null where the type lacks it.
    engine::Node* figure_ = nullptr;
    engine::Sprite* vip_ = nullptr;
    engine::Label *name_ = nullptr, *gold_ = nullptr, *jade_ = nullptr;
    engine::Label *staminaCount_ = nullptr, *entries_ = nullptr, *countdown_ = nullptr;
};
