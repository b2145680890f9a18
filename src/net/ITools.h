// What every screen made of nodes reaches: pictures, toasts, the overlays that hold touches back, and
// requests to the game server.
#pragma once
#include <concepts>
#include <functional>
#include <map>
#include <string>
#include <vector>

#include "app/EventDelegate.h"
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

    // --- Requests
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
        post(name, tag,
             {.body = std::move(body),
              .target = target,
              .completion = [target,
                             completion](const engine::HttpResponse& reply) { (target->*completion)(reply); },
              .keepReply = keepReply});
    }
    /// Sends the last request of a tag again.
    void connectingAgain(const std::string& tag);
    /// Asks the player to send the last request of a tag again, unless that question is open.
    void askToRetry(const std::string& tag);

    /// Call it whenever another server was chosen.
    void updateSerViceP();
    /// The lines that tell the chosen server who asks.
    const std::vector<std::string>& headerLines();

private:
    /// The last request of a tag.
    struct HttpReqData {
        std::string url = {};
        std::string body;
        engine::WeakRef<engine::Object> target;
        std::function<void(const engine::HttpResponse&)> completion;
        bool keepReply = false;
        engine::WeakRef<PopLayer> retryBox = {};
    };

    ITools() = default;
    void post(const std::string& name, const std::string& tag, HttpReqData request);
    void onHttpRequestCompleted(const engine::HttpResponse& response);

    CountedOverlay touchLayer_{98}, waitLayer_{995}, loading_{996};
    std::map<int, DelegateRef> titleBars_;
    std::vector<std::string> headers_;
    std::map<std::string, HttpReqData> requests_;
};
