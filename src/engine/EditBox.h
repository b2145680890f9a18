// One-line text entry.
#pragma once
#include <functional>
#include <string>

#include "engine/Layer.h"

namespace engine {

class Label;
class NinePatch;

/// Anchor in the centre. A tap opens it; a tap elsewhere, Enter or the back key ends the editing.
class EditBox : public Node {
public:
    static EditBox* create(Size size, const std::string& background);
    bool init(Size size, const std::string& background);

    const std::string& text() const { return text_; }
    void setText(const std::string& text);
    void setPlaceholder(const std::string& text);
    void setPlaceholderColor(Color color);
    void setFontSize(float size);
    void setTextColor(Color color);
    /// In characters; 0 for no limit.
    void setMaxLength(int characters) { maxLength_ = characters; }
    /// Shows a dot for each character.
    void setMasked(bool masked);
    void setNumeric(bool numeric) { numeric_ = numeric; }
    void setEnabled(bool enabled) { enabled_ = enabled; }

    /// Once for each editing that ends.
    std::function<void(EditBox*)> onEnded;
    /// After each change by the player.
    std::function<void(EditBox*)> onChanged;

    bool isEditing() const { return editing_; }
    void beginEditing();
    void endEditing();
    void onEnter() override;
    void onExit() override;

    /// From the host: goes to the box that is being edited.
    static void typeText(const std::string& utf8);
    static void typeBackspace();

private:
    void showText();

    std::string text_, placeholder_;
    int maxLength_ = 0;
    bool masked_ = false, numeric_ = false, enabled_ = true, editing_ = false;
    Color textColor_, placeholderColor_{160, 160, 160, 255};
    Ref<Label> label_;
    Ref<Node> caret_;
    Ref<TouchListener> listener_;
};

}  // namespace engine
