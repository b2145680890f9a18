/*
 * Compares the gains displayed over enemies with the blow that a tap on them would strike, before
 * and after walking to the cell it is struck from. openField deploys a battle and gives each unit
 * a figure, checkBlowsOf notes what is shown for each enemy within reach, and walk then moves the
 * unit for real. The numbers have to stay the same throughout.
 */
#include "SampleField.h"
#include "battle/flow/BattleControler.h"
#include "battle/rules/Aims.h"
#include "battle/screen/BattleActor.h"
#include "model/unit/Traits.h"

namespace {

class ShownGains : public SampleField {
protected:
    using Numbers = std::pair<int, int>;  // HP and percent

    // Runs before the controler and its figures are destroyed, and before the base class clears
    // the global tables.
    ~ShownGains() override { BattleActor::resetShared(); }

    void openField(uint32_t seed) {
        deploy(seed, 4, 4);
        // The fixture's constructor turned this on, so it has to be switched off again after it.
        AutoRun::auto_run = 0;
        state.actionSide = Sides::Own;
        controler.emplace(nullptr).onInit();
        // Figures are made only after deploy, since each one is tied to a unit of the new battle.
        for (HistoryActor* unit : units()) controler->actors.push_back(std::make_unique<BattleActor>(unit));
    }
    Numbers shownOver(const HistoryActor& unit) const {
        const BattleActor& figure = *BattleControler::getBattleActor(unit.actorId);
        return {figure.preview_hp, figure.preview_rate};
    }
    void walk(HistoryActor& unit, int path) {
        MoveList::move_index = path;
        BattleActor& figure = *BattleControler::getBattleActor(unit.actorId);
        figure.setState(Pose::Walking, 0);
        while (unit.anim_state == Pose::Walking) figure.advance();
        // A failed assertion leaves only this method; the caller goes on, and the seed loop stops
        // later through HasFailure.
        ASSERT_EQ(standingCell(unit), MoveList::movePath(path)->end());
    }
    /// Answers the enemies that it can strike.
    int checkBlowsOf(HistoryActor& unit) {
        struct Offer {
            HistoryActor* enemy;
            int path;
            Numbers shown;
        };
        // All offers are collected before the first walk, because walking and listing attacks
        // change what the figures show.
        std::vector<Offer> offers;
        state.curActor = &unit;
        controler->ShowMoveRegion();
        for (HistoryActor* enemy : state.enemyList)
            if (const ActionGain* blow = controler->getActionGain(enemy->cell_x, enemy->cell_y)) {
                const Preview& told = blow->targets.at(0).preview;
                EXPECT_EQ(shownOver(*enemy), Numbers(told.hp, told.rate)) << enemy->actorId;
                offers.push_back({enemy, blow->moveIndex, shownOver(*enemy)});
            }
        for (const auto& [enemy, path, shown] : offers) {
            const HistoryActor before = unit;
            walk(unit, path);
            controler->listAttacks();
            EXPECT_EQ(shownOver(*enemy), shown) << enemy->actorId << " after walking to path " << path;
            // Puts the unit back on its starting cell, from which the next path has to begin.
            unit = before;
        }
        return static_cast<int>(offers.size());
    }

    std::optional<BattleControler> controler;
};

TEST_F(ShownGains, AreThoseOfTheBlowThatATapStrikesAndStayAfterWalkingToItsCell) {
    // Traits whose effect can depend on where the units stand, which is where a preview made
    // before the walk could go wrong.
    constexpr int kGoingByPlace[] = {
        Traits::Backstab,      Traits::DistanceDamage,      Traits::Momentum,
        Traits::SteadyAim,     Traits::TiringApproach,      Traits::FacingBonus,
        Traits::StrengthApart, Traits::IsolatedTargetBonus, Traits::StrengthAmongMany};
    int blows = 0;
    for (uint32_t seed = 0; seed < 120 && !HasFailure(); ++seed) {
        openField(seed);
        // Even seeds test the units with just what deploy gave them.
        if (seed % 2 == 1)
            for (HistoryActor* unit : units()) {
                grantTrait(*unit, pickOf(kGoingByPlace), {0, 20, 40});
                grantTrait(*unit, pickOf(kGoingByPlace), {30, 10, 20});
            }
        for (HistoryActor* unit : state.ownList) {
            SCOPED_TRACE("seed " + std::to_string(seed) + ", unit " + std::to_string(unit->actorId));
            blows += checkBlowsOf(*unit);
        }
    }
    EXPECT_GT(blows, 500);
}

}  // namespace
