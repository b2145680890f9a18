#pragma once

/// Whose page is shown. Only an own hero can be changed there.
enum class HeroPageMode {
    Own,
    Battle,  // a unit with its side and states
    Listed,  // one of the opener's list
};
