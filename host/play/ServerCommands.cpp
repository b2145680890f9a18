// What a script asks of the stand-in server.
#include <stdexcept>

#include "base/Format.h"
#include "base/JsonRead.h"
#include "host/play/Commands.h"
#include "host/play/Possessions.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "net/DoneAbove.h"

namespace host {
namespace {

Step readClock(Words& words) {
    // The number is taken while the script is read, so a bad one is reported before play starts.
    // The lambda runs later, as the step.
    return [seconds = words.number("+SECONDS")](Session& session) { session.passTime(seconds); };
}

Step readFault(Words& words) {
    const std::string fault = words.word("REQUEST=KIND");
    const int times = words.atEnd() ? 1 : words.number("how many times", 1);
    return [fault, times](Session& session) {
        const std::string request = fault.substr(0, fault.find('='));
        const bool isLate = fault.ends_with("=late");
        session.slowLine.delay(request, isLate ? times : 0);
        if (!isLate) session.tellStandIn("fault " + fault + ' ' + std::to_string(times));
        // "=none" takes the fault back, so there is nothing left to watch for.
        if (fault.ends_with("=none")) return session.forgetFault(request);
        // The earlier fault of this request must have met a request before a new one takes its
        // place.
        session.checkFault(request);
        session.watchFault(request);
        // Absurd ids have neither pictures nor texts.
        if (fault.find("=garble") != fault.npos) session.lacks.allow("*");
    };
}

Step readMishaps(Words& words) {
    if (words.take("off"))
        return [](Session& session) {
            session.tellStandIn("mishaps 0 0");
            session.slowLine.stop();
            // Settles while hasMishaps is still set, because settle() confirms retry boxes only
            // then, and the last mishaps may have left one up.
            session.settle();
            session.hasMishaps = false;
        };
    const int seed = words.number("a seed, or \"off\"");
    return [seed, percent = words.number("a percentage")](Session& session) {
        session.tellStandIn(formatText("mishaps %d %d", seed, percent));
        session.hasMishaps = true;
        // At 0 percent no reply is slowed and lacks still count, but hasMishaps stays set, so
        // retry boxes are still confirmed.
        if (percent == 0) return session.slowLine.stop();
        session.slowLine.start(seed);
        session.lacks.allow("*");
    };
}

Step readSent(Words& words) {
    const std::string request = words.word("the name of a request");
    return [request, times = words.number("how many times")](Session& session) {
        // Requests under way have to arrive first, or the count would come out too low.
        session.settle();
        const int received = session.timesReceived(request);
        if (received != times)
            throw std::runtime_error(request + " was sent " + std::to_string(received) + " times, not " +
                                     std::to_string(times));
    };
}

Step readAgrees(Words&) {
    return [](Session& session) {
        // Without settling, a change could be known to one side and still be on its way to the
        // other.
        session.settle();
        Json::Value info;
        readJson(session.tellStandIn("player " + std::to_string(history->loginInfo->markCode)), info);
        const std::string lines = differences(possessionsInGame(), possessionsIn(info));
        if (!lines.empty()) throw std::runtime_error("the game and the server disagree:" + lines);
    };
}

Step readRewind(Words&) {
    return [](Session& session) {
        // Settles twice: first so that no old reply arrives after the rewind, then to let the
        // reloaded player come in.
        session.settle();
        session.tellStandIn("rewind");
        reloadPlayer();
        session.settle();
    };
}

Step readServerLine(Words& words) {
    return [line = words.rest("a line for the stand-in")](Session& session) { session.tellStandIn(line); };
}

}  // namespace

// The keys are the first words of script lines.
Commands serverCommands() {
    return {{"agrees", readAgrees}, {"clock", readClock}, {"fault", readFault},      {"mishaps", readMishaps},
            {"rewind", readRewind}, {"sent", readSent},   {"server", readServerLine}};
}

}  // namespace host
