// Records that a unit keeps about its buffs and its copied skills.
#pragma once

/// One buff or abnormal state. An ended one stays with no rounds left.
struct ActorBuff {
    enum Change { kUnchanged, kBegun, kEnded };

    int buffId = 0;
    int roundsLeft = 0;
    int roundsTotal = 0;
    float value1 = 0;
    float value2 = 0;
    int changeMark = kUnchanged;  // what the battle view still has to show
    int casterId = 0;             // hero id, 0 when no skill of a remembering kind caused it
};

struct CopySkill {
    int skillId = 0;
    int level = 0;
    bool used = false;
};
