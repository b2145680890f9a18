// A player without any plan.
#include <random>

#include "app/VxLayer.h"
#include "engine/scene/Director.h"
#include "engine/widgets/EditBox.h"
#include "engine/widgets/Menu.h"
#include "host/play/Commands.h"
#include "ui/account/ExitGameLayer.h"

namespace host {
namespace {

using namespace engine;

class Monkey {
public:
    Monkey(Session& session, int seed) : session_(session), chance_(static_cast<unsigned>(seed)) {}

    void act() {
        // Now and then he is too quick for the game.
        if (happens(80)) session_.settle();
        const int deed = below(100);
        const Vec2 point = choosePoint();
        if (deed < 76)
            session_.tap(point);
        else if (deed < 90)
            session_.press(point, anywhere(), 2 + below(12));
        else if (deed < 97)
            session_.press(point, point, 25 + below(40));
        else
            session_.pressBack();
        if (happens(30)) EditBox::typeText(kTyped[below(std::size(kTyped))]);
        session_.frames(below(15));
        declineToQuit();
    }

private:
    static constexpr const char* kTyped[] = {"monkey7", "猴子", "0", "999999999999", "%s%n", "\"'\\<", " "};

    int below(size_t limit) { return static_cast<int>(chance_() % limit); }
    bool happens(int percent) { return below(100) < percent; }

    Vec2 within(const Rect& box) {
        const auto part = [this] { return static_cast<float>(below(1000)) / 1000; };
        return {box.x + box.width * part(), box.y + box.height * part()};
    }
    Vec2 anywhere() {
        const auto [width, height] = Director::instance().designSize();
        return within({0, 0, width, height});
    }

    static bool takesTouches(const Node& node) {
        if (const auto* item = dynamic_cast<const MenuItem*>(&node)) return item->isEnabled();
        return !dynamic_cast<const Menu*>(&node) && Director::instance().events().hasTouchListener(&node);
    }

    /// Mostly a control of the front-most screen, or one of its pictures, which the screen may watch itself.
    Vec2 choosePoint() {
        if (happens(10)) return anywhere();
        const bool wantsControl = happens(75), looksBehind = happens(10);
        const Sight sight = session_.sight();
        std::vector<Vec2> points;
        for (auto thing = sight.things().rbegin(); thing != sight.things().rend(); ++thing) {
            const bool isScreen = thing->box.size() == Director::instance().designSize() &&
                                  dynamic_cast<const VxLayer*>(thing->node) && takesTouches(*thing->node);
            if (isScreen && !looksBehind && !points.empty()) break;
            if (isScreen || !(wantsControl ? takesTouches(*thing->node) : !thing->picture.empty())) continue;
            if (const auto point = sight.pointOf(*thing)) points.push_back(*point);
        }
        return points.empty() ? anywhere() : points[static_cast<size_t>(below(points.size()))];
    }

    /// Other dialogs end the game without asking again, so their wish is undone.
    void declineToQuit() {
        Director& director = Director::instance();
        director.cancelEnd();
        for (const Ref<Node>& layer : director.scene()->children())
            if (dynamic_cast<ExitGameLayer*>(layer.get())) layer->removeFromParent();
    }

    Session& session_;
    std::mt19937 chance_;
};

Step readMonkey(Words& words) {
    const int seed = words.number("a seed");
    return [seed, count = words.number("a number of deeds")](Session& session) {
        Monkey monkey(session, seed);
        for (int i = 0; i < count; ++i) monkey.act();
    };
}

}  // namespace

Commands monkeyCommands() {
    return {{"monkey", readMonkey}};
}

}  // namespace host
