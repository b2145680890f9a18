// The rows of rewards, exchanges and fund tiers: goods on the left, and a stamp or a button on the right.
#pragma once
#include <array>

#include "ui/activities/data/ActGiftElem.h"
#include "ui/kit/DialogParts.h"

/// Shows one of: the mark of an unmet condition, the button, the stamp.
class RewardStateViews : public engine::Node {
public:
    /// `caption`: the key of the button's text.
    static RewardStateViews* create(engine::Vec2 position, const char* caption, Pressed pressed,
                                    const char* unmetPicture = "img_ui/img_global/ts_txt2.png");
    void show(RewardState state);

private:
    std::array<engine::Node*, 3> views_{};
};

/// Its origin is the lower left corner.
class ActBaseSprite : public engine::Node {
public:
    static constexpr float kHeight = 96;

    /// Shows the record as it is now.
    virtual void updateReward() { states_->show(row_->state); }

protected:
    void build(std::shared_ptr<ActGiftElem> row, const std::string& title, engine::Color titleOutline,
               const char* caption, Pressed pressed);
    /// Writes "/limit" into the upper right corner, and answers the label in front of it.
    engine::Label* addCounter(const std::string& limit);
    /// Ends the title before the counter, if there is one.
    void fitTitle(const engine::Label* counter);

    std::shared_ptr<ActGiftElem> row_;

private:
    engine::Label* title_ = nullptr;
    RewardStateViews* states_ = nullptr;
};

class ActRewardSprite : public ActBaseSprite {
public:
    struct Texts {
        std::string condition;
        std::function<float()> progress = {};  // without it no numbers show
        bool withCents = false;
        engine::Color outline = {0, 0, 0, 0};  // of the condition
    };
    static ActRewardSprite* create(std::shared_ptr<ActGiftElem> row, Texts texts, Pressed claim);
    void updateReward() override;

private:
    Texts texts_;
    engine::Label* progress_ = nullptr;
};

class ActExchSprite : public ActBaseSprite {
public:
    static ActExchSprite* create(std::shared_ptr<ActGiftElem> row, Holdings held, Pressed exchange);
    void updateReward() override;

private:
    void addMaterials(engine::Node* line);

    Holdings held_;
    engine::Label *timesLeft_ = nullptr, *timesHeading_ = nullptr;
    std::map<int, engine::Label*> heldLabels_;  // by goods id
};

/// Small tiles from left to right, for a list that scrolls up and down. `first` is the middle of the first;
/// those that would pass `end` get smaller together.
void addGoodsTiles(engine::Node* parent, const GoodsMap& goods, engine::Vec2 first, float end,
                   float step = 58);
