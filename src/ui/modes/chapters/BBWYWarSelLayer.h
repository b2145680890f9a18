// The wars of a chapter's stage, one at a time. They are fought in order.
#pragma once
#include <map>
#include <vector>

#include "app/nodes/VxLayer.h"

class Button;
struct NetWarInfo;

class BBWYWarSelLayer : public VxLayer {
public:
    /// War id → whether it is cleared. Null without any war. The deployment reports to the opener.
    static BBWYWarSelLayer* create(const std::map<int, bool>& wars, EventDelegate* opener);
    bool init(const std::map<int, bool>& wars, EventDelegate* opener);

private:
    struct War {
        const NetWarInfo* row;
        bool cleared;
    };

    using VxLayer::init;
    void showWar(size_t index);

    std::vector<War> wars_;
    size_t shown_ = 0;
    DelegateRef opener_;
    engine::Node* page_ = nullptr;
    Button* fight_ = nullptr;
};
