// A unit as the battle map shows it.
#pragma once
#include "battle/rules/MoveList.h"
#include "battle/screen/Pose.h"

class HistoryActor;

class BattleActor : public MoveList {
public:
    explicit BattleActor(HistoryActor* unit);
    ~BattleActor();

    HistoryActor* actor;
    // Losses to float over it; `setState` clears them. The first of lead, HP, MP and extra shows.
    int gain_hp = 0, gain_mp = 0, gain_lead = 0, gain_extra = 0;
    bool gain_critical = false;
    bool gain_state_text = false;  // "missed" instead of a number
    // What the action that is aimed at it would do.
    int preview_hp = 0, preview_mp = 0, preview_rate = -1;

    inline static int normal_frame = 0;         // drives blinking and bobbing
    inline static int move_end_direction = -1;  // facing after a walk; −1 that of its last step

    /// Starts a Pose and answers the frames to wait for it. A unit that is leaving takes no other.
    int setState(int pose, int holdFrames);
    /// Makes the way to a cell the one that the next walk takes.
    void GenerateDefaultMove(int x, int y);
    /// The item that the item poses show.
    static void SetGoodImage(int goodsId);
    /// Forgets what all figures share, for the next battle.
    static void resetShared();
};
