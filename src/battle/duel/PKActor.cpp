/*
 * Plays one fighter of a duel as a pose and a tick counter. setState chooses the pose and restarts
 * the counter; each call of advance looks up the rule of that pose and from it sets the frame, the
 * position and the sound for one tick. draw changes nothing and shows what the last advance left
 * behind. Movement is measured against the opponent, so opponent_ must be set before the first
 * advance.
 */
#include "battle/duel/PKActor.h"

#include <algorithm>

#include "app/Sound.h"
#include "base/canvas/DBufferGraphics.h"
#include "battle/screen/Footsteps.h"
#include "model/state/History.h"

namespace {

constexpr int kDuelScale = 2;

// --- What a pose shows at a tick

template <SheetFrame::Sheet sheet, int index>
SheetFrame stillFrame(int) {
    return {sheet, index};
}
template <int lastTick>
SheetFrame runningFrame(int tick) {
    // Frames 4 and 5 alternate every three ticks; after lastTick the runner stays on 5.
    return {SheetFrame::kMove, tick <= lastTick && tick % 6 < 3 ? 4 : 5};
}
SheetFrame steppingFrame(int tick) {
    return {SheetFrame::kMove, tick < 4 ? 4 : 5};
}
template <int blows>
SheetFrame strikingFrame(int tick) {
    // A blow runs through frames 8 to 11, two ticks each: tick 5 shows 8 + 5 / 2 = 10. After the
    // last blow, frame 11 remains.
    return {SheetFrame::kAttack, tick < 8 * blows ? 8 + tick % 8 / 2 : 11};
}
SheetFrame pantingFrame(int tick) {
    return {SheetFrame::kMove, tick % 20 < 10 ? 9 : 10};
}
/// Lights up, then strikes.
SheetFrame glowingStrikeFrame(int tick) {
    // The transform doubles with each tick, from 16 at tick 0 to 4096 at tick 8. Subtracting 9
    // lets the blow begin at its own tick 0.
    return tick <= 8 ? SheetFrame{SheetFrame::kAttack, 8, 1 << (tick + 4)} : strikingFrame<1>(tick - 9);
}
SheetFrame rushingFrame(int tick) {
    return {SheetFrame::kAttack, tick <= 5 ? 8 : 11};
}
/// From white to its colours.
SheetFrame appearingFrame(int tick) {
    // The shift grows by one every two ticks and reaches 8 at tick 17; from 18 on there is no
    // transform.
    return {SheetFrame::kMove, 8, tick <= 17 ? DBufferGraphics::kWhite >> (tick / 2) : 0};
}

// --- How far it goes forward at a tick

template <int pixels, int ticks>
int striding(int tick) {
    // The distance is per tick, so 16 pixels for 6 ticks make 96 in total. Negative pixels lead
    // away from the opponent.
    return tick < ticks ? pixels : 0;
}
int recoiling(int tick) {
    // Jerks back at tick 4 and returns the same distance at tick 8.
    return tick == 4 ? -16 : tick == 8 ? 16 : 0;
}

struct DuelPoseRule {
    // Both values are negative to stay apart from the sound numbers in the table.
    static constexpr int kSilent = -1, kFootsteps = -2;

    SheetFrame (*shows)(int tick) = nullptr;
    int wait = 0;
    int sound = kSilent, soundTick = 1;
    int (*moves)(int tick) = nullptr;
};

const DuelPoseRule& duelPoseRule(int pose) {
    using enum SheetFrame::Sheet;
    constexpr int kSilent = DuelPoseRule::kSilent, kFootsteps = DuelPoseRule::kFootsteps;
    // The position in the list is the pose number, so an entry put in between would shift those
    // after it. The empty ones hold places 13 to 15 and show nothing.
    static constexpr DuelPoseRule kRules[DuelPose::Absent + 1] = {
        {stillFrame<kMove, 8>, 0, 8},                          // 0 stands
        {stillFrame<kMove, 8>, 0, 8},                          // 1 turns around
        {runningFrame<5>, 6, kFootsteps, 0, striding<16, 6>},  // 2 runs up
        {steppingFrame, 8, kFootsteps, 0, striding<4, 8>},     // 3 steps forward
        {steppingFrame, 20, kFootsteps, 0, striding<-4, 8>},   // 4 steps back
        {stillFrame<kSpecial, 4>, 0, 8},                       // 5 cheers
        {stillFrame<kSpecial, 2>, 0, 8},                       // 6 guards
        {stillFrame<kSpecial, 3>, 0, 8},                       // 7 reels
        {stillFrame<kAttack, 8>, 0, 8},                        // 8 raises the weapon
        {strikingFrame<1>, 10},                                // 9 strikes
        {strikingFrame<2>, 18},                                // 10 strikes twice
        {stillFrame<kMove, 9>, 0, 8},                          // 11 kneels
        {pantingFrame, 40},                                    // 12 pants
        {},
        {},
        {},
        {glowingStrikeFrame, 20, 33},                           // 16
        {rushingFrame, 6, kSilent, 0, striding<32, 6>},         // 17
        {stillFrame<kSpecial, 2>, 10, 30, 1, recoiling},        // 18 parries
        {stillFrame<kSpecial, 2>, 0, 31, 1, recoiling},         // 19 parries a strong blow
        {stillFrame<kSpecial, 3>, 0, 36, 1, recoiling},         // 20 is hurt badly
        {stillFrame<kSpecial, 3>, 0, 35, 1, recoiling},         // 21 is hurt
        {runningFrame<11>, 12, 30, 6, striding<24, 12>},        // 22 charges
        {appearingFrame, 50},                                   // 23
        {stillFrame<kSpecial, 2>, 0, 30, 1, striding<-16, 3>},  // 24 gives way
        {runningFrame<5>, 0, kSilent, 0, striding<-16, 6>},     // 25 retreats
        {runningFrame<5>, 0, kSilent, 0, striding<-16, 6>},     // 26 and then leaps
    };
    // Numbers outside the table fall back to the entry of Absent instead of reading past the end.
    return kRules[pose >= 0 && pose < DuelPose::Absent ? pose : DuelPose::Absent];
}

}  // namespace

PKActor::PKActor(const HistoryActor& hero, DPoint start, bool looksLeft)
    : unit(hero), place(start), facesLeft(looksLeft) {
    // The order must match the values of SheetFrame::Sheet, which draw uses as the index into
    // sheets_.
    std::ranges::transform(std::array{"mov", "atk", "spc"}, sheets_.begin(), [&hero](const char* action) {
        return history->GetActorScaleImage(hero.actorId, action, kDuelScale);
    });
}

int PKActor::setState(int pose) {
    pose_ = pose;
    tick_ = 0;
    // Flips with each call, so setting this pose twice restores the old direction.
    if (pose == DuelPose::TurnAround) facesLeft = !facesLeft;
    return duelPoseRule(pose).wait;
}

void PKActor::advance() {
    constexpr int kDashTicks = 6;
    const DuelPoseRule& rule = duelPoseRule(pose_);
    // The first advance after setState handles tick 0.
    const int tick = tick_++;
    shown_ = rule.shows ? rule.shows(tick) : SheetFrame{};
    showsAfterImages_ = pose_ == DuelPose::Rush && tick < kDashTicks;

    // A charge goes on past the opponent.
    const bool forwardIsLeft = pose_ == DuelPose::Charge ? facesLeft : opponent_->place.x <= place.x;
    if (rule.moves) place.x += forwardIsLeft ? -rule.moves(tick) : rule.moves(tick);
    // Comes on tick 6, when the six steps of the retreat, ticks 0 to 5, are done.
    if (pose_ == DuelPose::LeapBehind && tick == kDashTicks) leapBehindOpponent();

    if (tick != rule.soundTick || rule.sound == DuelPoseRule::kSilent) return;
    rule.sound == DuelPoseRule::kFootsteps ? playStepsOfJob(unit.jobRow()) : playSound(rule.sound);
}

void PKActor::leapBehindOpponent() {
    constexpr int kBehind = 100;
    // Decided before the jump, while place.x still tells the sides apart. From 250, with the
    // opponent at 300, the fighter lands at 400 looking left; from 350, at 200 looking right.
    facesLeft = place.x < opponent_->place.x;
    place.x = facesLeft ? opponent_->place.x + kBehind : std::max(opponent_->place.x - kBehind, 0);
}

void PKActor::draw(DBufferGraphics& canvas) const {
    constexpr int kPlainSize = 48, kAttackSize = 64;
    if (shown_.sheet == SheetFrame::kNothing) return;
    const int size = shown_.sheet == SheetFrame::kAttack ? kAttackSize : kPlainSize, side = size * kDuelScale;
    const int transform = shown_.transform | (fallen ? DBufferGraphics::kGrey : 0) |
                          (facesLeft ? DBufferGraphics::kKeyed : DBufferGraphics::kMirrored);
    const auto drawAt = [&](int x, int y) {
        const QmImage* const sheet = sheets_[static_cast<size_t>(shown_.sheet)].get();
        // Frames lie below one another in the sheet, so the index moves the region down by whole
        // sides.
        canvas.drawRegion(sheet, 0, side * shown_.index, side, side, transform, x, y);
    };
    if (showsAfterImages_)
        for (const int behind : {40, 20, 0})
            drawAt(facesLeft ? place.x + 12 + behind : place.x - 28 - behind, place.y - 16);
    // `place` is the corner of a plain frame. The larger attack frames start 8 further left and 16
    // higher.
    drawAt(place.x - (size - kPlainSize) / 2, place.y - (size - kPlainSize));
}
