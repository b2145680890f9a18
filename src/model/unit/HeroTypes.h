// Two heroes can share one place on the field.
#pragma once

/// A pair's main hero stands there in its side's turn, its mirror unit in the other's.
struct HeroTypes {
    enum : int { Single, Main, Mirror };
};
