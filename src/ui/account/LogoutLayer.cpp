/*
 * Shows the account cancelling page in a panel, with a button that opens it outside the game. The
 * address is put together from the network settings and the saved login at the moment the layer is
 * created, so the login must still be in place then.
 */
#include "ui/account/LogoutLayer.h"

#include "base/Format.h"
#include "engine/widgets/WebPanel.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "net/DoneAbove.h"
#include "net/NetworkSettings.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

LogoutLayer* LogoutLayer::create() {
    return makeInit<LogoutLayer>();
}

std::string LogoutLayer::pageAddress() {
    constexpr int kGameNumber = 4;
    const NetworkSettings settings = NetworkSettings::load();
    const std::string page = valueAt(settings.pages, "cancelAccount");
    if (page.empty()) return "";
    const LoginInfo& login = *history->loginInfo;
    // Only an own account has a name to send. For other logins, or when the saved one is gone, the
    // username goes out empty and markCode alone tells the player apart.
    const LoginElem* const account =
        login.loginId == LoginInfo::kOwnAccount ? login.getLoginElem(login.loginId) : nullptr;
    return formatText("%s?username=%s&game=%d&token=%s&markCode=%d", page,
                      percentEncoded(account ? account->userName : ""), kGameNumber,
                      percentEncoded(settings.cancelToken), login.markCode);
}

bool LogoutLayer::init() {
    if (!VxLayer::init()) return false;
    Sprite* const panel = addPanel(this, "new_ui/img_global/mail_bg4.png");
    const auto [x, y] = middleOf(*panel);
    WebPanel* const page = addTo(panel, WebPanel::create({370, 290}));
    page->setPosition({x, y + 20});
    page->load(pageAddress());

    // The page opens in the device's browser, which keeps its history to itself.
    for (const bool forward : {false, true})
        addTo(panel, pictureButton("new_ui/img_global/switch1.png", {x - (forward ? 120.f : 160.f), 45}, {},
                                   {.grey = true, .mirrored = forward}))
            ->setEnabled(false);
    // The bare pointer to the page holds because page and button are children of the same panel
    // and go together.
    panel->addChild(dialogButton(Caption{"new_ui/img_text/imgtxt2_5.png", "new_ui/img_text/imgtxt2_6.png"},
                                 {x + 130, 45}, [page] { page->open(); }));
    panel->addChild(dialogButton(kReadCaption, {x, 45}, [] { returnToLogin(); }));
    return true;
}
