/*
 * Builds a dialog around the code that the server reply holds under "password", set in red between
 * two dark red texts. Nothing is kept after init, as the code goes straight into the label.
 */
#include "ui/account/CodeInfoLayer.h"

#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

CodeInfoLayer* CodeInfoLayer::create(const Json::Value& result) {
    return makeInit<CodeInfoLayer>(result);
}

bool CodeInfoLayer::init(const Json::Value& result) {
    if (!VxLayer::init()) return false;
    const std::string code = textMember(result, "password");

    Sprite* const panel = addPanel(this, "new_ui/sign/accounts_sm4.png", 153);
    panel->addChild(textRun(
        middleOf(*panel),
        {{LL("yanzmcode"), kDarkRed}, {code, Colors::Red}, {LL("yanzmwfzyouxiao"), kDarkRed}}, {.size = 20}));
    addCornerClose(panel, this);
    // Confirming sends nothing to the server: this button just closes the dialog, as the one in
    // the corner does.
    panel->addChild(pictureButton("new_ui/img_global/global_ban3_right.png", {middleOf(*panel).x, 50},
                                  [this] { removeFromParent(); },
                                  {.held = "new_ui/img_global/global_ban4_right.png",
                                   .caption = kConfirmCaption.idle,
                                   .heldCaption = kConfirmCaption.pressed}));
    return true;
}
