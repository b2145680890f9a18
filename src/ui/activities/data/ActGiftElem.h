// One reward or exchange of an activity, or one tier of a fund.
#pragma once
#include <functional>
#include <memory>

#include "ui/activities/data/RecordFields.h"

/// How many the player has of some goods.
using Holdings = std::function<int(int goodsId)>;
int heldInBag(int goodsId);

struct ActGiftElem {
    int elemId = 0;
    RewardState state = RewardState::Unmet;
    Amount condition;
    int maxTimes = 0;
    int completion = 0;  // of an exchange: how often it was made
    std::string name;
    GoodsMap goods, original;  // what it gives and what it takes

    void loadJson(int id, const Json::Value& row);
    /// The condition is met; a claimed row stays claimed.
    void reach();
    /// Sets the state of an exchange from its uses and the materials at hand.
    void updateExchange(const Holdings& held);
    int timesLeft() const;
};

/// By row id. Screens share the rows, so that a reload leaves them whole.
using GiftRows = std::map<int, std::shared_ptr<ActGiftElem>>;
GiftRows readGiftRows(const Json::Value& object);
bool anyClaimable(const GiftRows& rows);
