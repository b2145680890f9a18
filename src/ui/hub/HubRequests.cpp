/*
 * Asks the server for what the hub shows and spreads the replies over the shared records. Each
 * request has a row in kHubQuestions, with one function that stores the reply and one that shows
 * it. take runs them in that order, because the showing ones read what was just stored, and skips
 * the second when no hub is there. At the start most requests go through keepAsking; onHttpRequest
 * sends a single one and can react to its failure.
 */
#include "ui/hub/HubRequests.h"

#include <algorithm>
#include <utility>

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/FunctionConst.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "model/state/ServerRecords.h"
#include "model/wars/GuideTool.h"
#include "net/AskUntilTold.h"
#include "net/VIPData.h"
#include "net/screens/RechargeData.h"
#include "ui/activities/ActivityEjectFirstLayer.h"
#include "ui/activities/NoticeActOpenLayer.h"
#include "ui/activities/data/SevenDaysDaily.h"
#include "ui/activities/data/VxActivity.h"
#include "ui/handbook/HandBookTypeLayer.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/hub/mail/MailElem.h"
#include "ui/kit/Gains.h"
#include "ui/kit/Toast.h"
#include "ui/kit/overlays/PopLayer.h"
#include "ui/payments/Purchase.h"
#include "ui/payments/order/PaymentTools.h"
#include "ui/season/StandSeasonLayer.h"

namespace {

// --- What the replies store

void onVipGiftSucceed(const Json::Value& result) {
    for (const Json::Value& element : listOf(memberOf(result, "goods"))) {
        ConsumeElem gift;
        gift.loadJson(element);
        const HistoryGoods goods(gift.GoodID);
        // These three kinds go into the pack here. Goods of another kind are told to the player,
        // but not added by this function.
        if (goods.isConsume() || goods.isPreWarConsume() || goods.isPlotGoods())
            history->packGoodsAdd(gift.GoodID, gift.NetID, gift.Count, true);
        tellNews(formatText(LL("huodess"), goods.GetGoodsName(gift.Count)));
    }
}

/// "2020-05-01T08:00:00" gives "05-01".
std::string monthAndDay(const Json::Value& war, const char* name) {
    constexpr size_t kYear = 5;
    std::string date = textMember(war, name);
    // Cuts the five characters "2020-", which leaves "05-01T08:00:00", and the next line ends it
    // before the T. Without a T the rest is kept whole, and a text shorter than five becomes
    // empty.
    date.erase(0, kYear);
    return date.substr(0, date.find('T'));
}

ActSceneInfo* activityWarOf(const Json::Value& war) {
    return qmData->actSceneMap.row(intMember(war, "warID"));
}

void onActSceneSucceed(const Json::Value& result) {
    const Json::Value& wars = memberOf(result, "activityWars");
    // Without a list the old state stays; an empty list closes all wars.
    if (!wars.isArray()) return;
    // The reply names the wars that are open, so all are closed first, or a war that has ended
    // would stay open.
    for (auto& [warId, scene] : qmData->actSceneMap) scene.open = false;
    for (const Json::Value& war : wars) {
        ActSceneInfo* const scene = activityWarOf(war);
        // A war that the local table doesn't know is skipped.
        if (!scene) continue;
        scene->open = true;
        scene->startDate = monthAndDay(war, "startDate");
        scene->endDate = monthAndDay(war, "endDate");
        scene->type = intMember(war, "type");
    }
}

void onMailInfoSucceed(const Json::Value& result) {
    // A reply without a list of mails leaves the old count standing.
    if (const Json::Value& mails = memberOf(result, "emails"); mails.isArray())
        history->mailCount = unreadCount(readMails(mails));
}

void onActPrizeSucceed(const Json::Value& result) {
    // The [] below needs an object. A flag that is missing or no bool leaves actPrizeFlag as it
    // was.
    if (!result.isObject()) return;
    history->drawInfo = result;
    if (const Json::Value& running = result["hasPrizeDraw"]; running.isBool())
        history->actPrizeFlag = running.asBool();
    takeMember(history->drawPoints, result["prizeDraw"], "point");
}

void storeVipStanding(const Json::Value& result) {
    if (result.isObject()) VIPData::getInstance()->loadJson(result);
}

void storeRechargeRanks(const Json::Value& result) {
    // With 0, or whatever else reads as 0, the ranks loaded before are kept.
    if (intMember(result, "isTrue") != 0) RechargeData::getInstance()->loadOpenJson(result);
}

void loadActivities() {
    VxActivity::getInstance()->init();
}

/// The goods don't wait for the notice, which another screen may close.
void takeLostOrders(const Json::Value& result) {
    // Comes before the return, so the activities load whether or not an order was lost.
    loadActivities();
    if (intMember(result, "hasOrder") == 0) return;
    applyGains(Net_HomePage::current(), result);
    reloadPurchaseCounts();
    // Follows the gains and the purchase counts, so the notice opens last, when all is booked.
    VIPData::getInstance()->init();
    PopLayer::open(PopType::HubNotice, HubRequests::getInstance())->setTitle(LL("diaodanbufawuping"));
}

void storeFirstPacks(const Json::Value& result) {
    VxActivity::getInstance()->loadEjectJson(result);
}

void storeSevenDays(const Json::Value& result) {
    SevenDaysDaily::getInstance()->setBtnShow(intMember(result, "status"));
}

// --- What they show

void showActivityWars(Net_HomePage& hub, const Json::Value& result) {
    hub.addActSceneMenu();
    std::vector<int> opened;
    // Looks the wars up again by the same rule as onActSceneSucceed, so the notice gets just those
    // that were marked open.
    for (const Json::Value& war : listOf(memberOf(result, "activityWars")))
        if (const ActSceneInfo* const scene = activityWarOf(war)) opened.push_back(scene->warId);
    // During the guide the menu is still filled, but no notice may cover the guide's mark.
    if (!history->guideRunning) NoticeActOpenLayer::open(opened);
}

/// The pack with the smallest id ends up on top.
void showFirstPacks(Net_HomePage& hub, const Json::Value&) {
    // Passed on in both cases, so the hub also hears when there is nothing to offer.
    hub.showFirstRecharge(HubRequests::offersFirstPacks());
    if (!HubRequests::offersFirstPacks()) return;
    const auto& packs = VxActivity::getInstance()->m_mEjectFirst;
    for (auto pack = packs.rbegin(); pack != packs.rend(); ++pack)
        ActivityEjectFirstLayer::open(pack->second);
}

void showHandbook(Net_HomePage&, const Json::Value& result) {
    if (result.isObject()) SceneHandler::getInstance()->addFuncLayer(HandBookTypeLayer::create(result));
}

void showSeasons(Net_HomePage&, const Json::Value& result) {
    // An empty list is answered with a toast, and no season screen opens.
    if (listOf(memberOf(result, "seasonWarList")).empty()) return refuseWith(LL("dangqianmeiyoujisai"));
    StandSeasonLayer::open(result);
}

// Turns a method of the hub into a plain function that fits `show` and drops the reply, which
// `store` has already put away.
template <void (Net_HomePage::*redraw)()>
void redrawing(Net_HomePage& hub, const Json::Value&) {
    (hub.*redraw)();
}

// A null `store` or `show` leaves out that half. `claims` and `failed` are read by onHttpRequest
// alone; keepAsking ignores them, so a row that needs them must not be sent through it.
struct HubQuestion {
    HubRequest request;
    const char *name, *tag;
    void (*store)(const Json::Value& result);
    void (*show)(Net_HomePage& hub, const Json::Value& result) = nullptr;  // only while there is a hub
    bool claims = false;
    void (*failed)() = nullptr;
};
constexpr HubQuestion kHubQuestions[] = {
    {HubRequest::VipGift, "receiveVip", "REQ_VIPGIFT", onVipGiftSucceed, nullptr, true},
    {HubRequest::ActivityWars, "getAllActivityWar", "REQ_ACTSCENE", onActSceneSucceed, showActivityWars},
    {HubRequest::Letters, "getAllEmail", "REQ_MAILINFO", onMailInfoSucceed,
     redrawing<&Net_HomePage::previousItem>},
    {HubRequest::Handbook, "getManual", "REQ_TREASURE", nullptr, showHandbook},
    {HubRequest::PrizeDraw, "getPrizeDraw", "REQ_PRIZEDRAW", onActPrizeSucceed,
     redrawing<&Net_HomePage::addPrizeDrawMenu>},
    {HubRequest::VipLevel, "getVipLv", "REQ_VIPSYSTEM", storeVipStanding},
    {HubRequest::RechargeRanks, "getFirstInfo", "REQ_RECHARECHARGE", storeRechargeRanks},
    {HubRequest::LostOrders, "getAllStashOrders", "REQ_DROPLIST", takeLostOrders, nullptr, true,
     loadActivities},
    {HubRequest::FirstPacks, "getChoiceBenefits", "REQ_EJECTFIRST", storeFirstPacks, showFirstPacks},
    {HubRequest::Seasons, "getSeasonWarList", "REQ_SEASONWARLIST", nullptr, showSeasons},
    {HubRequest::SevenDays, "getIsShowDaySevenDayActivityStatus", "REQ_SEVENDAYS", storeSevenDays,
     redrawing<&Net_HomePage::showSevenDays>},
};

const HubQuestion& questionOf(HubRequest request) {
    // Found by its request, so the order of the rows is free, but every request that is sent needs
    // a row: the result is used without a test for the end. The reference points into a constant
    // table and outlives the replies that hold it.
    return *std::ranges::find(kHubQuestions, request, &HubQuestion::request);
}

void take(const HubQuestion& question, const Json::Value& result) {
    if (question.store) question.store(result);
    // The hub is looked up when the reply comes, not when the question goes out, as the player may
    // have left or come back in between.
    if (Net_HomePage* const hub = Net_HomePage::current(); hub && question.show) question.show(*hub, result);
}

}  // namespace

HubRequests* HubRequests::getInstance() {
    // Never deleted, so requests that name it as their owner don't lose it.
    static HubRequests& instance = *new HubRequests;
    return &instance;
}

bool HubRequests::channelStashesOrders() {
    return funConst->isQuickChannel() || funConst->isX7syChannel();
}

bool HubRequests::claimsOldOrders() {
    constexpr int kTries = 2;
    const std::pair cause(history->loginInfo->gameToken, PaymentTools::getInstance()->tradeNo);
    // Stores the new pair of token and order number and compares the old one in a single step.
    // With the same pair, calls one and two answer true and the third false; a new login or order
    // starts again at 0.
    if (std::exchange(claimsCause_, cause) != cause) claims_ = 0;
    return ++claims_ <= kTries;
}

bool HubRequests::offersFirstPacks() {
    return !VxActivity::getInstance()->m_mEjectFirst.empty() && !history->guideRunning &&
           !GuideTool::getInstance()->getIsOpenGuide();
}

void HubRequests::sendStartUpRequests() {
    using enum HubRequest;
    // Activities load on each way through this line: when the reply comes, through `failed` when
    // it doesn't, or at once when the tries are used up.
    if (channelStashesOrders()) claimsOldOrders() ? onHttpRequest(LostOrders) : loadActivities();
    for (const HubRequest request : {FirstPacks, VipLevel, PrizeDraw, ActivityWars, Letters, SevenDays})
        keepAsking(request);
}

void HubRequests::keepAsking(HubRequest request) {
    const HubQuestion& question = questionOf(request);
    // The tag is the row's own, as in onHttpRequest, so both ways of asking name a request alike.
    askUntilTold(Ask(this, question.name).tag(question.tag),
                 [&question](const Json::Value& result) { take(question, result); });
}

void HubRequests::onHttpRequest(HubRequest request) {
    const HubQuestion& question = questionOf(request);
    Ask(this, question.name)
        .tag(question.tag)
        .spends(question.claims)
        .orElse([&question] {
            if (question.failed) question.failed();
        })
        .thenAny([&question](const Json::Value& result) { take(question, result); });
}
