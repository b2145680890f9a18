// What the dialogs with the long texts of the law have in common.
#pragma once
#include <string>

#include "app/nodes/VxLayer.h"

class TextPage;
namespace engine {
class Sprite;
}

/// A panel with a text to scroll. A touch beside the panel closes it.
class TextDialog : public VxLayer {
public:
    bool init() override;
    void onTouchEnded(engine::Touch& touch) override;

protected:
    void addTitle(const std::string& title);
    /// Begins a new paragraph at every "&".
    void addParagraphs(const std::string& text, float gap);
    /// Call it when the text is complete.
    void endText();

    engine::Sprite* panel_ = nullptr;
    TextPage* page_ = nullptr;
};
