/*
 * Searches the direct children of the running scene for overlays that hold touches back.
 * touchBlock asks isRetryBoxUp first, as that box needs the person's touch.
 */
#include "host/TouchBlocks.h"

#include <algorithm>

#include "app/SceneDepths.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"
#include "ui/kit/overlays/GlobalPrompt.h"
#include "ui/kit/overlays/LoadingLayer.h"
#include "ui/kit/overlays/PopLayer.h"
#include "ui/kit/overlays/TouchSetLayer.h"
#include "ui/kit/overlays/WaitingLayer.h"

namespace host {

// Depth and type must both fit; classes derived from PopLayer count too.
bool isRetryBoxUp() {
    return std::ranges::any_of(engine::Director::instance().scene()->children(), [](const auto& child) {
        return child->z() == SceneDepths::Retry && dynamic_cast<const PopLayer*>(child.get());
    });
}

std::string touchBlock() {
    if (isRetryBoxUp()) return {};
    // Compared by exact type, so derived classes don't match. If several are up, the first in
    // child order is named.
    static const std::pair<const std::type_info*, const char*> kBlocks[] = {
        {&typeid(WaitingLayer), "the wait layer"},
        {&typeid(LoadingLayer), "the loading overlay"},
        {&typeid(TouchSetLayer), "a touch block"},
        {&typeid(GlobalPrompt), "a toast"},
    };
    const engine::Scene* const scene = engine::Director::instance().scene();
    if (!scene) return {};
    for (const engine::Ref<engine::Node>& child : scene->children()) {
        const engine::Node& node = *child;
        for (const auto& [type, name] : kBlocks)
            if (typeid(node) == *type) return name;
    }
    return {};
}

}  // namespace host
