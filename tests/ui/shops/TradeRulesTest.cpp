// Prices, offers, the wheel's steps and the tavern's places.
#include <gtest/gtest.h>

#include <climits>
#include <set>

#include "base/JsonRead.h"
#include "support/SampleSession.h"
#include "ui/activities/data/VxActivity.h"
#include "ui/draws/Tavern.h"
#include "ui/draws/WheelSpin.h"
#include "ui/shops/Offers.h"
#include "ui/shops/Prices.h"

namespace {

Json::Value tradeJson(const std::string& text) {
    Json::Value value;
    EXPECT_TRUE(readJson(text, value)) << text;
    return value;
}

class Trading : public testing::Test, public SampleSession {};

TEST(RefreshPrice, StaysAtTheLastRow) {
    // The price is that of row made + 1, so 0 gives 10 and 2 gives 40. Beyond the last row it
    // stays at 40, even for INT_MAX, where adding one would overflow; a negative count or an empty
    // table costs 0.
    for (const auto& [made, price] : {std::pair{0, 10}, {2, 40}, {3, 40}, {INT_MAX, 40}, {-5, 0}})
        EXPECT_EQ(refreshPrice({{1, 10}, {2, 20}, {3, 40}}, made), price) << made;
    EXPECT_EQ(refreshPrice({}, 1), 0);
}

TEST(WheelSpin, SlowsDownAndStopsOnItsTarget) {
    // Covers every pair, also those where the wheel already stands on its target and still has to
    // turn.
    for (int from = 0; from < kWheelPlaces; ++from)
        for (int target = 0; target < kWheelPlaces; ++target) {
            int place = from, time = 0;
            bool wrappedSlowly = false;
            for (const WheelStep& step : wheelSpin(from, target)) {
                ASSERT_EQ(step.place, (place + 1) % kWheelPlaces);
                place = step.place;
                time += step.delay;
                // Becomes true when the wheel comes past place 0 after more than 2500 of added
                // delay, so it still goes round late in the spin.
                wrappedSlowly |= time > 2500 && place == 0;
            }
            EXPECT_EQ(place, target);
            EXPECT_TRUE(wrappedSlowly);
        }
    const std::vector<WheelStep> steps = wheelSpin(0, 7);
    // The spin starts slowly, speeds up at the fourth step, and ends with a step 32 longer than
    // the one before.
    EXPECT_EQ(steps[2].delay, 200);
    EXPECT_EQ(steps[3].delay, 100);
    EXPECT_EQ(steps.back().delay - steps.end()[-2].delay, 32);
}

TEST_F(Trading, LimitsAndReturns) {
    constexpr int kSalve = 2001, kUnique = 107;
    // 35 / 10 gives 3. The amount never falls below 1, not even when the money is short or a price
    // of 0 rules out dividing, and a unique item stays at 1 whatever the purse holds.
    EXPECT_EQ(mostUnits({.goodsId = kSalve, .price = 10}, 35), 3);
    EXPECT_EQ(mostUnits({.goodsId = kSalve, .price = 10}, 5), 1);
    EXPECT_EQ(mostUnits({.goodsId = kSalve, .price = 0}, 5), 1);
    EXPECT_EQ(mostUnits({.goodsId = kUnique, .price = 10}, 35), 1);
    EXPECT_EQ(breakupReturn(6, true), (BreakupReturn{.stones = 8, .gold = 3720}));
    // A level without a row gives an empty return.
    EXPECT_EQ(breakupReturn(99, true), BreakupReturn{});
}

TEST_F(Trading, OffersThatAreLeftOutKeepTheKeysOfTheOthers) {
    // The unknown item 999 and the entry that isn't an object drop out. The rest is ordered by
    // number, 3 before 10, where the order of strings would put 10 first; index is the place among
    // those left, while keyId keeps the server's key.
    const Offers shop =
        shopOffers(tradeJson(R"({"goods": {"1": {"id": 999}, "2": 7, "10": {"id": 1, "isBuy": 1},
                                                           "3": {"id": 2}}})"));
    ASSERT_EQ(shop.size(), 2u);
    EXPECT_EQ(std::tuple(shop[0].keyId, shop[0].payType), std::tuple(3, PayType::Jade));
    EXPECT_EQ(std::tuple(shop[1].index, shop[1].keyId, shop[1].isSell), std::tuple(1, 10, true));

    // Offer 4 has an unknown target and drops out. Offer 9 takes its goods and count from the
    // second target and its price, 30, from the second original.
    VxActivity::getInstance()->loadExchJson(tradeJson(R"({"arr": [{"type": "new"}, {"type": "zh", "goods": {
        "4": {"target": [{"goodID": 77777, "count": 1}]},
        "9": {"target": [{"goodID": 2003, "count": 1}, {"goodID": 2001, "count": 6}],
              "original": [{"goodID": 10005, "count": 2}, {"goodID": 2505, "count": 30}]}}}]})"));
    const Offers rows = exchangeOffers(ExchangeKinds::Clan);
    ASSERT_EQ(rows.size(), 1u);
    EXPECT_EQ(std::tuple(rows[0].keyId, rows[0].goodsId, rows[0].count, rows[0].price),
              std::tuple(9, 2001, 6, 30));
    // The activity data is one shared instance, so it is cleared for the tests that follow.
    VxActivity::getInstance()->init();
    EXPECT_FALSE(VxActivity::getInstance()->isExchInit());
}

TEST_F(Trading, TheStoresDayBeginsAtSixteenUtc) {
    constexpr int64_t kDay = 86'400'000, kMarchNinth = 1'709'913'600'000;  // 2024-03-08 16:00 UTC
    // Start and end are the same date and still cover a whole day: the discount of 8 tenths holds
    // from the first millisecond to the last, and full price applies one millisecond before and
    // right after.
    for (const auto& [time, paid] : {std::pair{kMarchNinth - 1, 100},
                                     {kMarchNinth, 80},
                                     {kMarchNinth + kDay - 1, 80},
                                     {kMarchNinth + kDay, 100}}) {
        Json::Value result =
            tradeJson(R"({"goodsMan": {"a": {"1": {"goodID": 2001, "payType": 1, "price": 100,
            "discount": 8, "startTime": "2024-03-09", "endTime": "2024-03-09"}}}})");
        // The time comes with the reply, and in milliseconds it needs 64 bits.
        result["time"] = Json::Int64{time};
        StoreInfo store;
        store.loadJson(result);
        EXPECT_EQ(store.shelves.at(0).at(0).pricePaid(), paid) << time;
        EXPECT_EQ(store.shelves.at(0).at(0).payType, PayType::Jade);
    }
}

TEST_F(Trading, GuestsBeyondTheFreePlacesAreLeftOut) {
    Json::Value result;
    for (int key = 1; key <= 20; ++key) result["heros"][std::to_string(key)]["hid"] = key;
    result["heros"]["5"]["isBuy"] = true;
    // Without vip the first four places are closed, which leaves 8 from place 5 on; with vip all
    // 12 can be used.
    for (const auto& [vip, first, seated] : {std::tuple{false, 5, 8}, {true, 1, 12}}) {
        const std::vector<DrinkerItem> guests = seatGuests(result, vip);
        std::set<int> places;
        for (const DrinkerItem& guest : guests) places.insert(guest.posIndex);
        // Counting different places also proves that no two guests share one.
        ASSERT_EQ(std::ssize(places), seated);
        EXPECT_EQ(*places.begin(), first);
        // Guests are seated in the number order of their keys, so the last one's key equals the
        // number seated.
        EXPECT_EQ(guests.back().keyId, seated);
        // A guest already bought keeps his seat and is only marked.
        EXPECT_EQ(std::ranges::find(guests, true, &DrinkerItem::isSell)->keyId, 5);
    }
}

TEST_F(Trading, MoneyOutOfTheSoulBoxIsInThePurseAtOnce) {
    const std::vector<Prize> shown = takeTavernGoods(
        tradeJson(R"({"jade": 5, "gold": 900, "long": 7, "goods": [{"goodID": 10001, "count": 400}]})"));
    EXPECT_EQ(shown.size(), 1u);
    // The purse takes the reply's totals as they are; the prize of 400 is shown but not added to
    // the 900.
    EXPECT_EQ(std::tuple(history->jade, history->gold, history->longCoin), std::tuple(5, 900, 7));
}

}  // namespace
