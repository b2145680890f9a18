// One-line text entry.
#pragma once
#include <functional>
#include <string>

#include "engine/input/Event.h"
#include "engine/scene/Node.h"

namespace engine {

class ClipRectNode;
class Label;

/// Anchor in the centre. A tap opens it; a touch elsewhere, Enter or the back key ends the editing.
class EditBox : public Node {
public:
    /// The background is stretched to the size and keeps its borders; without one only the text shows.
    static EditBox* create(Size size, const std::string& background = "");
    bool init(Size size, const std::string& background);

    const std::string& text() const { return text_; }
    void setText(const std::string& text);
    /// Shown while the box is empty.
    void setPlaceholder(const std::string& text);
    void setPlaceholderColor(Color color);
    void setFontSize(float size);
    void setTextColor(Color color);
    /// In characters, for what the player types; 0 for no limit.
    void setMaxLength(int characters) { maxLength_ = characters; }
    /// Shows a dot for each character.
    void setMasked(bool masked);
    /// Takes digits only.
    void setNumeric(bool numeric) { numeric_ = numeric; }
    void setEnabled(bool enabled);
    bool isEnabled() const { return enabled_; }

    /// Once for each editing that ends, except when the box leaves the scene.
    std::function<void(EditBox*)> onEnded;
    /// After each change by the player.
    std::function<void(EditBox*)> onChanged;

    bool isEditing() const { return editing_; }
    void beginEditing();
    void endEditing();
    void onExit() override;

    /// From the host: goes to the box that is being edited.
    static void typeText(const std::string& utf8);
    static void typeBackspace();
    /// From the box that is being edited to the next one on its screen, and from the last to the first.
    static void editNext();

private:
    void type(const std::string& utf8);
    void changed();
    void showText();
    void stopEditing();

    std::string text_, placeholder_;
    int maxLength_ = 0;
    bool masked_ = false, numeric_ = false, enabled_ = true, editing_ = false;
    Color textColor_, placeholderColor_{160, 160, 160, 255};
    Ref<ClipRectNode> room_;
    Ref<Label> label_;
    Ref<Node> caret_;
    Ref<TouchListener> watcher_;
    Ref<KeyListener> keys_;
};

}  // namespace engine
