/*
 * Shows the servers under two tabs, the recent ones and all of them, and reports the one picked to
 * the owner. The whole answer is kept in list_, so changing tabs needs no new request. Each change
 * builds a fresh table from the member that belongs to the tab.
 */
#include "ui/account/ServerPartitionLayer.h"

#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "ui/account/AccountServer.h"
#include "ui/account/ServerPTableView.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/pages/Tabs.h"

using namespace engine;

namespace {

struct Tab {
    const char *title, *list;  // text key, member of the answer
    float height;
};
// The position in this array is the tab number that showTab() receives.
constexpr std::array<Tab, 2> kTabs{{{"zuijinwg", "recentServer", 80}, {"quanbu", "serverList", 15}}};

Sprite* tabPicture(const char* name, const std::string& title, Color color) {
    Sprite* const picture = sharedPicture(name);
    addMiddle(picture)->addChild(textAt({}, title, {.color = color}));
    return picture;
}

}  // namespace

ServerPartitionLayer* ServerPartitionLayer::create(EventDelegate* owner, Json::Value list) {
    return makeInit<ServerPartitionLayer>(owner, std::move(list));
}

bool ServerPartitionLayer::init(EventDelegate* owner, Json::Value list) {
    if (!VxLayer::init()) return false;
    owner_ = owner;
    list_ = std::move(list);
    middle_ = addMiddle(addPanel(this, "new_ui/sign/accounts_bg.png"));
    Tabs* const tabs = addTo(middle_, Tabs::create([this](int tab) { showTab(tab); }));
    for (const Tab& tab : kTabs) {
        // Called twice below, so that each of the two button states gets a picture of its own.
        const auto chosen = [&tab] {
            return tabPicture("new_ui/sign/accounts_and1.png", LL(tab.title), {204, 0, 0});
        };
        tabs->add(Button::create(tabPicture("new_ui/sign/accounts_and2.png", LL(tab.title), Colors::Black),
                                 chosen(), chosen(), {-220, tab.height}, {}));
    }
    middle_->addChild(closeButton({260, 170}, this));
    // Starts with the recent servers, or with the full list if there are none.
    tabs->choose(listOf(memberOf(list_, kTabs[0].list)).empty() ? 1 : 0);
    return true;
}

void ServerPartitionLayer::showTab(int number) {
    if (servers_) servers_->removeFromParent();
    servers_ = ServerPTableView::create(memberOf(list_, kTabs[static_cast<size_t>(number)].list),
                                        [this](const ServerPData& server) { choose(server); });
    servers_->setPosition(-150, -150);
    // The negative order puts the table behind the tabs and the close button.
    middle_->addChild(servers_, -1);
}

void ServerPartitionLayer::choose(const ServerPData& server) {
    // The server has to become the current one before its role is asked for. The dialog closes
    // only when that succeeds through the callback.
    owner_->updateShow(server.server, server.status, server.name);
    askForRole(this, [this] {
        owner_->updateState();
        removeFromParent();
    });
}
