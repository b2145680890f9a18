/*
 * Checks the icon and animation that a unit's buffs place on a layer. Buffs are changed first and
 * updateBuffDisplay then brings the layer's nodes in line; updateBuffPosition moves or hides them,
 * and clearing, recovering or handing over battle data decides who removes them.
 */
#include "engine/draw/Skeleton.h"
#include "support/BattleFixture.h"
#include "support/PlainStage.h"

class BuffDisplayTest : public BattleFixture {
protected:
    BuffDisplayTest() {
        for (int id : {30, 500, 504}) {
            addBuff(id, true);
            // Buff 30 gets no animation, so it can lead by its low id and still leave the
            // animation to another buff.
            if (id == 30) continue;
            tables.net_buff.row(id)->isPlay = 2;
            tables.net_buff.row(id)->animation1 = "glow" + std::to_string(id);
        }
        PlainStage::scene().addChild(layer);
    }
    void show(int buffId, int change = -1) {
        hero.updateActorBuff(buffId, change, false);
        hero.updateBuffDisplay(layer);
    }
    /// The name of the animation that plays.
    std::string animation() const {
        for (const auto& node : layer->children())
            if (const auto* skeleton = dynamic_cast<engine::Skeleton*>(node.get()))
                return skeleton->movement();
        return "";
    }

    // Declared before the layer, so the stage is built first and destroyed last.
    PlainStage stage;
    engine::Ref<engine::Node> layer = engine::Node::create();
};

TEST_F(BuffDisplayTest, TheLowestBuffsGiveIconAndAnimation) {
    show(504);
    EXPECT_EQ(animation(), "glow504");
    EXPECT_EQ(layer->children().size(), 2u);
    show(500);
    EXPECT_EQ(animation(), "glow500");
    show(30);
    // Buff 30 is lower but has nothing to play, so the animation of 500 goes on.
    EXPECT_EQ(animation(), "glow500");
    EXPECT_EQ(layer->children().size(), 2u);
    hero.clearAllActorBuff();
    hero.updateBuffDisplay(layer);
    EXPECT_TRUE(layer->children().empty());
}

TEST_F(BuffDisplayTest, TheDisplayFollowsItsUnitAndEndsWithIt) {
    show(504);
    state.viewX = 48;
    hero.updateBuffPosition(true);
    const engine::Node& glow = *layer->children()[1];
    // The middle of a 48 pixel cell, (72, 136), with y counted upwards from a height of 400.
    EXPECT_EQ(glow.position(), engine::Vec2(1 * 48 + 24, 400 - 5 * 48 - 24));
    hero.withdrawn = 1;
    hero.updateBuffPosition(true);
    EXPECT_FALSE(glow.isVisible());

    auto copy = std::make_unique<HistoryActor>(hero);
    // Destroying a copy must not take away the nodes that the original still shows.
    copy.reset();
    EXPECT_EQ(layer->children().size(), 2u);
    // The display changes hands here, so clearing hero leaves it in place and recovering comrade
    // removes it.
    comrade.copyBattleData(&hero);
    hero.clearActorBuff();
    EXPECT_EQ(layer->children().size(), 2u) << "it moved along";
    comrade.recoverState();
    EXPECT_TRUE(layer->children().empty());
}
