// Dialogue in a battle, page by page. The battle waits while it shows.
#pragma once
#include <deque>
#include <string>

#include "app/nodes/VxLayer.h"
#include "battle/story/ActorTalkCell.h"

class TalkLayer : public VxLayer {
public:
    TalkLayer() { setCover(engine::TouchListener::Cover::Page); }
    static TalkLayer* create();
    bool init() override;

    /// A text with "&name" lines for its speakers. None of it shows when one of them isn't in the battle.
    void updateLayer(const std::string& text);
    /// One unit's words.
    void updateLayer(const std::string& text, int speakerId);
    /// The next page or speaker; after the last the layer hides.
    void showNextLabel();

    /// A tap turns one page, a finger that rests one after the other.
    bool onTouchBegan(engine::Touch&) override;
    void onTouchEnded(engine::Touch&) override;
    void onTouchCancelled(engine::Touch&) override;

private:
    void begin(std::deque<TalkLabel> labels);
    void showNextSpeaker();

    ActorTalkCell* cell_ = nullptr;
    std::deque<TalkLabel> labels_;  // yet to be shown
    bool isTap_ = false;
};
