// A unit's picture on the canvas: land, effects, figure, item, HP bar and shield, in this order.
#include <algorithm>

#include "base/Format.h"
#include "base/canvas/DBufferGraphics.h"
#include "battle/rules/Aims.h"
#include "battle/screen/BattleActor.h"
#include "battle/screen/BattleScreen.h"
#include "battle/screen/CanvasPicture.h"
#include "battle/screen/LandKinds.h"
#include "battle/screen/MapView.h"
#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/state/UnitSheets.h"
#include "model/unit/AutoRun.h"
#include "model/unit/Camps.h"
#include "model/unit/States.h"
#include "model/unit/Traits.h"
#include "model/unit/Vitals.h"
#include "ui/kit/DialogParts.h"

struct BattleActor::BarPictures {
    CanvasPicture own = canvasPicture("new_ui/battle/hp_green.png");
    CanvasPicture friendly = canvasPicture("new_ui/battle/hp_orange.png");
    CanvasPicture enemy = canvasPicture("new_ui/battle/hp_blue.png");
    CanvasPicture lost = canvasPicture("new_ui/battle/hp_red_lost.png");
    CanvasPicture healed = canvasPicture("new_ui/battle/hp_yellow_treat.png");
    CanvasPicture attackMark = canvasPicture("new_ui/battle/attack.png");

    /// One set serves all figures, and goes with the last of them.
    static std::shared_ptr<const BarPictures> shared() {
        static std::weak_ptr<const BarPictures> loaded;
        std::shared_ptr<const BarPictures> pictures = loaded.lock();
        // The chain assigns from the right: the strong pointer holds the new set first, for a weak
        // pointer alone would let it be destroyed at once.
        if (!pictures) loaded = pictures = std::make_shared<const BarPictures>();
        return pictures;
    }
};

namespace {

bool wearsFashion(const HistoryActor& unit) {
    return unit.fashionSlots[kFashionOn] != 0;
}

// HP of 0 is tested first because it is the divisor of the next test. That division drops the
// remainder: of 100 HP, 16 left gives 6 and counts as nearly dead, while 17 gives 5 and does not.
// Traits::CorneredFocus spares a unit this unless its HP is 0.
bool isNearlyDead(const HistoryActor& unit) {
    const int hp = currentHp(unit);
    return hp == 0 || (totalHp(unit) / hp >= 6 && !unit.isHadSpecial(Traits::CorneredFocus));
}

/// Pictures that many units share come in several colours.
int sheetColour(const HistoryActor& unit) {
    constexpr int kLastSharedPicture = 100, kColours = 7, kEnemyColour = 2;
    if (unit.unitImageId > kLastSharedPicture) return 0;
    if (unit.imageGrade < 0) return unit.controlRounds != 0 ? kEnemyColour : std::max<int>(unit.side, 0);
    // Grades 1 to 7 become colours 0 to 6, so grade 3 picks colour 2; grade 0 and grades above 7
    // fall back to colour 0.
    return unit.imageGrade >= 1 && unit.imageGrade <= kColours ? unit.imageGrade - 1 : 0;
}

/// Frames are square, and stand in the middle of the cell.
void drawSheetFrame(DBufferGraphics& canvas, const QmImage* sheet, int size, const SheetFrame& frame,
                    DPoint at) {
    // A frame larger than the cell gets a negative margin and reaches over its edges evenly.
    // Frames lie below one another in the sheet, so frame 3 of size 64 starts at row 192; rowsCut
    // leaves out its lowest rows.
    const int margin = (mapview::kCell - size) / 2;
    canvas.drawRegion(sheet, 0, frame.index * size, size, size - frame.rowsCut,
                      frame.transform | DBufferGraphics::kBehindLand, at.x + margin, at.y + margin);
}

// The flags are indexed by frame.sheet, so kNothing must not get here; paintFigure returns before
// that. A weapon without a row stays behind.
bool isWeaponInFront(int weaponId, const SheetFrame& frame) {
    constexpr IntMap NetHeroDress::*kFlagsOfSheet[] = {&NetHeroDress::mov, &NetHeroDress::atk,
                                                       &NetHeroDress::spc};
    const NetHeroDress* const dress = qmData->net_hero_dress.row(weaponId);
    return dress && valueAt(dress->*kFlagsOfSheet[frame.sheet], frame.index) != 0;
}

/// The shield's frames and then those of a joint blow; null beyond them.
const QmImage* effectFrame(int index) {
    const auto& shield = history->bloodShieldImages;
    const auto& blow = history->coopEffectImages;
    // As size_t a negative index becomes huge and fails both tests. Where the shield has 8 frames,
    // index 11 gives number 3 of the blow, counted from 0.
    const auto place = static_cast<size_t>(index);
    if (place < shield.size()) return shield[place].get();
    return place - shield.size() < blow.size() ? blow[place - shield.size()].get() : nullptr;
}

// The index is used as it comes, so callers must keep to the marks in use: 0 to 3 are land masks,
// 4 to 9 boat masks and 10 to 15 boats.
const QmImage* markImage(int index) {
    return history->markImages[static_cast<size_t>(index)].get();
}

const QmImage* landMaskOf(int landKind) {
    switch (landKind) {
        case LandKinds::Ford:
        case LandKinds::Marsh:
            return markImage(0);
        case LandKinds::Forest:
            return markImage(1);
        case LandKinds::Grass:
            return markImage(2);
        case LandKinds::Snow:
            return markImage(3);
        default:
            return nullptr;
    }
}

bool needsBoat(const HistoryActor& unit) {
    constexpr int kSailorJob = 19;
    return unit.noLandOverlay == 0 && unit.getActorIdAttributeValue("ACTOR_JOBID") != kSailorJob &&
           unit.direction >= 0 && unit.direction <= 3;
}

}  // namespace

// Works from shown_ and walked_, which the last step left. paintLand has to come first because it
// sets the mask for the layers that follow. The rate is settled for units off the field too, so
// that a label made earlier gets hidden.
void BattleActor::draw(DBufferGraphics& canvas, ControlerState state, const SkillAttr* skill) {
    const bool onField = actor->hidden != 1, stands = onField && shown_.pose == Pose::Standing;
    const bool aiming = state == ControlerState::ChooseTarget || state == ControlerState::ChooseDestination;
    if (onField) {
        const DPoint cell = mapview::corner(standingCell(*actor));
        const DPoint at{cell.x + walked_.x, cell.y + walked_.y};
        paintLand(canvas, at);
        paintSpecialEffect(canvas, at);
        paintFigure(canvas, at);
        paintItem(canvas, at);
        if (stands) paintUnnormalState(canvas, at, aiming);
        paintShield(canvas, at);
        canvas.mask = nullptr;
    }
    const bool showsRate = (aiming && preview_hp < 0) || (state == ControlerState::ChooseTarget && skill);
    const BattleScreen* const screen = BattleScreen::current();
    const bool isCovered = screen && screen->covers(standingCell(*actor));
    showHitRate(stands && showsRate && !isCovered ? preview_rate : -1);
    actor->updateBuffPosition(actor->anim_state != Pose::Walking && !isCovered);
}

// --- The figure

SheetFrame BattleActor::shownFrame() const {
    if (shown_.pose == Pose::Standing) return standingFrame();
    if (shown_.pose == Pose::Walking) {
        // Each picture lasts half a cell. With 8 frames a cell, frames 1 to 4 show the first, 5 to
        // 8 the second, and 9 starts over.
        const bool second = (shown_.frame - 1) % framesACell() >= framesACell() / 2;
        return movePath(move_index) ? SheetFrame::step(actor->direction, second) : SheetFrame{};
    }
    const auto shows = poseRule(shown_.pose).shows;
    return shows ? shows(shown_.frame, actor->direction) : SheetFrame{};
}

SheetFrame BattleActor::standingFrame() const {
    const bool weak = isNearlyDead(*actor) ||
                      (actor->buffFlags[States::Exhausted] != 0 && !(looksFinished_ && wearsFashion(*actor)));
    if (looksFinished_)
        return (weak ? SheetFrame::weak(false) : SheetFrame::resting(actor->direction))
            .with(DBufferGraphics::kDark);

    // The picture changes between beats 9 and 10, while a poisoned unit is green from 5 to 15, so
    // both pictures appear with and without the tint.
    const int beat = normal_frame % 20;
    const bool sickly = looksPoisoned_ && beat >= 5 && beat <= 15;
    return (weak ? SheetFrame::weak(beat > 9) : SheetFrame::step(actor->direction, beat > 9))
        .with(sickly ? DBufferGraphics::kGreen : 0);
}

void BattleActor::paintFigure(DBufferGraphics& canvas, DPoint at) const {
    constexpr int kAttackFrameSize = 64;
    constexpr UnitImages History::*kSheets[] = {&History::unitMoveImages, &History::unitAttackImages,
                                                &History::unitSpecialImages};
    const SheetFrame frame = shownFrame();
    // This test must stay ahead of both ways on: kSheets here and the flags in isWeaponInFront are
    // indexed by frame.sheet, and kNothing names no entry in them.
    if (frame.sheet == SheetFrame::kNothing) return;
    if (wearsFashion(*actor)) return paintFashion(canvas, at, frame);
    drawSheetFrame(canvas,
                   history->unitImage(history->*kSheets[frame.sheet], actor->actorId, sheetColour(*actor)),
                   frame.sheet == SheetFrame::kAttack ? kAttackFrameSize : mapview::kCell, frame, at);
}

void BattleActor::paintFashion(DBufferGraphics& canvas, DPoint at, const SheetFrame& frame) const {
    const int firstSlot = history->GetFashionImgIndex(actor);
    const auto [bodyId, weaponId] = shownFashion(*actor);
    const QmImage* back = qmData->getWeaponVisible(bodyId)
                              ? valueAt(valueAt(history->fashionImagesB, weaponId), frame.sheet).get()
                              : nullptr;
    const QmImage* front = valueAt(valueAt(history->fashionImagesA, bodyId), firstSlot + frame.sheet).get();
    // The weapon lies under the body unless its flag for this very frame turns the order round.
    // Either layer may be null, and the loop passes over it.
    if (isWeaponInFront(weaponId, frame)) std::swap(back, front);
    for (const QmImage* layer : {back, front})
        if (layer) drawSheetFrame(canvas, layer, layer->width, frame, at);
}

// --- Around the figure

void BattleActor::paintLand(DBufferGraphics& canvas, DPoint at) const {
    // Facings 1 and 3 share view 2. Facing 1 with rocking 1 gives boat 2 * 2 + 1 = 5, which is
    // mark 9 as the mask and mark 15 as the picture.
    constexpr int kBoatMasks = 4, kBoats = 10, kViewOfFacing[] = {0, 2, 1, 2};
    const int kind = landKind();
    canvas.mask = landMaskOf(kind);
    if (kind != LandKinds::River || !needsBoat(*actor)) return;
    const int rocking = (shown_.pose == Pose::Walking ? shown_.frame : shown_.frame / 10) % 2;
    const int boat = 2 * kViewOfFacing[actor->direction & 3] + rocking;
    canvas.mask = markImage(kBoatMasks + boat);
    canvas.drawImage(markImage(kBoats + boat), at.x, at.y, DBufferGraphics::kMirrored);
}

void BattleActor::paintSpecialEffect(DBufferGraphics& canvas, DPoint at) const {
    if (actor->pairActive != 1) return;
    const auto [pose, frame] = shown_;
    const auto show = [&](int index) {
        if (const QmImage* image = effectFrame(index))
            canvas.drawImage(image, at.x + mapview::kCell / 2 - image->width / 2,
                             at.y + mapview::kCell / 2 - image->height / 2, DBufferGraphics::kKeyed);
    };
    // The critical wind-up joins late, and its smaller base makes up for that: at frame 16 it
    // gives 3 + 16 / 3 = 8, the picture with which the plain wind-up starts at frame 0. Each
    // picture goes with the one 8 places further on.
    if (pose == Pose::WindUp || (pose == Pose::CriticalWindUp && frame >= 16)) {
        const int first = (pose == Pose::WindUp ? 8 : 3) + frame / 3;
        show(first);
        show(first + 8);
    } else if (pose == Pose::Strike) {
        if (frame <= 8) show(13 + frame / 3);
        if (frame <= 2) show(21);
    }
}

void BattleActor::paintItem(DBufferGraphics& canvas, DPoint at) const {
    const auto [pose, frame] = shown_;
    if (pose == Pose::RaiseItem || (pose == Pose::ReceiveFashion && frame <= 19)) {
        // The item rises a pixel a frame, from 10 below the cell's top at frame 0 to 9 above it at
        // frame 19.
        canvas.drawImage(history->GetGoodImage(goodsShown_), at.x + 10, at.y + 10 - frame,
                         DBufferGraphics::kKeyed);
    } else if (pose == Pose::ReceiveItem) {
        canvas.drawImage(history->GetGoodImage(goodsShown_), at.x + 10, at.y + frame - 10,
                         seeThrough(frame / 4 + 1) | DBufferGraphics::kBehindLand);
    }
}

/// A shield shows while the other camp acts.
void BattleActor::paintShield(DBufferGraphics& canvas, DPoint at) const {
    // Stricter than draw, which shows a unit for any hidden value but 1: here it must be 0.
    if (actor->shieldPoints == 0 || actor->hidden != 0 || isOnActingSide(*actor)) return;
    // Eight pictures last five frames each: frame 23 gives 23 % 40 / 5 = 4.
    canvas.drawImage(effectFrame(shown_.frame % 40 / 5), at.x - 7, at.y - 7, DBufferGraphics::kKeyed);
}

// --- HP bar and preview

void BattleActor::paintUnnormalState(DBufferGraphics& canvas, DPoint at, bool aiming) {
    constexpr int64_t kBarLength = 40;
    const int preview = aiming ? preview_hp : 0;
    if (preview == 0 && history->settingFlags[SettingFlag::HpBars] == 0) return;
    if (!barPictures_) barPictures_ = BarPictures::shared();
    const BarPictures& pictures = *barPictures_;

    const int64_t fullHp = totalHp(*actor), hp = currentHp(*actor);
    int x = at.x + 4;
    const auto run = [&](const CanvasPicture& segment, int64_t points) {
        // The runs share x, so each starts where the one before ended. Of 100 HP, 63 points give a
        // length of 25, drawn as 13 steps of two pixels. The 64-bit points keep the product with
        // 40 from overflowing at large HP; zero or negative points draw nothing.
        const int64_t length = fullHp > 0 ? std::min(kBarLength * points / fullHp, kBarLength) : 0;
        for (int drawn = 0; drawn < length; drawn += 2, x += 2)
            canvas.drawImage(segment.get(), x, at.y, DBufferGraphics::kPlain);
    };
    const CanvasPicture& ofSide = actor->side == Sides::Own        ? pictures.own
                                  : actor->side == Sides::Friendly ? pictures.friendly
                                                                   : pictures.enemy;
    if (preview >= 0) {
        run(ofSide, hp);
        // Healing beyond full HP is cut: at 90 of 100 HP a preview of 30 adds only 10 points.
        run(pictures.healed, std::min<int64_t>(preview, fullHp - hp));
        return;
    }
    // A loss greater than the HP stops at 0: 30 HP with a preview of −50 leaves 0 and marks 30 as
    // lost.
    const int64_t left = std::max<int64_t>(hp + preview, 0);
    run(ofSide, left);
    run(pictures.lost, hp - left);
    if (actor->side != Sides::Enemy || AutoRun::auto_run) return;
    // Ten beats of 12 frames lower the mark by 0, 1, 2, 3, 4 and then 4, 3, 2, 1, 0 pixels, so it
    // does not jump when the count starts over.
    const int beat = normal_frame % 120 / 12;
    canvas.drawImage(pictures.attackMark.get(), at.x + 8, at.y + 8 + std::min(beat, 9 - beat),
                     DBufferGraphics::kPlain);
}

/// −1 hides it.
void BattleActor::showHitRate(int percent) {
    const BattleScreen* const screen = BattleScreen::current();
    // Done before the return, as a label from an earlier aim must vanish even when no screen is
    // open.
    if (rateLabel_) rateLabel_->setVisible(percent != -1);
    if (percent == -1 || !screen) return;
    if (!rateLabel_) {
        rateLabel_ = textAt({}, "", {.size = 12, .anchor = {1, 1}, .outline = engine::Color::black()});
        screen->nodeLayer->addChild(rateLabel_.get());
    }
    if (const std::string text = formatText("%d%%", percent); text != rateLabel_->text())
        rateLabel_->setText(text);
    const auto [left, top] = mapview::corner(standingCell(*actor));
    // The bar pictures may not be loaded yet, as when bars are off and a skill shows its rate with
    // a preview_hp of 0; the height then counts as 0.
    const int barHeight = barPictures_ && barPictures_->lost ? barPictures_->lost->height : 0;
    // 44 is the right end of the HP bar, its inset of 4 plus its length of 40.
    rateLabel_->setPosition(mapview::inScene({left + 44, top + barHeight}));
}
