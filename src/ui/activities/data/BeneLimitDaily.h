// The packs that are on offer for a limited time.
#pragma once
#include "engine/scene/Object.h"
#include "ui/activities/data/BenefitRecords.h"

class BeneLimitDaily : public engine::Object {
public:
    static BeneLimitDaily* getInstance();
    /// Forgets all that the last player saw.
    void reset();

    /// Asks for the packs. `openList`: the reply opens their screen, or tells that there are none.
    bool init(bool openList);
    /// Asks for the hub's countdown, when there are packs and a hub.
    bool initTime();
    /// Replaces the packs.
    void loadJson(const Json::Value& result);
    /// Lists and offers the pack that any result may push.
    void loadAloneJson(const Json::Value& result);
    /// Lists a pack unless it is there already.
    void setBeneGift(const Json::Value& pack);
    /// Null when it isn't listed.
    std::shared_ptr<BeneGift> getBeneGift(int giftId) const;
    /// Whether there is one to buy.
    bool isLimitOpen() const;
    void clearActivity() { m_mBeneGift.clear(); }

    int getRemainTime() const { return remainTime_; }
    void updateRetime() { remainTime_ -= remainTime_ > 0; }
    /// Empty once the time is over.
    std::string getTimeString() const;

    BeneGifts m_mBeneGift;  // by position from 0

private:
    BeneLimitDaily() = default;
    void append(std::shared_ptr<BeneGift> pack);
    void announcePacks();

    int remainTime_ = 0;
    bool hadTime_ = false;  // since the packs were listed
};
