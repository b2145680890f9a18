/*
 * Tests the battle's action layer from two sides. The first test asks for the direction, movement
 * name and mirroring of an effect straight from two bare actors, with no battle open. The others
 * run effects in an open battle and find them again as the Skeleton children of the layer, so an
 * effect counts as running while its node hangs there. Beside the nodes they watch
 * state.skillAnimRunning, which must be false again once no effect is left, whether the effects
 * ran out, were missing or went with the battle.
 */
#include "ui/battle/overlays/ActionLayer.h"

#include "battle/screen/MapView.h"
#include "battle/screen/OpenBattle.h"
#include "engine/draw/Skeleton.h"

using namespace engine;

namespace {

class EffectsTest : public OpenBattle {
protected:
    static constexpr int kFire = 1;

    static ActionLayer& layer() { return *SceneHandler::getInstance()->getActionLayer(); }
    // The pointers are borrowed from the layer's children. Ask again after frames() or a stop,
    // since the nodes may be gone by then.
    static std::vector<Skeleton*> running() {
        std::vector<Skeleton*> found;
        for (const auto& child : layer().children())
            if (auto* const effect = dynamic_cast<Skeleton*>(child.get())) found.push_back(effect);
        return found;
    }
    static void cast(HistoryActor* caster, HistoryActor* target, int effectId = kFire) {
        layer().RunAction(effectId, ActionLayer::kPlain, caster, target, "", false);
    }
};

TEST(EffectLookTest, AnEffectTurnsWithItsCaster) {
    HistoryActor caster, target;
    target.cell_x = target.cell_y = 5;
    // Caster's x and y, then the expected eighth of a turn towards the target at (5, 5). The same
    // row gives 0 or 4 and the same column 2 or 6. Anything else is a diagonal, however slanted:
    // (2, 4) is three cells away in x and one in y and still gives 1. The last place puts both on
    // one cell, which gives 0.
    const struct {
        uint16_t x, y;
        int eighths;
    } places[] = {{2, 4, 1}, {5, 1, 2}, {6, 4, 3}, {9, 5, 4}, {6, 6, 5},
                  {5, 6, 6}, {4, 9, 7}, {4, 5, 0}, {5, 5, 0}};
    for (const auto& [x, y, eighths] : places) {
        caster.cell_x = x;
        caster.cell_y = y;
        EXPECT_EQ(ActionLayer::getAnimationPlayId(&caster, &target, 7, ActionLayer::kAimed).direction,
                  eighths)
            << x << ' ' << y;
    }
    // The facing kind goes by the caster's own direction, not by the target. The increment stands
    // in the last expectation, after the result was computed, so the next pass sees the next
    // direction; mirroring is expected just for 3.
    for (const char* movement : {"skill_7_2", "skill_7_1", "skill_7_3", "skill_7_1"}) {
        const auto playing = ActionLayer::getAnimationPlayId(&caster, &target, 7, ActionLayer::kFacing);
        EXPECT_EQ(playing.movement, movement);
        EXPECT_EQ(playing.mirror, caster.direction++ == 3);
    }
    // A missing caster must not be followed: aiming gives 0 and facing takes skill_7_1.
    EXPECT_EQ(ActionLayer::getAnimationPlayId(nullptr, &target, 7, ActionLayer::kAimed).direction, 0);
    EXPECT_EQ(ActionLayer::getAnimationPlayId(nullptr, &target, 7, ActionLayer::kFacing).movement,
              "skill_7_1");
    EXPECT_EQ(ActionLayer::getAnimationPlayId(&caster, &target, 7, 4).movement, "");
}

TEST_F(EffectsTest, EffectsFollowTheMapUntilTheLastHasEnded) {
    // Four casts leave three effects: the second one of the sage replaces his first, while those
    // without a caster don't displace one another.
    cast(sage, foe);
    cast(sage, farFoe);
    cast(nullptr, spear);
    cast(nullptr, ally);
    ASSERT_EQ(running().size(), 3u) << "a caster has one at a time";

    const Vec2 before = running()[0]->position();
    CheckPos(0, 0);
    EXPECT_NE(running()[0]->position(), before);
    EXPECT_EQ(running()[0]->position(), mapview::middleInScene({9, 6}));

    layer().stopSkillAction(foe);
    EXPECT_EQ(running().size(), 3u) << "the target doesn't own it";
    layer().stopSkillAction(sage);
    EXPECT_EQ(running().size(), 2u);
    EXPECT_TRUE(state.skillAnimRunning);
    frames(240);
    EXPECT_TRUE(running().empty());
    EXPECT_FALSE(state.skillAnimRunning);
}

TEST_F(EffectsTest, AMissingEffectEndsAtOnce) {
    cast(sage, foe, 9999);
    layer().ScriptRunAction(9999, ActionLayer::kPlain, 3, 3);
    frames(2);
    EXPECT_TRUE(running().empty());
    EXPECT_FALSE(state.skillAnimRunning);
}

TEST_F(EffectsTest, ABossIsShownForTwoSecondsAfterItsEffect) {
    // The action shares this counter and takes it from 1 to 0 when it is finished, which lets the
    // test see the end without knowing the layer's inside.
    const auto busy = std::make_shared<int>(1);
    layer().ScriptRunBossHideAction(kFire, ActionLayer::kPlain, foe->actorId + 1, busy);
    const Ref<Node> portrait = running().at(0)->children().at(0);
    EXPECT_FALSE(portrait->isVisible());
    // The effect's length isn't fixed here, so the loop waits for the portrait, with 240 frames as
    // a limit against hanging. From there 1.9 seconds must still be busy and 2.1 must not, which
    // encloses the two seconds.
    for (int frame = 0; frame < 240 && !portrait->isVisible(); ++frame) frames();
    frames(static_cast<int>(1.9f / Director::kStep));
    EXPECT_EQ(*busy, 1);
    frames(static_cast<int>(0.2f / Director::kStep));
    EXPECT_EQ(*busy, 0);
    EXPECT_TRUE(running().empty());
}

TEST_F(EffectsTest, NothingOutlivesTheBattle) {
    cast(sage, foe);
    layer().ScriptRunAction(kFire, ActionLayer::kPlain, 3, 3);
    layer().ScriptRunBossHideAction(kFire, ActionLayer::kPlain, foe->actorId + 1, std::make_shared<int>(1));
    Chess::getInstance()->removeAllScreen();
    EXPECT_TRUE(layer().children().empty());
    EXPECT_FALSE(state.skillAnimRunning);
    // The layer itself has to survive the clearing and take new effects.
    cast(sage, foe);
    EXPECT_EQ(running().size(), 1u);
}

}  // namespace
