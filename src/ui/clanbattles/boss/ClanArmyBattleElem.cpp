/*
 * Joins the table's boss stages with the server's list of the open ones, and derives from each
 * stage the health and goods to show.
 */
#include "ui/clanbattles/boss/ClanArmyBattleElem.h"

#include <algorithm>

#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "model/goods/KnownGoods.h"
#include "model/state/ReplyLists.h"
#include "ui/citywar/CityWarData.h"

std::vector<ClanArmyBattleElem> ClanArmyBattleElem::stagesOf(const Json::Value& openStages) {
    constexpr int kBossMap = 9996;
    // Holds pointers into openStages, used only within this call. If a warID comes twice, the
    // later entry counts.
    std::map<int, const Json::Value*> opened;
    for (const Json::Value& entry : listOf(openStages))
        if (const Json::Value& warId = memberOf(entry, "warID"); warId.isInt())
            opened[warId.asInt()] = &entry;

    std::vector<ClanArmyBattleElem> stages;
    for (const auto& [warId, position] : valueAt(qmData->mapWarIndex, kBossMap)) {
        const NetWarInfo* const war = qmData->warMap.row(warId);
        ClanArmyBattleElem stage{
            .war = war, .EiBossCurHp = war->bossHp, .EiBossMaxHp = war->bossHp, .EiBgImg = war->img};
        if (const Json::Value* const entry = valueAt(opened, warId)) {
            stage.EiIsOpen = true;
            takeMember(stage.EiBossCurHp, *entry, "boosHP");
            stage.goods = readGoodsMap(memberOf(*entry, "goods"));
            eraseUnknownGoods(stage.goods);
        }
        stages.push_back(std::move(stage));
    }
    stages.emplace_back();
    return stages;
}

int ClanArmyBattleElem::percentLeft() const {
    if (EiBossMaxHp <= 0) return 0;
    // 64 bits keep 100 * left from overflowing. With 1 of 1000 left, (100 + 999) / 1000 gives 1,
    // not 0.
    const int64_t left = std::clamp(EiBossCurHp, 0, EiBossMaxHp);
    return static_cast<int>((100 * left + EiBossMaxHp - 1) / EiBossMaxHp);
}

const IntMap& ClanArmyBattleElem::shownGoods() const {
    // An open stage whose goods are empty, or were all unknown, falls back to the table's too. The
    // reference may point into this element, so it mustn't outlive it.
    return war && goods.empty() ? war->dropGoods : goods;
}
