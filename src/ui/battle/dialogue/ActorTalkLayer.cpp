/*
 * Plays a list of talks between two sides, one talk at a time. A touch turns the speaker's page,
 * and after the last page the next talk begins, which may change sides.
 */
#include "ui/battle/dialogue/ActorTalkLayer.h"

#include <algorithm>

ActorTalkLayer* ActorTalkLayer::create(const std::string& text) {
    return engine::makeInit<ActorTalkLayer>(text);
}

bool ActorTalkLayer::init(const std::string& text) {
    if (!VxLayer::init()) return false;
    talks_ = GenerateTalkList(text);
    // The first speaker of each side is there from the start.
    for (const bool onLeft : {true, false}) {
        side(onLeft).build(this, onLeft);
        // A side without talks finds nobody and stays empty.
        const auto first = std::ranges::find(talks_, onLeft, &ActorTalkInfo::onLeft);
        if (first != talks_.end()) side(onLeft).showSpeaker(first->speaker);
    }
    nextTalk();
    return true;
}

bool ActorTalkLayer::onTouchBegan(engine::Touch&) {
    // The next talk waits until turnPage finds no further page.
    if (!speaking_->turnPage()) nextTalk();
    return true;
}

void ActorTalkLayer::nextTalk() {
    if (talksBegun_ == talks_.size()) return removeFromParent();
    const ActorTalkInfo& talk = talks_[talksBegun_++];
    speaking_ = &side(talk.onLeft);
    speaking_->showSpeaker(talk.speaker);
    speaking_->say(talk.text);
    side(!talk.onLeft).listen();
}
