#pragma once
#include "model/unit/HistoryActor.h"
#include "model/unit/MoveList.h"

/// While it lives, a unit stands where its walk would take it. So whatever an action goes by, from auras to
/// blows from behind, counts as it will when the unit has come there.
class ActingFrom {
public:
    ActingFrom(HistoryActor& unit, DPoint cell)
        : unit_(unit), x_(unit.cell_x), y_(unit.cell_y), direction_(unit.direction) {
        stand(cell);
    }
    /// Also turns it the way that it comes.
    ActingFrom(HistoryActor& unit, const MovePath& path)
        : ActingFrom(unit,
                     path.points.size() > 1 ? path.points.end()[-2] : DPoint{unit.cell_x, unit.cell_y}) {
        unit.direction = static_cast<int16_t>(unit.getActionDirect(path.x, path.y));
        stand(path.end());
    }
    ~ActingFrom() {
        unit_.cell_x = x_;
        unit_.cell_y = y_;
        unit_.direction = direction_;
    }
    ActingFrom(const ActingFrom&) = delete;
    ActingFrom& operator=(const ActingFrom&) = delete;

private:
    void stand(DPoint cell) {
        unit_.cell_x = static_cast<uint16_t>(cell.x);
        unit_.cell_y = static_cast<uint16_t>(cell.y);
    }

    HistoryActor& unit_;
    const uint16_t x_, y_;
    const int16_t direction_;
};
