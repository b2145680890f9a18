// Heroes and units that the rules know by their record, which counts from 0.
#pragma once

struct HeroRange {
    int first, last;
    constexpr bool contains(int heroIndex) const { return heroIndex >= first && heroIndex <= last; }
};

/// Records that line-ups of other players are copied to: their heroes, and the places in a scene file that
/// such a line-up replaces.
inline constexpr HeroRange kLentRecords{460, 478}, kLineUpPlaces{479, 498};

/// Has two stances, each with its own look and skills, and calls shadows that fall with it.
inline constexpr int kShapeChanger = 17;
inline constexpr HeroRange kShadows{799, 802};

/// The machines of a builder fall with it. The two parts make the great one, which comes apart again.
inline constexpr HeroRange kMachines{900, 903};
inline constexpr int kSpecialSummon = 900, kFirstPart = 901, kSecondPart = 902, kGreatMachine = 903;
