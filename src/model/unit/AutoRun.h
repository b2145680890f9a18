#pragma once

/// Who leads the acting side. The battle screen knows it as part of BattleControler.
struct AutoRun {
    /// 1 while the computer does. Its unit weighs its actions before it walks, the player's unit after.
    inline static int auto_run = 0;
};
