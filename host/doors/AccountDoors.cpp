// The start screen, and the dialogs of accounts that it has no button for.

#include "app/SceneHandler.h"
#include "app/start/Session.h"
#include "host/doors/Doors.h"
#include "host/doors/OpenScreen.h"
#include "net/DoneAbove.h"
#include "ui/account/GuestLayer.h"
#include "ui/account/LogoLayer.h"
#include "ui/account/consent/NetAgreementLayer.h"
#include "ui/account/consent/ReferCardTimeLayer.h"
#include "ui/account/consent/WebViewLayer.h"

namespace host {

/// As after the splash: it greets the server and logs the last account in.
static void openStartScreen(int) {
    clearUserData();
    SceneHandler::getInstance()->removeFuncLayer();
    showScreen(LogoLayer::create(false));
}

Doors accountDoors() {
    return {
        {.name = "LogoLayer", .open = openStartScreen, .worksBeforeLogin = true},
        {.name = "logout", .open = [](int) { returnToLogin(); }, .worksBeforeLogin = true},
        {.name = "GuestLayer",
         .open = [](int) { showScreen(GuestLayer::create(&openScreen<LogoLayer>())); },
         .worksBeforeLogin = true},
        {.name = "ReferCardTimeLayer",
         .open =
             [](int) {
                 showScreen(ReferCardTimeLayer::create(&openScreen<LogoLayer>(), ReferCardTimeLayer::Login));
             },
         .worksBeforeLogin = true},
        {.name = "NetAgreementLayer",
         .open = [](int) { showScreen(NetAgreementLayer::create(nullptr)); },
         .worksBeforeLogin = true},
        {.name = "WebViewLayer",
         .open = [](int) { showScreen(WebViewLayer::create("")); },
         .worksBeforeLogin = true},
    };
}

}  // namespace host
