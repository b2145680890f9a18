// Requests that go out in silence, and one face for the pictures, toasts, overlays and currency bars, whose
// own headers tell of them. Screens call those themselves.
#pragma once
#include <concepts>
#include <functional>
#include <string>
#include <vector>

#include "app/Pictures.h"
#include "engine/scene/Object.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/Toast.h"
#include "ui/kit/overlays/Overlays.h"

namespace engine {
struct HttpResponse;
}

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

    // --- Requests; what the player waits for goes through Ask
    template <class Target>
    using Completion = void (Target::*)(const engine::HttpResponse&);

    /// Posts a body made with SignedRequest in silence. The target, if it still lives, gets the reply when
    /// the server has accepted the request.
    template <std::derived_from<engine::Object> Target>
    void connectingNetwork(const std::string& name, Target* target,
                           Completion<std::type_identity_t<Target>> completion, std::string body) {
        post(name, std::move(body),
             [receiver = engine::WeakRef(target), completion](const engine::HttpResponse& reply) {
                 if (const engine::Ref<Target> alive = receiver.get()) (alive.get()->*completion)(reply);
             });
    }

    /// Call it whenever another server was chosen.
    void updateSerViceP();
    /// The lines that tell the chosen server who asks.
    const std::vector<std::string>& headerLines();

private:
    ITools() = default;
    void post(const std::string& name, std::string body,
              std::function<void(const engine::HttpResponse&)> accepted);

    std::vector<std::string> headers_;
};
