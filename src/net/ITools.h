// What every screen made of nodes reaches: pictures, toasts, the overlays that hold touches back, and
// requests to the game server.
#pragma once
#include <concepts>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "app/nodes/EventDelegate.h"
#include "engine/scene/Geometry.h"
#include "engine/scene/Object.h"
#include "engine/services/Http.h"

class PopLayer;
namespace engine {
class Node;
class Sprite;
class Texture;
}  // namespace engine

/// A layer over everything that several users hold open at once.
class CountedOverlay {
public:
    explicit CountedOverlay(int z) : z_(z) {}

    /// `make` runs when there is no layer yet.
    void add(const std::function<engine::Node*()>& make);
    /// The last user's call takes the layer away; calls beyond that do nothing.
    void remove();
    /// Takes it away whoever holds it.
    void clear();
    int count() const { return count_; }

private:
    int z_;
    int count_ = 0;
    engine::WeakRef<engine::Node> layer_;
};

class ITools {
public:
    static ITools* getInstance();

    // --- Pictures of the data folder; null when one is missing
    engine::Texture* getTextureWithPath(const std::string& path) const;
    engine::Sprite* getSpriteWithPath(const std::string& path) const;
    /// A number made of digit pictures. The sprite is the last digit of a right-aligned number, else the
    /// first one; the others hang on it.
    engine::Sprite* getNumSprite(int number, bool rightAligned, int style) const;
    /// Two numbers with a sign between them.
    engine::Sprite* getNumSprite(int first, int second, bool rightAligned) const;
    static engine::Color getPZColor(int grade);       // of items
    static engine::Color getActorPzColor(int grade);  // of heroes

    // --- Over the running scene
    /// A toast; `positive` for good news.
    void createGlobalPrompt(const std::string& text, bool positive);
    /// The spinner of a request; its sender counts it up and down. `delayed` shows it only after a second.
    void addWaitLayer(bool delayed);
    void removeWaitLayer() { waitLayer_.remove(); }
    void addLoading();
    void removeLoading() { loading_.remove(); }
    /// Each false needs a true.
    void setTouchEnabled(bool enabled);

    // --- The currency bars of the open screens, by slot; a bar that is gone reads null
    void addTitleBar(int slot, EventDelegate* bar) { titleBars_[slot] = bar; }
    void removeTitleBar(int slot) { titleBars_[slot] = {}; }
    EventDelegate* getTitleBar(int slot) const;
    /// Redraws the currencies of all bars.
    void updateTitleBar();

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

    CountedOverlay touchLayer_{98}, waitLayer_{995}, loading_{996};
    std::map<int, DelegateRef> titleBars_;
    std::vector<std::string> headers_;
    std::map<std::string, HttpReqData> requests_;
    int session_ = 0;  // counts up when the requests are forgotten
};
