// Who holds exactly the price can pay, on the screens that check it themselves.
#include "../items/ItemSession.h"
#include "data/ChessData.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "ui/activities/DailySignLayer.h"
#include "ui/activities/data/VxActivity.h"
#include "ui/equipment/smithy/EquipmentInfoLayer.h"
#include "ui/heroes/ActorEnchantLayer.h"
#include "ui/heroes/ArmorListLayer.h"
#include "ui/heroes/HeroFacts.h"
#include "ui/heroes/SkillInfoLayer.h"
#include "ui/payments/GoldExchangeLayer.h"

namespace {

// Opens each screen directly in a state where one purchase is possible, so that the tests have to
// set nothing but the purse.
class ExactPrice : public ItemSession {
protected:
    ExactPrice() { logIn("laojiang"); }

    void openMissedDay() {
        SignMonth& month = VxActivity::getInstance()->signMonth;
        // One missed day and a month that does not run out, set before the screen opens and reads
        // them.
        month = {.missTimes = 1, .days = {SignGoods{}}, .dayEnds = Deadline::never()};
        DailySignLayer::open();
    }
    void openSkill() {
        HistoryActor& hero = *heroWithId(2);
        show(SkillInfoLayer::create(skillsThenTraits(hero, {}).front(), &hero, HeroPageMode::Own, this));
    }
    void openRecasts() {
        // Needs a treasure in the account, as at(0) throws on an empty list.
        const SmithyOrder order{SmithyOrder::RecastTen, history->GetAllTreasure(0).at(0)};
        show(EquipmentInfoLayer::create(Json::objectValue, order, this));
    }
    static int recruitPrice() {
        // Kept in a named vector because find_if on a temporary gives back no usable iterator. The
        // price is that of the first hero who can be recruited.
        const std::vector<ArmorListDate> roster = rosterEntries();
        return recruitingRow(std::ranges::find_if(roster, &ArmorListDate::recruitable)->heroId)->gold;
    }
};

TEST_F(ExactPrice, Suffices) {
    const auto& [material, count] = *qmData->net_hero_plus.row(1, 8)->plusUse.begin();
    const struct {
        const char* request;
        // Refers to the live balance, so writing to it fills the purse that the screen checks.
        int& held;
        int price;
        std::function<void()> open;
        std::vector<const char*> taps;
    } cases[] = {
        {"repairSign", history->jade, 50, [this] { openMissedDay(); }, {"imgtxt6_5.png", "imgtxt4_1.png"}},
        {"buyGold",
         history->jade,
         qmData->net_jade_of_gold.row(1)->jade,
         [this] { GoldExchangeLayer::open(this); },
         {"imgtxt4_1.png"}},
        {"reSetStrengthenTen", history->jade, 10, [this] { openRecasts(); }, {"imgtxt2_3_3.png"}},
        {"addOrUpHero",
         history->gold,
         recruitPrice(),
         ArmorListLayer::open,
         {"herobox_xz1.png", "imgtxt4_1.png"}},
        {"upSkill",
         history->gold,
         valueAt(qmData->net_skill_gold, 1),
         [this] { openSkill(); },
         {"imgtxt5_3.png"}},
        {"enchant",
         history->consumables[material],
         count,
         [this] { show(ActorEnchantLayer::create(heroWithId(2), this)); },
         {"imgtxt2_11.png"}},
    };
    // One short comes first because the server's count of requests runs on: with 49 jade for a
    // price of 50 it must stay 0, with 50 it becomes 1. The other way round, the poor attempt
    // would find the 1 of the rich one.
    for (const auto& [request, held, price, open, taps] : cases)
        for (const int purse : {price - 1, price}) {
            SCOPED_TRACE(request + (" for " + std::to_string(price)) + " with " + std::to_string(purse));
            // Takes away the screen of the attempt before, which would otherwise still lie there
            // with the same buttons.
            SceneHandler::getInstance()->removeFuncLayer();
            open();
            settle();
            // Set after settling, so that no reply to the opening can replace the purse.
            held = purse;
            for (const char* const button : taps) {
                // Gives the screen, and later the box that the first tap opens, time to appear.
                StartedGame::frames(10);
                tap(button);
            }
            EXPECT_EQ(server.received(request), purse == price);
        }
}

TEST_F(ExactPrice, IsThatOfTheFirstGoldWhenTheServerCountsNone) {
    // The reply lacks the count on which the price depends; it must be in place before the screen
    // asks. The purchase still goes out once.
    answer("getBuyGldNum", "gameToken", "{}");
    GoldExchangeLayer::open(this);
    settle();
    StartedGame::frames(10);
    tap("imgtxt4_1.png");
    EXPECT_EQ(server.received("buyGold"), 1);
}

}  // namespace
