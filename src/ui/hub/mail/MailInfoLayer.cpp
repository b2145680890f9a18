/*
 * Shows one mail and tells the server that it was read or its goods were taken. A mail without
 * goods is reported as soon as it opens if it is still unread; one with goods waits for the take
 * button. Both ways go through mailHttpRequest(), whose reply changes the shared MailElem and then
 * calls the owner, so the list sees the new state. For goods the reply also brings the gains,
 * which are played on this layer while it is in use.
 */
#include "ui/hub/mail/MailInfoLayer.h"

#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "net/Ask.h"
#include "ui/hub/GuideLayer.h"
#include "ui/hub/HubRequests.h"
#include "ui/items/GoodsSprite.h"
#include "ui/kit/Gains.h"
#include "ui/kit/pages/TextPage.h"

using namespace engine;

namespace {

constexpr Vec2 kMailButtonPlace{0, -158};
constexpr Caption kTakeCaption{"new_ui/img_text/mail_txt1.png", "new_ui/img_text/mail_txt2.png", true};

}  // namespace

MailInfoLayer* MailInfoLayer::create(std::shared_ptr<MailElem> mail, EventDelegate* owner) {
    return makeInit<MailInfoLayer>(std::move(mail), owner);
}

// mail_ has to be set first, since the title, the text and the choice of button are read from it.
bool MailInfoLayer::init(std::shared_ptr<MailElem> mail, EventDelegate* owner) {
    if (!VxLayer::init()) return false;
    mail_ = std::move(mail);
    owner_ = owner;
    addPanel(this, "new_ui/img_global/mail_bg4.png");
    Node* const middle = addMiddle(this);
    middle->addChild(titlePlate({0, 140}, mail_->title));
    addText(middle);
    if (mail_->goods.empty())
        middle->addChild(dialogButton(kReadCaption, kMailButtonPlace, [this] {
            updateGuide();
            removeFromParent();
        }));
    else
        addGoods(middle);
    middle->addChild(closeButton({200, 175}, this));

    updateGuide();
    if (mail_->goods.empty() && !mail_->isRead) mailHttpRequest();
    return true;
}

void MailInfoLayer::addText(Node* middle) {
    constexpr float kWidth = 330;
    // The top edge stays at 115 in both cases. The page ends at -110 without goods and at -15 with
    // them, which leaves room for the line and the tiles below.
    const float height = mail_->goods.empty() ? 225 : 130;
    TextPage* const page =
        addTo(middle, TextPage::create({-163, 115 - height, kWidth, height}, TextPage::Drag::Dropped));
    page->addText(mail_->content, {.size = 16});
    Label* const sender = addTo(page->column(), textAt({}, formatText(LL("pozhehao"), mail_->sender),
                                                       {.size = 16, .anchor = Anchors::TopRight}));
    const float line = sender->contentSize().height;
    // The sender stands one blank line below the text, at the right edge, on a whole pixel. With a
    // depth of 100 and a line of 20 it starts at -120, and the gap of 40 added next makes the page
    // long enough to scroll to it.
    sender->setPosition(kWidth, -std::floor(page->depth() + line));
    page->addGap(2 * line);
}

void MailInfoLayer::addGoods(Node* middle) {
    constexpr int kMostTiles = 6;
    middle->addChild(sharedPicture("new_ui/img_global/mail_line1.png", {0, -30}));
    middle->addChild(textAt({-163, -40}, LL("mailappend"),
                            {.size = 16, .color = Colors::Yellow, .anchor = Anchors::TopLeft}));
    // The tiles follow the map, so they are sorted by goods id. They are 56 apart, from x -138 to
    // 142 for the sixth, which is the last that is drawn.
    for (int place = 0; const auto& [goodsId, count] : mail_->goods) {
        addTo(middle, GoodsSprite::create(goodsId, count, 0.8f))
            ->setPosition(static_cast<float>(56 * place - 138), -90);
        if (++place == kMostTiles) break;
    }
    middle->addChild(dialogButton(kTakeCaption, kMailButtonPlace, [this] { mailHttpRequest(); }));
}

/// Asked in the name of somebody who outlives the dialog, so that the list always hears what was read.
void MailInfoLayer::mailHttpRequest() {
    Ask(HubRequests::getInstance(), "setEmailStatu",
        SignedRequest().add("emailStatuID", mail_->mailId).addToken())
        .tag("setEmailStatu" + mail_->mailId)
        .spends(!mail_->goods.empty())
        .then([dialog = WeakRef(this), mail = mail_, owner = owner_](const Json::Value& result) {
            if (mail->goods.empty()) {
                mail->isRead = flagMember(result, "isTrue");
            } else {
                mail->isRead = true;
                // The gains are applied even if the dialog is gone, only without a layer to show
                // them on.
                dialog && dialog->isRunning() ? dialog->playGoodsNotice(result) : applyGains(nullptr, result);
            }
            // Comes after isRead has changed, because the owner sorts and counts by it.
            owner->updateShow(0);
        });
}

/// The list behind works again while the toasts play.
void MailInfoLayer::playGoodsNotice(const Json::Value& result) {
    // The layer is hidden rather than removed, as applyGains() still works with it; it removes
    // itself in the callback.
    setVisible(false);
    setSwallow(false);
    applyGains(this, result, [this] {
        removeFromParent();
        updateGuide();
    });
}
