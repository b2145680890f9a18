// The buffs and abnormal states of a unit: the rows of the buff table that battles know by number.
#pragma once

/// For buffFlags, buffs, isBuff, updateActorBuff and the marks of an entry. By number.
struct States {
    enum : int {
        Stunned = 1,
        Asleep = 2,
        Silenced = 3,
        Exposed = 4,  // takes state4DamagePercent more
        Confused = 5,
        Rooted = 6,
        Burning = 20,
        Poisoned = 21,
        Regenerating = 30,
        // An ability and its lowering share one flag and one mark: above 0 raised, below 0 lowered.
        Power = 100,
        PowerDown = 101,
        Intelligence = 102,
        IntelligenceDown = 103,
        Defence = 104,
        DefenceDown = 105,
        Explosion = 106,
        ExplosionDown = 107,
        Fortune = 108,
        FortuneDown = 109,
        Speed = 110,
        SpeedDown = 111,
        Untouchable = 115,      // neither hurt nor healed
        HexAura = 500,          // exerts Auras::Hex
        WardAura = 501,         // exerts Auras::Ward
        Thorns = 502,           // reflects plain attacks, strengthens own skills
        DefensiveStance = 503,  // less power, more defence
        Linked = 504,           // its caster takes a share of its damage
        Brittle = 505,          // attacks hurt more, skills do less
        Enduring = 506,
        Charging = 508,
        Withered = 509,  // less maximum HP
        Frenzy = 510,
        Provoked = 511,
        Provoking = 512,
        Primed = 513,     // for Traits::PrimedStrike
        Fortified = 514,  // more maximum HP
        Inscrutable = 515,
        FrostArmour = 516,  // slows those who attack it
        Frozen = 517,
        Vigilant = 518,
        Risen = 519,  // after Traits::Comeback
        Purified = 520,
        Protecting = 521,
        MpGuard = 522,
        PowerBlessing = 523,
        IntelligenceBlessing = 524,
        Overdrive = 525,  // turns into Exhausted
        Exhausted = 526,
        Invisible = 527,
        Petrified = 528,
        MpBarrier = 529,
        Trance = 530,  // neither acts nor takes plain damage
        Rage = 531,
        Inspired = 532,
        Fortress = 533,     // doesn't move, takes less damage
        SoberTrance = 534,  // a Trance in which it still acts
        Bulwark = 535,
        Empowered = 536,
        Transformed = 1518,
        Marked = 1531,  // easier to hit
        Banished = 1533,
        Insight = 1534,  // strikes the lowest ability, defends with the highest
        Bloodlust = 1535,
    };
};

/// The state that stands for an Ability.
constexpr int abilityState(int ability) {
    return States::Power + 2 * ability;
}

/// The types of range effects, for getEnemyRangeEffect, GetRangeBuffEffect and their kin.
struct Auras {
    enum : int {
        Guard = 507,
        HpRegen = 957,
        MpRegen = 958,
        Mire = 959,  // every step costs more
        Hold = 960,
        Ward = 961,
        Hex = 962,
        MainAbility = 963,
        Engineer = 964,  // lets machines walk
        Ground = 966,    // the terrain serves them better
        MpOnHit = 967,
    };
};
