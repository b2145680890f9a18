// The maps of the campaign, ordinary and difficult.
#pragma once
#include "ui/campaign/StageMapLayer.h"

/// It stands in the place of the city, which its back button opens again.
class DestroySixCountriesLayer : public StageMapLayer {
public:
    enum Difficulty { Ordinary = 0, Difficult = 2 };

    DestroySixCountriesLayer();
    /// Points out a war; with −1 it shows the one at hand of the difficulty.
    static DestroySixCountriesLayer* create(int warId, int difficulty);
    static void open(int warId = -1, int difficulty = Ordinary);
    bool init(int warId, int difficulty);

    /// Marks the buttons behind which a chest waits.
    void updateMoneyShow() override;

private:
    using VxLayer::init;
    int warAtHand() const override;
    int lastOpenWar() const override;
    void markStage(const NetWarInfo& war, const engine::Sprite& picture) override;
    void showGKinfo(const NetWarInfo& war) override;
    void pageShown() override;

    void addDifficultyTabs();
    void addRewardButtons();

    int pointedWar_ = -1;
    engine::Sprite* title_ = nullptr;
    Button *toOrdinary_ = nullptr, *toDifficult_ = nullptr;
    std::map<int, engine::Node*> chestMarks_;  // by the step to their map
};
