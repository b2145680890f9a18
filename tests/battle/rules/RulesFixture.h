// The small battle with an AI, and with blows and skills whose damage is known.
#pragma once
#include <gmock/gmock.h>

#include "base/Dice.h"
#include "battle/rules/Aims.h"
#include "battle/rules/BattleAI.h"
#include "model/unit/AiModes.h"
#include "model/unit/MoveList.h"
#include "model/unit/SkillKinds.h"
#include "model/unit/States.h"
#include "model/unit/Traits.h"
#include "support/BattleFixture.h"

// GoogleTest finds this by argument-dependent lookup, so a failed comparison of cells prints
// coordinates.
inline void PrintTo(const DPoint& cell, std::ostream* out) {
    *out << "(" << cell.x << ", " << cell.y << ")";
}

class RulesFixture : public BattleFixture {
protected:
    using Cells = std::vector<DPoint>;
    using Hits = std::vector<std::pair<int, int>>;  // unit id, −1 none; HP change
    static constexpr int kOneCell = 0;              // row of the area table

    // The skill table gets its full size and its row numbers here. teach then fills rows that
    // already exist, so references it returned earlier stay usable, and it finds the hero's level
    // slot from skillIndex.
    RulesFixture() {
        tables.dic_skill.assign(std::vector<SkillAttr>(kSkillRows));
        for (int index = 0; SkillAttr & skill : tables.dic_skill) skill.skillIndex = index++;
        ai.actor = &hero;
    }

    static void place(HistoryActor& unit, int x, int y) {
        // Cells are unsigned, so a negative coordinate would wrap round to a large one.
        unit.cell_x = static_cast<uint16_t>(x);
        unit.cell_y = static_cast<uint16_t>(y);
    }
    static void setHp(HistoryActor& unit, int hp, int total) {
        unit.setActorIdAttribute("BASE_HP", total);
        unit.setActorIdAttribute("CUR_HP", hp);
    }
    /// Its plain attacks deal exactly this.
    static void arm(HistoryActor& unit, int damage) {
        unit.equipSlots[0] = HistoryGoods(kSword);
        unit.fixedAttackDamage = damage;
    }
    /// Leaves the hero alone on the field.
    void clearField() {
        // Just the lists change. The other units keep their cells and HP but no longer take part.
        state.ownList = {&hero};
        state.friendList = state.enemyList = {};
    }
    // The maximum stays 1000 whatever hp is, so 100 gives a badly wounded unit and 0 a fallen one
    // that is still listed.
    HistoryActor& addUnit(int id, int side, int x, int y, int hp = 1000) {
        HistoryActor& unit = enlist(id, side, x, y);
        setHp(unit, hp, 1000);
        return unit;
    }
    void setTerrain(int x, int y, int terrain) {
        state.mapGrid[history->cellIndex({x, y})] = static_cast<int8_t>(terrain);
    }

    /// These add a row of cells, or of a code, and answer its number.
    static int addRow(RowList<RangeRow>& table, std::vector<RangeRow::Offset> cells, int code = 0) {
        RangeRow& row = table.add({});
        // One field serves two purposes: a nonzero code replaces the number of cells, so a row is
        // either a plain list of offsets or a coded shape. Code 0 means "count the cells".
        row.count = code != 0 ? code : static_cast<int>(cells.size());
        row.offsets = std::move(cells);
        return table.size() - 1;
    }
    int addArea(std::vector<RangeRow::Offset> cells) { return addRow(tables.dic_mp_se, std::move(cells)); }
    int addShape(int code) { return addRow(tables.dic_mp_se, {{800, 0}}, code); }
    // Ranges live in another table than areas, so this number fits SkillSpec::range and not
    // SkillSpec::area.
    int addCampRange() { return addRow(tables.dic_atk_se, {{995, 0}}, RangeCodes::WholeCamp); }

    // Tests fill this by position as well as by name, so the order of the fields matters: target,
    // range, area, kind, power, type.
    struct SkillSpec {
        int object = SkillTargets::Opponents;
        int range = kBeside, area = kOneCell;
        int kind = SkillKinds::FixedDamage, power = 100;
        int type = SkillTypes::Magic;
    };
    /// The next row of the skill table, which the hero knows.
    SkillAttr& teach(const SkillSpec& spec) {
        SkillAttr& skill = *tables.dic_skill.row(skillsTaught_++);
        skill.object = spec.object;
        skill.setSkillAtkId(spec.range);
        skill.setSkillEffectId(spec.area);
        skill.seid = spec.kind;
        skill.power = spec.power;
        skill.type = spec.type;
        // Levels are stored one place further on than the skill's own row: row 0 uses slot 1.
        hero.curSkillLevels[skill.skillIndex + 1] = 1;
        return skill;
    }
    SkillAttr& teachHeal(int amount, int range = kBeside, int area = kOneCell) {
        // A heal takes its strength from propNum, so power stays 0.
        SkillAttr& heal = teach({SkillTargets::Allies, range, area, SkillKinds::Heal, 0});
        heal.propNum = amount;
        return heal;
    }

    // Keeps the order of the targets, so comparing the result also checks the order in which units
    // are found.
    static Hits hits(const ActionGain& action) {
        Hits found;
        for (const ActionSingleGain& entry : action.targets)
            found.emplace_back(entry.actor ? entry.actor->actorId : -1, entry.hpChange);
        return found;
    }
    Cells listedAims() const {
        Cells aims;
        for (const ActionGain& action : ai.gainList) aims.push_back({action.targetX, action.targetY});
        return aims;
    }
    /// The entry of the move list that ends on a cell, −1 none.
    static int moveIndexOf(int x, int y) {
        // The projection compares the last cell of a path; if several paths end there, the first
        // one counts.
        const auto found = std::ranges::find(MoveList::moveList, DPoint{x, y}, &MovePath::end);
        return found == MoveList::moveList.end() ? -1 : static_cast<int>(found - MoveList::moveList.begin());
    }

    BattleAI ai;

private:
    // Each teach uses up a row and none is given back, so a test can teach at most this many
    // skills.
    static constexpr int kSkillRows = 400;
    int skillsTaught_ = 0;
};
