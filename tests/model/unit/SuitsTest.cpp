/*
 * Checks how gems, item suits, fashions and enchanting turn equipment into traits and attributes.
 * Most tests fill the suit or enchant tables, dress the hero and call UpdataGoodEffect, which
 * rebuilds the bonuses; the result is then read from the hero's trait lists, merged trait values
 * or GOODS_ADD attributes. Rebuilding can also rewrite heroSeids, of the hero and of units it
 * summoned, so repeated rebuilds must not add anything twice.
 */
#include "support/BattleFixture.h"

class SuitsTest : public BattleFixture {
protected:
    /// A gem suit whose trait has the suit's id.
    FmStoneSuit& addGemSuit(int id, const std::vector<int>& stones) {
        FmStoneSuit suit;
        suit.id = id;
        // The size is read before the new key is inserted, so the stones get the keys 0, 1, 2 in
        // order. The returned reference is the stored row, which lets a test change the suit
        // afterwards.
        for (int stone : stones) suit.itemNeed[static_cast<int>(suit.itemNeed.size())] = stone;
        suit.seid = {{0, id}};
        return tables.net_bw_suit.put(id, suit);
    }
    void setStones(int weapon, int armour, int accessory) {
        const int stones[] = {weapon, armour, accessory};
        for (int i = 0; i < 3; ++i) {
            hero.equipSlots[static_cast<size_t>(i)].setGoods(kSword + i);
            hero.equipSlots[static_cast<size_t>(i)].setStoneID(stones[i]);
        }
    }
    NetHeroEnchant& addEnchantLevel(int heroIndex, int level, IntMap abilities, int replaced, int reached) {
        NetHeroEnchant row;
        row.plusLevel = level;
        row.abilityUp = std::move(abilities);
        row.seidUp = {{0, replaced}, {1, reached}};
        return tables.net_hero_plus.require(heroIndex).put(level, row);
    }
};

TEST_F(SuitsTest, StonesFormTheLargestSuitsOfNeighbours) {
    const auto suits = [this](int weapon, int armour, int accessory) {
        setStones(weapon, armour, accessory);
        hero.UpdataGoodEffect();
        std::vector<int> ids;
        for (const auto& [position, suitId] : hero.stoneSuitSeids) ids.push_back(suitId);
        return ids;
    };
    addGemSuit(1, {13, 11, 12});
    addGemSuit(2, {11, 12});
    addGemSuit(3, {13, 12});
    addGemSuit(4, {11});
    addGemSuit(5, {12});
    addGemSuit(6, {13});
    addGemSuit(7, {13, 11});
    using Ids = std::vector<int>;
    EXPECT_EQ(suits(11, 12, 13), Ids{1});
    // The pair 11 and 12 forms suit 2 and the last 12 stands alone as suit 5. Stones inside a
    // larger suit do not also count as single ones, and the order in which a suit lists its stones
    // does not matter.
    EXPECT_EQ(suits(11, 12, 12), (Ids{2, 5}));
    EXPECT_EQ(suits(11, 11, 13), (Ids{4, 7}));
    EXPECT_EQ(suits(11, 0, 13), (Ids{4, 6})) << "weapon and accessory are no neighbours";
    EXPECT_EQ(suits(12, 12, 12), (Ids{5, 5, 5}));
    EXPECT_EQ(suits(0, 0, 0), Ids{});
    // Stones that nobody wears put the suit of three out of reach, so the two overlapping pairs
    // come into play.
    tables.net_bw_suit.require(1).itemNeed = {{0, 99}, {1, 98}, {2, 97}};
    EXPECT_EQ(suits(11, 12, 13), (Ids{2, 3})) << "the armour's stone serves both";
}

TEST_F(SuitsTest, ADeletedHeroTraitStaysDeletedWhenTheNextSuitReplacesOne) {
    FmStoneSuit& first = addGemSuit(1, {11, 12});
    first.hid = {{0, 1}};
    first.seidDelete = {{0, 100}};
    FmStoneSuit& second = addGemSuit(2, {12, 13});
    second.hid = {{0, 9}, {1, 1}};
    second.seidDelete = {{0, 200}};
    second.seidAdd = {{0, 250}};
    second.seidExclusive = {{0, 0}, {1, 300}};
    // Both suits name hero 1, the second in a later entry, and both are active because they share
    // stone 12. Trait 100 is deleted, 200 becomes 250 in its place, 150 stays and the exclusive
    // 300 is appended, while the exclusive 0 is skipped. The keys are then numbered anew from 0.
    hero.heroSeids = {{0, 100}, {1, 200}, {2, 150}};
    setStones(11, 12, 13);
    hero.UpdataGoodEffect();
    EXPECT_EQ(hero.getDicHeroSeid(false), (IntMap{{0, 250}, {1, 150}, {2, 300}}));
    EXPECT_EQ(comrade.getDicHeroSeid(false), IntMap());
}

TEST_F(SuitsTest, ACompleteItemSuitGrantsItsTraits) {
    const auto addSuit = [this](int id, IntMap items) {
        NetSuitData suit;
        suit.id = id;
        // Each item must be told which suits it belongs to, and this has to happen before the map
        // is moved into the suit below.
        for (const auto& [goodsId, position] : items)
            if (GoodsItem* item = tables.dic_item.row(goodsId)) item->suitIds[id] = 1;
        suit.itemIds = std::move(items);
        // The first trait list is for any wearer and the second for heroes in heroSet, so the
        // comrade gets 50 but not 51. Trait id 0 is a filler that must not come out.
        suit.seid1 = {{0, 1}, {id * 10, 2}};
        suit.seid2 = {{id * 10 + 1, 1}};
        suit.heroSet = {{1, 1}};
        tables.net_suit.put(id, suit);
    };
    // Item 0 is no real piece: sword and armour already complete suit 5. Suit 6 stays out because
    // the ring is missing.
    addSuit(5, {{0, 1}, {kSword, 2}, {kArmour, 3}});
    addSuit(6, {{kSword, 1}, {kRing, 2}});
    hero.equipSlots[0].setGoods(kSword);
    hero.equipSlots[1].setGoods(kArmour);
    EXPECT_EQ(hero.getEquipSuitData(), (IntMap{{5, 1}}));
    EXPECT_EQ(hero.getSeidBySuitId(5), (IntMap{{0, 50}, {1, 51}}));
    EXPECT_EQ(comrade.getSeidBySuitId(5), (IntMap{{0, 50}}));

    // Among fashions the suit with a full fashion wins, else the last one.
    tables.dic_item.row(kHerb)->goodsType = kGoodsFullFashion;
    addSuit(7, {{kRobe, 1}});
    addSuit(8, {{kHerb, 1}});
    addSuit(9, {{kRobe, 1}});
    EXPECT_EQ(hero.getFashionSuitData(), 0);
    hero.equipSlots[3].setGoods(kRobe);
    EXPECT_EQ(hero.getFashionSuitData(), 9);
    hero.equipSlots[5].setGoods(kHerb);
    EXPECT_EQ(hero.getFashionSuitData(), 8);

    addMergeRule(7, 1);
    for (int id : {50, 51, 80, 81}) {
        Seid trait;
        trait.id = id;
        trait.type = 7;
        // Each trait's value is its own id, so the sum tells which suits contributed: 5 as
        // equipment and 8 as fashion, but neither 7 nor 9.
        trait.params = {static_cast<int16_t>(id)};
        tables.dic_seid.put(id, trait);
    }
    hero.UpdataGoodEffect();
    EXPECT_EQ(hero.getSpecialInt(7), 50 + 51 + 80 + 81);
}

TEST_F(SuitsTest, EnchantingGrantsUpToTheReachedLevel) {
    addMergeRule(7, 1);
    const int t = addTrait(7, {1}), u = addTrait(7, {10}), v = addTrait(7, {100});
    // The last two arguments are the trait to replace, 0 for none, and the trait gained. Powers
    // add up over the reached levels, 5 + 7 = 12 at level 2, and the type 7 trait adds its own
    // value on top. Level 3 uses 100 twice so that any leak from an unreached level shows.
    addEnchantLevel(0, 1, {{EnchantAbility::Hp, 30}, {EnchantAbility::Power, 5}}, 0, t);
    addEnchantLevel(0, 2, {{EnchantAbility::Power, 7}}, t, u);
    addEnchantLevel(0, 3, {{EnchantAbility::Power, 100}}, 0, v);
    const auto rebuilt = [this](int level) {
        hero.setActorIdAttribute("ACTOR_ENCHANT", level);
        hero.UpdataGoodEffect();
        return std::pair(hero.getActorIdAttributeValue("GOODS_ADD_POWER"), hero.getSpecialInt(7));
    };
    EXPECT_EQ(rebuilt(0), std::pair(0, 0));
    EXPECT_EQ(rebuilt(1), std::pair(5 + 1, 1));
    EXPECT_EQ(hero.getActorIdAttributeValue("CUR_HP"), 230);
    EXPECT_EQ(rebuilt(2), std::pair(12 + 10, 10)) << "the second trait replaces the first";
    // Now the hero owns the trait that level 2 replaces. The rebuild writes u into heroSeids, and
    // the following one must not count it again as an enchant trait.
    hero.heroSeids = {{0, t}};
    EXPECT_EQ(rebuilt(2), std::pair(12 + 10, 10)) << "once, as the hero's own";
    EXPECT_EQ(hero.heroSeids, (IntMap{{0, u}}));
    EXPECT_EQ(rebuilt(2), std::pair(12 + 10, 10));
}

TEST_F(SuitsTest, SummonedUnitsShareTheirSummonersEnchanting) {
    addEnchantLevel(0, 1, {{EnchantAbility::Mp, 30}, {EnchantAbility::Power, 5}}, 70, 71);
    hero.setActorIdAttribute("ACTOR_ENCHANT", 1);
    // The link is stored on both sides: the hero lists actor 1, and the comrade names actor 0 as
    // its summoner.
    hero.summonSlots = {{0, 1}};
    hero.summonedIds = {1};
    comrade.summonerId = 0;
    comrade.heroSeids = {{0, 70}};
    hero.UpdataGoodEffect();
    EXPECT_EQ(comrade.heroSeids, (IntMap{{0, 71}}));
    comrade.UpdataGoodEffect();
    EXPECT_EQ(comrade.getActorIdAttributeValue("GOODS_ADD_POWER"), 0);
    // The replaced trait passes to the summoned unit without this, but the power bonus needs trait
    // 858 on the summoner. MP is not shared even then.
    give(hero, 858);
    comrade.UpdataGoodEffect();
    EXPECT_EQ(comrade.getActorIdAttributeValue("GOODS_ADD_POWER"), 5);
    EXPECT_EQ(comrade.getActorIdAttributeValue("GOODS_ADD_MP"), 0);
}
