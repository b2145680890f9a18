// The notice board of the game server.
#pragma once
#include "app/VxLayer.h"

class ScrollBarSprite;
struct NetNoticeInfo;

/// Shows the notice that the table store holds when it is opened: one text, or entries with a title each.
class NetNoticelayer : public VxLayer {
public:
    static NetNoticelayer* create();
    bool init() override;

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch&) override { dragging_ = false; }
    void onTouchCancelled(engine::Touch&) override { dragging_ = false; }

private:
    /// Returns the height of the text.
    float addText(const NetNoticeInfo& notice);
    void callBackClose() { removeFromParent(); }

    engine::Node *view_ = nullptr, *text_ = nullptr;
    ScrollBarSprite* bar_ = nullptr;
    float scrolled_ = 0, limit_ = 0;  // up to the limit, where the end of the text shows
    bool dragging_ = false;
};
