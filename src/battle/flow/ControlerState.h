// What the battle controller is doing.
#pragma once

/// Scripts, the duel and the screen's input set and read these too.
enum class ControlerState {
    EventChecks = 0,
    ChooseUnit = 1,
    AutoDestination = 2,
    Walking = 3,
    Idle = 4,
    PlayAction = 5,
    Deaths = 6,
    ChooseTarget = 7,
    AutoTarget = 8,
    StartSection = 9,
    Entering = 10,
    Victory = 11,
    Defeat = 12,
    OwnTurnStart = 13,
    EnemyTurnStart = 14,
    PlayTurnStart = 15,
    AfterTurnStart = 16,
    Duel = 17,
    Leaving = 18,
    ChooseDestination = 19,
    RotationStart = 20,
    Abandoned = 21,
    DispatchDestination = 22,
    DispatchWalking = 23,
    WalkThenAct = 24,
    FollowUpDelay = 25,
    PlayPrepared = 26,
};

/// Somebody chooses a unit, a way or a target, and the player may look around meanwhile.
constexpr bool isChoosing(ControlerState state) {
    using enum ControlerState;
    return state == ChooseUnit || state == AutoDestination || state == ChooseTarget ||
           state == ChooseDestination || state == DispatchDestination;
}

/// Won, lost or left: nothing may change the outcome any more.
constexpr bool isDecided(ControlerState state) {
    using enum ControlerState;
    return state == Victory || state == Defeat || state == Leaving || state == Abandoned;
}
