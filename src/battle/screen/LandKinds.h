// The terrains that hide a unit's feet or change the sound of its steps.
#pragma once

struct LandKinds {
    enum : int { Plain = 0, Grass = 1, Forest = 2, Snow = 7, Ford = 9, Marsh = 10, River = 13 };
};
