// A story's dialogue: speakers stand left and right, and each touch brings three more lines.
#pragma once
#include <string>
#include <vector>

#include "app/nodes/VxLayer.h"
#include "ui/battle/dialogue/ActorTalkElem.h"
#include "ui/battle/dialogue/ActorTalkInfo.h"

class ActorTalkLayer : public VxLayer {
public:
    ActorTalkLayer() { setCover(engine::TouchListener::Cover::Page); }
    static ActorTalkLayer* create(const std::string& text);
    using VxLayer::init;
    bool init(const std::string& text);

    bool onTouchBegan(engine::Touch&) override;

private:
    ActorTalkElem& side(bool onLeft) { return onLeft ? left_ : right_; }
    /// After the last one the box removes itself.
    void nextTalk();

    std::vector<ActorTalkInfo> talks_;
    size_t talksBegun_ = 0;
    ActorTalkElem left_, right_;
    ActorTalkElem* speaking_ = nullptr;
};
