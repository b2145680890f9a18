// One of the two fighters of a duel.
#pragma once
#include <array>
#include <memory>

#include "base/DPoint.h"
#include "battle/screen/PoseTable.h"

class DBufferGraphics;
class HistoryActor;
class QmImage;

/// Those that the duel gives by itself; scene files name these and the ones before them by number.
struct DuelPose {
    enum : int {
        TurnAround = 1,
        Strike = 9,
        StrongStrike = 16,
        Rush = 17,
        Parry = 18,
        HurtBadly = 20,
        Hurt = 21,
        Charge = 22,
        Appear = 23,
        GiveWay = 24,
        Retreat = 25,
        LeapBehind = 26,
        Absent = 27,
    };
};

class PKActor {
public:
    PKActor(const HistoryActor& hero, DPoint start, bool looksLeft);

    const HistoryActor& unit;
    DPoint place;  // on the canvas
    bool facesLeft;
    bool fallen = false;

    void setOppPKActor(const PKActor* opponent) { opponent_ = opponent; }
    /// Starts a pose and answers the frames to wait for it.
    int setState(int pose);
    int pose() const { return pose_; }
    /// One step: the pose moves and sounds.
    void advance();
    /// Shows where the last step has left it.
    void draw(DBufferGraphics& canvas) const;

private:
    void leapBehindOpponent();

    std::array<std::shared_ptr<QmImage>, 3> sheets_;  // by SheetFrame::Sheet
    const PKActor* opponent_ = nullptr;
    int pose_ = DuelPose::Absent;
    int tick_ = 0;  // steps since the pose began
    SheetFrame shown_;
    bool showsAfterImages_ = false;
};
