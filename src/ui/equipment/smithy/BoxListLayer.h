// The smithy's page of nine boxes.
#pragma once
#include <array>
#include <vector>

#include "app/nodes/VxLayer.h"
#include "ui/equipment/BoxSprite.h"

/// The position is its middle. The owner hears updateShow(the tapped record's Index).
class BoxListLayer : public VxLayer {
public:
    static constexpr int kBoxes = 9;

    static BoxListLayer* create(EventDelegate* owner);
    BoxListLayer() : VxLayer(false) {}

    /// The boxes beyond the records are empty.
    void updateAll(const std::vector<boxModel>& records);
    void updateShow(int index, int kind) override;

private:
    DelegateRef owner_;
    std::array<BoxSprite*, kBoxes> boxes_{};
};
