// What was paid for counts although its screen has closed before the reply.
#include "../items/ItemSession.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "ui/handbook/ExpFruitLayer.h"
#include "ui/heroes/ActorEnchantLayer.h"
#include "ui/heroes/ActorPracticeLayer.h"
#include "ui/heroes/HeroFacts.h"
#include "ui/heroes/SkillInfoLayer.h"
#include "ui/heroes/SoulRequest.h"

namespace {

// Each test spends something through a screen, closes that screen while the reply is still
// outstanding, and then checks the player's state rather than anything drawn.
class LateReplies : public ItemSession {
protected:
    LateReplies() { logIn("laojiang"); }

    // The screen is removed before the replies are let in, so the reply finds no screen to report
    // to. Settling first would test an ordinary, timely reply instead.
    static void closeAndSettle() {
        SceneHandler::getInstance()->removeFuncLayer();
        settle();
    }
    static void pressAndClose(const std::string& target) {
        StartedGame::frames(10);
        press(target);
        closeAndSettle();
    }

    static constexpr int kYoungHero = 8;
};

TEST_F(LateReplies, RecruitAndPromote) {
    // Read before the request, because the promotion is checked as a rise of exactly one.
    const int quality = heroWithId(kYoungHero)->quality;
    const std::vector<ArmorListDate> roster = rosterEntries();
    const int called = std::ranges::find_if(roster, &ArmorListDate::recruitable)->heroId;
    for (const auto& [heroId, use] : {std::pair{called, SoulUse::Recruit}, {kYoungHero, SoulUse::Promote}}) {
        VxLayer* const screen = VxLayer::create();
        show(screen);
        // The callback must not run: its screen is gone when the reply comes, so a call fails the
        // test.
        addOrUpHero(screen, heroId, use, [] { ADD_FAILURE(); });
        closeAndSettle();
    }
    // The army holds hero IDs less one, so hero 8 stands in it as 7. The Fruit test fills the army
    // with the same shift.
    EXPECT_TRUE(history->inArmy(called - 1));
    EXPECT_EQ(heroWithId(kYoungHero)->quality, quality + 1);
}

TEST_F(LateReplies, SkillEnchantmentAndPractice) {
    constexpr int kPill = 2119;
    HistoryActor& hero = *heroWithId(2);
    const SkillInfo skill = skillsThenTraits(hero, {}).front();
    show(SkillInfoLayer::create(skill, &hero, HeroPageMode::Own, this));
    pressAndClose("imgtxt5_3.png");
    EXPECT_EQ(hero.GetCurSkillLevel(skill.id()), 2);

    show(ActorEnchantLayer::create(&hero, this));
    pressAndClose("imgtxt2_11.png");
    EXPECT_EQ(hero.getActorIdAttributeValue("ACTOR_ENCHANT"), 8);

    const int pills = history->consumables[kPill];
    show(ActorPracticeLayer::create(&hero, this));
    // Index 1 takes the second place where the image is shown, the one whose stock is checked
    // below.
    stroke(pointsOf("hero_add2.png").at(1));
    pressAndClose("imgtxt4_1.png");
    EXPECT_EQ(history->consumables[kPill], pills - 1);
}

TEST_F(LateReplies, Fruit) {
    constexpr int kFruit = 2012;
    const int held = history->consumables[kFruit];
    history->army = {kYoungHero - 1};
    show(ExpFruitLayer::create(kFruit, this));
    tap("花辞");
    pressAndClose("close.png");
    EXPECT_EQ(history->consumables[kFruit], held - 1);
}

}  // namespace
