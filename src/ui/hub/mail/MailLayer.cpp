/*
 * Loads the player's mails when it opens and lists them, unread ones first. The reply fills
 * mails_, and updateShow() then sorts it, stores the unread count in history, refreshes the list
 * and informs the owner. A tap opens a MailInfoLayer with this layer as its owner, so a mail that
 * was read or claimed comes back through the same updateShow(). The rows are drawn from mails_ by
 * index, so its order and the list have to change together.
 */
#include "ui/hub/mail/MailLayer.h"

#include "app/Sound.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/Ask.h"
#include "ui/hub/GuideLayer.h"
#include "ui/hub/mail/MailInfoLayer.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/FitText.h"
#include "ui/kit/TouchBlock.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

namespace {

struct MailCell {
    const char *paper, *icon;
    Color title, details;
};
constexpr MailCell kUnreadMailCell{"new_ui/img_global/mail_bg2.png", "new_ui/img_global/icon_mail1.png",
                                   Colors::DarkRed, Colors::Orange};
constexpr MailCell kReadMailCell{"new_ui/img_global/mail_bg3.png", "new_ui/img_global/icon_mail2.png",
                                 Colors::Grey, Colors::Grey};

Node* mailRow(const MailElem& mail) {
    const MailCell& look = mail.isRead ? kReadMailCell : kUnreadMailCell;
    // The place is the middle of a tile of 275 by 82. The paper has to be the first child of its
    // tile, since showMailInfo() bounces that one.
    Sprite* const paper = sharedPicture(look.paper, {137, 41});
    paper->addChild(sharedPicture(look.icon, {42, 40}));
    Label* const title = addTo(
        paper, textAt({75, 61}, mail.title, {.size = 16, .color = look.title, .anchor = Anchors::Left}));
    // The title starts at 75, so taking 83 off the width leaves a margin of 8 at the right: on a
    // paper 275 wide it may be 192 wide.
    fitText(title, {paper->contentSize().width - 83, 0});
    const TextLook details{.size = 14, .color = look.details, .anchor = Anchors::Left};
    paper->addChild(textAt({75, 40}, LL("systemmail"), details));
    paper->addChild(textAt({75, 22}, mail.time, details));
    return paper;
}

}  // namespace

MailLayer* MailLayer::create(EventDelegate* owner) {
    return makeInit<MailLayer>(owner);
}

bool MailLayer::init(EventDelegate* owner) {
    if (!VxLayer::init()) return false;
    owner_ = owner;
    addPanel(this, "new_ui/img_global/mail_bg1.png");
    Node* const middle = addMiddle(this);
    // The list starts with no tiles, as mails_ is empty until the reply arrives.
    list_ = addTo(middle, ListView::create({.view = {-137, -152, 275, 296}, .tile = {275, 82}}, 0,
                                           [this](Node& tile, int index) {
                                               tile.addChild(mailRow(*mails_[static_cast<size_t>(index)]));
                                           }));
    list_->onTap = [this](int index) { showMailInfo(index); };
    middle->addChild(closeButton({140, 175}, [this] { callBackClose(); }));
    // The guide, which waits for the list, can then have it opened again.
    Ask(this, "getAllEmail")
        .orElse([this] { removeFromParent(); })
        .thenList("emails", [this](const Json::Value& emails) { onMailSucceed(emails); });
    return true;
}

void MailLayer::callBackClose() {
    updateGuide();
    removeFromParent();
}

void MailLayer::onMailSucceed(const Json::Value& emails) {
    mails_ = readMails(emails);
    updateShow(0);
    updateGuide();
}

// Sorting comes before the refresh, because the tiles take their mails by index, and claimed mails
// are dropped by it, so the size is read afterwards. The count is stored before the owner is told,
// so that it finds the new number.
void MailLayer::updateShow(int) {
    arrangeMails(mails_);
    history->mailCount = unreadCount(mails_);
    list_->refresh(static_cast<int>(mails_.size()));
    owner_->updateState();
}

void MailLayer::showMailInfo(int index) {
    const Node* const tile = list_->tileAt(index);
    if (!tile) return;
    // The mail is picked now and held by its shared pointer. A reply that arrives during the
    // bounce may reorder mails_, and the index would then mean another mail.
    pressBounce(tile->children().front(), [this, mail = mails_[static_cast<size_t>(index)]] {
        playSound(Button::kClick);
        addChild(MailInfoLayer::create(mail, this));
    });
}
