/*
 * Brings units and faces into a story, moves or turns them and takes them out again.
 * ScriptStoryUnit::HandleRScript looks its hero up in every run and hands it to step(), where the
 * derived command acts. Face commands select the unit, set the screen's state and wait while that
 * plays; unit commands are done in one run. Who takes part stands in history->storyActors, which
 * holds plain pointers to the heroes.
 */
#include "script/story/StoryUnitCommands.h"

#include <algorithm>

#include "battle/story/RedeScreen.h"
#include "model/state/History.h"

namespace {

constexpr int kFaceFrames = 18;

// A unit already in the list is only moved, so none stands there twice. Faces pass pixels and
// units pass cells, and both end up in the same two fields.
void joinStory(HistoryActor& unit, int x, int y) {
    // A negative place wraps, -5 to 65531; ScriptMapFaceMove gets -5 back through its cast to
    // int16_t.
    unit.cell_x = static_cast<uint16_t>(x);
    unit.cell_y = static_cast<uint16_t>(y);
    if (std::ranges::find(history->storyActors, &unit) == history->storyActors.end())
        history->storyActors.push_back(&unit);
}

void standInStory(HistoryActor& unit, int16_t facing, int pose) {
    constexpr int kWalkingSteps = 2;  // come before the still poses
    unit.direction = facing;
    // Pose 1 becomes state 3, pose 2 becomes 4, and 0 or less gives state 0.
    unit.anim_state = static_cast<uint8_t>(pose > 0 ? pose + kWalkingSteps : 0);
}

}  // namespace

int ScriptStoryUnit::HandleRScript(RedeScreen* screen) {
    HistoryActor* const unit = history->heroes.find(hero_);
    return unit ? step(*screen, *unit) : kDone;
}

// --- Faces

void ScriptMapFace::initPara(ParamReader& in) {
    ScriptStoryUnit::initPara(in);
    x_ = in.low();
    y_ = in.low();
}

int ScriptMapFaceAppear::step(RedeScreen& screen, HistoryActor& unit) {
    return actThenWait(kFaceFrames, [&] {
        joinStory(unit, x_, y_);
        screen.select(&unit);
        screen.state = StoryState::FaceAppears;
    });
}

int ScriptMapFaceMove::step(RedeScreen& screen, HistoryActor& unit) {
    // A face may start beyond the left or upper edge.
    const auto way = [](int to, uint16_t from) { return std::abs(to - static_cast<int16_t>(from)); };
    // The longer axis decides the time. From 10,10 to 50,30 the distance is 40, which makes 21
    // frames; the added 1 gives a face that is already there a frame too.
    const int distance = std::max(way(x_, unit.cell_x), way(y_, unit.cell_y));
    return actThenWait(distance / 2 + 1, [&] {
        unit.aiPointX = x_;
        unit.aiPointY = y_;
        screen.select(&unit);
        screen.state = StoryState::FaceMoves;
    });
}

int ScriptMapFaceDisAppear::step(RedeScreen& screen, HistoryActor& unit) {
    const int left = actThenWait(kFaceFrames, [&] {
        screen.select(&unit);
        screen.state = StoryState::FaceLeaves;
    });
    // The unit leaves the list only at the end of the wait, so it stays on stage and selected
    // while its face goes. The selection is then dropped with it.
    if (left == 1) {
        std::erase(history->storyActors, &unit);
        screen.select(nullptr);
    }
    return left;
}

// --- Units

void ScriptActorAppear::initPara(ParamReader& in) {
    ScriptStoryUnit::initPara(in);
    column_ = in.cell();
    row_ = in.cell();
    facing_ = in.value();
    pose_ = in.value();
}

int ScriptActorAppear::step(RedeScreen&, HistoryActor& unit) {
    joinStory(unit, column_, row_);
    standInStory(unit, facing_, pose_);
    history->LoadBattleActorImage(unit.actorId);
    return kDone;
}

void ScriptActorTurn::initPara(ParamReader& in) {
    ScriptStoryUnit::initPara(in);
    // The pose comes before the facing here, the other way round than in ScriptActorAppear.
    pose_ = in.value();
    facing_ = in.value();
}

int ScriptActorTurn::step(RedeScreen&, HistoryActor& unit) {
    standInStory(unit, facing_, pose_);
    return kDone;
}

int ScriptTestActorClicked::HandleRScript(RedeScreen* screen) {
    // No selection at all counts like another hero.
    if (!screen->selectedUnit() || screen->selectedUnit()->actorId != hero_) return kSkip;
    // With free movement on, a match uses the selection up, so the next test needs a new one.
    if (history->freeMoveMode != 0) screen->select(nullptr);
    return kDone;
}

int ScriptClearActor::HandleRScript(RedeScreen*) {
    history->storyActors.clear();
    return kDone;
}
