// The box of a battle's dialogue: name, face and three lines.
#pragma once
#include <string>

#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"

class PagedText;

/// What one speaker says.
struct TalkLabel {
    int actorId = 0;
    std::string content;
};

class ActorTalkCell : public engine::Sprite {
public:
    static ActorTalkCell* create();
    bool init() override;

    /// Shows the first page, at the edge of the screen that the speaker's facing asks for, and looks at the
    /// speaker.
    void updateSprite(const TalkLabel& label);
    /// False on the last page.
    bool turnPage();

private:
    void layOut(bool atTop);

    engine::Sprite *background_ = nullptr, *portrait_ = nullptr;
    engine::Label* title_ = nullptr;
    PagedText* content_ = nullptr;
};
