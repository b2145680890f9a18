/*
 * Copies the server's JSON records of heroes, items and counted holdings into plain structs. A
 * member that the record lacks leaves its field as it was, so loading over a filled struct updates
 * it in part. A hero's maps likewise keep entries that the record doesn't name, while an item's
 * properties are replaced as a whole.
 */
#include "model/state/ServerRecords.h"

#include "base/JsonRead.h"
#include "data/rows/Cell.h"
#include "model/Arithmetic.h"
#include "model/unit/Abilities.h"

namespace {

// Each name carries its own ability, so the order here is free. Speed and Mp have no entry.
constexpr struct {
    const char* name;
    int ability;
} kPractice[] = {{"practice_wl", Ability::Power},   {"practice_zl", Ability::Intelligence},
                 {"practice_ts", Ability::Defence}, {"practice_mj", Ability::Explosion},
                 {"practice_yq", Ability::Fortune}, {"practice_hp", Ability::Hp}};

}  // namespace

void HeroElem::loadJson(const Json::Value& record) {
    takeMember(HeroID, record, "heroID");
    takeMember(LV, record, "lv");
    takeMember(EXP, record, "EXP");
    takeMember(JobID, record, "jobID");
    takeMember(Fashion1, record, "fashion1");
    takeMember(Fashion2, record, "fashion2");
    // Adding 1 keeps 0 for a gender that was never told: a sent 0 becomes 1, a sent 1 becomes 2.
    if (const Json::Value& gender = memberOf(record, "gender"); gender.isInt())
        Gender = wrappingAdd(gender.asInt(), 1);
    takeMember(Quality, record, "quality");
    takeMember(Grade, record, "grade");
    takeMember(eIndex, record, "index");
    if (const Json::Value& soulBox = memberOf(record, "isSoulBox"); soulBox.isBool() && soulBox.asBool())
        eSoulBox = 1;
    takeMember(HeroCP, record, "cp");
    takeMember(EnchantLv, record, "enchant");
    for (const auto& [name, ability] : kPractice)
        if (const Json::Value& growth = memberOf(record, name); growth.isNumeric())
            practiceMap[ability] = growth.asDouble();
    eachNumbered(memberOf(record, "skills"), [&](int skillId, const Json::Value& skill) {
        skillMap[skillId] = Cell(skill, "lv").number();
    });
    // A record that lacks a number repeats that of the record before it.
    int goodsId = 0, times = 0;
    // With goodID 5 and times 2, then a record with only times 3, goods 5 ends at 3: the later one
    // overwrites.
    for (const Json::Value& used : listOf(memberOf(record, "goods_add_attr"))) {
        takeMember(goodsId, used, "goodID");
        takeMember(times, used, "times");
        goodsAddAttrMap[goodsId] = times;
    }
}

void GoodsElem::loadJson(const Json::Value& record) {
    takeMember(NetID, record, "id");
    takeMember(GoodID, record, "goodID");
    takeMember(StarLV, record, "starLV");
    takeMember(HeroID, record, "heroID");
    takeMember(StoneID, record, "suit");
    // Positions come from the map's size, so old entries must go first: three properties get 0, 1
    // and 2, and a second load would otherwise append from 3.
    propertyMap.clear();
    for (const Json::Value& property : listOf(memberOf(record, "properties")))
        propertyMap[static_cast<int>(propertyMap.size())] = Cell(property, "propert").number();
}

void ConsumeElem::loadJson(const Json::Value& record) {
    takeMember(NetID, record, "id");
    takeMember(GoodID, record, "goodID");
    takeMember(Count, record, "count");
}
