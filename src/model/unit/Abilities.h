// The index orders in which abilities are numbered. Each table and each rule has its own.
#pragma once
#include <array>

#include "model/unit/Attributes.h"

/// The order of units, growth and practice.
struct Ability {
    enum : int { Power, Intelligence, Defence, Explosion, Fortune, Speed, Hp, Mp, Count, BaseMp = Count };
};

/// The order of an item's strengthening amounts.
struct StrengthAbility {
    enum : int { Power, Defence, Intelligence, Explosion, Fortune, Speed, Count };
};

/// The order of elite and game-state bonuses.
struct EliteAbility {
    enum : int { Hp, Mp, Power, Defence, Intelligence, Explosion, Fortune, Count };
};

/// The order of enchant bonuses.
struct EnchantAbility {
    enum : int { Hp, Mp, Power, Intelligence, Defence, Explosion, Fortune, Speed, Count };
};

/// The kinds by which the traits of growth name an ability.
struct GrowthKind {
    enum : int { Hp = 1, Mp, Power, Intelligence, Defence, Explosion, Fortune };
};

/// What trait parameters name: abilities from 951 in the order of Ability, states from 931.
struct TraitTarget {
    enum : int {
        FirstState = 931,
        LastState = 936,
        AllStates = 939,
        Power = 951,
        Intelligence,
        Defence,
        Explosion,
        Fortune,
        Speed,
        Hp,
        Mp,
        AllAbilities
    };
};

/// Whether a parameter names an ability, alone or with all others.
constexpr bool namesAbility(int parameter, int ability) {
    return parameter == TraitTarget::Power + ability || parameter == TraitTarget::AllAbilities;
}
/// The same for a state from TraitTarget::FirstState.
constexpr bool namesState(int parameter, int state) {
    return parameter == state || parameter == TraitTarget::AllStates;
}

struct AbilityKeys {
    AttributeKey base, goods, current;
};

/// The attributes of each ability, by Ability.
inline constexpr std::array<AbilityKeys, Ability::Count> kAbilityKeys = {{
    {"BASE_POWER", "GOODS_ADD_POWER", "CUR_POWER"},
    {"BASE_INTELLEGENCE", "GOODS_ADD_INTELLEGENCE", "CUR_INTELLEGENCE"},
    {"BASE_DEFENCE", "GOODS_ADD_DEFENCE", "CUR_DEFENCE"},
    {"BASE_EXPLOSION", "GOODS_ADD_EXPLOSION", "CUR_EXPLOSION"},
    {"BASE_FORTUNE", "GOODS_ADD_FORTUNE", "CUR_FORTUNE"},
    {"BASE_SPEED", "GOODS_ADD_SPEED", "CUR_SPEED"},
    {"BASE_HP", "GOODS_ADD_HP", "CUR_HP"},
    {"BASE_MP", "GOODS_ADD_MP", "CUR_MP"},
}};
