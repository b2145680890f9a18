/*
 * Dialog with a clan's name, level and notice, from which the player applies to it. create()
 * copies what the request and the message need, and SendNetData() reports a success to the owner.
 */
#include "ui/clans/list/ApplyAddClanLayer.h"

#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "net/Ask.h"
#include "ui/clans/ClanListElem.h"
#include "ui/clans/ClanParts.h"
#include "ui/kit/FitText.h"
#include "ui/kit/Toast.h"

using namespace engine;

ApplyAddClanLayer* ApplyAddClanLayer::create(const ClanListElem& clan, EventDelegate* owner) {
    ApplyAddClanLayer* const dialog = make<ApplyAddClanLayer>();
    if (!dialog->init()) return nullptr;
    dialog->owner_ = owner;
    // Number and name are copied, not referenced: the caller's clan can be a local variable or a
    // row that is replaced while the dialog is open.
    dialog->clanNum_ = clan.ClanId;
    dialog->clanName_ = clan.ClanName;

    Sprite* const panel = addClanForm(dialog, "new_ui/gh/gh_til10.png",
                                      {"new_ui/img_text/gh_ban3.png", "new_ui/img_text/gh_ban4.png"},
                                      [dialog] { dialog->SendNetData(); });
    constexpr TextLook kLine{.size = 16, .anchor = Anchors::Left};
    panel->addChild(fitText(textAt({117, 226}, clan.ClanName, kLine), {84, 0}));
    panel->addChild(textAt({207, 226}, formatText("%d%s", clan.ClanLv, LL("ji")), kLine));
    panel->addChild(
        textAt({117, 206}, clan.ZongZhi, {.size = 16, .anchor = Anchors::TopLeft, .box = {278, 0}}));
    return dialog;
}

// If "isTrue" is 0 the dialog stays open and the owner hears nothing. After a success the owner is
// told first, so that it can mark the clan, and the dialog goes last because the callback still
// uses its members.
void ApplyAddClanLayer::SendNetData() {
    Ask(this, "applyGuild", SignedRequest().add("num", clanNum_).addToken())
        .spends()
        .then([this](const Json::Value& result) {
            if (intMember(result, "isTrue") == 0) return;
            owner_->updateRTDate(clanNum_);
            tellNews(formatText(LL("yxszsfcsq"), clanName_));
            removeFromParent();
        });
}
