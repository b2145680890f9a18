// The rewards of a choice box, six to a row, of which one is ticked.
#pragma once
#include <vector>

#include "engine/scene/Node.h"

class ListView;

struct SpecialBoxData {
    int goodsId = 0;
    int count = 0;  // that one box gives
};

/// A tap on a check box selects, one on a picture opens the details.
class SpecialBoxTableView : public engine::Node {
public:
    /// Its place is the middle of the screen.
    static SpecialBoxTableView* create(std::vector<SpecialBoxData> rewards);

    /// The first at the start; null without any.
    const SpecialBoxData* selected() const { return rewards_.empty() ? nullptr : &rewards_[selected_]; }

private:
    class SpecialBoxSprite;

    void select(size_t index);

    std::vector<SpecialBoxData> rewards_;
    size_t selected_ = 0;
    ListView* list_ = nullptr;
};
