/*
 * Runs the clan's home page: a board of figures, four function icons and three tabs on one panel.
 * init() loads the entry into clan_ and the ids before it builds the parts that read them. Taps on
 * icons and tabs go out through send(), except for the shop, which opens directly. The panel shows
 * either information_ or one list, which showList() exchanges. An edited notice comes back through
 * updateRTDate(), while updateShow() asks for the figures again.
 */
#include "ui/clans/ClanHomePageLayer.h"

#include <utility>

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "ui/clanbattles/season/ClanSeasonInfoLayer.h"
#include "ui/clans/ClanBoard.h"
#include "ui/clans/ClanParts.h"
#include "ui/clans/list/ApplyCreateClanLayer.h"
#include "ui/kit/overlays/Overlays.h"
#include "ui/kit/overlays/PopLayer.h"
#include "ui/kit/pages/Tabs.h"
#include "ui/shops/GoodsExchLayer.h"

using namespace engine;

ClanHomePageLayer* ClanHomePageLayer::create(const Json::Value& entry) {
    ClanHomePageLayer* const page = make<ClanHomePageLayer>();
    return page->init(entry) ? page : nullptr;
}

void ClanHomePageLayer::open(const Json::Value& entry) {
    SceneHandler::getInstance()->addFuncLayer(create(entry));
}

bool ClanHomePageLayer::init(const Json::Value& entry) {
    constexpr int kAboutClans = 9999;
    if (!VxLayer::init()) return false;
    // The board below and the questions asked later read what this loads, so it precedes them.
    GetData(entry);

    panel_ = addPanel(this, "new_ui/gh/gh_bg1.png");
    title_ = addTo(panel_, sharedPicture("new_ui/gh/gh_til2.png", {middleOf(*panel_).x, 355}));
    information_ = addTo(panel_, Node::create());
    board_ = addTo(information_,
                   ClanBoard::create([this] { clickTuiChuMenu(); }, [this] { clickSetZongZhiMenu(); }));
    board_->show(clan_);
    addFunctionIcons();
    addTabs();
    panel_->addChild(closeButton({584, 364}, this), 2);
    panel_->addChild(pictureButton("img_ui/season/season_ban5.png", {530, 354},
                                   [] { ClanSeasonInfoLayer::open(kAboutClans); }, {.sound = 1}),
                     2);

    // The flag is read and cleared in one step, so a return from battle is handled once and the
    // next page opens normally.
    if (std::exchange(ms_bOpenBattle, false)) returnFromBattle();
    if (recall_.bEjectPromptBox()) recall_.addNoticeLayer(this);
    return true;
}

// After a season fight this page is enough and only the loading cover goes; after another fight
// the boss is asked for again.
void ClanHomePageLayer::returnFromBattle() {
    if (history->BattleMode == BattleModes::ClanSeason)
        removeLoading();
    else
        send(Request::Boss);
}

void ClanHomePageLayer::GetData(const Json::Value& entry) {
    // The ids and the job are cleared before reading, so an earlier entry cannot leave its values
    // behind.
    guildId_ = memberId_ = "";
    clan_.MselfID = 0;
    clan_.LoadJson(entry);
    takeMember(guildId_, entry, "id");
    takeMember(memberId_, entry, "uid");
    recall_.loadJson(entry);
}

void ClanHomePageLayer::addFunctionIcons() {
    for (int place = 0;
         const Function function : {Function::Tasks, Function::Boss, Function::Shop, Function::Donations}) {
        const int column = place % 3, row = place / 3;
        // The place is raised after column and row are taken but before the picture is named, so
        // the pictures count from 1. The fourth icon has place 3, thus column 0 and row 1: it
        // stands at (336, 182) and uses gh_icon4.
        ++place;
        information_->addChild(pictureButton(formatText("new_ui/gh/gh_icon%d.png", place),
                                             {336.f + 88 * column, 270.f - 88 * row},
                                             [this, function] { clickRightMenu(function); }));
    }
}

void ClanHomePageLayer::clickRightMenu(Function function) {
    switch (function) {
        case Function::Tasks:
            return send(Request::Tasks);
        case Function::Boss:
            return send(Request::Boss);
        case Function::Shop:
            return GoodsExchLayer::open(ExchangeEntry::Clan);
        case Function::Donations:
            return send(Request::Donations);
        case Function::SeasonWar:
            return send(Request::SeasonWar);
        case Function::Military:
            return send(Request::Military);
        case Function::ArmyShop:
            return send(Request::ArmyShop);
    }
}

void ClanHomePageLayer::addTabs() {
    // The first tab is chosen before the page is in the scene, with figures that are fresh.
    Tabs* const tabs = addTo(panel_, Tabs::create([this](int tab) {
                                 // Until the page runs in the scene a choice only marks the tab;
                                 // the figures shown are those of the entry, and no request is
                                 // sent.
                                 if (isRunning()) clickFunctionMenu(tab);
                             }),
                             2);
    // Each tab has two caption pictures, idle and chosen: tab 1 uses gh_bant3 and gh_bant4 and
    // stands at y 220.
    for (int tab = 0; tab < 3; ++tab)
        tabs->add("new_ui/img_global/global_ban19.png", "new_ui/img_global/global_ban20.png",
                  {594, 280.f - 60 * tab}, formatText("new_ui/img_text/gh_bant%d.png", 2 * tab + 1),
                  formatText("new_ui/img_text/gh_bant%d.png", 2 * tab + 2));
    tabs->choose(0);
}

// Takes the old list away at once and asks for the new content. Only the first tab brings
// information_ back; on the others its visibility is left alone here, and showList() hides it when
// a list is put in. The indexes of kFills follow the order in which addTabs() adds the tabs.
void ClanHomePageLayer::clickFunctionMenu(int tab) {
    constexpr Request kFills[] = {Request::Refresh, Request::Members, Request::Log};
    showList(nullptr);
    if (tab == 0) information_->setVisible(true);
    showPicture(title_, formatText("new_ui/gh/gh_til%d.png", tab + 2));
    send(kFills[tab]);
}

// Keeps at most one list on the panel, with list_ pointing at it for the next removal. Null only
// clears the old list and leaves information_ as it is, so the caller decides whether to show it.
void ClanHomePageLayer::showList(Node* list) {
    if (list_) list_->removeFromParent();
    list_ = list;
    if (!list) return;
    information_->setVisible(false);
    panel_->addChild(list);
}

void ClanHomePageLayer::clickSetZongZhiMenu() {
    SceneHandler::getInstance()->addFuncLayer(
        ApplyCreateClanLayer::create(this, ApplyCreateClanLayer::Mode::EditNotice, clan_.ClanName, guildId_));
}

void ClanHomePageLayer::clickTuiChuMenu() {
    // The role is taken once and captured, so the request that follows always matches the question
    // the player confirmed, even if clan_ is reloaded while the prompt is open.
    const bool leads = clan_.MselfID == ClanJob::Leader;
    const std::string question = formatText(LL(leads ? "sfjsssz" : "sftcssz"), clan_.ClanName);
    PopLayer::open(PopType::LeaveClan, this,
                   {.fill = [question](Sprite* panel) { addClanQuestion(panel, question); },
                    .confirmed = [this, leads] { send(leads ? Request::Disband : Request::Leave); }});
}

// The argument plays no part: any report to this page leads to the same refresh.
void ClanHomePageLayer::updateShow(int) {
    send(Request::Refresh);
}

void ClanHomePageLayer::updateRTDate(std::string notice) {
    // The new notice is put straight into clan_ and the board redrawn from it, without a request
    // for the other figures.
    clan_.ZongZhi = std::move(notice);
    board_->show(clan_);
}
