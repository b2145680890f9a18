/*
 * Polls the server with a heartbeat and tells the news it brings, together with the player's own
 * deeds. A reply either ends the heartbeat with a notice or feeds a queue of lines, to which
 * AddNetPrompt adds as well. Two timers work the queue: one watches whether the front of the
 * screen leaves room for the ticker, the other changes the line while there is room. When room is
 * lost, the current line goes back to the head of the queue; when the queue runs dry, both timers
 * end until new lines arrive.
 */
#include "net/screens/NetPromptTool.h"

#include <algorithm>
#include <utility>

#include "app/SceneDepths.h"
#include "app/SceneHandler.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/FunctionConst.h"
#include "data/TextLookup.h"
#include "engine/scene/Director.h"
#include "engine/services/Base64.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "model/state/PlayerInfo.h"
#include "model/unit/ActorName.h"
#include "net/ITools.h"
#include "net/ServerReply.h"
#include "net/SignedRequest.h"
#include "net/screens/NoticePromptLayer.h"
#include "ui/account/consent/ReferCardTimeLayer.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/NoticeBox.h"

using namespace engine;

namespace {

constexpr const char *kHeartbeat = "heartbeat", *kNextLine = "next line", *kRoom = "room";
constexpr float kHeartbeatSeconds = 60, kLineSeconds = 4;
constexpr int kMustBind = 0, kMustStop = 2;  // status of a reply

// --- The player's own deeds. Names are empty without a row.

std::string goodsName(int id) {
    const GoodsItem* const row = qmData->dic_item.row(id);
    return row ? row->name : "";
}
std::string heroName(int id) {
    // Hero ids are one above their rows, so id 1 reads row 0.
    ActorAttr* const row = qmData->dic_hero.row(id - 1);
    return row ? getActorName(*row) : "";
}
std::string scenarioName(int id) {
    const NetStory* const row = qmData->net_story.row(id);
    return row ? row->name : "";
}
std::string qualityWord(int quality) {
    constexpr const char* words[] = {"lvse", "lanse", "zise", "jinse"};
    // Quality 2 takes the first word and 5 the last; others have none, which leaves the value out
    // of the line.
    return quality >= 2 && quality <= 5 ? LL(words[quality - 2]) : "";
}
std::string number(int value) {
    return std::to_string(value);
}

// How a deed becomes a line: the key of its text, the lookups that turn its two numbers into
// words, and whether the subject comes before the player.
struct Deed {
    int type;
    const char* text;
    std::string (*subject)(int id);
    std::string (*detail)(int value) = nullptr;
    bool subjectFirst = false;
};
constexpr Deed kDeeds[] = {
    {Deeds::Strengthened, "gxsdsqhddx", goodsName, number},
    {Deeds::Promoted, "gxsdspztswss", heroName, qualityWord},
    {Deeds::Recruited, "sywsxqmzn", heroName, nullptr, true},
    {Deeds::Crafted, "gxshdls", goodsName},
    {Deeds::OpenedScenario, "wjskqlyyts", scenarioName},
};

}  // namespace

NetPromptTool* NetPromptTool::getInstance() {
    // Held weakly, because the object lives as a child of the scene: when it is gone, the next
    // call makes another and adds it to the scene of that time.
    static WeakRef<NetPromptTool> instance;
    if (!instance) {
        instance = makeInit<NetPromptTool>();
        if (Scene* const scene = Director::instance().scene()) scene->addChild(instance.get());
    }
    return instance.get();
}

// --- Heartbeat

void NetPromptTool::StartGetNetPrompt(bool first) {
    // Set before the request, which sends it; StartSendNetData then clears it, so only the first
    // heartbeat after a start can carry true.
    isFirst_ = first;
    StartSendNetData();
    schedule(
        kHeartbeat, [this](float) { StartSendNetData(); }, kHeartbeatSeconds, Clock::Real);
}

void NetPromptTool::StopGetNetPrompt() {
    unschedule(kHeartbeat);
}

void NetPromptTool::StartSendNetData() {
    const LoginInfo& login = *history->loginInfo;
    const LoginElem* const account =
        login.loginId == LoginInfo::kOwnAccount ? login.getLoginElem(LoginInfo::kOwnAccount) : nullptr;
    SignedRequest request;
    request.add("username", account ? base64Encode(account->userName) : "")
        .add("isFirst", isFirst_)
        .add("gamePackage", "com.velmo.mivo");
    if (funConst->isNewHaweiChannel()) request.add("channelVerification", 1);
    ITools::getInstance()->connectingNetwork("heartbeatWA", this, &NetPromptTool::onHttpRequestCompleted,
                                             request.addToken().body());
    isFirst_ = false;
}

void NetPromptTool::onHttpRequestCompleted(const HttpResponse& response) {
    const Json::Value reply = readReply(response.body);
    const Json::Value& result = memberOf(reply, "result");
    // Stands when the reply brings no status, so that such a heartbeat doesn't stop the game.
    int status = 1;
    takeMember(status, result, "status");
    if (status != kMustBind && status != kMustStop) return LoadPromptTxt(result);
    StopGetNetPrompt();
    addNoticeLayer(status, result);
}

/// Only its buttons lead on: out of the game, or to the binding that lets the player go on.
void NetPromptTool::addNoticeLayer(int status, const Json::Value& result) {
    Node* const notice = addCover(this);
    Sprite* const panel = addPanel(notice, "new_ui/img_global/pop_bg1.png", 153);
    const Vec2 middle{panel->contentSize().width / 2, panel->contentSize().height / 2};

    const std::string text = textMember(result, "msg");
    Label* const message = textAt({middle.x, middle.y + 20}, text, {.size = 16});
    if (const float room = panel->contentSize().width - 40; message->contentSize().width > room)
        message->setBox({room, 0});
    panel->addChild(message);

    // The exit button stands 70 left of the middle beside the binding one, or in the middle when
    // alone.
    const float aside = status == kMustBind ? 70 : 0;
    panel->addChild(dialogButton(LL("tuichuyouxi"), {middle.x - aside, 47},
                                 [] { SceneHandler::getInstance()->exitGames(); }));
    if (status == kMustBind)
        panel->addChild(dialogButton(LL("shimingrz"), {middle.x + aside, 47}, [this, notice] {
            notice->removeFromParent();
            // No child of the container, which a battle that fights itself covers and empties.
            addChild(ReferCardTimeLayer::create(this, ReferCardTimeLayer::Heartbeat));
        }));
}

// --- News

void NetPromptTool::LoadPromptTxt(const Json::Value& result) {
    // Only a reply with a message uses up the flag, as && stops before the exchange otherwise. The
    // greeting thus comes once, even if a later heartbeat is the first to bring it.
    if (const std::string message = textMember(result, "sysMes");
        !message.empty() && std::exchange(history->firstHeartbeat, false)) {
        greeting_ = NoticePromptLayer::create(message);
        SceneHandler::getInstance()->addFuncLayer(greeting_.get());
    }
    if (const Json::Value& lines = memberOf(result, "barrageArr"); lines.isArray()) addBroadcasts(lines);
    StartLoopPromptList();
}

/// A line that comes with several replies running is taken from every other one.
void NetPromptTool::addBroadcasts(const Json::Value& lines) {
    // Of what others did, only the latest waits until there is room.
    if (!hasRoom()) std::erase_if(promptList_, [](const NetPromptElem& line) { return line.eINDEX != 0; });
    // Becomes lastIndexes_ at the end and holds only what this reply added. Index 7 in three
    // replies running is added, skipped and, as the second reply didn't record it, added again.
    std::set<int> taken;
    for (const Json::Value& record : lines) {
        NetPromptElem line;
        std::string player;
        takeMember(line.eINDEX, record, "index");
        takeMember(line.eTYPE, record, "type");
        takeMember(line.eCONTENTS, record, "content");
        takeMember(player, record, "playerName");
        // The player's own deeds are announced here already.
        if (lastIndexes_.contains(line.eINDEX) || player == history->playerInfo->Name) continue;
        if (const Json::Value& values = memberOf(record, "info"); values.isObject())
            for (const std::string& name : values.getMemberNames())
                takeMember(line.values[name], values, name);
        taken.insert(line.eINDEX);
        promptList_.push_back(std::move(line));
    }
    lastIndexes_ = std::move(taken);
}

void NetPromptTool::AddNetPrompt(int type, int value1, int value2) {
    const auto* const deed = std::ranges::find(kDeeds, type, &Deed::type);
    if (deed == std::end(kDeeds)) return;
    std::string player = history->playerInfo->Name, subject = deed->subject(value1);
    // Checked before the swap, while subject is still the item, hero or scenario.
    if (subject.empty()) return;
    // For a recruited hero this makes Q1 the hero and Q2 the player.
    if (deed->subjectFirst) player.swap(subject);

    NetPromptElem line;
    line.eTYPE = type;
    line.eCONTENTS = LL(deed->text);
    line.values = {{"Q1", player}, {"Q2", subject}};
    if (const std::string detail = deed->detail ? deed->detail(value2) : ""; !detail.empty())
        line.values["Q3"] = detail;
    promptList_.push_back(std::move(line));
    StartLoopPromptList();
}

void NetPromptTool::forgetNews() {
    promptList_.clear();
    // Without this the next reply would skip lines that were taken last time and have just been
    // dropped from the queue.
    lastIndexes_.clear();
    stopNews();
    removeAllChildren();
    if (greeting_) greeting_->removeFromParent();
}

bool NetPromptTool::isTelling() const {
    // The binding layer is a child of this node; the greeting isn't, and counts only while it is
    // in front.
    return !children().empty() || (greeting_ && greeting_.get() == SceneHandler::getInstance()->frontLayer());
}

void NetPromptTool::showNewsOver(Node& place) {
    std::erase_if(places_, [](const WeakRef<Node>& one) { return !one; });
    places_.emplace_back(&place);
}

bool NetPromptTool::hasRoom() const {
    if (isTelling()) return false;
    const Node* const front = SceneHandler::getInstance()->frontLayer();
    return !front || std::ranges::find(places_, front, &WeakRef<Node>::get) != places_.end();
}

void NetPromptTool::StartLoopPromptList() {
    // The room timer marks a running loop, so lines added meanwhile just wait in the queue.
    if (promptList_.empty() || isScheduled(kRoom)) return;
    if (!ticker_) {
        ticker_ = NetPromptLayer::create();
        Director::instance().scene()->addChild(ticker_.get(), SceneDepths::Dialogs);
    }
    runWhereIsRoom();
    schedule(kRoom, [this](float) { runWhereIsRoom(); });
}

void NetPromptTool::runWhereIsRoom() {
    const bool runs = isScheduled(kNextLine);
    // Acts only on a change: running with room, or stopped without it, needs nothing.
    if (runs == hasRoom()) return;
    if (runs) {
        unschedule(kNextLine);
        // shown_ is set whenever the line timer runs. Back at the head, the cut-off line is told
        // again from its start.
        promptList_.push_front(*std::exchange(shown_, std::nullopt));
        ticker_->StopPlay();
        return;
    }
    // Scheduled before the first line is taken, since an empty queue makes UpdataOrdinaryTxt
    // cancel it; the other way round the timer would run on.
    schedule(
        kNextLine, [this](float) { UpdataOrdinaryTxt(); }, kLineSeconds, Clock::Real);
    UpdataOrdinaryTxt();
}

void NetPromptTool::UpdataOrdinaryTxt() {
    // Found only at the turn after the last line, which thus has its full 4 seconds.
    if (promptList_.empty()) return stopNews();
    // Copied, because the queue drops the line below and runWhereIsRoom may have to put it back.
    shown_ = promptList_.front();
    ticker_->UpdataTxtLab(*shown_);
    promptList_.pop_front();
}

void NetPromptTool::stopNews() {
    unschedule(kRoom);
    unschedule(kNextLine);
    shown_.reset();
    if (ticker_) ticker_->StopPlay();
}
