// The request path of activities, payments and the season: it waits, reports and retries by itself.
#pragma once
#include <deque>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "app/nodes/EventDelegate.h"
#include "engine/scene/Object.h"
#include "engine/services/Http.h"
#include "net/HttpData.h"

class PopLayer;

class WzNetwork : public EventDelegate {
public:
    static WzNetwork* getInstance();

    /// Sends the request and holds touches back until the reply, which goes to the delegate's
    /// onHttpReqSucceed or onHttpReqFailed with the tag, or the name without one. A later request with the
    /// same tag gets the replies of both.
    void request(const HttpData& data, EventDelegate* delegate, const std::string& tag = "");

    /// Hears how a request ended, once no retry is left; the reply is null when it is forged or broken.
    using Answered = std::function<void(bool accepted, const Json::Value& reply)>;
    /// The same for a function.
    void send(const HttpData& data, const std::string& tag, Answered answered);
    /// Closes the retry boxes; replies that are still to come are dropped.
    void forgetRequests();

    /// The player wants to try again: sends the request that has waited longest.
    void callBackConfirm() override;

private:
    /// The last request of a tag.
    struct Stored {
        std::string url, body;
        DelegateRef delegate;
        Answered answered;
    };

    WzNetwork() = default;
    ~WzNetwork() = default;
    void onHttpRequest(const std::string& tag);
    void onHttpRequestCompleted(const engine::HttpResponse& response);
    void popupReqServer(const std::string& tag);
    void showMessage(Json::Value reply, const std::string& tag);

    std::map<std::string, Stored> requests_;
    std::deque<std::string> retries_;  // tags, the oldest first
    std::vector<engine::WeakRef<PopLayer>> boxes_;
    int session_ = 0;  // counts up when the requests are forgotten
};
