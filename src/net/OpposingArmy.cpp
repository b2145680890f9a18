#include "net/OpposingArmy.h"

#include "data/rows/Cell.h"
#include "model/state/History.h"
#include "model/unit/ActorName.h"
#include "model/unit/HeroTypes.h"
#include "model/unit/KnownHeroes.h"

namespace {

void equipOpposingArmy(const std::map<int, int>& slots, const std::vector<GoodsElem>& goods) {
    for (const GoodsElem& record : goods) {
        const HistoryGoods item(record);
        const auto slot = slots.find(record.HeroID);
        if (item.isGoods() && slot != slots.end()) history->heroes[slot->second].wear(item);
    }
    for (const auto& [heroId, slot] : slots) history->heroes[slot].UpdataGoodEffect();
}

void linkOpposingPair(const std::map<int, int>& slots) {
    constexpr int firstOfPair = 27, secondOfPair = 28;
    if (!slots.contains(firstOfPair) || !slots.contains(secondOfPair)) return;
    const int first = slots.at(firstOfPair), second = slots.at(secondOfPair);
    history->heroes[first].setHeroType(HeroTypes::Main);
    history->heroes[first].partnerIndex = second;
    history->heroes[second].setHeroType(HeroTypes::Mirror);
    history->heroes[second].partnerIndex = first;
}

}  // namespace

std::map<int, int> raiseOpposingArmy(const std::map<int, HeroElem>& heroes,
                                     const std::vector<GoodsElem>& goods, const std::string& playerName) {
    constexpr int mainHero = 1;
    constexpr size_t longestName = 19;
    std::map<int, int> slots;
    int slot = kLentRecords.first;
    for (const auto& [heroId, hero] : heroes) {
        ActorAttr* const copy = qmData->dic_hero.row(slot);
        ActorAttr* const original = heroId > 0 ? qmData->dic_hero.row(heroId - 1) : nullptr;
        if (!copy || !history->heroes.find(slot)) break;
        if (!original) continue;
        qmData->CopyActor2toActor1(copy, original);
        copy->name = cutText(heroId == mainHero ? playerName : getActorName(*original), longestName);
        history->heroes[slot].init(slot);
        HeroElem unit = hero;
        unit.HeroID = slot + 1;
        history->initNetHeroElem(unit, false);
        slots[heroId] = slot++;
    }
    equipOpposingArmy(slots, goods);
    linkOpposingPair(slots);
    return slots;
}
