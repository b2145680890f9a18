// Tells what a donation has added. Any touch closes it.
#pragma once
#include <array>
#include <utility>

#include "app/nodes/VxLayer.h"

struct NetGensBuild;

/// The key of a heading, and how much a kind of donation adds to it.
std::array<std::pair<const char*, int>, 3> yieldsOf(const NetGensBuild& kind);

class ClanGrantLayer : public VxLayer {
public:
    static ClanGrantLayer* create(const NetGensBuild& kind);

    void onTouchEnded(engine::Touch&) override;
};
