// The kinds of skills that work out their damage in a way of their own.
#include "battle/rules/effects/kinds/KindRule.h"
#include "data/ChessData.h"

namespace effects::kinds {
namespace {

void spareCaster(Cast& p) {
    if (p.onItself()) p.hp = 0;
}

void scaleAboveHundred(Cast& p, float percent, int64_t change) {
    // The percentage comes on top of the whole amount: 25 turns −80 into −100.
    p.hp = boundedWhole((percent + 100) * asFloat(change) / 100);
}

void splash(Cast& p) {
    scaleAboveHundred(p, p.propPer(), p.hp);
}

void borrowPercent(Cast& p) {
    constexpr int kLender = 101;
    // The caster's own level counts for the lender's percentage. Without that row the amount stays
    // as it is.
    if (const SkillAttr* lender = qmData->dic_skill.row(kLender))
        scaleAboveHundred(p, lender->getTotalSkillHurt(&p.actor, 3), p.hp);
}

void chargedStrike(Cast& p) {
    const int stage = p.actor.chargeStage;
    // At −100 and 20 percent, stages up to 1 give −120, stage 2 gives −180 and stage 3 gives −240.
    // A stage above 3 gets no percentage at all.
    if (stage == 2)
        p.hp = boundedWhole((p.propPer() + 100) * (p.hp * 1.5) / 100);
    else if (stage <= 3)
        scaleAboveHundred(p, p.propPer(), stage == 3 ? 2LL * p.hp : p.hp);
}

void fanFlames(Cast& p) {
    if (p.target.buffFlags[States::Burning]) p.hp = scaled(p.hp, 3, 2);
}

void shatterArmour(Cast& p) {
    constexpr int kShattered = 50;  // an item category
    const HistoryGoods& armour = p.target.equipSlots[1];
    if (!armour.isGoods() || armour.getItId() != kShattered) return;
    const int strength = armour.GetGoodsPower() + (armour.starLevel() > 0 ? armour.getStarAddVal(-1) : 0);
    // The stronger the armour, the harder the hit. At −100, with a flat 10, 50 percent and a
    // strength of 60, it becomes −100 − (10 + 30) = −140.
    p.hp = boundedWhole(asFloat(p.hp) - (p.propNum() + p.propPer() * asFloat(strength) / 100));
}

void explode(Cast& p) {
    // The amount found so far is dropped. With a flat 0, 150 percent and a power of 80 the damage
    // is −120.
    p.hp = boundedWhole(p.propNum() - p.propPer() * asFloat(p.actorAbility(Ability::Power)) / 100);
    if (p.actor.isHadSpecial(Traits::DeathCast))
        p.hp = shareOf(p.hp, p.actor.getSpecialMap(Traits::DeathCast)[1]);
}

void finishOff(Cast& p) {
    // The bonus applies only while the target's HP percentage is below the flat value; at exactly
    // that value there is none.
    if (p.propNum() > asFloat(hpPercentOf(p.target))) addPercentValue(p);
}

void strongCentre(Cast& p) {
    if (p.action.targetX == p.target.cell_x && p.action.targetY == p.target.cell_y)
        p.hp = raisedBy(p.hp, p.skill.propPer);
}

void powerStrike(Cast& p) {
    // Terrain scales the caster's power before it joins the damage. At −50, a power of 100 and
    // land of 110 give −160; a percentage of 20 and a skill power of 80 then take all 100 percent
    // of it.
    const int64_t change = int64_t{p.hp} - shareOf(p.actorAbility(Ability::Power), p.actorLand);
    p.hp = boundedWhole((p.propPer() + asFloat(p.skill.power)) * asFloat(change) / 100);
}

void intelligenceStrike(Cast& p) {
    p.hp = -shareOf(p.actorAbility(Ability::Intelligence), p.skill.power);
}

void flatDamage(Cast& p) {
    p.hp = -boundedWhole(p.hurtNum() + asFloat(p.skill.power));
}

void killWeaker(Cast& p) {
    // The maximum HP are compared, not the current ones, and a tie spares the target.
    if (totalHp(p.target) >= totalHp(p.actor)) return;
    p.entry.killOutright = true;
    p.hp = bounded(-int64_t{totalHp(p.target)});
}

void packStrike(Cast& p) {
    if (history->ownList.empty() || p.actor.side != Sides::Own) return;
    const int64_t pack =
        std::ranges::count_if(history->ownList, [](auto* unit) { return isPackMember(*unit); });
    // The division drops the remainder, so a power of 250 counts the intelligence twice. With 40
    // intelligence, three pack members and 10 damage for each, 30 + 80 = 110 is added.
    const int64_t own = int64_t{p.skill.power / 100} * p.actorAbility(Ability::Intelligence);
    p.hp = boundedSum(p.hp, -pack * p.skill.hurtNum - own);
}

void borrowMp(Cast& p) {
    p.hp = -boundedWhole(p.propPer() * asFloat(p.actorAbility(Ability::Intelligence)) / 100);
    noteKind(p);
}

void sacrifice(Cast& p) {
    if (p.target.side != Sides::Own || !isBeast(p.target)) return refuse(p);
    // Ten more than the target has left, so 90 HP give −100. The same number is noted as counter
    // damage.
    p.entry.notes.counterDamage = p.hp = bounded(-10LL - currentHp(p.target));
    noteKind(p);
}

// Rows stand in ascending order of kind, and the assertion below stops the build otherwise. Kinds
// with the same arithmetic share a function.
constexpr KindRule kDamageRules[] = {
    {Kind::FanFlames, fanFlames},         {Kind::SpareCaster, spareCaster},
    {Kind::ShatterArmour, shatterArmour}, {Kind::Explode, explode},
    {Kind::FinishOff, finishOff},         {Kind::Cleave, spareCaster},
    {Kind::StrongCentre, strongCentre},   {Kind::ChargedStrike, chargedStrike},
    {Kind::PowerStrike, powerStrike},     {Kind::Splash, splash},
    {Kind::FlatAilment, flatDamage},      {Kind::BorrowedAilment, borrowPercent},
    {Kind::KillWeaker, killWeaker},       {Kind::PackStrike, packStrike},
    {Kind::BorrowMp, borrowMp},           {Kind::IntelligenceStrike, intelligenceStrike},
    {Kind::Sacrifice, sacrifice},
};
static_assert(std::ranges::is_sorted(kDamageRules, {}, &KindRule::kind));

}  // namespace

KindRules damageRules() {
    return kDamageRules;
}

}  // namespace effects::kinds
