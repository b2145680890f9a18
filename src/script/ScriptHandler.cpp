#include "script/ScriptHandler.h"

#include <algorithm>
#include <ranges>

#include "battle/story/RedeScreen.h"
#include "engine/services/Log.h"
#include "model/state/History.h"
#include "script/dispatch/ScriptDispatchOwn.h"

ScriptHandler::ScriptHandler() = default;
ScriptHandler::~ScriptHandler() = default;

Script* ScriptHandler::curScript() const {
    return curList && position >= 0 && position < std::ssize(*curList)
               ? (*curList)[static_cast<size_t>(position)].get()
               : nullptr;
}

bool ScriptHandler::hasAhead(int16_t code) const {
    return curScript() &&
           std::ranges::count(*curList | std::views::drop(position + 1), code, &Script::code) > 0;
}

void ScriptHandler::SetScriptList(int section) {
    curSection = section;
    curList =
        section >= 0 && section < std::ssize(sections) ? sections[static_cast<size_t>(section)] : nullptr;
    generated_ = false;
    position = 0;
    // The tests that answer directly leave their block without lowering the level.
    Script::test_index = 0;
}

ScriptList& ScriptHandler::generatedList(bool fresh) {
    if (fresh || !curList || !generated_) curList = std::make_shared<ScriptList>();
    generated_ = true;
    position = 0;
    return *curList;
}

void ScriptHandler::ClearScriptList() {
    curList = nullptr;
}

void ScriptHandler::EndScriptList() {
    if (curList) position = static_cast<int>(curList->size());
}

void ScriptHandler::SkipScript(int number) {
    if (!curList) return;
    const auto found = std::ranges::find(*curList, number, &Script::subScript);
    if (found != curList->end()) position = static_cast<int>(found - curList->begin()) - 1;
}

/// Goes to the close of the enclosing block, or beyond the list when there is none.
void ScriptHandler::skipBlock() {
    for (int depth = 1; const Script* command = curScript(); ++position) {
        depth += (command->code == ScriptCode::BlockOpen) - (command->code == ScriptCode::BlockClose);
        if (depth == 0) return;
    }
}

/// Runs commands until one waits, which answers true, or the list is done.
template <class Step>
bool ScriptHandler::runCommands(Step step) {
    constexpr int kMostInAFrame = 100000;  // a jump back without a wait would never return
    for (int count = 0; Script* const command = curScript(); ++count) {
        if (count == kMostInAFrame) {
            engine::log("script loops at command %d", command->subScript);
            EndScriptList();
            break;
        }
        const std::shared_ptr<ScriptList> running = curList;  // a command may load another file
        const int result = step(*command);
        if (result > 0) return true;
        command->runCount = command->waitUntil = 0;
        if (result < 0) skipBlock();
        if (!curList || position + 1 >= std::ssize(*curList)) break;
        ++position;
    }
    return false;
}

int ScriptHandler::RunScript() {
    return runCommands([](Script& command) { return command.HandleScript(); });
}

int ScriptHandler::RunRScript(RedeScreen* screen) {
    // Walks that follow one another start together; everything else waits for their end.
    const auto waitsForWalks = [screen](const Script& command) {
        return screen->state == StoryState::Walking && command.code != ScriptCode::ActorMove;
    };
    if (!curScript() || waitsForWalks(*curScript())) return 0;
    const auto step = [&](Script& command) {
        return waitsForWalks(command) ? Script::kWait : command.HandleRScript(screen);
    };
    if (runCommands(step)) return 1;
    return curList ? endStorySection(*screen) : 0;
}

/// In the camp a section repeats; without one the story goes on to the next.
int ScriptHandler::endStorySection(RedeScreen& screen) {
    const bool wasInCamp = screen.state == StoryState::Camp;
    const bool opensCamp = !wasInCamp && history->freeMoveMode != 0;
    const bool goesOn = !wasInCamp && !opensCamp && curSection + 1 < std::ssize(sections);
    if (opensCamp) screen.state = StoryState::Camp;
    SetScriptList(curSection + goesOn);
    history->curSceneNo = curSection;
    return opensCamp || goesOn;
}
