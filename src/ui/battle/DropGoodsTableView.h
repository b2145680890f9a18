// A strip of the goods that a war can drop. A tap shows what one is.
#pragma once
#include <vector>

#include "app/nodes/VxLayer.h"

struct DropData {
    int goodsId = 0, count = 0;
};

class DropGoodsTableView : public VxLayer {
public:
    static constexpr engine::Size kSize{530, 106};

    DropGoodsTableView() : VxLayer(false) {}
    /// The strip's lower left corner is the layer's.
    static DropGoodsTableView* create(std::vector<DropData> drops);
    bool init(std::vector<DropData> drops);

private:
    using VxLayer::init;

    std::vector<DropData> drops_;
};
