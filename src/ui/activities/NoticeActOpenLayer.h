// Tells that something has opened. Each touch shows the next notice; the last leads to the first one's
// screen.
#pragma once
#include <vector>

#include "app/nodes/VxLayer.h"

struct NoticeActOpen;

class NoticeActOpenLayer : public VxLayer {
public:
    /// Ids without a notice are left out; with none left nothing opens.
    static void open(const std::vector<int>& ids);
    bool init(std::vector<const NoticeActOpen*> notices);

    void onTouchEnded(engine::Touch&) override;

private:
    using VxLayer::init;
    void showNextNotice();

    std::vector<const NoticeActOpen*> notices_;
    size_t next_ = 0;
    engine::Node* panel_ = nullptr;
};
