// Touches, keys and typing.
#include <climits>
#include <stdexcept>

#include "engine/input/Event.h"
#include "engine/scene/Director.h"
#include "engine/widgets/EditBox.h"
#include "host/play/Commands.h"
#include "model/state/History.h"
#include "ui/hub/GuideLayer.h"

namespace host {
namespace {

using engine::Vec2;
using Aim = std::function<Vec2(Session&)>;

// Braces promise that the first number is read before the second, which the arguments of a call in
// parentheses would not. Callers that read a way pass INT_MIN as `least`, so that it may be
// negative.
Vec2 readPair(Words& words, const char* what, int least = 0) {
    return {static_cast<float>(words.number(what, least)), static_cast<float>(words.number(what, least))};
}

/// A point is touched at once, a target when it is ready.
Aim readAim(Words& words) {
    if (words.atNumber()) return [point = readPair(words, "X and Y")](Session&) { return point; };
    return [target = Target(words)](Session& session) { return session.aim(target); };
}

Step readTap(Words& words) {
    return [aim = readAim(words)](Session& session) { session.tap(aim(session)); };
}

Step readTapNow(Words& words) {
    return [target = Target(words)](Session& session) {
        // With no patience the target must show already. This check comes first so that a missing
        // target ends in its error and not in reading an empty optional below.
        session.expect(target, true, 0);
        session.tap(target.find(session.sight())->point);
    };
}

Step readTapIf(Words& words) {
    return [target = Target(words)](Session& session) {
        // Settled first, so that a target just about to appear isn't taken for absent. Absence is
        // no error here.
        session.settle();
        if (target.find(session.sight())) session.tap(session.aim(target));
    };
}

Step readHold(Words& words) {
    const Aim aim = readAim(words);
    // The word is optional: `hold 100 200 30` is the same as `hold 100 200 for 30`.
    words.take("for");
    return [aim, count = words.number("\"for\" and a number of frames")](Session& session) {
        const Vec2 point = aim(session);
        session.press(point, point, count);
    };
}

Step readDrag(Words& words) {
    const Aim aim = readAim(words);
    // Two forms: `drag 100 200 by 0 -50` ends at 100, 150 in a fixed time, while the other names
    // the end point itself and then the number of frames.
    if (words.take("by"))
        return [aim, way = readPair(words, "DX and DY", INT_MIN)](Session& session) {
            constexpr int kMoving = 12, kResting = 6;  // so that a list doesn't glide on
            const Vec2 from = aim(session);
            session.press(from, from + way, kMoving, kResting);
        };
    const Vec2 to = readPair(words, "X and Y, or \"by\"");
    return [aim, to, count = words.number("a number of frames")](Session& session) {
        // No resting time is given here, so a list may glide on after a quick drag.
        session.press(aim(session), to, count);
    };
}

/// The mouse wheel moves what lies there.
Step readWheel(Words& words) {
    const Aim aim = readAim(words);
    words.take("by");
    return [aim, way = readPair(words, "DX and DY", INT_MIN)](Session& session) {
        // Goes straight to the event dispatcher, as no finger takes part; the frame lets the game
        // act on it.
        engine::Director::instance().events().wheelTurned(aim(session), way);
        session.frames(1);
    };
}

/// A tap of a newcomer, who taps what the guide marks: in good time and exactly, unless the words tell of
/// another finger.
Step readFollow(Words& words) {
    constexpr int kReactionTime = 20, kQuickly = 1, kUntilSecondTap = 8;
    // Kept optional because `after 20` differs from saying nothing: the default also waits 20
    // frames but then lets the game settle, while a given time is kept to the frame.
    const std::optional<int> reaction =
        words.take("after") ? std::optional(words.number("a number of frames")) : std::nullopt;
    const int count = words.take("for") ? words.number("a number of frames", 1) : kQuickly;
    const Vec2 slip = words.take("by") ? readPair(words, "DX and DY", INT_MIN) : Vec2{};
    // Read last, so the words must come in the order `after`, `for`, `by`, `twice`.
    return [=, twice = words.take("twice")](Session& session) {
        // A running guide isn't enough: its layer must be visible and have an area, or there would
        // be no middle to tap.
        const auto isMarked = [] {
            if (!history->guideRunning) return false;
            const GuideLayer& guide = *GuideLayer::getInstance();
            return guide.isVisible() && guide.area() != engine::Rect{};
        };
        if (!session.waitUntil(isMarked)) throw std::runtime_error("the guide marks nothing");
        session.frames(reaction.value_or(kReactionTime));
        if (!reaction) session.settle();
        // The area is read only now, since it may have changed during the reaction time.
        const GuideLayer& guide = *GuideLayer::getInstance();
        const Vec2 middle = guide.area().center();
        // The guide counts y from the other edge than touches do: with a height of 640, a middle
        // at 200 is touched at 440.
        const Vec2 point{middle.x, guide.contentSize().height - middle.y};
        // The finger lands on the mark and slides by the slip before it lifts.
        session.press(point, point + slip, count);
        if (!twice) return;
        session.frames(kUntilSecondTap);
        // Aims at the old point, even if the guide has since moved on or gone.
        session.tap(point);
    };
}

Step readKey(Words& words) {
    // Thrown while the script is read, before any step is played.
    if (!words.take("back")) throw std::runtime_error("the only key is \"back\"");
    return &Session::pressBack;
}

Step readType(Words& words) {
    // A quoted text ends at its quote; without quotes the rest of the words is the text.
    return [text = words.atQuote() ? words.word("a text") : words.rest("a text")](Session& session) {
        engine::EditBox::typeText(text);
        session.frames(1);
    };
}

Step readErase(Words&) {
    return [](Session& session) {
        constexpr int kLongestText = 200;
        // The number is fixed because the step doesn't ask how long the text is. A longer one
        // would keep what lies beyond 200.
        for (int i = 0; i < kLongestText; ++i) engine::EditBox::typeBackspace();
        session.frames(1);
    };
}

}  // namespace

Commands handCommands() {
    return {{"tap", readTap},       {"tapnow", readTapNow}, {"tapif", readTapIf}, {"hold", readHold},
            {"drag", readDrag},     {"key", readKey},       {"type", readType},   {"erase", readErase},
            {"follow", readFollow}, {"wheel", readWheel}};
}

}  // namespace host
