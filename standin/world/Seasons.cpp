#include "standin/world/Seasons.h"

void SeasonPart::begin(const Player& owner, const Tables& tables) {
    const Json::Value& season = tables.row("server_season", "id", seasonId);
    const int level = season["level"].asInt();
    army.emplace(tables).create(owner.name, owner.gender, level);
    for (const int heroId : numbersOf(season["heroes"])) army->addHero(heroId, level);
    for (const auto& [heroId, hero] : army->heroes)
        for (const Player::Slot slot : {Player::Slot::Weapon, Player::Slot::Armour})
            if (const int goodsId = army->fittingItem(heroId, slot, 1)) army->wear(heroId, goodsId);
    army->grant(goodsOf(season["goods"]));
    heroesUsed.clear();
}
