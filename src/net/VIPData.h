// The player's VIP standing.
#pragma once
#include <map>

#include "app/nodes/EventDelegate.h"
#include "base/Deadline.h"

class VIPData : public EventDelegate {
public:
    static VIPData* getInstance();

    /// Asks the server for the standing, as after a purchase.
    void init();
    /// Takes the result of a "getVipLv" reply; what it lacks becomes 0.
    void loadJson(const Json::Value& result);
    void clearData();
    /// The badges show the level of this standing from now on; answers whether that is another.
    bool showLevel() const;
    void onHttpReqSucceed(std::string tag, Json::Value result) override;

    int mVipLv = 0;
    int mGiftsStatus = 0;
    // What is still to be paid for the next level, and what was paid so far; the whole numbers are cut.
    float mfNextGold = 0, mfTotalMoney = 0;
    int mINextGold = 0, mITotalMoney = 0;
    std::map<int, int> rewardStatus;       // VIP level → 0 not reached, 1 reward waits, 2 claimed
    Deadline dayEnds = Deadline::never();  // with it the rewards wait anew

private:
    VIPData() = default;
    ~VIPData() = default;
};
