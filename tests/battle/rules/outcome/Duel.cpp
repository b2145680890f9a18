/*
 * Sets up the small battle behind the outcome tests and turns its result into one line of text.
 * The constructor leaves a plain attack ready; helpers such as cast and heal reshape it before it
 * is resolved. Then expectOutcomes resolves each case in its own duel and compares text, extra
 * conditions and leftovers.
 */
#include "Duel.h"

#include "base/Format.h"

Duel::Duel() {
    enlist(0, 0, 2, 3);
    enlist(21, 2, 3, 2);
    for (HistoryActor* unit : {&hero, &comrade, &ally, &foe, &archer}) {
        setFullHp(*unit, 100);
        unit->setActorIdAttribute("BASE_MP", 20);
        setMp(*unit, 20);
    }
    for (const int type : {Traits::JobResistance, Traits::SkillResistance, Traits::StateBonus,
                           Traits::PiercesJobs, Traits::Barrier, Traits::OwnHpAsDamage})
        tables.net_seid_add.put(type, {type, 4, 1, kEvery, 2});
    // Skill index 6, which cast uses, needs a row here.
    for (int i = 0; i < 100; ++i) tables.dic_skill.add({});
    state.curActor = ai.actor = &hero;
    ai.mostGain = ActionGain{.fromX = 2, .fromY = 3, .targetX = 2, .targetY = 2};
    // Needs mostGain to be set, as the entry goes into it.
    addEntry(foe, -40);
    // Dice keeps the script outside the duel, so answers left by an earlier one are dropped here.
    rolls({});
}

ActionSingleGain& Duel::addEntry(HistoryActor& unit, int hpChange) {
    action().targets.push_back({.actor = &unit, .hpChange = hpChange, .hitRate = 100});
    return action().targets.back();
}

void Duel::cast(int kind, int type) {
    skill.skillIndex = 6;
    skill.seid = kind;
    skill.type = type;
    skill.power = 30;
    action().skill = &skill;
}

void Duel::heal(int amount) {
    cast(SkillKinds::Heal);
    entry().actor = &comrade;
    entry().hpChange = amount;
    setHp(comrade, 50);
}

void Duel::useItem(int hpChange) {
    // Only a positive amount moves the target to the wounded comrade. This must come first,
    // because it also sets the skill that is cleared below.
    if (hpChange > 0) heal(hpChange);
    entry().hpChange = hpChange;
    action().skill = nullptr;
    action().goods = &item;
}

void Duel::setFullHp(HistoryActor& unit, int hp) {
    unit.setActorIdAttribute("BASE_HP", hp);
    setHp(unit, hp);
}

std::string Duel::nameOf(const HistoryActor* unit) const {
    const std::map<const HistoryActor*, const char*> names = {{&hero, "hero"},     {&comrade, "comrade"},
                                                              {&ally, "ally"},     {&foe, "foe"},
                                                              {&archer, "archer"}, {nullptr, "nobody"}};
    // Throws for a unit that isn't one of the five.
    return names.at(unit);
}

std::string Duel::outcome() const {
    const auto changes = [](int hp, int mp) {
        // No HP change prints as 0, while no MP change prints nothing.
        return (hp ? formatText(" %+d", hp) : " 0") + (mp ? formatText(" mp%+d", mp) : "");
    };
    std::string text;
    for (const ActionSingleGain& gain : ai.mostGain->targets) {
        text += (text.empty() ? "" : ", ") + nameOf(gain.actor);
        if (gain.guardUnit) text += ">" + nameOf(gain.guardUnit);
        // A resolved entry has a rate of exactly 0 or 100, so anything else is exposed as
        // unrolled.
        if (gain.hitRate != 100) text += gain.hitRate == 0 ? " miss" : " unrolled";
        text += changes(gain.hpChange, gain.mpChange);
        for (int id = 1; id <= States::Bloodlust; ++id) {
            // Odd ids in this range are left out of the text, so a case that cares about them has
            // to look in holds.
            const bool lowering = id > States::Power && id <= States::SpeedDown && id % 2 == 1;
            if (gain.marks[id] != 0 && !lowering)
                text += formatText(" [%d%c]", id, gain.marks[id] < 0 ? '-' : '+');
        }
    }
    if (ai.mostGain->actorHpChange != 0 || ai.mostGain->actorMpChange != 0)
        text += " | self" + changes(ai.mostGain->actorHpChange, ai.mostGain->actorMpChange);
    return text;
}

void expectOutcomes(std::initializer_list<OutcomeCase> cases) {
    for (const OutcomeCase& given : cases) {
        SCOPED_TRACE(given.name);
        Duel duel;
        given.prepare(duel);
        duel.ai.GenerateRealGain();
        EXPECT_EQ(duel.outcome(), given.outcome);
        EXPECT_TRUE(!given.holds || given.holds(duel));
        EXPECT_EQ(Dice::scriptedLeft(), 0);
        // Resolving must reset both kinds, including one that the case has set itself.
        EXPECT_EQ(duel.ai.actionKind | duel.ai.skillKind, 0);
    }
}
