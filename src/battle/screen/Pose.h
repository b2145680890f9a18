// What a unit's figure is doing on the battle map.
#pragma once

/// Scene files name poses by these numbers, and a unit keeps its own in `anim_state`.
struct Pose {
    enum : int {
        Standing = 0,
        Walking = 13,
        BlinkOut = 14,
        Sink = 15,
        Fall = 16,
        Hurt = 17,
        CriticalWindUp = 18,
        Strike = 19,
        RaiseItem = 20,
        ReceiveItem = 21,
        Casting = 22,
        WindUp = 23,
        Dodge = 24,
        ReceiveSkill = 25,
        ReceiveFashion = 26,
        Hold = 27,
    };
    /// The poses that end with the unit off the field.
    static constexpr bool isLeaving(int pose) { return pose >= BlinkOut && pose <= Fall; }
};
