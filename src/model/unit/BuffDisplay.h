// The buff icon and the buff animation shown over a unit.
#pragma once
#include <memory>

/// Nobody else holds them: a copied unit starts without any, a destroyed one takes them off the map.
class BuffDisplay {
public:
    struct Nodes;

    BuffDisplay() = default;
    BuffDisplay(const BuffDisplay&) {}
    BuffDisplay(BuffDisplay&&) = default;
    BuffDisplay& operator=(const BuffDisplay&) {
        nodes.reset();
        return *this;
    }
    BuffDisplay& operator=(BuffDisplay&&) = default;

    std::shared_ptr<Nodes> nodes;  // null until a buff was shown; its end removes the nodes from their layer
};
