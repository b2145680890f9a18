/*
 * Checks how many heroes of which level meet a condition.
 */
#include "ui/kit/ReachCondition.h"

#include "support/BattleFixture.h"

using ReachCondition = BattleFixture;

TEST_F(ReachCondition, AFeatureOpensWithEnoughHeroesOfALevel) {
    hero.setActorIdAttribute("ACTOR_LEVEL", 30, false);
    EXPECT_TRUE(isReachCondition(1, 30, false));
    // The second hero is exactly level 10, so 10 passes and 11 fails.
    EXPECT_TRUE(isReachCondition(2, 10, false));
    EXPECT_FALSE(isReachCondition(2, 11, false));
    EXPECT_FALSE(isReachCondition(3, 1, false)) << "only the army counts";
}
