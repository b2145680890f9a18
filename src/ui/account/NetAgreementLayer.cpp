/*
 * Puts the user agreement before the player, who either accepts it or leaves the game. The text is
 * stacked downwards in text_, with depth_ as the running height, and the view around it is added
 * once all of it is there. Accepting saves the consent and hands control back to the owner.
 */
#include "ui/account/NetAgreementLayer.h"

#include "app/JavaCalls.h"
#include "app/SceneHandler.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/LoginInfo.h"
#include "net/NetworkSettings.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

NetAgreementLayer* NetAgreementLayer::create(EventDelegate* owner) {
    return makeInit<NetAgreementLayer>(owner);
}

bool NetAgreementLayer::init(EventDelegate* owner) {
    if (!TextDialog::init()) return false;
    owner_ = owner;
    addTitle(LL("qimuranyonghxieyititle"));
    addParagraphs(LL("qimuranPrivacy"), 5);
    // The string_view compares the characters; a plain == on the pointer would compare addresses.
    if (std::string_view(statGetDeviceParams(kDeviceChannel).getChar()) == "mi") addStoreNote();
    addTextView(true);
    Node* const middle = addMiddle(panel_);
    middle->addChild(wideButton(LL("qimuranyonghxieyishaohou"), {-80, -155},
                                [] { SceneHandler::getInstance()->exitGames(); }));
    middle->addChild(wideButton(LL("qimuranyonghxieyijixu"), {80, -155}, [this] { agree(); }));
    return true;
}

void NetAgreementLayer::addStoreNote() {
    addParagraphs(LL("miysxy1"), 5);
    MenuItem* const link = MenuItem::create(
        textAt({}, LL("miysxy2"), {.size = 16, .color = {50, 50, 255}, .outline = Color::white()}), nullptr,
        [](MenuItem*) { openWebPage("storePrivacy"); });
    const auto [width, height] = link->contentSize();
    Menu* const menu = Menu::create({link});
    // An item is placed by its middle, hence the halves. At a depth_ of 300, a link 20 high is
    // centred at -310 and depth_ grows to 325.
    menu->setPosition(width / 2, -depth_ - height / 2);
    text_->addChild(menu);
    depth_ += height + 5;
}

void NetAgreementLayer::agree() {
    // The consent is saved before nextItem, so that whatever the owner starts finds it. Removal
    // comes last, since it may destroy this layer.
    history->loginInfo->saveAgreeLogin(true);
    history->loginInfo->setIsLookUp(1);
    owner_->nextItem();
    removeFromParent();
}
