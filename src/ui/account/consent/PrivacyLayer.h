// The agreement in short, with links to the full texts on the web.
#pragma once
#include "ui/account/consent/TextDialog.h"

class CheckBoxSprite;

class PrivacyLayer : public TextDialog {
public:
    static PrivacyLayer* create();
    static void open();
    bool init() override;

    /// Adds a box that keeps the player's consent, and words that open this dialog.
    static CheckBoxSprite* addConsent(engine::Node& panel, engine::Vec2 box, engine::Vec2 words, float size);
};
