/*
 * Asks for consent to the user agreement before the game goes on. Of the two buttons below the
 * text, one leaves the game and the other records the consent, tells the owner and closes the
 * dialog. On one store's channel a note with a link is added to the text.
 */
#include "ui/account/consent/NetAgreementLayer.h"

#include "app/SceneHandler.h"
#include "app/phone/JavaCalls.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "net/NetworkSettings.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/pages/TextPage.h"

using namespace engine;

NetAgreementLayer* NetAgreementLayer::create(EventDelegate* owner) {
    return makeInit<NetAgreementLayer>(owner);
}

bool NetAgreementLayer::init(EventDelegate* owner) {
    if (!TextDialog::init()) return false;
    owner_ = owner;
    addTitle(LL("qimuranyonghxieyititle"));
    addParagraphs(LL("qimuranPrivacy"), 5);
    // The note is part of the text, so it has to be added before endText().
    if (std::string_view(statGetDeviceParams(kDeviceChannel).getChar()) == "mi") addStoreNote();
    endText();
    Node* const middle = addMiddle(panel_);
    middle->addChild(wideButton(LL("qimuranyonghxieyishaohou"), {-80, -155},
                                [] { SceneHandler::getInstance()->exitGames(); }));
    middle->addChild(wideButton(LL("qimuranyonghxieyijixu"), {80, -155}, [this] { agree(); }));
    return true;
}

void NetAgreementLayer::addStoreNote() {
    addParagraphs(LL("miysxy1"), 5);
    Label* const words =
        textAt({}, LL("miysxy2"), {.size = 16, .color = {50, 50, 255}, .outline = Colors::White});
    // The row is 5 higher than the words, and the button is placed by its middle, which moves the
    // words 5 in from the corner.
    page_->addRow(words->contentSize().height + 5)
        ->addChild(Button::create(
            words, nullptr, nullptr, middleOf(*words) + Vec2{5, 5}, [] { openWebPage("storePrivacy"); },
            Button::kSilent));
}

// The consent is saved before the owner moves on, so that whatever comes next finds it stored.
void NetAgreementLayer::agree() {
    history->loginInfo->saveAgreeLogin(true);
    history->loginInfo->setIsLookUp(1);
    owner_->nextItem();
    removeFromParent();
}
