// What the dialogs with the long texts of the law have in common.
#pragma once
#include <string>

#include "app/VxLayer.h"
#include "engine/widgets/ScrollView.h"

class ScrollBarSprite;
namespace engine {
class Sprite;
}

/// A panel with a text to scroll. A touch beside the panel closes it.
class TextDialog : public VxLayer, private engine::ScrollDelegate {
public:
    bool init() override;
    void onTouchEnded(engine::Touch& touch) override;

protected:
    void addTitle(const std::string& title);
    /// Begins a new paragraph at every "&".
    void addParagraphs(const std::string& text, float gap);
    /// Call it when the text is complete.
    void addTextView(bool hasBar);

    engine::Sprite* panel_ = nullptr;
    engine::Ref<engine::Node> text_;  // its children hang from its origin
    float depth_ = 1;                 // where the next one begins

private:
    void scrollViewDidScroll(engine::ScrollView* view) override;

    ScrollBarSprite* bar_ = nullptr;
};
