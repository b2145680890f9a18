// The one way in which a screen asks the game server.
#pragma once
#include <json/json.h>

#include <functional>
#include <string>

#include "engine/scene/Object.h"
#include "net/HttpData.h"
#include "net/RequestLine.h"
#include "net/SignedRequest.h"

/// Sends a request, holds touches back until it is answered, and shows errors and the retry box:
///
///     Ask(this, "getAllEmail").then([this](const Json::Value& result) { showMails(result); });
///
///     Ask(this, "buy", SignedRequest().add("id", id).addToken())
///         .spends()
///         .orElse([this] { buy_->setEnabled(true); })
///         .then([this, id](const Json::Value& result) { bought(id, result); });
///
/// Every request gets its own reply, so a function captures what was sent. Functions run only while the
/// asker lives, and a node's only while it is in the scene; those of a request that `books` always do.
class [[nodiscard]] Ask {
public:
    using Take = std::function<void(const Json::Value&)>;

    /// With nothing but the player's token.
    Ask(engine::Object* asker, std::string name);
    Ask(engine::Object* asker, std::string name, const SignedRequest& fields);
    /// With a finished body.
    Ask(engine::Object* asker, std::string name, std::string body);
    /// A request of activities, payments or the season.
    Ask(engine::Object* asker, const HttpData& request);

    /// Tells requests of one name apart, or makes one kind of several names; without it the name does.
    Ask&& tag(std::string tag) &&;
    const std::string& tag() const { return tag_; }
    /// The reply brings what the server has booked. It is booked here too, so the asker is kept for it when
    /// its screen closes; what opens a next screen asks whether it `isRunning`.
    Ask&& books() &&;
    /// It pays or claims something, and `books` it. It is never sent again once it may have been booked: the
    /// player's state is loaded anew. Nothing is sent while the last one of this tag is under way.
    Ask&& spends(bool really = true) &&;
    /// It tells the server what must not get lost, and is sent again until that answers. A refusal after a
    /// first try that may have been booked loads the player's state anew.
    Ask&& insists() &&;
    /// It is sent again by itself later: no toast says that it was given up.
    Ask&& comesAgain() &&;
    /// It repeats by itself, or failing changes nothing for the player: an error page fails it at once, with
    /// neither box nor toast.
    Ask&& quietly() &&;
    /// Runs instead of the others, and of the server's message, when it is refused after a try that may have
    /// been booked.
    Ask&& ifBookedBefore(std::function<void()> booked) &&;
    /// Runs instead of the other function after a refusal and after a forged or unfit reply.
    Ask&& orElse(std::function<void()> failed) &&;
    /// The same with what the server sent: null when that is forged, empty for an error page.
    Ask&& orElse(Take failed) &&;
    static bool wasErrorPage(const Json::Value& sent) { return sent.isObject() && sent.empty(); }

    // Each of these sends it, and answers false when `spends` held it back.
    /// Gets the "result" when that is an object.
    bool then(Take take) && { return send(Wanted::Object, std::move(take)); }
    /// Gets a list: the member of the "result" with that name, or without a name the "result" itself.
    bool thenList(std::string member, Take take) &&;
    /// Gets the "result" of a success whatever it is, null too.
    bool thenAny(Take take) && { return send(Wanted::Any, std::move(take)); }
    /// Gets the whole reply, a refusal's too, which then shows no message by itself (that of an HttpData
    /// does, unless it asks `quietly`).
    bool thenReply(Take take) && { return send(Wanted::Reply, std::move(take)); }

    /// Whether a request with this tag is unanswered or waits in the retry box.
    static bool isUnderWay(const std::string& tag);
    /// The same for those of one asker.
    static bool isUnderWay(const engine::Object* asker, const std::string& tag);
    /// Closes the retry boxes and the wait layer. No reply to what was sent so far reaches anybody.
    static void forgetAll();

private:
    enum class Wanted { Object, List, Any, Reply };

    bool send(Wanted wanted, Take take);
    bool askerLives() const;
    const Json::Value* wantedPart(bool accepted, const Json::Value& reply) const;
    void finish(bool accepted, const Json::Value& reply) const;

    engine::WeakRef<engine::Object> asker_;
    engine::Ref<engine::Object> keptAsker_;  // of a request that books
    std::string tag_, list_;
    GameRequest request_;
    Wanted wanted_ = Wanted::Object;
    Take take_, failed_;
    std::function<void()> bookedBefore_;
};
