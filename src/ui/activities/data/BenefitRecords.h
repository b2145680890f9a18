// Packs, funds, cards and offers as the server lists them.
#pragma once
#include "ui/activities/data/ActGiftElem.h"

/// A pack of a period, or a time-limited one.
struct BeneGift {
    int giftId = 0, chargeId = 0;
    int isFree = 0, payType = 0;
    Amount price;
    int imgId = 0;
    int buyNum = 0, maxNum = 0;  // purchases left, and in all
    int hasPeriod = 0;
    std::string title, endTime;
    bool isDiscount = false;
    float discount = 0, fullPrice = 0;
    GoodsMap goods;
    int remainTime = 0;  // seconds

    void loadJson(const Json::Value& pack, bool withRemainTime);
    void updateRetime() { remainTime -= remainTime > 0; }
    std::string getTimeString() const;
};
using BeneGifts = std::map<int, std::shared_ptr<BeneGift>>;

/// The packs of a day or of a week.
struct BeneDaily {
    int index = 0;  // within its benefit
    int period = 0;
    std::string title;
    int remainTime = -1;  // seconds; the list of packs asks for them
    BeneGifts packs;      // by gift id

    void loadJson(const Json::Value& json);
    void updateRetime() { remainTime -= remainTime > 0; }
    /// From one day on only the days.
    std::string getTimeString() const;
};

struct FirstPayment {
    int giftId = 0, imgId = 0, heroId = 0;
    RewardState state = RewardState::Unmet;
    GoodsMap goods;

    void loadJson(const Json::Value& json);
};

/// Pays by the lord's level, or as the day fund by a counter of the server.
struct GrowthFund {
    int fundId = 0, chargeId = 0;
    Amount price;
    int buyState = 0;
    int completion = 0;  // the day fund's counter
    int typeId = 0;      // of its benefit
    GiftRows rewards;

    void loadJson(const Json::Value& json);
    bool isBought() const { return buyState == 1; }
    int progress() const;
    /// Makes the tiers of a bought fund claimable that are reached.
    void updateFundState();
};

struct MonthlyCard {
    int giftId = 0, imgId = 0, payType = 0, chargeId = 0, month = 0;
    Amount price;
    int diamonds = 0;
    int buyStatus = 0, receStatus = 0;  // not 0: bought, and today's reward taken
    std::string title, startTime, endTime;
    GoodsMap goods;

    void loadJson(const Json::Value& json);
    /// Only whether it is bought and claimed, and its dates.
    void loadStanding(const Json::Value& json);
    bool isClaimable() const { return buyStatus != 0 && receStatus == 0; }
};

/// A first purchase whose buyer chooses a hero.
struct ActivityEjectFirst {
    int actId = 0, imgId = 0, chargeId = 0;
    std::string title;
    Amount price;
    std::map<int, int> heroes;  // choice → hero id

    void loadJson(const Json::Value& json);
};
