/*
 * Plays a unit's poses on the battle map, one frame per call of advance. setState begins a pose,
 * clears the counters and the pending numbers, and returns how many frames a caller should wait.
 * advance then plays sounds, turns or walks the unit, and at the end of a pose lets it stand or
 * takes it off the field. A walk follows a path of the move list and enters each cell in the
 * shared HistoryActor only on arrival. Numbers to float have to be set after setState, and
 * DrawGainText uses them up.
 */
#include "battle/screen/BattleActor.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "battle/flow/Terms.h"
#include "battle/panels/GainNumSprite.h"
#include "battle/rules/Aims.h"
#include "battle/screen/BattleScreen.h"
#include "battle/screen/Footsteps.h"
#include "battle/screen/LandKinds.h"
#include "battle/screen/MapView.h"
#include "data/ChessData.h"
#include "engine/draw/Label.h"
#include "model/state/History.h"
#include "model/unit/Recovery.h"
#include "model/unit/States.h"
#include "ui/battle/overlays/ActionLayer.h"

namespace {

// Indexed by direction; adding 1 to a direction, as a turning pose does, goes through the four
// ways in this order.
constexpr DPoint kWayOfFacing[] = {{0, -1}, {1, 0}, {0, 1}, {-1, 0}};

int walkingPace(const HistoryActor& unit) {
    constexpr int kFullPace = 24, kSwiftJob = 2;
    const int slowness = std::clamp<int>(history->settingFlags[SettingFlag::WalkingPace], 0, 2);
    const JobAttr* const job = unit.jobRow();
    const bool halved = slowness != 0 && !(job && job->move == kSwiftJob);
    // The setting gives 24, 12 or 8 pixels a frame, and units without the swift job walk at 24, 6
    // or 4. It never gets to zero, which framesACell relies on when it divides by it.
    return kFullPace / (slowness + 1) / (halved ? 2 : 1);
}

}  // namespace

BattleActor::BattleActor(HistoryActor* unit) : actor(unit) {}

BattleActor::~BattleActor() {
    if (rateLabel_) rateLabel_->removeFromParent();
}

void BattleActor::SetGoodImage(int goodsId) {
    goodsShown_ = goodsId;
}

void BattleActor::resetShared() {
    clearMoveList();
    is_default_move = normal_frame = goodsShown_ = 0;
    move_end_direction = -1;
}

// --- Poses

int BattleActor::setState(int pose, int holdFrames) {
    // A unit that is leaving can't be stopped by another pose, and one that is already withdrawn
    // can't leave again. The 0 tells the caller that there is nothing to wait for.
    if (Pose::isLeaving(actor->anim_state) || (Pose::isLeaving(pose) && actor->withdrawn == 1)) return 0;
    if (actor->anim_state == Pose::Strike) actor->pairActive = -1;
    actor->hidden = 0;
    actor->anim_state = static_cast<uint8_t>(pose == -1 ? Pose::Standing : pose);
    frame_ = gain_hp = gain_mp = gain_lead = gain_extra = 0;
    gain_critical = gain_state_text = false;
    walked_ = {};
    CheckPosActor(actor);

    const PoseRule& rule = poseRule(actor->anim_state);
    if (actor->anim_state == Pose::Hold) {
        // advance ends the pose one frame before the wait returned here is over: a hold of 10 ends
        // on frame 9.
        holdEnd_ = holdFrames - 1;
        return holdFrames;
    }
    return actor->anim_state == Pose::Walking ? startWalk() : rule.wait;
}

void BattleActor::advance() {
    if (actor->hidden == 1) return;
    const int pose = actor->anim_state;
    const PoseRule& rule = poseRule(pose);
    // Noted before the pose can change below, so the last frame of a pose still counts as that
    // pose. Only endWalk clears it.
    shown_ = {pose, ++frame_};
    noticeStates();

    playSounds(rule);
    // The first turn comes on frame 1: with 4 frames a turn, the unit turns on frames 1, 5 and 9.
    // The mask leads from 3 back to 0.
    if (rule.framesATurn != 0 && (frame_ - 1) % rule.framesATurn == 0)
        actor->direction = static_cast<int16_t>((actor->direction + 1) & 3);

    if (pose == Pose::Walking) {
        // A walk ends itself in endWalk, so the end given by its rule isn't looked at.
        walk();
    } else if (pose == Pose::Hold ? frame_ >= holdEnd_
                                  : rule.end != PoseRule::kEndless && frame_ >= rule.end) {
        if (Pose::isLeaving(pose))
            leaveField();
        else
            setState(Pose::Standing, 0);
    }
    DrawGainText();
}

/// The rules change a unit at once; its looks follow when the player can see why.
void BattleActor::noticeStates() {
    // It darkens once others act or the player chooses: sooner, the last one of a side would only blink.
    const BattleScreen* const screen = BattleScreen::current();
    const ControlerState state = screen ? screen->controler.state : ControlerState::Idle;
    const bool battleGoesOn = state == ControlerState::PlayAction ||
                              (state == ControlerState::ChooseUnit && !BattleControler::auto_run);
    // Once dark, the unit stays dark until the attribute returns to 0, even if the screen changes
    // to another state in between.
    looksFinished_ =
        actor->getActorIdAttributeValue("ACTION_FINISHED") != 0 && (looksFinished_ || battleGoesOn);

    const auto poison = actor->buffs.find(States::Poisoned);
    // While a change of the poison is still marked, the old look is kept.
    if (poison == actor->buffs.end() || poison->second.changeMark == ActorBuff::kUnchanged)
        looksPoisoned_ = actor->buffFlags[States::Poisoned] != 0;
}

void BattleActor::leaveField() {
    actor->hidden = 1;
    actor->withdrawn = 1;
    if (actor->controlRounds == 0) return;
    // A unit that was taken over returns whole to the enemy.
    recoverInBattle(*actor);
    actor->delete_controlled_by_enemy();
}

void BattleActor::playSounds(const PoseRule& rule) const {
    for (const PoseRule::Sound& sound : rule.sounds) {
        if (sound.frame != frame_) continue;
        sound.number == PoseRule::kOwnSound ? playActionSound() : playSound(sound.number);
    }
}

void BattleActor::playActionSound() const {
    constexpr int kWarCry = 1;
    // The hero's own cry goes before the sound of the class. No sound is 0 for a hero but a
    // negative number for a class, where 0 is a valid one.
    if (const ActorAttr* hero = actor->heroRow(); hero && hero->mp3 != 0)
        return playHeroSound(hero->mp3, kWarCry);
    if (const JobClass* jobClass = actor->jobClassRow(); jobClass && jobClass->atkMusic >= 0)
        playSound(jobClass->atkMusic);
}

/// A number that comes while another one floats is dropped.
void BattleActor::DrawGainText() {
    constexpr float kSecondsShown = 0.32f;
    // One number floats at a time, chosen in this order: lead, HP, MP, extra. The others are
    // dropped with the reset at the end.
    const int loss = gain_lead ? gain_lead : gain_hp ? gain_hp : gain_mp ? gain_mp : gain_extra;
    const BattleScreen* const screen = BattleScreen::current();
    if (screen && actor->hidden == 0 && (loss != 0 || gain_state_text) && !gainSprite_) {
        GainNumSprite* const number = GainNumSprite::create(loss, this);
        number->setPosition(mapview::middleInScene(standingCell(*actor)));
        screen->nodeLayer->addChild(number);
        // The amount that the barrier absorbed is kept as long as the number floats and cleared
        // with it. The callback holds the unit rather than this object, so it doesn't depend on
        // the latter still being there.
        const auto remove = [number, unit = actor](float) {
            unit->barrierAbsorbed = 0;
            number->removeFromParent();
        };
        number->scheduleOnce("removeNun", remove, kSecondsShown);
        gainSprite_ = number;
    }
    gain_hp = gain_mp = gain_lead = gain_extra = 0;
    gain_state_text = false;
}

// --- Walking

void BattleActor::GenerateDefaultMove(int x, int y) {
    clearMoveList();
    actor->GenerateDefaultMove(actor->cell_x, actor->cell_y, x, y, 0);
}

int BattleActor::framesACell() const {
    return mapview::kCell / pixelsAFrame_;
}

int BattleActor::startWalk() {
    nextPoint_ = 0;
    pixelsAFrame_ = walkingPace(*actor);
    const MovePath* const path = movePath(move_index);
    // The extra frame is the arrival: with 4 frames a cell and 3 points, steps begin on frames 1,
    // 5 and 9, and the unit reaches the last cell on frame 13.
    return path ? framesACell() * static_cast<int>(path->points.size()) + 1 : 0;
}

void BattleActor::walk() {
    const MovePath* const path = movePath(move_index);
    if (!path) return;
    if ((frame_ - 1) % framesACell() == 0) {
        // The offset within a cell starts again as the unit is put on the next one; kept, it would
        // count the same way twice.
        walked_ = {};
        if (nextPoint_ > 0 && nextPoint_ <= path->points.size()) {
            putOnCell(*actor, path->points[nextPoint_ - 1]);
            CheckPosActor(actor);
        }
        // Also ends a path without points on its first frame. endWalk may clear the move list, so
        // the path must not be touched after it.
        if (nextPoint_ >= path->points.size()) return endWalk();
        turnToward(*actor, path->points[nextPoint_++]);
    }
    const DPoint way = kWayOfFacing[actor->direction & 3];
    walked_ = {walked_.x + way.x * pixelsAFrame_, walked_.y + way.y * pixelsAFrame_};
    // Sounds on the first frame of every second cell: with 4 frames a cell, on frames 1, 9 and 17.
    if (frame_ % (2 * framesACell()) == 1) playFootsteps();
}

void BattleActor::endWalk() {
    setState(Pose::Standing, 0);
    shown_ = {};
    // A direction asked for in advance is used once; -1 keeps the one of the last step.
    if (move_end_direction >= 0)
        actor->direction = static_cast<int16_t>(std::exchange(move_end_direction, -1));
    if (is_default_move) clearMoveList();
    if (ActionLayer* animations = SceneHandler::getInstance()->getActionLayer())
        animations->stopSkillAction(actor);
}

int BattleActor::landKind() const {
    // A cell beyond the edge counts as the nearest one on the map: of 20 cells, 20 becomes 19 and
    // -1 becomes 0. The lower limit is applied last, so the result isn't negative even for a size
    // of 0.
    const auto onMap = [](int cell, int cells) { return std::max(std::min(cell, cells - 1), 0); };
    const LandAttr* const land = qmData->map_terrain.row(history->terrainAt(
        onMap(actor->cell_x, history->mapWidth), onMap(actor->cell_y, history->mapHeight)));
    return land ? land->mapId : int{LandKinds::Plain};
}

void BattleActor::playFootsteps() const {
    // Goes by the cell the unit is on when the sound starts, not the one it is heading for. Land
    // without a sound of its own leaves the choice to the job.
    switch (landKind()) {
        case LandKinds::Grass:
        case LandKinds::Forest:
            return playSound(27);
        case LandKinds::Snow:
            return playSound(26);
        case LandKinds::Ford:
        case LandKinds::Marsh:
            return playSound(28);
        case LandKinds::River:
            return playSound(29);
        default:
            return playStepsOfJob(actor->jobRow());
    }
}
