/*
 * Builds script commands directly in code, without a parameter reader. Every function makes its
 * command through withCode, which stamps the command's code on it, and hands it to the caller as a
 * plain Script that the caller then owns. Values go in through the public fields or, for the swap,
 * through the constructor.
 */
#include "script/story/GeneratedCommands.h"

#include "model/state/History.h"
#include "script/story/DialogueCommands.h"
#include "script/story/MoveCommands.h"
#include "script/story/StageCommands.h"

namespace generated {
namespace {

constexpr int16_t kTalkCode = 20, kSoundCode = 35;

template <class Command, class... Arguments>
std::unique_ptr<Command> withCode(int16_t code, Arguments... arguments) {
    auto command = std::make_unique<Command>(arguments...);
    command->code = code;
    return command;
}

// Exchanges the cells of two units in one run. Both are looked up when the command runs, not when
// it is built, and if either is unknown neither is moved.
class ScriptSwapPlaces : public Script {
public:
    ScriptSwapPlaces(int firstId, int secondId) : firstId_(firstId), secondId_(secondId) {}

    int HandleScript() override {
        HistoryActor *const first = history->heroes.find(firstId_), *const second =
                                                                        history->heroes.find(secondId_);
        if (!first || !second) return kDone;
        // Only the cells change hands; the facing stays with its unit. The same id given twice
        // leaves the unit where it is.
        std::swap(first->cell_x, second->cell_x);
        std::swap(first->cell_y, second->cell_y);
        return kDone;
    }

private:
    int firstId_, secondId_;
};

}  // namespace

std::unique_ptr<Script> sound(int number) {
    auto command = withCode<ScriptSoundSet>(kSoundCode);
    command->sound = number;
    return command;
}

std::unique_ptr<Script> hurtVoice(int number) {
    auto command = withCode<ScriptSoundSet>(kSoundCode);
    command->sound = number;
    command->isVoice = true;
    return command;
}

std::unique_ptr<Script> speech(int speakerId, const std::string& text) {
    auto command = withCode<ScriptActorTalk>(kTalkCode);
    command->speaker = speakerId;
    command->text = text;
    return command;
}

std::unique_ptr<Script> caption(const std::string& text, bool keepOnTap) {
    auto command = withCode<ScriptCommonInfo>(ScriptCommonInfo::kInformation);
    command->text = text;
    command->isCaption = true;
    command->keepOnTap = keepOnTap;
    return command;
}

std::unique_ptr<Script> walk(int unitId, int x, int y) {
    // selectMode stays 0, so the unit is found by actorId, and arrivalFacing stays -1, so it keeps
    // the direction of its last step.
    auto command = withCode<ScriptActorMove>(ScriptCode::ActorMove);
    command->actorId = unitId;
    command->cell = {x, y};
    return command;
}

std::unique_ptr<Script> swapPlaces(int firstId, int secondId) {
    // Carries the code of a walk, although both units change places at once and no walk is played.
    return withCode<ScriptSwapPlaces>(ScriptCode::ActorMove, firstId, secondId);
}

}  // namespace generated
