/*
 * Checks where a predicted blow of 40 ends up when the target doesn't bear it alone: in its MP, on
 * a linked unit, on a neighbour or on a protector. Each row bends a fresh duel, lets it resolve
 * and compares the text of all entries. Losses moved to another unit show up as entries appended
 * behind the predicted ones.
 */
#include "Duel.h"

namespace {

// The bond is kept on both sides, by id, and the state sits on the protector. The archer's 100 HP
// clear the limit of 60.
void protect(HistoryActor& protector, HistoryActor& unit) {
    Duel::putOn(protector, States::Protecting);
    protector.protectedId = unit.actorId;
    protector.protectLimit = 60;
    unit.protectorId = protector.actorId;
}

void linkFoeToArcher(Duel& d) {
    d.putOn(d.foe, States::Linked, 30);
    // The caster is stored as actor id plus one, so the archer, 21, becomes 22.
    d.foe.buffs[States::Linked].casterId = d.archer.actorId + 1;
}

}  // namespace

TEST(Diversions, IntoMp) {
    expectOutcomes({
        {"MP take the blow", [](Duel& d) { d.foe.mpTakesDamage = 1; }, "foe 0 mp-20"},
        {"a shield of MP", [](Duel& d) { d.foe.mpShieldRatio = 400; }, "foe 0 mp-10"},
        {"the last MP stop it all",
         [](Duel& d) {
             // At 50 percent the blow would cost 80 MP. The last 10 are spent and still stop all
             // of it.
             d.foe.mpShieldRatio = 50;
             d.setMp(d.foe, 10);
         },
         "foe 0 mp-10"},
        {"a guard that holds",
         [](Duel& d) {
             d.putOn(d.foe, States::MpGuard);
             // 40 / 2.5 = 16 MP.
             d.foe.mpGuardRatio = 2.5f;
         },
         "foe 0 mp-16"},
        {"a guard that runs dry",
         [](Duel& d) {
             d.putOn(d.foe, States::MpGuard);
             // 10 MP at 2 HP each stop 20, and the other 20 reach the HP.
             d.foe.mpGuardRatio = 2;
             d.setMp(d.foe, 10);
         },
         "foe -20 mp-10"},
        {"no guard under cover",
         [](Duel& d) {
             d.putOn(d.foe, States::MpGuard);
             d.foe.mpGuardRatio = 2;
             d.entry().guardUnit = &d.archer;
         },
         "foe>archer -40"},
        {"a barrier that runs dry",
         [](Duel& d) {
             d.putOn(d.foe, States::MpBarrier);
             // 5 MP at 3 HP each stop 15 of 40.
             d.give(d.foe, Traits::MpBarrier, {3});
             d.setMp(d.foe, 5);
         },
         "foe -25 mp-5"},
        {"a barrier without a ratio",
         [](Duel& d) {
             d.putOn(d.foe, States::MpBarrier);
             // A ratio of 0 costs no MP and still lets nothing through.
             d.give(d.foe, Traits::MpBarrier, {0});
         },
         "foe 0"},
    });
}

TEST(Diversions, ToOtherUnits) {
    expectOutcomes({
        {"a link, whose resistance isn't pierced",
         [](Duel& d) {
             linkFoeToArcher(d);
             // The link takes 30 percent of 40, which is 12, and the archer's resistance halves it
             // to 6 despite the hero's piercing.
             d.give(d.archer, Traits::JobResistance, {Duel::kEvery, 50});
             d.give(d.hero, Traits::PiercesJobs, {2, 100});
         },
         "foe -28, archer -6"},
        {"a link's share is reduced and capped",
         [](Duel& d) {
             linkFoeToArcher(d);
             d.give(d.archer, Traits::DamageReduction, {50});
             // The share of 12 is reduced to 6 first, then cut to the 4 HP left.
             d.setHp(d.archer, 4);
         },
         "foe -28, archer -4"},
        {"a link to a unit that is gone",
         [](Duel& d) {
             linkFoeToArcher(d);
             d.archer.hidden = 1;
         },
         "foe -40"},
        {"a link of a miss",
         [](Duel& d) {
             linkFoeToArcher(d);
             d.entry().hitRate = 0;
         },
         "foe miss 0"},
        {"the weakest opponent in reach",
         [](Duel& d) {
             // A quarter of 40 goes to the comrade beside the foe. The hero stands just as near
             // but is passed over as the attacker.
             d.foe.divertPercent = 25;
             d.enlist(1, 0, 1, 2);
         },
         "foe -30, comrade -10"},
        {"nobody in reach but the attacker", [](Duel& d) { d.foe.divertPercent = 25; }, "foe -40"},
        {"a protector takes what is predicted for it",
         [](Duel& d) {
             protect(d.archer, d.foe);
             d.hero.equipSlots[0].setGoods(Duel::kSword);
             // The protector's loss is worked out anew for it, hence 33 and not the 40 predicted
             // for the foe.
             d.hero.fixedAttackDamage = 33;
         },
         "foe 0, archer -33"},
        {"the attacker drains only once for it",
         [](Duel& d) {
             protect(d.archer, d.foe);
             d.give(d.hero, Traits::LifeSteal, {50});
             d.setHp(d.hero, 10);
             // Half of 33 would add 16, but the 20 already gained stay as they are.
             d.action().actorHpChange = 20;
             d.hero.equipSlots[0].setGoods(Duel::kSword);
             d.hero.fixedAttackDamage = 33;
         },
         "foe 0, archer -33 | self +20"},
        {"a worn protector gives up",
         [](Duel& d) {
             protect(d.archer, d.foe);
             // 40 HP are below the limit of 60, so the bond is undone on both sides.
             d.setHp(d.archer, 40);
         },
         "foe -40", [](Duel& d) { return d.foe.protectorId == -1 && !d.archer.isBuff(States::Protecting); }},
        {"a blow isn't passed back",
         [](Duel& d) {
             protect(d.archer, d.foe);
             protect(d.foe, d.archer);
             d.hero.equipSlots[0].setGoods(Duel::kSword);
             d.hero.fixedAttackDamage = 33;
             // Each predicted entry is passed on once. The two appended ones stay where they are,
             // or the blow would go back and forth forever.
             d.addEntry(d.archer, -5);
         },
         "foe 0, archer 0, archer -33, foe -33"},
    });
}
