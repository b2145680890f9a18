/*
 * Turns the code in front of a command in a scene file into a command object. A constant table
 * gives the known codes a layout for their parameters and a function that makes their class.
 * readCommand finds the row, measures the parameters with the layout, cuts exactly those bytes off
 * the file and lets the new command read only them. A class may therefore read less than its
 * layout without disturbing the next command, whereas a wrong layout shifts everything that is
 * decoded after it.
 */
#include "script/CommandTable.h"

#include <algorithm>

#include "script/actions/ScriptChangeActorState.h"
#include "script/commands/ConditionCommands.h"
#include "script/commands/FlowCommands.h"
#include "script/commands/LeaveCommands.h"
#include "script/commands/ScriptBattleActorRelive.h"
#include "script/commands/ScriptChildInfo.h"
#include "script/commands/ScriptDelaySet.h"
#include "script/commands/ScriptValueIntValuation.h"
#include "script/commands/SettingCommands.h"
#include "script/commands/UnitCommands.h"
#include "script/commands/ValueCommands.h"
#include "script/dispatch/ScriptConfigOwnForce.h"
#include "script/dispatch/ScriptDispatchEnemy.h"
#include "script/dispatch/ScriptDispatchFriend.h"
#include "script/dispatch/ScriptDispatchOwn.h"
#include "script/messages/ScriptMsgTransmit.h"
#include "script/story/ArmyCommands.h"
#include "script/story/DialogueCommands.h"
#include "script/story/DuelCommands.h"
#include "script/story/HeroCommands.h"
#include "script/story/MoveCommands.h"
#include "script/story/StageCommands.h"
#include "script/story/StoryUnitCommands.h"

namespace {

/// The bytes of a command's parameters.
struct Layout {
    // The bytes before the text, or before the lists when there is no text. As the first member it
    // lets a row write {50} for fifty plain bytes.
    size_t fixed = 0;
    bool hasText = false;
    // Counted from behind the zero that ends the text.
    size_t afterText = 0;
    // These lie at the end, each with a kind word, a 16-bit count and two bytes for each entry.
    int flagLists = 0;

    // Moves the reader over the parameters in the order they have in the file. Code 18,
    // withText(2, 4), with the text "Hi" takes 2 + 3 + 4 = 9 bytes, the closing zero included.
    void passOver(ParamReader& in) const {
        in.skip(fixed);
        if (hasText) in.bareText();
        in.skip(afterText);
        // value() passes over the kind word and gives the count, so a list of 3 takes 2 + 2 + 6 =
        // 10 bytes. A negative count is taken as an empty list; without the max it would turn into
        // a huge size_t and overrun the file.
        for (int i = 0; i < flagLists; ++i) in.skip(2 * static_cast<size_t>(std::max<int>(in.value(), 0)));
    }
};

constexpr Layout withText(size_t before, size_t after = 0) {
    return {before, true, after};
}
// Even when both lists are empty they take 8 bytes, a kind word and a count for each.
constexpr Layout kTwoFlagLists{.flagLists = 2};

// Gives the makers of all classes one type, so that the constexpr table can hold them as plain
// function pointers. A class needs a constructor without arguments and must derive from Script,
// whose virtual destructor lets the returned pointer delete it.
template <class Command>
std::unique_ptr<Script> makeCommand() {
    return std::make_unique<Command>();
}

// A code must have one row only, since the search stops at the first match. Several codes may
// share a class, as 22 to 26 do.
struct CommandRow {
    int16_t code;
    // Has to match the file even for a command without effect: code 62 does nothing, yet its 24
    // bytes must be passed over to reach the next code.
    Layout layout;
    std::unique_ptr<Script> (*make)();
};

// A plain Script has no effect.
constexpr CommandRow kCommands[] = {
    {2, withText(2), makeCommand<ScriptChildInfo>},
    {3, {0}, makeCommand<ScriptElse>},
    {4, {4}, makeCommand<ScriptTestAsk>},
    {5, kTwoFlagLists, makeCommand<ScriptTestValue>},
    {6, {50}, makeCommand<ScriptForceLimit>},
    {7, {0}, makeCommand<ScriptTestStartBattle>},
    {8, {4}, makeCommand<ScriptMenuVisible>},
    {9, {6}, makeCommand<ScriptDelaySet>},
    {10, {0}, makeCommand<ScriptInitValue>},
    {11, {10}, makeCommand<ScriptSetValue>},
    {12, {0}, makeCommand<Script>},  // ScriptSectionEnd
    {13, {0}, makeCommand<ScriptBattleEnd>},
    {14, {0}, makeCommand<ScriptBattleFail>},
    {15, {4}, makeCommand<ScriptGameEnding>},
    {17, {4}, makeCommand<ScriptSceneChange>},
    {18, withText(2, 4), makeCommand<ScriptShowChoice>},
    {19, {6}, makeCommand<ScriptCase>},
    {20, withText(2), makeCommand<ScriptActorTalk>},
    {21, withText(10), makeCommand<ScriptActorTalk2>},
    {22, withText(2), makeCommand<ScriptCommonInfo>},
    {23, withText(2), makeCommand<ScriptCommonInfo>},
    {24, withText(2), makeCommand<ScriptCommonInfo>},
    {25, withText(2), makeCommand<ScriptCommonInfo>},
    {26, withText(2), makeCommand<ScriptCommonInfo>},
    {27, {8}, makeCommand<Script>},  // ScriptLeaveMsgShowOrNot
    {28, {0}, makeCommand<ScriptDraw>},
    {29, {0}, makeCommand<Script>},  // ScriptPaletteSet
    {31, {12}, makeCommand<ScriptChangeViewPoint>},
    {32, {4}, makeCommand<ScriptHeadStateSet>},
    {33, {24}, makeCommand<ScriptAddMapElem>},
    {34, {4}, makeCommand<ScriptMovieSet>},
    {35, {10}, makeCommand<ScriptSoundSet>},
    {36, {4}, makeCommand<ScriptMusicSet>},
    {37, {16}, makeCommand<ScriptTestActorPos>},
    {38, {28}, makeCommand<ScriptTestActorArea>},
    {39, {20}, makeCommand<ScriptBGSet>},
    {40, {4}, makeCommand<ScriptFreeMove>},
    {41, {16}, makeCommand<ScriptMapFaceAppear>},
    {42, {16}, makeCommand<ScriptMapFaceMove>},
    {43, {4}, makeCommand<ScriptMapFaceDisAppear>},
    {44, withText(2, 12), makeCommand<ScriptMapTellInfo>},
    {45, {4}, makeCommand<ScriptTestActorClicked>},
    {46, {12}, makeCommand<ScriptTestActorBorder>},
    {47, {0}, makeCommand<ScriptClearActor>},
    {48, {24}, makeCommand<ScriptActorAppear>},
    {49, {36}, makeCommand<ScriptActorDisappear>},
    {50, {30}, makeCommand<ScriptActorMove>},
    {51, {12}, makeCommand<ScriptActorTurn>},
    {52, {8}, makeCommand<ScriptActorAction>},
    {53, {8}, makeCommand<ScriptActorChangeImage>},
    {54, {18}, makeCommand<ScriptTestActorState>},
    {55, {14}, makeCommand<ScriptMoneyTest>},
    {56, {18}, makeCommand<ScriptSetActorAbility>},
    {57, {10}, makeCommand<Script>},  // ScriptActorLevelUp
    {58, {14}, makeCommand<ScriptMoneyChange>},
    {59, {12}, makeCommand<ScriptArmyChange>},
    {60, {0}, makeCommand<Script>},  // ScriptTestArmyCome
    {61, {16}, makeCommand<ScriptGetGood>},
    {62, {24}, makeCommand<Script>},  // ScriptGoodSet
    {63, {10}, makeCommand<ScriptTestRound>},
    {64, {4}, makeCommand<ScriptTestActionSide>},
    {65, {42}, makeCommand<ScriptTestActorNum>},
    {66, {0}, makeCommand<ScriptTestVictory>},
    {67, {0}, makeCommand<ScriptTestFail>},
    {69, {42}, makeCommand<ScriptSetBattleValue>},
    {70, {1040}, makeCommand<ScriptDispatchFriend>},
    {71, {4480}, makeCommand<ScriptDispatchEnemy>},
    {72, {24}, makeCommand<Script>},  // ScriptSetEnemyGoods
    {74, {46}, makeCommand<ScriptConfigOwnForce>},
    {75, {26}, makeCommand<ScriptDispatchOwn>},
    {76, {14}, makeCommand<ScriptSetActorVisible>},
    {77, {66}, makeCommand<ScriptChangeActorState>},
    {78, {56}, makeCommand<ScriptChangeActorAI>},
    {79, {24}, makeCommand<ScriptBattleActorTurn>},
    {80, {16}, makeCommand<ScriptBattleActorAction>},
    {82, {8}, makeCommand<ScriptChangeActorOccu>},
    {83, {40}, makeCommand<ScriptBattleActorLeave>},
    {84, {0}, makeCommand<Script>},  // ScriptBattleLeaveComform
    {85, {30}, makeCommand<ScriptBattleActorRelive>},
    {86, {4}, makeCommand<ScriptSetAirType>},
    {87, {4}, makeCommand<ScriptSetCurAir>},
    {88, {32}, makeCommand<ScriptSetBattleBarrier>},
    {89, {34}, makeCommand<Script>},  // ScriptSetBattleBonus
    {90, {0}, makeCommand<Script>},   // ScriptBattleStart
    {91, {28}, makeCommand<ScriptBattleHighlightArea>},
    {92, {4}, makeCommand<ScriptBattleHighlightActor>},
    {93, {10}, makeCommand<ScriptSetMaxRound>},
    {94, {8}, makeCommand<ScriptTestActorNotSame>},
    {95, {0}, makeCommand<ScriptPKEnd>},
    {96, withText(6, 4), makeCommand<ScriptPKActorAppear>},
    {97, {0}, makeCommand<ScriptPKShowKO>},
    {98, {4}, makeCommand<ScriptPKActorDie>},
    {99, withText(6, 4), makeCommand<ScriptPKActorTalk>},
    {100, {8}, makeCommand<ScriptPKActorAction>},
    {101, {12}, makeCommand<ScriptPKActorAttack1>},
    {102, {12}, makeCommand<ScriptPKActorAttack2>},
    {103, withText(8), makeCommand<ScriptChapterName>},
    {104, {12}, makeCommand<ScriptPKStart>},
    {105, withText(2), makeCommand<ScriptCommonInfo>},
    {107, {20}, makeCommand<Script>},  // ScriptCallMagic
    {108, {8}, makeCommand<ScriptActorAbilityCopy>},
    {109, {38}, makeCommand<ScriptRelaReviveOrMove>},
    {110, {6}, makeCommand<ScriptTestProbality>},
    {111, {4}, makeCommand<ScriptGoodThrow>},
    {112, {14}, makeCommand<ScriptAbilityChooseCopy>},
    {113, {6}, makeCommand<Script>},  // ScriptAskEffects
    {114, withText(8), makeCommand<ScriptMsgTransmit>},
    {115, {34}, makeCommand<Script>},  // ScriptActorProperty
    {116, {4}, makeCommand<Script>},   // ScriptSwitchSavefile
    {117, {8}, makeCommand<ScriptAssignSImage>},
    {118, {6}, makeCommand<ScriptSkipUncondition>},
    {119, {24}, makeCommand<ScriptValueOperation>},
    {120, {18}, makeCommand<ScriptValueIntValuation>},
    {121, {24}, makeCommand<ScriptTestValuePlus>},
};

}  // namespace

std::unique_ptr<Script> readCommand(int16_t code, ParamReader& file) {
    const CommandRow* const row = std::ranges::find(kCommands, code, &CommandRow::code);
    // The block codes 0 and 1 have no row and end here too, as a plain Script that keeps its code;
    // Script::HandleScript changes the level of the tests by it.
    if (row == std::end(kCommands)) return std::make_unique<Script>(code);

    // The layout alone moves the file on, so that no command can bring the decoder out of step.
    ParamReader ahead = file;
    // Measures on a copy, so that the file still stands at the first parameter and the difference
    // of the two positions is the length.
    row->layout.passOver(ahead);
    // This reader ends with the parameters: a command that asks for more gets 0 or an empty text,
    // not the bytes of the next command.
    ParamReader parameters(file.take(ahead.position() - file.position()));
    // When the file ends within the parameters, take still succeeds with the bytes that are left.
    // Copying the reader hands its overrun mark to the caller, and the decoder then drops the
    // whole scene.
    if (ahead.overrun()) file = ahead;

    std::unique_ptr<Script> command = row->make();
    // The maker passes no code, and the default of a plain Script is 0, which closes a block.
    command->code = code;
    command->initPara(parameters);
    return command;
}
