#include "net/PVPActorData.h"

#include "base/JsonRead.h"
#include "data/rows/Cell.h"
#include "model/state/History.h"

static constexpr int kFirstSlot = 460;

void PVPActorData::loadJson(const Json::Value& value) {
    *this = {};
    int vip = 0;
    for (const auto& [field, name] : {std::pair{&Gender, "gender"},
                                      {&Fashion1, "fashion1"},
                                      {&Fashion2, "fashion2"},
                                      {&Fashion3, "fashion3"},
                                      {&RankID, "ranking"},
                                      {&WinNum, "winNum"},
                                      {&LoseNum, "loseNum"},
                                      {&vip, "isVip"},
                                      {&e_VipLv, "vipLv"}})
        takeMember(*field, value, name);
    ++Gender;
    IsVIP = vip != 0;
    takeMember(Name, value, "nickname");
    for (const Json::Value& record : listOf(memberOf(value, "heroes"))) {
        HeroElem hero;
        hero.loadJson(record);
        if (hero.HeroID > 0) opponentHeroes[hero.HeroID] = hero;
    }
    for (const Json::Value& record : listOf(memberOf(value, "goods")))
        opponentGoods.emplace_back().loadJson(record);
    defLineup.loadJson(memberOf(value, "defLineup"));
    initFashion();
}

template <class Take>
void PVPActorData::eachWorn(Take take) {
    for (const GoodsElem& record : opponentGoods) {
        const HistoryGoods item(record);
        const auto hero = opponentHeroes.find(record.HeroID);
        if (item.isGoods() && hero != opponentHeroes.end()) take(hero->second, item);
    }
}

void PVPActorData::initFashion() {
    constexpr int dress = 64, weaponSkin = 128, fullDress = 144;
    eachWorn([](HeroElem& hero, const HistoryGoods& item) {
        const int kind = item.GetGoodsType();
        if (kind == dress || kind == fullDress) hero.Fashion1 = item.getGoodsId();
        if (kind == weaponSkin) hero.Fashion2 = item.getGoodsId();
    });

    const NetHeroDress* const whole = qmData->net_hero_dress.row(Fashion3);
    const NetHeroDress* const armed = qmData->net_hero_dress.row(Fashion2);
    FaceId = 1;
    if (whole && whole->type != 0)
        FaceId = Fashion3;
    else if (armed && Fashion1 != 0 && armed->dress == Fashion1)
        FaceId = Fashion2;
}

void PVPActorData::initHeroList() {
    constexpr int mainHero = 1, firstOfPair = 27, secondOfPair = 28;
    constexpr size_t longestName = 19;
    slotMap.clear();
    int slot = kFirstSlot;
    for (const auto& [heroId, hero] : opponentHeroes) {
        ActorAttr *const copy = qmData->dic_hero.row(slot), *const original =
                                                                qmData->dic_hero.row(heroId - 1);
        if (!copy || !history->heroes.find(slot)) break;
        if (!original) continue;
        qmData->CopyActor2toActor1(copy, original);
        copy->name = cutText(heroId == mainHero ? Name : original->getActorName(), longestName);
        history->heroes[slot].init(slot);
        HeroElem unit = hero;
        unit.HeroID = slot + 1;
        history->initNetHeroElem(unit, false);
        slotMap[heroId] = slot++;
    }
    initGoodsList();

    if (!slotMap.contains(firstOfPair) || !slotMap.contains(secondOfPair)) return;
    const int first = slotMap[firstOfPair], second = slotMap[secondOfPair];
    history->heroes[first].heroType = 1;
    history->heroes[first].partnerIndex = second;
    history->heroes[second].heroType = 2;
    history->heroes[second].partnerIndex = first;
}

void PVPActorData::initGoodsList() {
    eachWorn([this](const HeroElem& hero, const HistoryGoods& item) {
        const auto slot = slotMap.find(hero.HeroID);
        if (slot == slotMap.end()) return;
        for (size_t i = 0; i < HistoryActor::kSlots; ++i)
            if (HistoryActor::slotKindMasks[i] == item.GetGoodsType())
                history->heroes[slot->second].equipSlots[i].setGoods(item);
    });
    for (const auto& [heroId, slot] : slotMap) history->heroes[slot].UpdataGoodEffect();
}
