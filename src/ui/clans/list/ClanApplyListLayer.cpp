/*
 * Lets a player without a clan leaf through the clans, look one up by number, apply to it or found
 * a new one. Pages come from the server one at a time and stay in store_; UpdataTBShow() hands a
 * page to the table, which works on its own copy. A change to a clan therefore has to reach both.
 * The dialogs opened here report back through updateRTDate() and ChildCloseLayer().
 */
#include "ui/clans/list/ClanApplyListLayer.h"

#include <algorithm>
#include <charconv>

#include "app/SceneHandler.h"
#include "base/JsonRead.h"
#include "engine/widgets/EditBox.h"
#include "net/Ask.h"
#include "ui/clans/ClanParts.h"
#include "ui/clans/list/ApplyAddClanLayer.h"
#include "ui/clans/list/ApplyCreateClanLayer.h"
#include "ui/clans/list/ClanListTableView.h"

using namespace engine;

ClanApplyListLayer* ClanApplyListLayer::create(const Json::Value& result) {
    ClanApplyListLayer* const list = make<ClanApplyListLayer>();
    return list->init(result) ? list : nullptr;
}

void ClanApplyListLayer::open(const Json::Value& result) {
    SceneHandler::getInstance()->addFuncLayer(create(result));
}

bool ClanApplyListLayer::init(const Json::Value& result) {
    if (!VxLayer::init()) return false;
    // The store needs the first page before UpdataTBShow(0) below reads it.
    store_.getElemData(result);

    Sprite* const panel = addPanel(this, "new_ui/gh/gh_bg1.png");
    const Vec2 middle = middleOf(*panel);
    panel->addChild(sharedPicture("new_ui/gh/gh_til1.png", {middle.x, 355}));
    panel->addChild(sharedPicture("new_ui/gh/gh_txt2.png", {middle.x - 12, 314}));
    rows_ = addTo(panel, ClanListTableView::create(this));

    search_ = addTo(panel, clanEditBox({52, 54}, "srszidhmc", 16));
    search_->setNumeric(true);
    panel->addChild(seriesButton(3, "gh_ban", 5, {284, 54}, [this] { SendSelectNetData(); }));
    panel->addChild(seriesButton(21, "gh_ban", 1, {497, 54}, [this] {
        SceneHandler::getInstance()->addFuncLayer(
            ApplyCreateClanLayer::create(this, ApplyCreateClanLayer::Mode::Found));
    }));
    panel->addChild(closeButton({584, 364}, this));

    constexpr const char* kArrow = "new_ui/img_global/switch1.png";
    previous_ = addTo(panel, pictureButton(kArrow, {28, middle.y}, [this] { UpdataTBShow(pageNo_ - 1); }));
    next_ = addTo(panel, pictureButton(kArrow, {2 * middle.x - 28, middle.y}, [this] { clickNextMenu(); },
                                       {.mirrored = true}));
    UpdataTBShow(0);
    return true;
}

// The page is limited to those received, so asking for page 3 when 2 is the last one here shows
// page 2. The arrow to the next page goes by the count of all pages: of 5, it shows on page 3 and
// is hidden on page 4, the last.
void ClanApplyListLayer::UpdataTBShow(int page, bool keepScroll) {
    pageNo_ = std::clamp(page, 0, store_.lastReceived());
    rows_->UpdataElemData(store_.page(pageNo_), keepScroll);
    previous_->setVisible(pageNo_ > 0);
    next_->setVisible(pageNo_ + 1 < store_.pageCount());
}

// A page that is here already shows without a request. After a request the clamp in UpdataTBShow()
// may land on an earlier page; the arrow is then hidden, as a click would ask for the same page
// again.
void ClanApplyListLayer::clickNextMenu() {
    const int page = pageNo_ + 1;
    if (store_.hasReceived(page)) return UpdataTBShow(page);
    SendPageNetData(page, [this, page] {
        UpdataTBShow(page);
        // The clans of the last page have moved to one that is here already.
        if (pageNo_ != page) next_->setVisible(false);
    });
}

void ClanApplyListLayer::SendPageNetData(int page, std::function<void()> merged) {
    // Pages count from 0 here and from 1 on the server, so page 0 is sent as curPage 1. A reply
    // without the list leaves the store alone, and `merged` does not run.
    Ask(this, "selectGuildList",
        SignedRequest().add("curPage", page + 1).add("pageSize", ClanStore::kPageSize).addToken())
        .then([this, merged](const Json::Value& result) {
            if (!memberOf(result, "guildList").isArray()) return;
            store_.getElemData(result);
            merged();
        });
}

void ClanApplyListLayer::SendSelectNetData() {
    const std::string& typed = search_->text();
    int number = 0;
    // Empty text and a number too large for an int both end here without a request. Parsing stops
    // at the first character that isn't a digit, so "12a" would look up 12.
    if (std::from_chars(typed.data(), typed.data() + typed.size(), number).ec != std::errc{}) return;
    Ask(this, "selectGuildByNum", SignedRequest().add("num", number).addToken())
        .then([this](const Json::Value& result) { showFound(result); });
}

// A clan that the store knows is updated in place; another is read into a local one that lasts
// just long enough for the dialog to copy it. The page is asked for again only in that second
// case, so merging the reply can't disturb a stored clan in use here.
void ClanApplyListLayer::showFound(const Json::Value& result) {
    const Json::Value& number = memberOf(result, "num");
    if (!number.isInt()) return;
    ClanListElem unlisted;
    ClanListElem* const stored = store_.find(number.asInt());
    ClanListElem& clan = stored ? *stored : unlisted;
    clan.LoadJson(result);

    // Every page is here and lacks it: it was founded since.
    if (!stored && store_.hasReceived(store_.pageCount() - 1))
        SendPageNetData(pageNo_, [this] {
            // Checked when the reply is in, as the player may have turned the page since. Only a
            // last page with room left can gain the new clan, and it is then redrawn without
            // losing the scroll position.
            if (rows_->cellCount() < ClanStore::kPageSize && pageNo_ == store_.pageCount() - 1)
                UpdataTBShow(pageNo_, true);
        });
    SceneHandler::getInstance()->addFuncLayer(ApplyAddClanLayer::create(clan, this));
}

// The store's mark survives turning the page, the table's shows at once. A clan found by number
// may be in neither, and then nothing is marked.
void ClanApplyListLayer::updateRTDate(int number) {
    if (ClanListElem* const clan = store_.find(number)) clan->IsApply = true;
    rows_->markApplied(number);
}
