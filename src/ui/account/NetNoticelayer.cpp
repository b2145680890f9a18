/*
 * Builds the notice board once from the header and entries in the table store. Changes to the
 * store show only when the layer is opened again.
 */
#include "ui/account/NetNoticelayer.h"

#include "data/ChessData.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/pages/TextPage.h"

using namespace engine;

// Kind 0 is one text from the header; kind 1 ignores that text and lists the stored entries. For
// other kinds the page stays empty under its title.
static void writeNotice(TextPage& page, const NetNoticeInfo& notice) {
    const TextLook body{.size = 16}, heading{.size = 16, .color = kYellow};
    if (notice.kind == 0) page.addText(notice.content, body, 1);
    if (notice.kind != 1) return;
    for (const NetNoticeInfo& entry : qmData->noticeEntries) {
        page.addText(entry.topic, heading, 5);
        page.addText(entry.info, body, 15);
    }
}

NetNoticelayer* NetNoticelayer::create() {
    return makeInit<NetNoticelayer>();
}

bool NetNoticelayer::init() {
    if (!VxLayer::init()) return false;
    // With no notice stored yet, a default one stands in and the board still opens.
    const NetNoticeInfo notice = qmData->noticeHeader.value_or(NetNoticeInfo());
    Node* const middle = addMiddle(addPanel(this, "new_ui/img_global/mail_bg4.png"));
    middle->addChild(titlePlate({0, 140}, notice.title));

    TextPage* const page = addTo(middle, TextPage::create({-163, -110, 330, 225}, TextPage::Drag::Clamped));
    writeNotice(*page, notice);

    middle->addChild(dialogButton(kReadCaption, {0, -158}, [this] { removeFromParent(); }));
    middle->addChild(closeButton({200, 175}, this));
    return true;
}
