/*
 * One dialog for two tasks: founding a clan, and changing the notice of an existing one. create()
 * lays out the fields for the mode and binds the confirm button to SendNetData() or
 * SendSetZongZhiData(). Both check the typed text with the fault functions before they ask, and
 * close the dialog only after a reply that reports success. The owner is then told through
 * ChildCloseLayer() or updateRTDate().
 */
#include "ui/clans/list/ApplyCreateClanLayer.h"

#include "base/ChessFile.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "engine/widgets/EditBox.h"
#include "model/state/History.h"
#include "net/Ask.h"
#include "net/screens/GetNetDateTool.h"
#include "ui/clans/ClanParts.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/Toast.h"

using namespace engine;

namespace {

// A space anywhere makes the text unfit, also inside a notice.
bool isUnfitForClan(const std::string& text) {
    return text.find(' ') != std::string::npos || qmData->isForbidden(text);
}

// The figure is just a label. What the player has left after founding is taken from the reply in
// SendNetData().
void addFoundingCost(Node* panel) {
    Sprite* const strip =
        addTo(panel, sharedPicture("new_ui/img_global/hero_bg4.png", {middleOf(*panel).x, 105}));
    strip->addChild(sharedPicture("new_ui/img_global/icon_gy.png", {4, middleOf(*strip).y}, Anchors::Left));
    strip->addChild(textAt(middleOf(*strip), "2000", {.size = 16, .color = Colors::Green}));
}

}  // namespace

// Lengths are counted in bytes, not characters. In UTF-8, five Chinese characters of 3 bytes make
// 15 and pass, six make 18 and are too long; a single Latin letter is too short. Empty is tested
// first, as it would also count as too short. An empty notice is accepted here, unlike in
// faultOfClanNotice().
const char* faultOfNewClan(const std::string& name, const std::string& notice) {
    constexpr size_t kFewestBytes = 2, kMostBytes = 15;
    if (name.empty()) return "mingchengbnk";
    if (name.size() < kFewestBytes) return "mingchengcuowu";
    if (name.size() > kMostBytes) return "mingchengguochang";
    return isUnfitForClan(name) || isUnfitForClan(notice) ? "feifazifu" : nullptr;
}

const char* faultOfClanNotice(const std::string& notice) {
    if (notice.empty()) return "zongzhibnk";
    return isUnfitForClan(notice) ? "feifazifu" : nullptr;
}

EditBox* clanEditBox(Vec2 position, const char* hintKey, int maxLength) {
    constexpr const char* kFrame = "new_ui/gh/gh_box_bg3.png";
    EditBox* const box = EditBox::create(sharedPicture(kFrame)->contentSize(), getRespath(kFrame, 0, 1));
    box->setAnchor(Anchors::Left);
    box->setPosition(position);
    box->setFontSize(18);
    box->setPlaceholder(LL(hintKey));
    box->setPlaceholderColor(kClanHint);
    box->setMaxLength(maxLength);
    return box;
}

ApplyCreateClanLayer* ApplyCreateClanLayer::create(EventDelegate* owner, Mode mode, const std::string& name,
                                                   std::string guildId) {
    ApplyCreateClanLayer* const dialog = make<ApplyCreateClanLayer>();
    if (!dialog->init()) return nullptr;
    dialog->owner_ = owner;
    dialog->guildId_ = std::move(guildId);

    // nameBox_ exists in this mode alone, so SendNetData(), which reads it, must not be bound in
    // the other. guildId_ in turn is used just for changing the notice.
    const bool founds = mode == Mode::Found;
    Sprite* const panel =
        addClanForm(dialog, founds ? "new_ui/gh/gh_til11.png" : "new_ui/gh/gh_til13.png", kConfirmCaption,
                    [dialog, founds] { founds ? dialog->SendNetData() : dialog->SendSetZongZhiData(); });
    if (founds) {
        dialog->nameBox_ = addTo(panel, clanEditBox({117, 226}, "djsrszmc", 8));
        addFoundingCost(panel);
    } else {
        panel->addChild(textAt({117, 226}, name, {.anchor = Anchors::Left}));
    }
    dialog->addNoticeBox(panel);
    return dialog;
}

void ApplyCreateClanLayer::addNoticeBox(Node* panel) {
    const Sprite* const frame =
        addTo(panel, sharedPicture("new_ui/gh/gh_box_bg2.png", {117, 206}, Anchors::TopLeft));
    Label* const hint = addTo(panel, textAt({121, 204}, LL("djsrszzz"),
                                            {.size = 16, .color = kClanHint, .anchor = Anchors::TopLeft}));
    Label* const wrapped =
        addTo(panel, textAt({121, 204}, "", {.size = 16, .anchor = Anchors::TopLeft, .box = {290, 0}}));

    // The box has one line only, so it takes the typing and the label shows it.
    noticeBox_ = addTo(panel, EditBox::create(frame->contentSize()));
    noticeBox_->setAnchor(Anchors::TopLeft);
    noticeBox_->setPosition(frame->position());
    noticeBox_->setMaxLength(48);
    // Hides what the box itself draws, or the typing would appear a second time over the wrapped
    // label. Its own placeholder would be hidden too, hence the separate hint.
    for (const auto& textAndCaret : noticeBox_->children()) textAndCaret->setVisible(false);
    // Runs on a change of the text: the hint shows while the box is empty, and the label repeats
    // the rest. The labels and the box share one panel, so the captured pointers last as long as
    // the box does.
    noticeBox_->onChanged = [hint, wrapped](EditBox* box) {
        hint->setVisible(box->text().empty());
        wrapped->setText(box->text());
    };
}

// A "num" of 0 means that no clan was founded, and the dialog stays open with its text. The jade
// is stored before the title bar is updated, which would otherwise show the old amount.
// ChildCloseLayer(0) makes the clan list remove itself; this dialog still has to remove itself
// afterwards.
void ApplyCreateClanLayer::SendNetData() {
    const std::string &name = nameBox_->text(), &notice = noticeBox_->text();
    if (const char* const fault = faultOfNewClan(name, notice)) return refuseWith(LL(fault));
    Ask(this, "createGuild", SignedRequest().add("guildName", name).add("introduce", notice).addToken())
        .spends()
        .then([this](const Json::Value& result) {
            if (intMember(result, "num") == 0) return;
            takeMember(history->jade, result, "jade");
            updateTitleBar();
            owner_->ChildCloseLayer(0);
            GetNetDateTool::getInstance()->SendClanInfoData();
            removeFromParent();
        });
}

// The notice is captured by value, so the owner gets the text that was sent, even if the player
// has typed on before the reply.
void ApplyCreateClanLayer::SendSetZongZhiData() {
    const std::string notice = noticeBox_->text();
    if (const char* const fault = faultOfClanNotice(notice)) return refuseWith(LL(fault));
    Ask(this, "setGuildNotice", SignedRequest().add("guildID", guildId_).add("introduce", notice).addToken())
        .then([this, notice](const Json::Value& result) {
            if (intMember(result, "isTrue") == 0) return;
            owner_->updateRTDate(notice);
            tellNews(LL("xiugaichenggong"));
            removeFromParent();
        });
}
