/*
 * Taps the consent dialogs of the account screens at fixed points and checks the effect from
 * outside: the pages that the platform was asked to open, the layers still shown and the login
 * data read back. A stage has to exist before a dialog is opened on it.
 */
#include <gmock/gmock.h>

#include "base/JsonText.h"
#include "engine/services/Platform.h"
#include "support/OnlineStage.h"
#include "ui/account/consent/AgeChildrenLayer.h"
#include "ui/account/consent/NetAgreementLayer.h"
#include "ui/account/consent/PrivacyLayer.h"

using namespace engine;

namespace {

// Is the current platform for as long as it lives. The destructor sets null rather than the former
// platform, so two must not overlap.
struct Browser : Platform {
    Browser() { current = this; }
    ~Browser() override { current = nullptr; }
    std::unique_ptr<View> openView(const std::string&, const SurfaceAttributes&) override { return nullptr; }
    bool openUrl(const std::string& url) override {
        // "page?a=1" is noted as "page"; without a '?' the whole address is kept.
        opened.push_back(url.substr(0, url.find('?')));
        return true;
    }
    std::vector<std::string> opened;
};

TEST(PrivacyLayerTest, ItsLinksOpenThePagesOfTheChannel) {
    const std::string site = "https://fengyuan.example/";
    const struct {
        const char* channel;
        std::vector<std::string> pages;  // from left to right
    } cases[] = {{"official", {site + "service.htm", site + "privacy", site + "children.html"}},
                 {"google", {site + "Protocols_outland.html", site + "Privacy_outland.html"}}};
    for (const auto& [channel, pages] : cases) {
        OnlineStage stage;
        Browser browser;
        funConst->SDKChannelId = channel;
        PrivacyLayer::open();
        // The same three spots are touched for both channels. "google" has two pages, so one of
        // the touches must open nothing.
        for (const float x : {200.f, 325.f, 445.f}) OnlineStage::tap({x, 333});
        EXPECT_EQ(browser.opened, pages);
    }
}

TEST(TextDialogTest, ATouchBesideThePanelClosesIt) {
    OnlineStage stage;
    const auto open = [] { return OnlineStage::shown<AgeChildrenLayer>().size(); };
    AgeChildrenLayer::open();
    OnlineStage::tap({320, 30});
    EXPECT_EQ(open(), 1u);
    OnlineStage::tap({60, 200});
    EXPECT_EQ(open(), 0u);
}

TEST(NetAgreementLayerTest, ConsentIsRememberedAndLetsThePlayerGoOn) {
    struct Opener : EventDelegate {
        virtual ~Opener() = default;
        void nextItem() override { ++calls; }
        int calls = 0;
    } opener;
    OnlineStage stage;
    SceneHandler::getInstance()->addFuncLayer(NetAgreementLayer::create(&opener));
    OnlineStage::tap({400, 45});
    OnlineStage::tap({400, 45});
    EXPECT_EQ(opener.calls, 1);
    // A fresh object has to load the consent, which shows that it was stored and not just kept in
    // memory.
    LoginInfo saved;
    saved.loadLogin();
    EXPECT_EQ(saved.lookUp, 1);
    EXPECT_TRUE(saved.loadMiAgreeLogin());
}

}  // namespace
