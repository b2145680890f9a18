// One side of a story's dialogue: who stands there, and the box of their words.
#pragma once
#include <string>

#include "engine/draw/Label.h"
#include "engine/draw/Skeleton.h"
#include "engine/draw/Sprite.h"

class PagedText;

class ActorTalkElem {
public:
    /// Adds its nodes to the layer; nobody stands there yet.
    void build(engine::Node* layer, bool onLeft);

    void showSpeaker(int heroIndex);
    /// The speaker lights up, and the box shows the first page.
    void say(const std::string& text);
    /// The speaker turns grey, and the box hides.
    void listen();
    /// False on the last page.
    bool turnPage();

private:
    void setTalking(bool talking);

    engine::Sprite *portrait_ = nullptr, *box_ = nullptr;
    engine::Skeleton* figure_ = nullptr;  // instead of the portrait, for the player's own hero
    engine::Label* name_ = nullptr;
    PagedText* text_ = nullptr;
    bool onLeft_ = true;
    int speaker_ = -1;
};
