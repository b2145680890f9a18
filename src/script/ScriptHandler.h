// The sections of a scene file, and the one list of commands that runs.
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "script/Script.h"

class ActionGain;
class BattleAI;
class History;
class HistoryActor;
class ScriptDispatchOwn;

/// The sections of a battle's file.
struct Sections {
    enum : int { Start = 0, EventChecks = 1, Victory = 2 };
};

class ScriptHandler {
public:
    ScriptHandler();
    ~ScriptHandler();

    std::vector<std::shared_ptr<ScriptList>> sections;
    int curSection = 0;
    std::shared_ptr<ScriptList> curList;  // a section or a generated list; null when there is none
    int position = 0;
    /// Where a battle's file places the own units.
    std::vector<std::unique_ptr<ScriptDispatchOwn>> dispatchList;

    // --- Files (ScriptHandlerDecoder.cpp). One that is missing or damaged gives false and no section.
    /// A story; its first section is then current.
    bool LoadRFile(int number);
    bool LoadRFileName(std::string_view name);
    /// A battle; the caller chooses the section.
    bool LoadSFileName(std::string_view name);
    /// Fills `dispatchList`; false when it stays empty.
    bool GetDispatchInfo(std::string_view name);
    /// Into `sections`, or without `full` into `dispatchList`.
    bool DecodeScenes(std::string_view file, bool full);

    // --- Running (ScriptHandler.cpp)
    void SetScriptList(int section);
    /// One frame of a battle: 1 while a command waits, 0 when the list is done.
    int RunScript();
    /// One frame of a story, which goes from section to section by itself: 1 while there is more.
    int RunRScript(RedeScreen* screen);
    /// The command with this running number comes next.
    void SkipScript(int number);
    /// Nothing of the current list comes after the command that runs.
    void EndScriptList();
    void ClearScriptList();
    /// Null beyond the list.
    Script* curScript() const;
    /// Whether the current list has a command of this code after the one that runs.
    bool hasAhead(int16_t code) const;

    // --- Generated lists (actions/). With `fresh` they replace the current list, else they follow it.
    /// Plays the action that the AI has resolved.
    void GenerateScriptListFromAI(BattleAI& ai, bool fresh);
    /// What the start of a side's turn does to the units.
    void GenerateScriptListActorState(int side, History* state, bool fresh);

private:
    /// The list to append generated commands to, at its start. It is never a section.
    ScriptList& generatedList(bool fresh);
    bool loadFile(std::string_view name, bool full);
    template <class Step>
    bool runCommands(Step step);
    void skipBlock();
    int endStorySection(RedeScreen& screen);

    bool generated_ = false;
};
