/*
 * Sends the requests of the clan's page and turns the replies into new screens or into changes of
 * the page. send() finds the request in a table, whose row gives the call's name, the fields it
 * needs and the method that takes the reply. Those methods open another layer, put a list into the
 * page, refresh the clan or take the page away. They share clan_, guildId_ and memberId_, so the
 * rights that a screen is opened with are those of the last refresh.
 */
#include <algorithm>

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "net/Ask.h"
#include "net/screens/GetNetDateTool.h"
#include "ui/clanbattles/barracks/BarracksShopLayer.h"
#include "ui/clanbattles/boss/ClanArmyBattleLayer.h"
#include "ui/clanbattles/military/MilitaryLayer.h"
#include "ui/clanbattles/season/ClanSeasonLayer.h"
#include "ui/clans/ClanBoard.h"
#include "ui/clans/ClanHomePageLayer.h"
#include "ui/clans/ClanLogTableView.h"
#include "ui/clans/ClanParts.h"
#include "ui/clans/members/ClansmanAdmTableView.h"
#include "ui/clans/works/ClanActiveTaskTableView.h"
#include "ui/clans/works/ClanBuildLayer.h"
#include "ui/kit/Toast.h"
#include "ui/kit/overlays/Overlays.h"
#include "ui/kit/overlays/PopLayer.h"

// The result of the search is dereferenced unchecked, so a new value of Request needs a row here
// before it is sent. What a row leaves out stays null or false: Refresh sends just the token and
// accepts any reply, while Disband also sends guildID and goes through spends().
void ClanHomePageLayer::send(Request request) {
    using Page = ClanHomePageLayer;
    struct Row {
        Request request;
        const char* name;
        void (Page::*take)(const Json::Value& result);
        const char* list = nullptr;  // without which the reply does nothing
        bool namesClan = false, books = false;
    };
    static constexpr Row kRows[] = {
        {Request::Refresh, "selectGuildByUser", &Page::UpdataLeftShow},
        {Request::Tasks, "getGuildActiveTask", &Page::showTasks, "tasks"},
        {Request::Boss, "getGuildDate", &Page::showBoss, "guildWarArr", false, true},
        {Request::Donations, "getGuildBuild", &Page::showDonations},
        {Request::SeasonWar, "getSeasonWar", &Page::showSeasonWar},
        {Request::Military, "getMilitary", &Page::showMilitary},
        {Request::ArmyShop, "getArmyShop", &Page::showArmyShop},
        {Request::Members, "selectAllGuildUsers", &Page::showMembers, "peopleList", true},
        {Request::Log, "selectGuildLogByGuildLog", &Page::showLog, "logArr"},
        {Request::Disband, "deleteGuild", &Page::disbanded, nullptr, true, true},
        {Request::Leave, "deleteUserGuildByUser", &Page::left, nullptr, false, true},
    };
    const Row& row = *std::ranges::find(kRows, request, &Row::request);

    SignedRequest fields;
    if (row.namesClan) fields.add("guildID", guildId_);
    // The reply comes after send() has returned. The reference to the row still holds then,
    // because kRows is static.
    const auto take = [this, &row](const Json::Value& result) {
        // After a battle the overlay is up until the boss screen has opened.
        if (row.list && !memberOf(result, row.list).isArray()) return removeLoading();
        (this->*row.take)(result);
    };
    Ask(this, row.name, fields.addToken()).spends(row.books).thenAny(take);
}

// A reply without a whole number in "isTrue" changes nothing, and 0 brings up the pop-up for a
// player who is not in the clan. Otherwise the data is taken first, since the board and the rights
// below are read from clan_.
void ClanHomePageLayer::UpdataLeftShow(const Json::Value& entry) {
    const Json::Value& isMember = memberOf(entry, "isTrue");
    if (!isMember.isInt()) return;
    if (isMember == 0)
        return SceneHandler::getInstance()->addFuncLayer(PopLayer::create(PopType::NotInClan, this));
    GetData(entry);
    board_->show(clan_);
    // The cast gives null when the log or no list is showing. An open member list keeps its rows
    // and gets just the new rights.
    if (auto* const members = dynamic_cast<ClansmanAdmTableView*>(list_)) members->updateRights(clan_.rights);
}

void ClanHomePageLayer::showTasks(const Json::Value& result) {
    SceneHandler::getInstance()->addFuncLayer(ClanActiveTaskTableView::create(result, this));
}

// The rewards are taken even if the page is no longer running and no boss screen opens; returning
// early would lose them.
void ClanHomePageLayer::showBoss(const Json::Value& result) {
    if (isRunning()) ClanArmyBattleLayer::open(clan_.rights, result, this, guildId_);
    ClanArmyBattleLayer::takeRewards(result);  // which come with this reply alone
}

void ClanHomePageLayer::showDonations(const Json::Value& result) {
    SceneHandler::getInstance()->addFuncLayer(ClanBuildLayer::create(result, this));
}

void ClanHomePageLayer::showSeasonWar(const Json::Value& result) {
    if (flagMember(result, "hasSeasonWar")) ClanSeasonLayer::open(memberOf(result, "seasonWar"));
}

void ClanHomePageLayer::showMilitary(const Json::Value& result) {
    MilitaryLayer::open(result);
}

void ClanHomePageLayer::showArmyShop(const Json::Value& result) {
    BarracksShopLayer::open(result);
}

// send() has already checked that "peopleList" is an array. The list is built with the present
// rights, and UpdataLeftShow() renews them while it stays open.
void ClanHomePageLayer::showMembers(const Json::Value& result) {
    auto* const members = ClansmanAdmTableView::create(clan_.rights, guildId_, memberId_, this);
    showList(members);
    members->UpdataTbV(memberOf(result, "peopleList"), ClansmanList::Members);
}

void ClanHomePageLayer::showLog(const Json::Value& result) {
    showList(ClanLogTableView::create(memberOf(result, "logArr")));
}

// Shared end of disbanding and leaving. The removal comes last, as it can release the page while
// clan_ is still needed for the message.
void ClanHomePageLayer::depart(const char* textKey) {
    GetNetDateTool::getInstance()->SendClanInfoData();
    tellNews(formatText(LL(textKey), clan_.ClanName));
    removeFromParent();
}
