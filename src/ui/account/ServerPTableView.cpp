#include "ui/account/ServerPTableView.h"

#include <array>

#include "app/Sound.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "engine/scene/Action.h"
#include "net/ITools.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

namespace {

constexpr int kMaintenance = 4;

struct Status {
    const char* word;  // text key
    Color color;
};
constexpr std::array<Status, 5> kStatuses{{{"", {}},
                                           {"xinkai", {0, 255, 0}},
                                           {"liuchang", {0, 255, 0}},
                                           {"baoman", {255, 0, 0}},
                                           {"weihu", {255, 255, 0}}}};

class ServerPCell : public TableCell {
public:
    explicit ServerPCell(const ServerPSprite::Choice& chosen) {
        for (size_t i = 0; i < tiles.size(); ++i) {
            tiles[i] = ServerPSprite::create(chosen);
            tiles[i]->setPosition(92 + 185 * static_cast<float>(i), 27);
            addChild(tiles[i]);
        }
    }
    std::array<ServerPSprite*, 2> tiles{};
};

}  // namespace

// --- A server

ServerPSprite* ServerPSprite::create(const Choice& chosen) {
    return makeInit<ServerPSprite>(chosen);
}

bool ServerPSprite::init(const Choice& chosen) {
    if (!TapSprite::init()) return false;
    chosen_ = chosen;
    addChild(picture_ = sharedPicture("new_ui/sign/accounts_s1.png"));
    const float middle = picture_->contentSize().height / 2;
    status_ = textAt({20, middle}, "", {.anchor = {0, 0.5f}, .outline = Color::black()});
    name_ = textAt({65, middle}, "", {.size = 16, .anchor = {0, 0.5f}, .outline = Color::black()});
    picture_->addChild(status_);
    picture_->addChild(name_);
    return true;
}

void ServerPSprite::updateSprite(const ServerPData* server) {
    server_ = server;
    setVisible(server);
    if (!server) return;
    const bool known = server->status > 0 && server->status < static_cast<int>(kStatuses.size());
    const Status& status = kStatuses[known ? static_cast<size_t>(server->status) : 0];
    status_->setText(known ? LL(status.word) : "");
    status_->setColor(status.color);
    name_->setText(server->name);
}

void ServerPSprite::tapped() {
    playSound(0);
    runAction(sequence({scaleBy(0.08f, 0.9f), scaleBy(0.08f, 1 / 0.9f)}));
    chosen_(*server_);
}

// --- The list

ServerPTableView* ServerPTableView::create(const Json::Value& list, ServerPSprite::Choice chosen) {
    return makeInit<ServerPTableView>(list, std::move(chosen));
}

bool ServerPTableView::init(const Json::Value& list, ServerPSprite::Choice chosen) {
    chosen_ = std::move(chosen);
    for (const Json::Value& row : listOf(list)) {
        if (row.isNull()) continue;
        ServerPData& server = servers_.emplace_back();
        takeMember(server.server, row, "id");
        takeMember(server.status, row, "status");
        takeMember(server.name, row, "name");
    }
    addChild(TableView::create(this, {390, 260}));
    return true;
}

void ServerPTableView::choose(const ServerPData& server) const {
    if (server.status == kMaintenance)
        ITools::getInstance()->createGlobalPrompt(LL("fuwuqzzwh"), false);
    else
        chosen_(server);
}

int ServerPTableView::numberOfCellsInTableView(TableView*) {
    return static_cast<int>(servers_.size() + 1) / 2;
}

TableCell* ServerPTableView::tableCellAtIndex(TableView* table, int index) {
    auto* row = static_cast<ServerPCell*>(table->freeCell());
    if (!row) row = make<ServerPCell>([this](const ServerPData& server) { choose(server); });
    size_t next = static_cast<size_t>(index) * 2;
    for (ServerPSprite* const tile : row->tiles) {
        tile->updateSprite(next < servers_.size() ? &servers_[next] : nullptr);
        ++next;
    }
    return row;
}
