/*
 * Shows the agreement's short text with links to the full pages, and offers other panels a check
 * box for the consent. The dialog itself stores nothing; the box made by addConsent() does. The
 * words beside that box open this dialog, so the text can be read before agreeing.
 */
#include "ui/account/consent/PrivacyLayer.h"

#include "app/SceneHandler.h"
#include "data/FunctionConst.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "net/NetworkSettings.h"
#include "ui/hub/CheckBoxSprite.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

namespace {

struct Link {
    const char *text, *page, *overseasPage;  // text key, names of pages; null where there is none
    float x;                                 // from the middle
};
constexpr Link kLinks[] = {
    {"qimuranyouxyonghuxieyiheyinsilianjie2", "privacyFromPortrait", "overseasPrivacy", 5},
    {"qimuranyouxyonghuxieyiheyinsilianjie1", "serviceAgreement", "overseasAgreement", -120},
    {"qimuranyouxyonghuxieyiheyinsilianjie3", "childrenPrivacy", nullptr, 125},
};

}  // namespace

PrivacyLayer* PrivacyLayer::create() {
    return makeInit<PrivacyLayer>();
}

void PrivacyLayer::open() {
    SceneHandler::getInstance()->addFuncLayer(create());
}

bool PrivacyLayer::init() {
    if (!TextDialog::init()) return false;
    addParagraphs(LL("qimuranPrivacy"), 5);
    endText();
    const auto [width, height] = panel_->contentSize();
    // The channel decides which page name is used, and a null name means no link. The lambda
    // copies the pointer, which stays valid because it points to a string literal.
    for (const Link& link : kLinks)
        if (const char* const page = funConst->isGoogleChannel() ? link.overseasPage : link.page)
            panel_->addChild(textButton({width / 2 + link.x, height - 60}, LL(link.text),
                                        {.size = 16, .color = {0, 0, 255}, .outline = Color::white()},
                                        [page] { openWebPage(page); }));
    return true;
}

// Both parts become children of the given panel, which keeps them; the returned pointer lets the
// caller look at the box later. The two positions are relative to that panel.
CheckBoxSprite* PrivacyLayer::addConsent(Node& panel, Vec2 box, Vec2 words, float size) {
    panel.addChild(textButton(words, LL("qingyuedubingtongyixiInfo"), {.size = size, .color = {45, 170, 204}},
                              PrivacyLayer::open));
    // Ticking and unticking are both saved at once, so no confirming step is needed.
    CheckBoxSprite* const consent = CheckBoxSprite::create(
        nullptr, [](CheckBoxSprite* sender) { history->loginInfo->saveAgreeLogin(sender->getChecked()); });
    // Starts from the stored consent, so an earlier answer is shown again.
    consent->setChecked(history->loginInfo->loadMiAgreeLogin());
    consent->setPosition(box);
    panel.addChild(consent);
    return consent;
}
