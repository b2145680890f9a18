// A text box with a button that empties it.
#pragma once
#include "engine/widgets/EditBox.h"

namespace engine {
class Menu;
}

/// Stands with the middle of its box on its position.
class InputField : public engine::Node {
public:
    struct Look {
        const char *box, *clear;  // pictures
        float clearX;             // where the button is, from the middle of the box
        engine::Color hint = {};
    };
    /// `hint`: text key of what the empty box asks for.
    static InputField* create(const Look& look, const char* hint);
    bool init(const Look& look, const char* hint);

    const std::string& text() const { return box_->text(); }
    void setText(const std::string& text);
    void setHint(const char* hint);
    /// For everything but the text.
    engine::EditBox& box() { return *box_; }

private:
    void updateBtnClean();

    engine::EditBox* box_ = nullptr;
    engine::Menu* clear_ = nullptr;
};
