// What every screen made of nodes reaches: requests to the game server, and in one place with them the
// pictures, toasts, overlays and currency bars, whose own headers tell of them.
#pragma once
#include <concepts>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "app/Pictures.h"
#include "engine/scene/Object.h"
#include "engine/services/Http.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/Toast.h"
#include "ui/kit/overlays/Overlays.h"

class PopLayer;

class ITools {
public:
    static ITools* getInstance();

    // --- Pictures
    engine::Texture* getTextureWithPath(const std::string& path) const { return textureAt(path); }
    engine::Sprite* getSpriteWithPath(const std::string& path) const { return spriteAt(path); }
    engine::Sprite* getNumSprite(int number, bool rightAligned, int style) const {
        return numberSprite(number, rightAligned, style);
    }
    engine::Sprite* getNumSprite(int first, int second, bool rightAligned) const {
        return numberPairSprite(first, second, rightAligned);
    }
    static engine::Color getPZColor(int grade) { return itemGradeColor(grade); }
    static engine::Color getActorPzColor(int grade) { return heroGradeColor(grade); }

    // --- Over the running scene
    void createGlobalPrompt(const std::string& text, bool positive) { showToast(text, positive); }
    void addWaitLayer(bool delayed) { ::addWaitLayer(delayed); }
    void removeWaitLayer() { ::removeWaitLayer(); }
    void addLoading() { ::addLoading(); }
    void removeLoading() { ::removeLoading(); }
    void setTouchEnabled(bool enabled) { ::setTouchEnabled(enabled); }

    // --- The currency bars of the open screens
    void addTitleBar(int slot, EventDelegate* bar) { ::addTitleBar(slot, bar); }
    void removeTitleBar(int slot) { ::removeTitleBar(slot); }
    EventDelegate* getTitleBar(int slot) const { return ::getTitleBar(slot); }
    void updateTitleBar() { ::updateTitleBar(); }

    // --- Requests; screens make theirs with Ask
    /// Hears how a request ended, once no retry is left. What isn't accepted has shown its message; a forged
    /// reply comes without its body.
    using Answered = std::function<void(bool accepted, const engine::HttpResponse&)>;
    /// Posts a body and keeps it under the tag for a retry. `keepReply` accepts a reply of any status.
    void send(const std::string& name, std::string body, const std::string& tag, bool keepReply,
              Answered answered);

    /// Gets the replies that are signed rightly: those of status 200 and 201, or all with a body when the
    /// request asked to keep them.
    template <class Target>
    using Completion = void (Target::*)(const engine::HttpResponse&);

    /// Posts a body made with SignedRequest and keeps it for a retry. Nothing happens to the reply when the
    /// target is gone by then. Without a tag the name is the tag; a later request with the same tag gets the
    /// replies of both.
    template <std::derived_from<engine::Object> Target>
    void connectingNetwork(const std::string& name, Target* target,
                           Completion<std::type_identity_t<Target>> completion, std::string body,
                           const std::string& tag = "", bool keepReply = false) {
        send(name, std::move(body), tag.empty() ? name : tag, keepReply,
             [this, receiver = engine::WeakRef(target), completion](bool accepted,
                                                                    const engine::HttpResponse& reply) {
                 if (!accepted) return;
                 if (const engine::Ref<Target> alive = receiver.get())
                     (alive.get()->*completion)(reply);
                 else
                     removeLoading();  // which the screen can't do any more
             });
    }
    /// Sends the last request of a tag again.
    void connectingAgain(const std::string& tag);
    /// Asks the player to send the last request of a tag again, unless that question is open.
    void askToRetry(const std::string& tag);

    /// Closes the retry boxes and the overlays of requests; replies that are still to come are dropped.
    void forgetRequests();

    /// Call it whenever another server was chosen.
    void updateSerViceP();
    /// The lines that tell the chosen server who asks.
    const std::vector<std::string>& headerLines();

private:
    /// The last request of a tag.
    struct HttpReqData {
        std::string url, body;
        Answered answered;
        bool keepReply = false;
        engine::WeakRef<PopLayer> retryBox = {};
    };

    ITools() = default;
    void onHttpRequestCompleted(const engine::HttpResponse& response);

    std::vector<std::string> headers_;
    std::map<std::string, HttpReqData> requests_;
    int session_ = 0;  // counts up when the requests are forgotten
};
