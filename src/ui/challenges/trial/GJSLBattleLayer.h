// The countries of the trial: a carousel of cards for each of the two types.
#pragma once
#include <vector>

#include "ui/challenges/trial/GJSLSprite.h"
#include "ui/modes/ModeScreen.h"

class GJSLBattleLayer : public ModeScreen {
public:
    /// Asks for the countries and opens their screen.
    static void ask(engine::Object* asker);
    /// Goes on to the floors of the country where the last battle was begun.
    static GJSLBattleLayer* create(const Json::Value& result);
    bool init(const Json::Value& result);

private:
    using VxLayer::init;

    void initControl();
    void showType(int type, int countryId = 0);
    void updateScene(int step);
    void updateMenu();
    const GJSLMap& country() const { return *pages_[static_cast<size_t>(page_)].row; }
    void askForRanking();
    void askForFloors();

    std::vector<GJSLData> countries_, pages_;  // all, and those of the type
    int page_ = 0;
    bool turning_ = false;
    engine::Sprite *background_ = nullptr, *title_ = nullptr;
    engine::Node *strip_ = nullptr, *actions_ = nullptr, *typeButtons_[2] = {};
};
