// A small battle for every test of the model: its own tables, an 8 × 8 map and three sides.
#pragma once
#include <gtest/gtest.h>

#include "data/ChessData.h"
#include "model/state/History.h"

/// Heroes 0 to 39 are alike: abilities 50 (defence 40), 100 HP, 20 MP, level 10, growth 2.5 for every
/// ability, 10 for HP and 1 for MP. Change tables first, then call `enlist` again for the units they matter
/// to.
class BattleFixture : public testing::Test {
protected:
    enum Job { kFighter, kArcher, kStrategist, kRider };
    enum Terrain { kPlain, kForest, kWater };
    /// Rows of the range table, and of the area table, whose row 0 is the aimed cell alone.
    enum Range { kBeside, kAround, kTwoAway, kWholeMap };
    /// Item categories and goods.
    enum Goods { kSword = 1, kArmour, kRing, kSpiritFan, kHerb, kRobe };

    BattleFixture();
    ~BattleFixture() override;

    /// Makes the hero fresh from its row and puts it on a cell for a side.
    HistoryActor& enlist(int heroIndex, int side, int x, int y);
    HistoryActor& unit(int heroIndex) { return state.heroes[heroIndex]; }
    /// Gives a unit the parameters of a trait type, whatever they would be merged with.
    static void give(HistoryActor& unit, int traitType, std::vector<int> params = {0}) {
        unit.specials[traitType] = TraitParams(std::move(params));
    }
    /// Puts a buff on with these values, whatever its row says.
    static void putOn(HistoryActor& unit, int buffId, float value1 = 0, float value2 = 0);
    /// Adds a trait to the tables and answers its id.
    int addTrait(int type, std::vector<int16_t> params);
    /// Adds a buff of 3 rounds and 20 percent to the tables.
    void addBuff(int id, bool beneficial, bool startsAnew = false);
    /// Says how traits of a type are merged; without it they aren't recorded.
    void addMergeRule(int type, int addType, int addPos = 1, int groupLength = 2) {
        tables.net_seid_add.put(type, {type, addType, addPos, 0, groupLength});
    }
    /// Adds a strengthening property with its trait.
    void addProperty(int id, int seType, int16_t value);

    ChessData tables;
    History state;
    // On the field from the start
    HistoryActor &hero, &comrade;  // own: 0 on (2, 5), 1 on (3, 5)
    HistoryActor& ally;            // friendly: 10 on (5, 5)
    HistoryActor &foe, &archer;    // enemies: 20 on (2, 2), 21 on (6, 2)
};
