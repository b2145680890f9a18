#include "ui/account/ServerPartitionLayer.h"

#include "app/Sound.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "net/ITools.h"
#include "net/ServerReply.h"
#include "net/SignedRequest.h"
#include "ui/account/ServerPTableView.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

namespace {

struct Tab {
    const char *title, *list;  // text key, member of the answer
    float height;
};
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
    Menu* const menu = Menu::create({tabs_[0] = makeTab(0), tabs_[1] = makeTab(1)});
    menu->setPosition(0, 0);
    middle_->addChild(menu);
    middle_->addChild(closeButton({260, 170}, [this] { removeFromParent(); }));
    showTab(listOf(memberOf(list_, kTabs[0].list)).empty() ? 1 : 0);
    return true;
}

MenuItem* ServerPartitionLayer::makeTab(int number) {
    const Tab& tab = kTabs[static_cast<size_t>(number)];
    const std::string title = LL(tab.title);
    MenuItem* const item = MenuItem::create(
        tabPicture("new_ui/sign/accounts_and2.png", title, Color::black()),
        tabPicture("new_ui/sign/accounts_and1.png", title, {204, 0, 0}), [this, number](MenuItem*) {
            if (number != current_) playSound(0);
            showTab(number);
        });
    item->setPosition(-220, tab.height);
    return item;
}

void ServerPartitionLayer::showTab(int number) {
    for (size_t i = 0; i < tabs_.size(); ++i) tabs_[i]->setSelected(static_cast<int>(i) == number);
    if (number == current_) return;
    current_ = number;
    if (servers_) servers_->removeFromParent();
    servers_ = ServerPTableView::create(memberOf(list_, kTabs[static_cast<size_t>(number)].list),
                                        [this](const ServerPData& server) {
                                            owner_->updateShow(server.server, server.status, server.name);
                                            updateInfo();
                                        });
    servers_->setPosition(-150, -150);
    middle_->addChild(servers_, -1);
}

void ServerPartitionLayer::updateInfo() {
    ITools::getInstance()->connectingNetwork(
        "getInfo", this, &ServerPartitionLayer::onHttpRequestCompleted,
        SignedRequest().add("saveId", qmData->currentServerId).addToken().body(), "POST_GETINFO");
    ITools::getInstance()->addWaitLayer(true);
}

void ServerPartitionLayer::onHttpRequestCompleted(const HttpResponse& response) {
    ITools::getInstance()->removeWaitLayer();
    const Json::Value reply = readReply(response.body);
    if (reply.isNull()) return;
    history->playerInfo->loadJson(memberOf(memberOf(reply, "result"), "playerInfo"));
    owner_->updateState();
    removeFromParent();
}
