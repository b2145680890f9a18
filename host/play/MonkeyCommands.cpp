// A player without any plan.
#include <iostream>
#include <random>
#include <ranges>
#include <set>

#include "app/nodes/VxLayer.h"
#include "app/start/JavaReports.h"
#include "base/JsonText.h"
#include "engine/scene/Director.h"
#include "engine/widgets/EditBox.h"
#include "engine/widgets/Menu.h"
#include "engine/widgets/ScrollView.h"
#include "host/play/Commands.h"
#include "host/play/HubCensus.h"
#include "net/Ask.h"
#include "ui/account/ExitGameLayer.h"
#include "ui/hub/TitleBarLayer.h"
#include "ui/payments/order/PayMethod.h"

namespace host {
namespace {

using namespace engine;

// Each choice is drawn from chance_, so the same seed does the same deeds as long as the game
// answers alike. One more or one fewer draw, or another order of draws, changes all that follows
// for a seed. play() drives it: act() does a deed, watch() looks for a standstill, and the hub is
// counted when it is free.
class Monkey {
public:
    Monkey(Session& session, int seed) : session_(session), chance_(static_cast<unsigned>(seed)) {}

    /// He stops early when a dialog ends the game, and then the script may go on all the same.
    void play(int deeds) {
        Director& director = Director::instance();
        int done = 0;
        for (; done < deeds && !director.hasEnded(); ++done) {
            act();
            watch();
            isCountedInHub();
        }
        // Without an earlier `census` in the script there is nothing to compare with, so the way
        // back would be for nothing.
        if (session_.census.hasBegun()) headForHub();
        // Each reply that is still to come may end the game once more.
        for (session_.settle(); director.hasEnded(); session_.settle()) {
            // The end is taken back and the open requests dropped, then the loop settles again. It
            // is left once a settling passes without the game ending.
            Ask::forgetAll();
            director.cancelEnd();
        }
        std::cout << "monkey: " << done << " deeds, " << deedsBeforeReply_ << " early, " << countsInHub_
                  << " counts, on";
        for (const std::string& screen : screens_) std::cout << ' ' << screen;
        std::cout << std::endl;
    }

private:
    // Among them a number too big for 32 bits, characters of two scripts, format signs, and quotes
    // that must be escaped in JSON.
    static constexpr const char* kTyped[] = {"monkey7", "猴子", "0", "999999999999", "%s%n", "\"'\\<", " "};
    static constexpr int kMostDeedsInVain = 150;

    void act() {
        // Now and then he is too quick for the game, and a slow reply he seldom waits for.
        if (happens(session_.awaitsReply() ? 25 : 80)) session_.settle();
        // Adds 1 when a reply is still out as the deed begins.
        deedsBeforeReply_ += session_.awaitsReply();
        // Of a hundred, 0 to 75 tap, 76 to 89 drag, 90 to 96 hold and 97 to 99 press back.
        const int deed = below(100);
        // Chosen even when the deed turns out to be the back key, and noted as touched then too.
        const Vec2 point = choosePoint();
        if (deed < 76)
            for (int taps = happens(10) ? 2 : 1; taps > 0; --taps) session_.tap(point);
        else if (deed < 90) {
            const Vec2 end = anywhere();
            session_.press(point, end, 2 + below(12));
        } else if (deed < 97)
            session_.press(point, point, 25 + below(40));
        else
            session_.pressBack();
        // Half of these holds try to catch a list while it glides; without a list that scrolls,
        // the chosen point serves.
        if (happens(1)) holdOverMidnight(happens(50) ? flickList().value_or(point) : point);
        if (happens(30)) EditBox::typeText(kTyped[below(std::size(kTyped))]);
        if (happens(1)) session_.sleepAndWake();
        if (happens(3)) reportFromPhone();
        // Mostly 0 to 14 frames, so the next deed often meets a screen still moving; now and then
        // up to 599.
        session_.frames(below(happens(2) ? 600 : 15));
        if (happens(5)) session_.drawFrame();
        // Comes last, so that the next deed can't confirm an exit dialog and cut the play short.
        declineToQuit();
    }

    /// Pages close then, also under a finger.
    void holdOverMidnight(Vec2 point) {
        // A whole day in seconds passes a midnight whatever the hour is.
        constexpr int kDay = 24 * 60 * 60, kUntilClosed = 20;
        session_.press(point, point, 1, kUntilClosed, kDay);
    }

    /// Leaves the front-most list gliding, and answers a point on it.
    std::optional<Vec2> flickList() {
        const Sight sight = session_.sight();
        for (const Sight::Thing& thing : sight.things() | std::views::reverse)
            if (const auto* list = dynamic_cast<const ScrollView*>(thing.node); list && list->scrolls())
                if (const auto point = sight.pointOf(thing)) {
                    // Short and without a rest at the end, so the list still moves when the finger
                    // lifts.
                    session_.press(*point, *point - Vec2{60, 60}, 3);
                    return point;
                }
        return {};
    }

    /// What nobody waits for, or what somebody does.
    void reportFromPhone() {
        constexpr const char* kUsers[] = {R"({"userName":"laojiang"})", R"({"userName":"fengyuan"})"};
        JavaReports& reports = *JavaReports::current;
        // A quarter of the reports are failed logins. A third of the others, again about a quarter
        // of all, are successful ones, and the remaining half are payments.
        if (happens(25)) return reports.loginFailed("odd");
        if (happens(33)) return reports.loginSucceeded(kUsers[below(std::size(kUsers))]);
        // The order is empty or one of four numbers, so the same one may well be reported twice.
        const PaymentType type = happens(50) ? PaymentType::WeChat : PaymentType::Alipay;
        reports.paymentEnded(JsonText()
                                 .add("type", static_cast<int>(type))
                                 .add("succeed", below(2))
                                 .add("order", happens(20) ? "" : "order" + std::to_string(1 + below(4)))
                                 .text());
    }

    // False when no count was possible. Lasting growth leaves as an exception from countInHub()
    // and ends the play.
    bool isCountedInHub() {
        if (!session_.census.hasBegun() || Director::instance().hasEnded() || !countInHub(session_))
            return false;
        ++countsInHub_;
        return true;
    }

    /// As far as closing screens leads. Those without a button for it mostly close at any touch.
    void headForHub() {
        constexpr int kMostScreens = 10, kUntilClosed = 20;
        for (int screen = 0; screen < kMostScreens && !Director::instance().hasEnded(); ++screen) {
            session_.settle();
            // Settling may itself end the game, so that is asked again before the hub is counted.
            // Having counted there is the goal.
            if (Director::instance().hasEnded() || isCountedInHub()) return;
            session_.tap(frontCloseButton().value_or(anywhere()));
            session_.frames(kUntilClosed);
        }
    }

    std::optional<Vec2> frontCloseButton() const {
        const Sight sight = session_.sight();
        // From front to back, so the button of the top screen is found first. One with no point to
        // touch is passed over. The slash in each name keeps a longer file name with the same
        // ending from fitting.
        for (auto thing = sight.things().rbegin(); thing != sight.things().rend(); ++thing)
            for (const char* picture :
                 {"/close.png", "/close_ban1.png", "/ui_return.png", "/flippage3.png", "/imgtxt4_3.png"})
                if (const auto point =
                        thing->picture.ends_with(picture) ? sight.pointOf(*thing) : std::nullopt)
                    return point;
        return {};
    }

    /// A game that shows the same whatever he does has no way on.
    void watch() {
        const Sight sight = session_.sight();
        std::string shown;
        for (const Sight::Thing& thing : sight.things()) {
            if (dynamic_cast<const VxLayer*>(thing.node)) screens_.insert(classNameOf(*thing.node));
            // Only texts and pictures are compared, not places, so a thing that merely moves
            // doesn't count as an answer.
            shown.append(thing.text).append(thing.picture);
        }
        // Any change starts the count anew; the 150th look in a row that shows the same as the one
        // before throws.
        deedsInVain_ = shown == shown_ ? deedsInVain_ + 1 : 0;
        shown_ = std::move(shown);
        if (deedsInVain_ == kMostDeedsInVain) throw std::runtime_error("nothing answers the monkey any more");
    }

    // The generator's numbers are fixed by the standard, while those of the standard distributions
    // may differ between libraries, so the plain remainder keeps a seed's meaning. The limit must
    // not be 0.
    int below(size_t limit) { return static_cast<int>(chance_() % limit); }
    // below(100) gives 0 to 99, so 25 holds for 0 to 24, and 0 never happens.
    bool happens(int percent) { return below(100) < percent; }

    Vec2 within(const Rect& box) {
        // Goes from 0 to 0.999, so the far edge of the box is never hit.
        const auto part = [this] { return static_cast<float>(below(1000)) / 1000; };
        return {box.x + box.width * part(), box.y + box.height * part()};
    }
    Vec2 anywhere() {
        const auto [width, height] = Director::instance().designSize();
        return within({0, 0, width, height});
    }

    static bool takesTouches(const Node& node) {
        // Items are asked directly, as the Menu around them does the listening. The Menu itself is
        // refused, since a point on it need not lie on an item.
        if (const auto* item = dynamic_cast<const MenuItem*>(&node)) return item->isEnabled();
        return !dynamic_cast<const Menu*>(&node) && Director::instance().events().hasTouchListener(&node);
    }

    /// Nearly every screen has it, and he would spend his life among its offers.
    static bool isInTitleBar(const Node* node) {
        // Climbs through the parents; a node without one ends the climb with false.
        return node && (dynamic_cast<const TitleBarLayer*>(node) || isInTitleBar(node->parent()));
    }

    /// Mostly a control of the front-most screen, or one of its pictures, which the screen may watch itself.
    Vec2 choosePoint() {
        if (happens(10)) return anywhere();
        // Drawn once for the whole search, so that the same rule holds for all things in it.
        const bool wantsControl = happens(75), looksBehind = happens(10), looksUp = happens(15);
        const Sight sight = session_.sight();
        std::vector<Vec2> points;
        for (auto thing = sight.things().rbegin(); thing != sight.things().rend(); ++thing) {
            // A layer as big as the design that takes touches shuts off what lies behind it.
            const bool isScreen = thing->box.size() == Director::instance().designSize() &&
                                  dynamic_cast<const VxLayer*>(thing->node) && takesTouches(*thing->node);
            // Things come from the front, so what was found so far belongs to the front screen. If
            // it offered nothing, the search goes on behind it.
            if (isScreen && !looksBehind && !points.empty()) break;
            // The screen itself is no choice, as its point would say nothing about its controls.
            if (isScreen || !(wantsControl ? takesTouches(*thing->node) : !thing->picture.empty())) continue;
            if (!looksUp && isInTitleBar(thing->node)) continue;
            if (const auto point = sight.pointOf(*thing)) points.push_back(*point);
        }
        return points.empty() ? anywhere() : fresherOfTwo(points);
    }

    /// So he gets past the buttons that only close what he has opened.
    Vec2 fresherOfTwo(const std::vector<Vec2>& points) {
        const auto any = [&] { return points[static_cast<size_t>(below(points.size()))]; };
        // Of two points touched 3 times and once, the second wins; a tie goes to the first. Both
        // draws may give the same point. Points are compared exactly, so a button that has moved
        // counts as fresh.
        const Vec2 fresher = std::ranges::min(
            {any(), any()}, {}, [this](Vec2 point) { return std::ranges::count(touched_, point); });
        return touched_.emplace_back(fresher);
    }

    void declineToQuit() {
        for (const Ref<Node>& layer : Director::instance().scene()->children())
            if (dynamic_cast<ExitGameLayer*>(layer.get())) layer->removeFromParent();
    }

    Session& session_;
    std::mt19937 chance_;
    std::set<std::string> screens_;  // that he has seen
    // Holds an entry for each choice, repeats included, because their number is what
    // fresherOfTwo() compares.
    std::vector<Vec2> touched_;
    // Texts and pictures after the last deed, for watch() to compare with.
    std::string shown_;
    int deedsInVain_ = 0, deedsBeforeReply_ = 0, countsInHub_ = 0;
};

Step readMonkey(Words& words) {
    const int seed = words.number("a seed");
    // A new Monkey is made each time the step is played, so it starts with the same chance and no
    // memory of earlier screens.
    return [seed, count = words.number("a number of deeds")](Session& session) {
        Monkey(session, seed).play(count);
    };
}

}  // namespace

Commands monkeyCommands() {
    return {{"monkey", readMonkey}};
}

}  // namespace host
