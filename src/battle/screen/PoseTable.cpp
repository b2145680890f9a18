/*
 * Decides which sheet frame a unit shows for a pose, a frame number and a facing. poseRule looks
 * up a row of kPoseRules by the pose's number, and the row's function picks the picture from the
 * frame, counted from 1. These functions build on each other and on byFacing, and add effects such
 * as whitening as bits of the transform. They keep no state, so the same input gives the same
 * picture.
 */
#include "battle/screen/PoseTable.h"

#include <algorithm>

#include "base/canvas/DBufferGraphics.h"

namespace {

using enum SheetFrame::Sheet;
constexpr int kAllWhite = DBufferGraphics::kWhite;

/// Sheets hold three facings; to the right is to the left mirrored.
SheetFrame byFacing(SheetFrame::Sheet sheet, int facing, int up, int down, int sideways) {
    switch (facing) {
        case 0:
            return {sheet, up};
        case 1:
            return {sheet, sideways, DBufferGraphics::kMirrored};
        case 2:
            return {sheet, down};
        case 3:
            return {sheet, sideways};
        default:
            return {sheet, 0};
    }
}

/// From 1 on; 9 and more are all white.
int whitened(int degree) {
    // Each degree is the next higher bit pattern of kLighten: degree 3 shifts it by 2. Degrees
    // below 1 count as 1.
    return DBufferGraphics::kLighten << (std::clamp(degree, 1, 9) - 1);
}

SheetFrame swingFrame(int facing, int phase) {
    // The attack sheet holds four phases for each facing: 0 to 3 down, 4 to 7 up, 8 to 11
    // sideways.
    return byFacing(kAttack, facing, 4 + phase, phase, 8 + phase);
}

SheetFrame armsRaised(int, int) {
    return {kSpecial, 4};
}
SheetFrame reeling(int, int) {
    return {kSpecial, 3};
}
SheetFrame guarding(int, int facing) {
    return byFacing(kSpecial, facing, 1, 0, 2);
}
SheetFrame kneeling(int, int) {
    return SheetFrame::weak(false);
}
SheetFrame panting(int frame, int) {
    return SheetFrame::weak(frame % 20 >= 10);
}
SheetFrame drawnBack(int, int facing) {
    return swingFrame(facing, 0);
}
SheetFrame swinging(int frame, int facing) {
    // Frame 1 shows phase 0, frames 2 and 3 phase 1, frames 4 and 5 phase 2, and from 6 on the
    // last phase stays.
    return swingFrame(facing, std::min(frame / 2, 3));
}
SheetFrame swingingTwice(int frame, int facing) {
    // The second swing starts over at frame 10, where its row in the table also repeats the sound.
    return swinging(frame < 10 ? frame : frame - 10, facing);
}
SheetFrame pacing(int frame, int facing) {
    // Of each six frames, 1, 2, 5 and 6 show the second step, and 3 and 4 the first.
    return SheetFrame::step(facing, (frame - 1) % 6 / 2 != 1);
}
SheetFrame blinking(int frame, int) {
    // Frames 1 and 2 show the figure, 3 to 5 nothing, 6 to 8 the figure again.
    return frame % 6 <= 2 ? SheetFrame::weak(false) : SheetFrame{};
}
SheetFrame sinking(int frame, int) {
    // Three more rows go at each frame, which makes 45 at the pose's last frame, 15.
    return {kSpecial, 0, 0, 3 * frame};
}
SheetFrame fading(int frame, int facing) {
    const SheetFrame fallen = SheetFrame::weak(false);
    if (frame < 15) return blinking(frame, facing);
    if (frame <= 30) return frame % 3 == 0 ? fallen : SheetFrame{};
    // The degree rises from 4 at frame 31 to 9 at frame 45. The next stage starts with 3 tenths of
    // the ground showing through at frame 49 and ends with 7 at frame 60.
    if (frame <= 48) return fallen.with(whitened(frame / 3 - 6));
    return fallen.with(kAllWhite | seeThrough(frame / 3 - 13));
}
SheetFrame struck(int frame, int facing) {
    return reeling(frame, facing).with(frame <= 3 ? kAllWhite : 0);
}
SheetFrame glowing(int frame, int facing) {
    return drawnBack(frame, facing).with(whitened(frame));
}
SheetFrame changing(int frame, int facing) {
    return armsRaised(frame, facing).with(frame > 25 ? whitened(frame - 25) : 0);
}

constexpr int kNoEnd = PoseRule::kEndless;
constexpr PoseRule::Sound kRustle{1, 8}, kCry{1, PoseRule::kOwnSound}, kChime{1, 14};

// The place of a row is the pose's number, so a new row may only go at the end, and in step with
// Pose. Hold, 27, lies past the last row and gets the unknown rule.
constexpr PoseRule kPoseRules[] = {
    {},  // Standing
    {0, 100, armsRaised, {kRustle}},
    {0, 100, guarding, {kRustle}},
    {0, 100, reeling, {kRustle}},
    {0, 100, kneeling, {kRustle}},
    {15, 15, drawnBack, {kRustle}},
    {4, 100, swinging, {{{1, 7}}}},
    {20, 20, swingingTwice, {{{1, 7}, {10, 7}}}},
    {24, 24, pacing, {{{1, 6}, {13, 6}}}, 6},
    {40, 40, panting, {kRustle}},
    {2, 2, reeling, {kRustle}},
    {10, 4, guarding, {}, 1},
    {10, 4, guarding, {}, 1},
    {},                                     // Walking
    {15, 15, blinking, {{{1, 16}}}},        // BlinkOut
    {15, 15, sinking, {{{1, 17}}}},         // Sink
    {60, 60, fading, {{{30, 22}}}},         // Fall
    {0, 100, struck},                       // Hurt
    {30, 100, glowing, {{kCry, {6, 33}}}},  // CriticalWindUp
    {0, 100, swinging},                     // Strike
    {15, 15, armsRaised, {kChime}},         // RaiseItem
    {15, 15, armsRaised},                   // ReceiveItem
    {15, kNoEnd, drawnBack, {kRustle}},     // Casting
    {15, kNoEnd, drawnBack, {kCry}},        // WindUp
    {0, kNoEnd, guarding},                  // Dodge
    {0, 20, armsRaised},                    // ReceiveSkill
    {60, 60, changing, {kChime}},           // ReceiveFashion
};

}  // namespace

SheetFrame SheetFrame::step(int facing, bool second) {
    // The move sheet begins with two steps for each facing: 0 and 1 down, 2 and 3 up, 4 and 5
    // sideways. Resting follows at 6 to 8 and weak at 9 and 10.
    return byFacing(kMove, facing, 2 + second, second, 4 + second);
}

SheetFrame SheetFrame::resting(int facing) {
    return byFacing(kMove, facing, 7, 6, 8);
}

SheetFrame SheetFrame::weak(bool second) {
    return {kMove, 9 + second};
}

const PoseRule& poseRule(int pose) {
    // Static, because the caller gets a reference to it.
    static constexpr PoseRule kUnknown;
    return pose >= 0 && pose < std::ssize(kPoseRules) ? kPoseRules[pose] : kUnknown;
}

int seeThrough(int tenths) {
    return DBufferGraphics::kMix << (std::clamp(tenths, 1, 9) - 1);
}
