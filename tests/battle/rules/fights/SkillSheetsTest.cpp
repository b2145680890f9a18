/*
 * Compares the area diagrams of the sample's skills with what the search really allows on open
 * ground. Diagram reads lit tiles from a picture, and SkillSheets tries the same cells one by one
 * with units placed on them. Both answers become boards of letters centred on the same cell, so a
 * failure shows the two shapes side by side.
 */
#include "SampleField.h"
#include "battle/rules/Aims.h"
#include "engine/draw/Image.h"
#include "model/unit/MoveList.h"
#include "support/Paths.h"

namespace {

/// A diagram of the sample: five tiles across or more, all of them lit for the whole map.
class Diagram {
public:
    // Rows count from 0 but the pictures from 1, so row 0 loads 1.png.
    Diagram(const char* folder, int row)
        : picture_(*engine::Image::load(sampleDirectory() + "/game/img/" + folder + "/" +
                                        std::to_string(row + 1) + ".png")) {
        constexpr int kInFirstRow = 5, kGap = 195;
        // Counts the tiles by their left edges, where a pixel above the limit follows one that
        // isn't.
        for (int x = 1; x < picture_.width; ++x)
            across_ += opacity(x, kInFirstRow) > kGap && opacity(x - 1, kInFirstRow) <= kGap;
        // With five tiles across, half is 2 and the cells from -2 to 2 are looked at. A single
        // dark one means that the picture is to be taken literally.
        const int half = across_ / 2;
        for (int y = -half; y <= half; ++y)
            for (int x = -half; x <= half; ++x) showsAll_ &= isLit({x, y});
    }
    bool shows(DPoint cell) const {
        // The bounds are tested before isLit, which would otherwise look up pixels outside the
        // picture.
        return showsAll_ || (std::max(std::abs(cell.x), std::abs(cell.y)) <= across_ / 2 && isLit(cell));
    }

private:
    int opacity(int x, int y) const {
        // Four bytes make a pixel, and the fourth is its opacity.
        return picture_.pixels[static_cast<size_t>(4 * (y * picture_.width + x) + 3)];
    }
    /// The disc in the middle counts as lit.
    bool isLit(DPoint cell) const {
        constexpr int kFrame = 6, kDark = 230;
        const auto pixel = [&](int steps) {
            // In a picture 206 wide with five tiles, a step is 200 / 5 = 40 pixels, so two cells
            // left of the middle is 103 - 80 = 23. The width serves for rows too, so pictures have
            // to be square.
            return picture_.width / 2 + steps * (picture_.width - kFrame) / across_;
        };
        return opacity(pixel(cell.x), pixel(cell.y)) > kDark;
    }

    engine::Image picture_;
    int across_ = 0;
    bool showsAll_ = true;
};

/// What the sheet of a skill draws, beside what the skill does on open ground.
class SkillSheets : public SampleField {
protected:
    static constexpr int kField = 25;
    static constexpr DPoint kCaster{kField / 2, kField / 2};

    void SetUp() override {
        deploy(0, 3, 0);
        state.mapWidth = state.mapHeight = kField;
        state.mapGrid.assign(kField * kField, 0);
        // Traits could widen or block a skill, and only its own shape is wanted here.
        for (HistoryActor* unit : units()) unit->specials.clear();
        ai->actor = state.ownList[0];
        place(*ai->actor, kCaster);
        ai->GenerateMoveList(ai->actor);
    }
    static void place(HistoryActor& unit, DPoint cell) {
        unit.cell_x = static_cast<uint16_t>(cell.x);
        unit.cell_y = static_cast<uint16_t>(cell.y);
    }
    void sendAllAway() const {
        // Column 0 lies outside the boards, which span columns 7 to 17 around the caster's 12.
        int row = 0;
        for (HistoryActor* unit : units())
            if (unit != ai->actor) place(*unit, {0, row++});
    }
    /// Two units that the skill is for.
    std::array<HistoryActor*, 2> targetsOf(const SkillAttr& skill) const {
        if (skill.object == SkillTargets::Opponents) return {state.enemyList[0], state.enemyList[1]};
        // The caster is the first own unit, so the allies are the second one and the friend;
        // deploying three a side provides both.
        return {state.ownList[1], state.friendList[0]};
    }
    static bool touches(const ActionGain& action, const HistoryActor* unit) {
        return std::ranges::count(action.targets, unit, &ActionSingleGain::actor) > 0;
    }

    // Being listed with this aim isn't enough: the cast must also hit the unit standing there.
    bool canBeAimedAt(SkillAttr& skill, DPoint cell) {
        sendAllAway();
        place(*targetsOf(skill)[0], cell);
        ai->GenerateSkillGainList(&skill, 0);
        return std::ranges::any_of(ai->gainList, [&](const ActionGain& cast) {
            return DPoint{cast.targetX, cast.targetY} == cell && touches(cast, targetsOf(skill)[0]);
        });
    }
    /// Whether a cast at a unit hits another one as well. What strikes all around is aimed at the caster.
    bool hitsBesides(SkillAttr& skill, DPoint aim, DPoint cell) {
        const auto [aimedAt, other] = targetsOf(skill);
        sendAllAway();
        if (aim != kCaster) place(*aimedAt, aim);
        if (cell != aim) place(*other, cell);
        const ActionGain cast = ai->GetSkillGain(&skill, kCaster.x, kCaster.y, aim.x, aim.y);
        // With the aim on the caster nobody stands there to be hit, so the first half is waived.
        // On the aimed cell itself there is no second unit, and the hit on the first decides.
        return (aim == kCaster || touches(cast, aimedAt)) && (cell == aim || touches(cast, other));
    }
    /// As far up as it can be aimed.
    DPoint furthestAim(const SkillAttr& skill) const {
        // Stays on the caster when the range is empty or has nothing straight up. Offsets of -1
        // and -2 in its column give row 12 - 2 = 10.
        DPoint aim = kCaster;
        if (const RangeRow& range = *rangeOf(skill, *ai->actor); range.count > 0)
            for (const auto& [x, y] : range.offsets)
                if (x == 0) aim.y = std::min(aim.y, kCaster.y + y);
        return aim;
    }
    /// A letter for each cell around the middle; the caster's own is left out.
    template <class Answer>
    static std::string board(DPoint middle, Answer isHit) {
        constexpr int kReach = 5;
        std::string text;
        for (int y = -kReach; y <= kReach; ++y, text += '\n')
            for (int x = -kReach; x <= kReach; ++x) {
                const DPoint cell{middle.x + x, middle.y + y};
                // The caster's cell is marked before the answer is asked for, so no unit is placed
                // on top of it.
                text += cell == kCaster ? '@' : isHit(cell) ? '#' : '.';
            }
        return text;
    }
    static std::string drawn(const Diagram& diagram, DPoint middle) {
        return board(middle, [&](DPoint cell) {
            return diagram.shows({cell.x - middle.x, cell.y - middle.y});
        });
    }
};

TEST_F(SkillSheets, DrawWhereASkillCanBeAimedAndWhatItHits) {
    int compared = 0;
    for (SkillAttr& skill : tables.dic_skill) {
        if (skill.object != SkillTargets::Opponents && skill.object != SkillTargets::Allies) continue;
        const DPoint aim = furthestAim(skill);
        EXPECT_EQ(drawn({"HitArea", skill.getSkillAtkId()}, kCaster),
                  board(kCaster, [&](DPoint cell) { return canBeAimedAt(skill, cell); }))
            << skill.name;
        // The effect is drawn around the aim, so this board is centred there and not on the
        // caster.
        EXPECT_EQ(drawn({"EffectArea", skill.getSkillEffectId()}, aim),
                  board(aim, [&](DPoint cell) { return hitsBesides(skill, aim, cell); }))
            << skill.name;
        ++compared;
    }
    EXPECT_GT(compared, 100);
}

}  // namespace
