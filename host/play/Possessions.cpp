/*
 * Flattens what a player owns into names with numbers, once from the running game and once from a
 * login's reply, and lists where the two differ. The game's heroes and items are first turned into
 * the record types that the reply is read into, so that one Inventory names and counts both sides
 * alike. A name without an entry counts as 0 in the comparison.
 */
#include "host/play/Possessions.h"

#include <cmath>

#include "base/Format.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"

namespace host {
namespace {

/// Adds up, so that a hero or an item that is there twice shows.
class Inventory {
public:
    Possessions all;

    // Six plain ints in a row: both callers have to keep this order, or currencies get compared
    // under wrong names.
    void addCurrencies(int jade, int gold, int stones, int seals, int coins, int glory) {
        add("", {{"jade", jade},
                 {"gold", gold},
                 {"stones", stones},
                 {"seals", seals},
                 {"coins", coins},
                 {"glory", glory}});
    }

    void addHero(const HeroElem& hero) {
        const std::string name = formatText("hero %d ", hero.HeroID);
        add(name, {{"level", hero.LV},
                   {"experience", hero.EXP},
                   {"job", hero.JobID},
                   {"quality", hero.Quality},
                   {"grade", hero.Grade},
                   {"soul box", hero.eSoulBox},
                   {"enchantment", hero.EnchantLv}});
        // The game knows the skills of level 1 from its tables.
        for (const auto& [skillId, level] : hero.skillMap)
            add(name + "raises of skill ", skillId, std::max(level - 1, 0));
        // Compared in whole tenths. Rounding matters, since a value like 0.3 has no exact binary
        // form and a plain cast could drop a tenth.
        for (const auto& [ability, growth] : hero.practiceMap)
            add(name + "practice of ability ", ability, static_cast<int>(std::lround(growth * 10)));
        for (const auto& [goodsId, times] : hero.goodsAddAttrMap)
            add(name + "uses of goods ", goodsId, times);
    }

    void addItem(const GoodsElem& item) {
        const std::string name = formatText("item %d ", item.NetID);
        add(name,
            {{"goods", item.GoodID}, {"stars", item.StarLV}, {"wearer", item.HeroID}, {"gem", item.StoneID}});
        // Properties are numbered by their order and not by their key: keys 3 and 7 become
        // "property 1" and "property 2". Two sides that use different keys in the same order
        // therefore still agree.
        for (int place = 1; const auto& [position, property] : item.propertyMap)
            add(name + "property ", place++, property);
    }

    void addCounted(int goodsId, int count, int netId) {
        // With a count of 0 the id is left out too; otherwise goods that are used up would differ
        // by their id alone.
        if (count != 0) add(formatText("goods %d ", goodsId), {{"count", count}, {"id", netId}});
    }

private:
    void add(const std::string& owner, std::initializer_list<std::pair<const char*, int>> figures) {
        // Two heroes numbered 2, both at level 11, add up to 22 under "hero 2 level", which then
        // differs from a side that has the hero once.
        for (const auto& [name, value] : figures)
            if (value != 0) all[owner + name] += value;
    }
    // The temporary string lives until the whole call is done, so the pointer into it stays valid.
    void add(const std::string& name, int id, int value) { add(name, {{std::to_string(id).c_str(), value}}); }
};

// The game counts heroes and jobs from 0 and the records count from 1, so actorId 1 becomes "hero
// 2".
HeroElem heroAsRecord(const HistoryActor& hero) {
    HeroElem record{.HeroID = hero.actorId + 1,
                    .LV = hero.getActorIdAttributeValue("ACTOR_LEVEL"),
                    .EXP = hero.experience,
                    .JobID = hero.getActorIdAttributeValue("ACTOR_JOBID") + 1,
                    .Quality = hero.quality,
                    .Grade = hero.grade,
                    .eSoulBox = hero.soulBox,
                    .EnchantLv = hero.getActorIdAttributeValue("ACTOR_ENCHANT"),
                    .skillMap = hero.selfSkillLevels,
                    .practiceMap = {},
                    .goodsAddAttrMap = hero.addAbilityGoods};
    // The game keeps tenths and the record keeps the fraction: 37 becomes 3.7, which addHero()
    // turns back into 37.
    for (const auto& [ability, tenths] : hero.practiceGrowth) record.practiceMap[ability] = tenths / 10.0;
    return record;
}

// heroId counts from 1, and 0 means that nobody wears the item; such an item gets no "wearer"
// entry.
GoodsElem itemAsRecord(const HistoryGoods& item, int heroId) {
    return {item.getNetID(), item.getGoodsId(), item.starLevel(),
            heroId,          item.getStoneID(), item.GetStrengEffect()};
}

}  // namespace

Possessions possessionsInGame() {
    const History& game = *history;
    Inventory owned;
    owned.addCurrencies(game.jade, game.gold, game.improvedStone, game.jadeSeal, game.longCoin, game.glory);
    // The army holds indexes into the heroes. Heroes outside it don't belong to the player's
    // possessions and are left out, together with what they wear.
    for (const int heroIndex : game.army) {
        const HistoryActor& hero = game.heroes[heroIndex];
        owned.addHero(heroAsRecord(hero));
        for (const HistoryGoods& worn : hero.equipSlots)
            if (worn.isGoods()) owned.addItem(itemAsRecord(worn, heroIndex + 1));
    }
    for (const History::GoodsRef& item : game.bag) owned.addItem(itemAsRecord(*item, 0));
    for (const auto& [goodsId, count] : game.consumables)
        owned.addCounted(goodsId, count, valueAt(game.consumableNetIds, goodsId));
    for (const auto& [goodsId, chips] : game.chipSouls->getChipSoulMap())
        owned.addCounted(goodsId, chips->count, chips->netId);
    return owned.all;
}

Possessions possessionsIn(const Json::Value& info) {
    PlayerInfo told;
    told.loadJson(info);
    Inventory owned;
    owned.addCurrencies(told.Jade, told.Gold, told.ImprovedStone, told.JadeSeal, told.LongCoin, told.Glory);
    for (const auto& [heroId, hero] : told.heroMap) owned.addHero(*hero);
    for (const auto& [position, item] : told.goodsMap) owned.addItem(*item);
    // The reply spreads counted goods over five lists, the game over consumables and chip souls.
    // Both end up under "goods N", so the way they are split makes no difference.
    for (const auto* list :
         {&told.consumeMap, &told.specialMap, &told.scriptMap, &told.heroChipMap, &told.goodsChipMap})
        for (const auto& [goodsId, held] : *list) owned.addCounted(goodsId, held->Count, held->NetID);
    return owned.all;
}

std::string differences(const Possessions& game, const Possessions& server) {
    // Holds the names of both sides. insert() leaves existing entries alone, so for a name the
    // game has, the value is the game's; the loop below relies on that. A name that only the
    // server has shows as 0 in the game.
    Possessions either = game;
    either.insert(server.begin(), server.end());
    std::string lines;
    for (const auto& [name, value] : either) {
        const int here = game.contains(name) ? value : 0, there = server.contains(name) ? server.at(name) : 0;
        if (here != there) lines += formatText("\n  %s: %d in the game, %d at the server", name, here, there);
    }
    return lines;
}

}  // namespace host
