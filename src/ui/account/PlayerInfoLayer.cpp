/*
 * The player's profile: it shows the facts about player and login, and opens the dialogs that
 * change them. init builds the parts first and then calls showLogin, which needs the label and
 * buttons they left in the members. Dialogs that change something are given this layer and report
 * back through updateState, which reads the shared history again. A binding is remembered in
 * binding_ until the saved login has become an own account.
 */
#include "ui/account/PlayerInfoLayer.h"

#include "app/SceneHandler.h"
#include "app/phone/JavaCalls.h"
#include "base/Format.h"
#include "data/FunctionConst.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "model/state/PlayerInfo.h"
#include "net/Ask.h"
#include "net/DoneAbove.h"
#include "net/NetworkSettings.h"
#include "ui/account/CodeInfoLayer.h"
#include "ui/account/LoginLayer.h"
#include "ui/account/LogoutLayer.h"
#include "ui/account/RenameLayer.h"
#include "ui/hub/SysSetLayer.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Figure.h"
#include "ui/kit/FitText.h"
#include "ui/kit/Toast.h"
#include "ui/kit/overlays/PopLayer.h"
#include "ui/payments/benefits/BenefitLayer.h"
#include "ui/payments/recharge/BuyJadeLayer.h"

using namespace engine;

namespace {

/// An empty one when none was saved.
LoginElem currentLogin() {
    return valueAt(history->loginInfo->logins, history->loginInfo->loginId);
}

std::string vipBadge() {
    return formatText("new_ui/main/vip1_%d.png", history->vipLevel);
}

// Goes through the scene handler rather than addChild, so these dialogs are not children of the
// profile.
void openOverProfile(Layer* dialog) {
    SceneHandler::getInstance()->addFuncLayer(dialog);
}

}  // namespace

PlayerInfoLayer* PlayerInfoLayer::create(EventDelegate* owner) {
    return makeInit<PlayerInfoLayer>(owner);
}

bool PlayerInfoLayer::init(EventDelegate* owner) {
    if (!VxLayer::init()) return false;
    owner_ = owner;
    addShade(this);
    middle_ = addMiddle(this);
    middle_->addChild(sharedPicture("new_ui/sign/accounts_sm.png"));
    middle_->addChild(sharedPicture("new_ui/img_text/xi_txt1.png", {0, 133}));
    addFacts();
    addButtons();
    if (!funConst->isGoogleChannel()) addLinks();
    if (std::string_view(statGetDeviceParams(kDeviceChannel).getChar()) == "oppo")
        middle_->addChild(
            fitText(textAt({62, -2}, LL("lianxifangs"), {.size = 16, .anchor = Anchors::Left}), {144, 20}));
    // Needs loginType_, bind_ and switch_, so it must follow addFacts and addButtons.
    showLogin();
    popIn(middle_);
    return true;
}

// --- What shows

void PlayerInfoLayer::addFacts() {
    middle_->addChild(sharedPicture("new_ui/img_global/mw_bg1.png", {-110, 65}));
    // The figure is left out when the player has no hero under 0.
    if (const HistoryActor* const lord = history->heroes.find(0))
        middle_->addChild(Figure::create({-110, 78})->show(*lord));
    vip_ = addTo(middle_, sharedPicture(vipBadge(), {-110, 48}));
    name_ = addTo(middle_,
                  textAt({-70, 91}, history->playerInfo->Name, {.color = kDarkRed, .anchor = Anchors::Left}));
    loginType_ = addFact("usertype", 66, "");
    addFact("neiheid", 41, std::to_string(history->loginInfo->markCode));
}

// Adds a caption and, to its right, the value, whose label is returned so that it can be changed
// later.
Label* PlayerInfoLayer::addFact(const char* key, float y, const std::string& value) {
    TextLook look{.color = kYellow, .anchor = Anchors::Left, .outline = Colors::Brown};
    const Label* const name = addTo(middle_, textAt({-70, y}, LL(key), look));
    look.color = Colors::White;
    // The value starts 10 after the caption: with a caption 50 wide, that one runs from -70 to -20
    // and the value begins at -10.
    return addTo(middle_, textAt({name->contentSize().width - 60, y}, value, look));
}

void PlayerInfoLayer::addButtons() {
    constexpr Caption kCard{"new_ui/img_text/xitxt1_1.png", "new_ui/img_text/xitxt1_2.png", true},
        kVip{"new_ui/img_text/xitxt1_5.png", "new_ui/img_text/xitxt1_6.png", true},
        kSettings{"new_ui/img_text/xitxt1_3.png", "new_ui/img_text/xitxt1_4.png", true};
    // Buttons get a z order of 2, which keeps them above the pictures added without one.
    const auto add = [this](Button* button) { return addTo(middle_, button, 2); };

    add(pictureButton("new_ui/img_global/name_img1.png", {150, 87},
                      [this] { openOverProfile(RenameLayer::create(this)); }));
    add(pictureButton("new_ui/img_global/name_img3.png", {150, 45}, [this] { askForCode(); }));
    add(dialogButton(kCard, {-120, -46}, [] { BenefitLayer::open(BenefitTypes::MonthlyCards); }));
    add(dialogButton(kVip, {0, -46}, [this] { BuyJadeLayer::open(this, BuyJadeLayer::Vip); }));
    add(dialogButton(kSettings, {120, -46}, SysSetLayer::open));
    add(wideButton(LL("zhanghaozhuxiao"), {0, -2},
                   [this] { openOverProfile(PopLayer::create(PopType::CancelAccount, this)); }));
    bind_ = add(pictureButton("new_ui/main/tb_icon3.png", {-85, -100}, [this] { callBackBind(); }));
    // Has no place yet; showLogin sets it, depending on whether the bind button shows beside it.
    switch_ = add(pictureButton("new_ui/main/tb_icon4.png", {}, callBackSwitch));
    add(closeButton({203, 152}, this));
}

void PlayerInfoLayer::addLinks() {
    // Must stay static: the buttons keep references to these rows and read them when tapped, long
    // after this method has returned.
    static constexpr struct {
        const char *text, *page;
        float x;
    } kLinks[] = {{"qimuranyouxyonghuxieyiheyinsilianjie1", "serviceAgreement", -145},
                  {"qimuranyouxyonghuxieyiheyinsilianjie2", "privacyFromPortrait", 0},
                  {"qimuranyouxyonghuxieyiheyinsilianjie3", "childrenPrivacy", 145}};
    Node* const row = addTo(middle_, Node::create());
    row->setPosition(0, -140);
    // Scales the distances too, so the outer links end up about 125 from the middle instead of
    // 145.
    row->setScale(0.86f);
    for (const auto& link : kLinks) {
        Button* const button = addTo(row, pictureButton("new_ui/img_global/global_ban9.png", {link.x, 0},
                                                        [&link] { openWebPage(link.page); }));
        button->item().addChild(textAt(middleOf(button->item()), LL(link.text), {16, kDarkRed}), 1);
    }
}

void PlayerInfoLayer::showLogin() {
    // Only a guest has something to bind. The two buttons then stand at -85 and 85; otherwise the
    // switch button moves to the middle alone.
    const bool isGuest = currentLogin().typeId == LoginInfo::kGuest;
    loginType_->setText(currentLogin().typeName);
    bind_->setVisible(isGuest);
    switch_->setPosition({isGuest ? 85.f : 0.f, -100});
}

// Refreshes whatever a dialog may have changed. It can be called for other reasons than a binding,
// such as a new name, so the news of success waits for both binding_ and an own account.
void PlayerInfoLayer::updateState() {
    showPicture(vip_, vipBadge());
    updateMoneyShow();
    name_->setText(history->playerInfo->Name);
    if (!binding_ || currentLogin().typeId != LoginInfo::kOwnAccount) return;
    // Cleared before the news is told, so that later updates don't tell it again.
    binding_ = false;
    showLogin();
    tellNews(LL("bindsucceed"));
}

// The money is shown by the owner, so the call is passed on to it.
void PlayerInfoLayer::updateMoneyShow() {
    owner_->updateMoneyShow();
}

// --- The account

void PlayerInfoLayer::askForCode() {
    // Asked through this layer; the code dialog opens only once the answer is there.
    Ask(this, "getUserTempPassword").then([](const Json::Value& result) {
        openOverProfile(CodeInfoLayer::create(result));
    });
}

void PlayerInfoLayer::callBackBind() {
    // Only notes that a binding was begun. If the player closes the dialog without one, the login
    // is still a guest's and updateState leaves the mark standing.
    binding_ = true;
    openOverProfile(LoginLayer::create(this, true));
}

void PlayerInfoLayer::callBackSwitch() {
    // On these channels the SDK keeps a login of its own, which has to end as well before the
    // start screen returns.
    if (funConst->isNewHaweiChannel() || funConst->isGoogleChannel()) sdkGameLogout();
    returnToLogin();
}

void PlayerInfoLayer::callBackConfirm() {
    // Cancels nothing yet: it opens the web page where the player can do so.
    openOverProfile(LogoutLayer::create());
}
