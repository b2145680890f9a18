/*
 * Counts the users of three shared layers, each at its own depth in the scene. The first add
 * creates the layer, and the remove that brings the count to zero takes it away.
 */
#include "ui/kit/overlays/Overlays.h"

#include "app/SceneDepths.h"
#include "engine/scene/Director.h"
#include "ui/kit/overlays/LoadingLayer.h"
#include "ui/kit/overlays/TouchSetLayer.h"
#include "ui/kit/overlays/WaitingLayer.h"

using namespace engine;

namespace {

class CountedOverlay {
public:
    explicit CountedOverlay(int z) : z_(z) {}

    /// `make` runs when there is no layer yet.
    template <class Make>
    void add(Make make) {
        // The reference is weak, so it turns null when a scene goes with its layer. Two users left
        // over from that scene no longer count, and the new one makes 1.
        if (!layer_) {
            count_ = 0;  // its users went with the scene
            layer_ = make();
            Director::instance().scene()->addChild(layer_.get(), z_);
        }
        ++count_;
    }
    void remove() {
        // The check for a positive count keeps surplus calls from driving it below zero, which
        // would make a later add come up short.
        if (count_ > 0 && --count_ == 0) clear();
    }
    void clear() {
        count_ = 0;
        if (layer_) layer_->removeFromParent();
        layer_ = nullptr;
    }

private:
    int z_;
    int count_ = 0;
    WeakRef<Node> layer_;
};

struct Overlays {
    CountedOverlay touches{SceneDepths::Dialogs}, wait{SceneDepths::Wait}, loading{SceneDepths::Loading};
};

/// Never destroyed: screens may outlive the program's static objects.
Overlays& overlays() {
    static Overlays& instance = *new Overlays;
    return instance;
}

}  // namespace

void addWaitLayer(bool delayed) {
    overlays().wait.add([delayed] { return WaitingLayer::create(delayed); });
}

void removeWaitLayer() {
    overlays().wait.remove();
}

void addLoading() {
    overlays().loading.add(LoadingLayer::create);
}

void removeLoading() {
    overlays().loading.remove();
}

void setTouchEnabled(bool enabled) {
    if (enabled)
        overlays().touches.remove();
    else
        overlays().touches.add(TouchSetLayer::create);
}

void clearOverlays() {
    // The touch layer is left alone: whoever turned touches off must still turn them on.
    overlays().wait.clear();
    overlays().loading.clear();
}
