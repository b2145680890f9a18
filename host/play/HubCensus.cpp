/*
 * Compares the nodes alive around the hub with an earlier count, at moments when nothing lies over
 * the hub. Growth found at once may be something still fading, so it is looked for again after a
 * wait, and only what lasts is thrown. An answer of false means that the hub wasn't free and
 * nothing was decided.
 */
#include "host/play/HubCensus.h"

#include "app/canvas/Chess.h"
#include "host/TouchBlocks.h"
#include "host/play/Session.h"
#include "net/screens/NetPromptLayer.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/hub/TitleBarLayer.h"

namespace host {

using namespace engine;

static bool isBackInHub(const Session& session) {
    const Net_HomePage* const hub = Net_HomePage::current();
    // A reply on its way could open a screen in the middle of the count, so it counts as not back.
    if (!hub || session.awaitsReply() || Chess::getInstance()->hasScreens() || !touchBlock().empty())
        return false;
    const Node* front = nullptr;
    const Sight sight = session.sight();
    // Things come from back to front, so the last layer that fits is the front one. The title bar
    // is passed over, as it may lie above the hub.
    for (const Sight::Thing& thing : sight.things())
        if (dynamic_cast<const VxLayer*>(thing.node) && !dynamic_cast<const TitleBarLayer*>(thing.node))
            front = thing.node;
    return front == hub;
}

bool countInHub(Session& session) {
    // Reads the current hub without a check, so it may be called only after isBackInHub() has said
    // yes.
    const auto growth = [&session] {
        return session.census.growthAround(*Net_HomePage::current(), typeid(NetPromptLayer));
    };
    if (!isBackInHub(session)) return false;
    if (growth().empty()) return true;
    session.frames(Census::kUntilAllHasFaded);
    // Asked again because a screen may have opened during the wait.
    if (!isBackInHub(session)) return false;
    if (const std::string lines = growth(); !lines.empty())
        throw std::runtime_error("more nodes live in the hub than at the first census:" + lines);
    return true;
}

}  // namespace host
