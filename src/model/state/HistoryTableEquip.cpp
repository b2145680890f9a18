// Equipment, quality and skills that the tables give to units of the battle.
#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/unit/Vitals.h"
#include "model/wars/StandDetailsTool.h"

namespace {

/// The entry that the current season war's line-up names for the unit's hero, else for its job.
const NetExternalEquip* seasonRow(const HistoryActor& unit) {
    if (history->BattleMode != BattleModes::Season) return nullptr;
    const StandDetailsTool& season = *StandDetailsTool::getInstance();
    const int war = history->battleWarId, job = unit.getActorIdAttributeValue("ACTOR_JOBID");
    constexpr int kNone = -1;
    // Both line-ups are keyed from 1, hence the + 1 on the hero and the job. The job is asked only
    // if the hero has no entry of its own.
    int entry = valueAt(valueAt(season.lineupByHero, war), unit.actorId + 1, kNone);
    if (entry == kNone) entry = valueAt(valueAt(season.lineupByJob, war), job + 1, kNone);
    const auto& lineup = valueAt(season.lineups, war);
    const auto row = lineup.find(entry);
    // An entry without a row also gives null, and SetNetExternalEquip then turns to the ordinary
    // tables.
    return row == lineup.end() ? nullptr : &row->second;
}

const NetExternalEquip* rowForLevel(const std::map<int, RowList<NetExternalEquip>>& table, int key,
                                    int level) {
    const auto rows = table.find(key);
    if (rows == table.end()) return nullptr;
    for (const NetExternalEquip& row : rows->second) {
        if (row.levelArea.size() < 2) continue;
        // The bounds may stand in either order and both belong to the range: {30, 21} covers level
        // 25 as well as 21 and 30. Where ranges overlap, the first row wins.
        const auto [low, high] = std::minmax({valueAt(row.levelArea, 0), valueAt(row.levelArea, 1)});
        if (low <= level && level <= high) return &row;
    }
    return nullptr;
}

// Only ById and ByEliteId use the key; ByJob finds its rows through the unit's job. Null means
// that the unit is left alone.
const NetExternalEquip* tableRow(const HistoryActor& unit, int key, int way) {
    switch (way) {
        case EquipWays::ById:
            return qmData->net_external_equip.row(static_cast<int16_t>(key));
        case EquipWays::ByEliteId:
            return rowForLevel(qmData->net_elite_equip, key, levelOf(unit));
        case EquipWays::ByJob: {
            // A positive level set for the battle replaces the unit's own when the row is chosen.
            const int asked = valueAt(history->externalEquipLevels, 0);
            return rowForLevel(qmData->net_automatic_equip, unit.getActorIdAttributeValue("ACTOR_JOBID") + 1,
                               asked > 0 ? asked : levelOf(unit));
        }
        default:
            return nullptr;
    }
}

// Needs a row with at least two boss values, which the caller checks, because the second one is
// changed here.
void reinforce(HistoryActor& unit, const NetExternalEquip& row, bool fromSeason) {
    constexpr int kLeastPercent = -99;
    unit.eliteSettings = row.boss;
    // Limits a reduction to 99 percent: -150 becomes -99, so something of the value remains.
    unit.eliteSettings[1] = std::max(unit.eliteSettings[1], kLeastPercent);
    const int mark = valueAt(row.boss, 0);
    if (!fromSeason) {
        // Outside the season, marks 1 and 3 are both entered as 1. A season row enters its mark as
        // it is and alone brings abilities and seids.
        if (mark == 1 || mark == 3) history->bossUnits[unit.actorId + 1] = 1;
        return;
    }
    if (mark >= 1) history->bossUnits[unit.actorId + 1] = mark;
    if (!row.shuxing.empty()) unit.addBaseAbility(row.shuxing, 1);
    if (!row.seid.empty()) unit.externalSeids = row.seid;
}

// Fills the first three slots in the order weapon, armour, assist. In each list the first value is
// the item, the second its quality and the rest are effects.
void equip(HistoryActor& unit, const NetExternalEquip& row) {
    const struct {
        const NetExternalEquip::Slot& values;
        int stone;
    } worn[HistoryActor::kEquipmentSlots] = {
        {row.weapon, row.weaponStone}, {row.armour, row.armourStone}, {row.assist, row.assistStone}};
    for (size_t slot = 0; slot < std::size(worn); ++slot) {
        const auto& [values, stone] = worn[slot];
        // No item in the row leaves the slot as it was and ignores the stone too.
        if (values[0] < 1) continue;
        HistoryGoods& item = unit.equipSlots[slot];
        item.setGoods(values[0]);
        item.GetOrSetQuality(values[1], false);
        for (size_t effect = 2; effect < values.size(); ++effect)
            if (values[effect] >= 1) item.AddStrengEffect(values[effect]);
        if (stone < 1) continue;
        if (slot != 0) item.AddStrengEffect(stone);  // a weapon's stone has no effect of its own
        item.setStoneID(stone);
    }
}

/// A negative level counts from the unit's.
void teach(HistoryActor& unit, int skillLevel) {
    if (skillLevel == 0) return;
    const int unitLevel = levelOf(unit);
    // Never above the unit's level. For a unit at 30, -5 gives 25, 40 gives 30, and -50 gives 1.
    const int level = std::min(skillLevel < 0 ? std::max(unitLevel + skillLevel, 1) : skillLevel, unitLevel);
    const ActorAttr* hero = unit.heroRow();
    const NetHeroSkill* skills = hero ? qmData->net_hero_skill.row(hero->skill) : nullptr;
    for (const int skillId : unit.GetCurSkillLvList()) {
        const int opening = skills ? valueAt(skills->unlockLevels, skillId) : 0;
        // A skill that opens later than this level is left untouched. One that opens at 10 gets
        // level 16 when the level is 25, and level 1 at 10 itself.
        if (level < opening) continue;
        unit.SetCurSkillLevel(skillId, level - opening + 1, 0);
        unit.SetSelfSkillLevel(skillId, level - opening + 1, 0);
        unit.tableSkills = true;
    }
}

}  // namespace

// Gives a unit its equipment, quality and skills from one table row. A season row takes precedence
// whatever way was asked for. Without a unit or a row nothing changes.
void History::SetNetExternalEquip(int heroIndex, int key, int way) {
    HistoryActor* const unit = heroes.find(heroIndex);
    if (!unit) return;
    const NetExternalEquip* const ofSeason = seasonRow(*unit);
    const NetExternalEquip* const row = ofSeason ? ofSeason : tableRow(*unit, key, way);
    if (!row) return;

    if (row->boss.size() >= 2) reinforce(*unit, *row, ofSeason);
    int quality = row->quality;
    // A row found by id without a quality keeps the unit's own. The other ways derive it from the
    // level: 1 to 20 gives 1, 21 to 40 gives 2, and from 81 on it stays 5.
    if (quality < 1 && (ofSeason || way == EquipWays::ByEliteId || way == EquipWays::ByJob))
        quality = std::min((levelOf(*unit) + 19) / 20, 5);
    if (quality >= 1) unit->quality = static_cast<uint16_t>(quality);
    if (quality >= 1 || row->boss.size() >= 2 || !eliteBonus.empty()) unit->dropWrittenAbilities();
    unit->isPlain = false;
    equip(*unit, *row);
    // Runs after equip, so that the effects are worked out from the new items.
    unit->UpdataGoodEffect();
    teach(*unit, row->skillLevel);
}
