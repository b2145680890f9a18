// Areas that no list of cells can give: blocks and lines behind the aimed cell, and the whole field.
#include "battle/rules/Aims.h"
#include "battle/rules/Facts.h"
#include "battle/rules/actions/Cast.h"
#include "model/unit/Camps.h"
#include "model/unit/SkillKinds.h"

namespace {

struct ShapeCells {
    std::array<DPoint, 6> offsets{};  // from the aimed cell, which comes first
    int count = 1;
};

// The order of the cells lets one list serve every size. For away {0, 1}, three cells are the row
// {0, 0}, {-1, 0}, {1, 0}; the fourth is {0, 1}, behind the aimed cell; six add the two sides of
// that one.
ShapeCells blockCells(DPoint away, int size) {
    const auto [x, y] = away;
    if (x == 0 && y == 0) return {};
    if (x == 0) return {{{{0, 0}, {-1, 0}, {1, 0}, {0, y}, {-1, y}, {1, y}}}, size};
    if (y == 0) return {{{{0, 0}, {0, -1}, {0, 1}, {x, 0}, {x, -1}, {x, 1}}}, size};
    // A diagonal block lists just four cells. A count of six would also read the two unset
    // offsets, which are {0, 0}, and cover the aimed cell again, so that size falls back to the
    // aimed cell alone.
    return {{{{0, 0}, {x, -y}, {-x, y}, {x, y}}}, size <= 4 ? size : 1};
}

ShapeCells lineCells(DPoint away, int length) {
    if (away == DPoint{}) return {};  // no direction: its one cell mustn't count several times
    // All six offsets get filled, but count decides how many are used, so a length must not exceed
    // six. With away {1, 1} and length 3 the line is {0, 0}, {1, 1}, {2, 2}.
    ShapeCells line{.count = length};
    for (int i = 0; DPoint & offset : line.offsets) {
        offset = {i * away.x, i * away.y};
        ++i;
    }
    return line;
}

struct DirectedShape {
    int code;
    ShapeCells (*cells)(DPoint away, int size);
    int size;
};
constexpr DirectedShape kDirectedShapes[] = {
    {AreaCodes::BlockOfThree, blockCells, 3}, {AreaCodes::BlockOfFour, blockCells, 4},
    {AreaCodes::BlockOfSix, blockCells, 6},   {AreaCodes::ShortLine, lineCells, 2},
    {AreaCodes::LineOfThree, lineCells, 3},   {AreaCodes::LongLine, lineCells, 5},
};

/// A cleaving block hits opponents whatever the skill is aimed at.
void cleaveCell(const Cast& cast, DPoint cell, bool centre) {
    if (HistoryActor* opponent = facts::opponentAt(cast.caster, cell)) cast.hit(*opponent, centre);
    if (cast.skill.object == SkillTargets::EmptyCell) cast.cover(cell, centre);
}

void coverDirected(const Cast& cast, const DirectedShape& shape) {
    const ShapeCells cells = shape.cells(stepToward(cast.from, cast.aim), shape.size);
    const bool cleaves = shape.cells == blockCells && cast.skill.seid == SkillKinds::Cleave;
    for (int i = 0; i < cells.count; ++i) {
        const DPoint offset = cells.offsets[static_cast<size_t>(i)];
        const DPoint cell{cast.aim.x + offset.x, cast.aim.y + offset.y};
        cleaves ? cleaveCell(cast, cell, i == 0) : cast.cover(cell, i == 0);
    }
}

/// The unit on the field, of the caster's camp or of the other, whose id comes next.
HistoryActor* nextUnitById(const HistoryActor& caster, bool ownCamp, int afterId) {
    HistoryActor* next = nullptr;
    for (const bool enemies : {false, true})
        for (const auto& units : unitsOfCamp(enemies))
            for (HistoryActor* unit : units)
                if (unit->hidden == 0 && unit->actorId > afterId && caster.isSameCamp(unit) == ownCamp &&
                    (!next || unit->actorId < next->actorId))
                    next = unit;
    return next;
}

// The centre flag is true as long as the action has no entry. A skill for neither allies nor
// opponents hits nobody.
void coverEveryUnit(const Cast& cast) {
    const bool ownCamp = cast.skill.object == SkillTargets::Allies;
    if (!ownCamp && cast.skill.object != SkillTargets::Opponents) return;
    for (HistoryActor* unit = nextUnitById(cast.caster, ownCamp, -1); unit;
         unit = nextUnitById(cast.caster, ownCamp, unit->actorId))
        cast.hit(*unit, cast.action.targets.empty());
}

void coverEveryCell(const Cast& cast) {
    for (int x = 0; x < history->mapWidth; ++x)
        for (int y = 0; y < history->mapHeight; ++y)
            if (HistoryActor* unit = cast.targetOn({x, y})) cast.hit(*unit, x == 0 && y == 0);
    cast.action.mainHurt = 0;  // it has no main target
}

}  // namespace

// Returns the size that the area stands for, not the number of cells covered: a diagonal block of
// six covers one cell and still gives 6. An unknown code covers nothing here and gives 1.
int coverShape(const Cast& cast, int areaCode) {
    constexpr int kCellsOfCharge = 6;
    if (const auto shape = std::ranges::find(kDirectedShapes, areaCode, &DirectedShape::code);
        shape != std::end(kDirectedShapes)) {
        coverDirected(cast, *shape);
        return shape->size;
    }
    switch (areaCode) {
        case AreaCodes::EveryUnit:
            coverEveryUnit(cast);
            return 1;
        case AreaCodes::EveryCell:
            coverEveryCell(cast);
            return history->mapWidth * history->mapHeight;
        case AreaCodes::Charge:
            coverCharge(cast);
            return kCellsOfCharge;
        default:
            return 1;
    }
}
