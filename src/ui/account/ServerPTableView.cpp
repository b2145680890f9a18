/*
 * Turns the server's JSON list into rows of data and shows them as tiles in a scrolling list. The
 * table owns the data, and each tile only points to the entry it currently shows. A tap goes from
 * the tile to the table's choose(), which either refuses it or passes the server on to the caller.
 */
#include "ui/account/ServerPTableView.h"

#include <array>

#include "app/Sound.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Toast.h"
#include "ui/kit/TouchBlock.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

namespace {

// This is the status choose() refuses, and it must stay the index of the matching entry in
// kStatuses.
constexpr int kMaintenance = 4;

struct Status {
    const char* word;  // text key
    Color color;
};
// The index is the status as sent. Entry 0 stands in for a status that is not known.
constexpr std::array<Status, 5> kStatuses{{{"", {}},
                                           {"xinkai", {0, 255, 0}},
                                           {"liuchang", {0, 255, 0}},
                                           {"baoman", {255, 0, 0}},
                                           {"weihu", {255, 255, 0}}}};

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

// The pointer is kept for the next tap, so the entry must outlive its use by the tile. With five
// entries, statuses 1 to 4 get a word and a colour, while 0, -1 or 5 fall back to entry 0 and show
// no word.
void ServerPSprite::updateSprite(const ServerPData* server) {
    server_ = server;
    const bool known = server->status > 0 && server->status < static_cast<int>(kStatuses.size());
    const Status& status = kStatuses[known ? static_cast<size_t>(server->status) : 0];
    status_->setText(known ? LL(status.word) : "");
    status_->setColor(status.color);
    name_->setText(server->name);
}

void ServerPSprite::tapped() {
    playSound(Button::kClick);
    pressBounce(this);
    chosen_(*server_);
}

// --- The list

ServerPTableView* ServerPTableView::create(const Json::Value& list, ServerPSprite::Choice chosen) {
    return makeInit<ServerPTableView>(list, std::move(chosen));
}

bool ServerPTableView::init(const Json::Value& list, ServerPSprite::Choice chosen) {
    chosen_ = std::move(chosen);
    // The vector must be complete before the list below is created, because tiles keep addresses
    // of its elements and further growth could move them.
    for (const Json::Value& row : listOf(list)) {
        if (row.isNull()) continue;
        ServerPData& server = servers_.emplace_back();
        takeMember(server.server, row, "id");
        takeMember(server.status, row, "status");
        takeMember(server.name, row, "name");
    }
    addChild(ListView::create(
        {.view = {0, 0, 390, 260}, .tile = {185, 55}, .across = 2}, static_cast<int>(servers_.size()),
        [this] {
            ServerPSprite* const tile =
                ServerPSprite::create([this](const ServerPData& server) { choose(server); });
            // About the middle of a tile of 185 by 55.
            tile->setPosition(92, 27);
            return tile;
        },
        [this](ServerPSprite& tile, int index) {
            tile.updateSprite(&servers_[static_cast<size_t>(index)]);
        }));
    return true;
}

// The refusal leaves the list open, so the player can pick another server.
void ServerPTableView::choose(const ServerPData& server) const {
    if (server.status == kMaintenance)
        refuseWith(LL("fuwuqzzwh"));
    else
        chosen_(server);
}
