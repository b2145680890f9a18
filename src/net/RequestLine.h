// The one line to the game server, below Ask and the faces of ITools and WzNetwork.
#pragma once
#include <json/json.h>

#include <deque>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/Object.h"
#include "engine/services/Http.h"

class GlobalPrompt;
class PopLayer;

/// A request until it is answered for good.
struct GameRequest {
    /// What it means when nobody knows whether the server has carried it out.
    enum class AfterDoubt {
        SendAgain,
        LoadPlayer,  ///< it pays or claims, and the player's state tells
        Insist       ///< it is sent again until the game server answers
    };
    enum class Refusals {
        Shown,
        ShownNested,  ///< the error's own code lies one level deeper
        Kept          ///< for the asker to show
    };
    struct Answer {
        bool accepted;
        Json::Value reply;  ///< null when it is forged, empty when an error page came in its place
        const engine::HttpResponse& response;
    };

    std::string name, body;
    std::function<void(const Answer&)> answered = [](const Answer&) {};
    /// Runs instead after a refusal when an earlier try may have been booked.
    std::function<void()> bookedBefore = {};
    AfterDoubt afterDoubt = AfterDoubt::SendAgain;
    Refusals refusals = Refusals::Shown;
    bool comesAgain = false;  ///< no toast says that it was given up
    bool isQuiet = false;     ///< an error page fails it at once, and shows nothing
    bool isSilent = false;    ///< nor are touches held back
};

class RequestLine {
public:
    static RequestLine& instance();

    /// Sends it to the server that is chosen now, until there is an answer.
    void send(GameRequest request);
    /// Takes the box and the overlays away; replies that are still to come reach nobody.
    void forgetAll();

private:
    struct Sent : GameRequest {
        std::string url;
        bool isInDoubt = false, hadErrorPage = false;
        int answersBefore = 0;
    };
    using Kept = std::shared_ptr<Sent>;

    RequestLine() = default;
    void post(const Kept& request);
    void transmit(const Kept& request);
    void transmitNextPayment();
    void take(const Kept& request, const engine::HttpResponse& response);
    void takeReply(const Kept& request, const engine::HttpResponse& response, Json::Value reply);
    /// Whether an error page is as good as a refusal, so that the player can go on.
    bool isHopeless(const Sent& request, int status) const;
    /// In one toast at a time, since much can be given up at once.
    void tellGivenUp();
    void lose(const Kept& request, bool mayBeBooked);
    bool isPaymentInDoubt() const;
    void sendLostAgain();

    std::deque<Kept> payments_;  // the first is under way: a reply tells balances, so they mustn't cross
    std::vector<Kept> lost_;     // they wait for the player, who confirms one box for all
    engine::WeakRef<PopLayer> box_;
    engine::WeakRef<GlobalPrompt> givenUp_;
    int session_ = 0;  // counts up when all is forgotten
    int answers_ = 0;  // that the game server has given to anything
};
