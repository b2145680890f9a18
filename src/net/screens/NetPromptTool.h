// Keeps the session with the game server alive and shows the news that it brings.
#pragma once
#include <deque>
#include <optional>
#include <set>
#include <vector>

#include "app/nodes/EventDelegate.h"
#include "engine/services/Http.h"
#include "net/screens/NetPromptLayer.h"

class NoticePromptLayer;

class NetPromptTool : public engine::Node, public EventDelegate {
public:
    /// A part of the running scene.
    static NetPromptTool* getInstance();

    /// Reports to the server now and every minute. `first`: the player has just entered it.
    void StartGetNetPrompt(bool first);
    void StopGetNetPrompt();

    /// Announces one of the Deeds of the player.
    void AddNetPrompt(int type, int value1, int value2 = -1);
    /// Drops all that it shows and all lines that wait, which may tell of a player who has left.
    void forgetNews();
    /// Whether the player has to answer the server first: a notice, the dialog for his name or the greeting
    /// is in front.
    bool isTelling() const;
    /// A place leaves room for the bar. Over all other screens, where it would cover a title or a battle's
    /// units, the news wait.
    void showNewsOver(engine::Node& place);

private:
    void StartSendNetData();
    void onHttpRequestCompleted(const engine::HttpResponse& response);
    void addNoticeLayer(int status, const Json::Value& result);
    void LoadPromptTxt(const Json::Value& result);
    void addBroadcasts(const Json::Value& lines);
    void StartLoopPromptList();
    void UpdataOrdinaryTxt();
    bool hasRoom() const;
    void runWhereIsRoom();
    void stopNews();

    bool isFirst_ = false;
    engine::WeakRef<NetPromptLayer> ticker_;
    engine::WeakRef<NoticePromptLayer> greeting_;
    std::deque<NetPromptElem> promptList_;  // lines that wait
    std::optional<NetPromptElem> shown_;
    std::vector<engine::WeakRef<engine::Node>> places_;
    std::set<int> lastIndexes_;  // of the lines taken from the last reply
};
