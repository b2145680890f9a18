/*
 * Decides whether a leader's call is to be shown, and shows it. loadJson() takes the times and the
 * text, bEjectPromptBox() checks them against a flag saved in the login info, and addNoticeLayer()
 * builds the notice. The flag outlasts this object and is what keeps a call from showing twice.
 */
#include "ui/clans/RecallNotice.h"

#include "app/nodes/VxLayer.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "ui/clans/ClanParts.h"
#include "ui/kit/NoticeBox.h"

using namespace engine;

void RecallNotice::loadJson(const Json::Value& entry) {
    *this = {};
    takeMember(start_, entry, "recallTime");
    takeMember(serverTime_, entry, "curTime");
    takeMember(text_, entry, "recallText");
    if (start_ == 0) history->loginInfo->savePromptBox(false);
}

// Asking changes the saved flag, so a second call for the same recall gives false; act on true at
// once. The call is due strictly between its start and its end, by the server's time. With a start
// of 1,000,000 the end is 1,172,800: at that second it is no longer due, and from 1,172,801 on the
// flag is cleared for the next recall.
bool RecallNotice::bEjectPromptBox() const {
    constexpr int64_t kSeconds = 48 * 60 * 60;
    if (start_ == 0) return false;
    const LoginInfo& saved = *history->loginInfo;
    // The constant is 64 bits wide, so the sum can't overflow as an int would.
    const int64_t end = start_ + kSeconds;
    if (end < serverTime_) saved.savePromptBox(false);
    if (serverTime_ <= start_ || end <= serverTime_ || saved.loadPromptBox()) return false;
    saved.savePromptBox(true);
    return true;
}

void RecallNotice::addNoticeLayer(Node* page) const {
    Node* const notice = addCover(page);
    Sprite* const panel = addPanel(notice, "new_ui/img_global/pop_bg1.png", 153);
    const float middle = middleOf(*panel).x;
    panel->addChild(textAt({middle, 190}, LL("shizutitleinfo3")));
    panel->addChild(textAt({middle, 135}, text_, {.size = 16, .color = kYellow, .box = {310, 0}}));
    panel->addChild(closeButton({370, 190}, notice));
    panel->addChild(seriesButton(3, "imgtxt4_", 1, {middle, 48}, [notice] { notice->removeFromParent(); }));
}
