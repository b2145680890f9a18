// The base of all commands of scene files and of generated lists.
#pragma once
#include <array>
#include <cstdint>
#include <memory>
#include <vector>

#include "script/ParamReader.h"

class RedeScreen;

/// The codes that somebody besides the command table asks for.
struct ScriptCode {
    enum : int16_t {
        BlockClose = 0,
        BlockOpen = 1,
        ChildInfo = 2,
        TestStartBattle = 7,
        Delay = 9,
        Draw = 28,
        ActorMove = 50,
        ConfigOwnForce = 74,
        DispatchOwn = 75,
        ChangeActorState = 77,
        BattleActorTurn = 79,
        BattleActorAction = 80,
        BattleActorRelive = 85,
        ValueOperation = 119,
        RunAction = 123,
    };
};

/// A step answers above 0 to be called again in the next frame, kDone, or below 0 to skip the rest of its
/// block.
class Script {
public:
    static constexpr int kWait = 1, kDone = 0, kSkip = -1;

    int16_t code;
    int subScript = 0;  // running number in its file, which jumps name
    int runCount = 0;   // steps since the runner came to it
    int waitUntil = 0;

    explicit Script(int16_t commandCode = 0) : code(commandCode) {}
    virtual ~Script() = default;

    /// The step in a battle.
    virtual int HandleScript();
    /// The step in a story; that of a battle unless overridden.
    virtual int HandleRScript(RedeScreen*) { return HandleScript(); }
    virtual void initPara(ParamReader&) {}

    // The outcomes of tests, one for each level of blocks; shared by all lists.
    static std::array<uint8_t, 10000> test_res;
    static int test_index;
    /// A failed test lowers the level itself, since the close of its block is skipped.
    static bool get_test_result();

protected:
    /// Notes the outcome and answers as a test does.
    static int finishTest(bool outcome);

    bool isFirstStep() const { return runCount == 0; }
    /// Counts this step and answers the frames that are left until `waitUntil`.
    int framesLeft() { return waitUntil - runCount++; }
    /// Acts in the first step and answers 1, then 0, so that what it opened can hold the script.
    template <class Act>
    int onceThenDone(Act act) {
        if (runCount++ > 0) return kDone;
        act();
        return kWait;
    }
    /// Acts in the first step, then waits so many frames.
    template <class Act>
    int actThenWait(int frames, Act act) {
        if (isFirstStep()) {
            waitUntil = frames;
            act();
        }
        return framesLeft();
    }
};

using ScriptList = std::vector<std::unique_ptr<Script>>;
