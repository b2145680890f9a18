// The goods of a pack, in a small grid that scrolls.
#pragma once
#include <map>

#include "engine/scene/Geometry.h"

class ListView;

/// Small tiles in the order of their goods ids; a tap opens the details. `view` lies in the parent.
ListView* goodsGrid(const std::map<int, int>& goods, const engine::Rect& view, int columns,
                    engine::Size tile = {66, 65});
