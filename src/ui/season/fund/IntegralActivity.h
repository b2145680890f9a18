// The fund of the entered season: cards, each with a reward for every level.
#pragma once
#include <set>

#include "ui/activities/data/RecordFields.h"

struct IntegralGiftElem {
    int mGoodsId = 0, mCount = 0;
    RewardState state = RewardState::Unmet;  // the server alone says when a level is reached
};

struct IntegralCard {
    int payId = 0, payPrice = 0;
    std::string title;
    std::map<int, IntegralGiftElem> rewards;  // by level id
};

class IntegralActivity {
public:
    /// Replaces everything.
    void loadJson(const Json::Value& result);
    /// Replaces the cards held, and the states that the log lists.
    void activitiesLogJson(const Json::Value& result);

    /// Null when there is none.
    IntegralGiftElem* reward(int cardId, int levelId);
    /// The free cards count as held, so that one more means a purchase.
    bool hasBoughtAny() const;

    int actId = 0, imgId = 0;
    std::string title;
    std::map<int, IntegralCard> cardMap;
    std::map<int, std::string> levelNameMap;
    std::set<int> boughtMap;  // card ids

private:
    void loadCard(int cardId, const Json::Value& json);
};
