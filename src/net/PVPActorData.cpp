#include "net/PVPActorData.h"

#include <algorithm>

#include "base/JsonRead.h"
#include "model/state/History.h"
#include "net/OpposingArmy.h"

int genderIn(const Json::Value& record) {
    return std::clamp(intMember(record, "gender"), 0, 1) + 1;
}

void PVPActorData::loadJson(const Json::Value& value) {
    *this = {};
    int vip = 0;
    for (const auto& [field, name] : {std::pair{&Fashion1, "fashion1"},
                                      {&Fashion2, "fashion2"},
                                      {&Fashion3, "fashion3"},
                                      {&RankID, "ranking"},
                                      {&WinNum, "winNum"},
                                      {&LoseNum, "loseNum"},
                                      {&vip, "isVip"},
                                      {&e_VipLv, "vipLv"}})
        takeMember(*field, value, name);
    Gender = genderIn(value);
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
    FaceId = faceIdOf(Fashion1, Fashion2, Fashion3);
}

int faceIdOf(int fashion1, int fashion2, int fashion3) {
    const NetHeroDress* const whole = qmData->net_hero_dress.row(fashion3);
    const NetHeroDress* const armed = qmData->net_hero_dress.row(fashion2);
    if (whole && whole->type != 0) return fashion3;
    return armed && fashion1 != 0 && armed->dress == fashion1 ? fashion2 : 1;
}

int PVPActorData::getActorRealId(int slot) const {
    for (const auto& [heroId, unitSlot] : slotMap)
        if (unitSlot == slot) return heroId - 1;
    return 0;
}

void PVPActorData::initHeroList() {
    slotMap = raiseOpposingArmy(opponentHeroes, opponentGoods, Name);
}
