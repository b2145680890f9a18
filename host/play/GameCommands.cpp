// The game as a whole: its time, its doors, its start and end, and what a phone's channel reports to it.
#include <cstdlib>

#include "app/start/JavaReports.h"
#include "app/start/Session.h"
#include "base/Dice.h"
#include "data/ChessData.h"
#include "host/doors/Doors.h"
#include "host/play/Commands.h"
#include "host/play/HubCensus.h"
#include "net/DoneAbove.h"
#include "net/screens/NetPromptTool.h"
#include "ui/activities/data/VxActivity.h"

namespace host {
namespace {

Step readWait(Words& words) {
    return [count = words.number("a number of frames")](Session& session) { session.frames(count); };
}

Step readSettle(Words&) {
    // A pointer to a member fits a Step too, as std::function calls it on the Session it is given.
    return &Session::settle;
}

Step readAway(Words&) {
    return &Session::sleepAndWake;
}

Step readHeartbeat(Words&) {
    return [](Session&) { NetPromptTool::getInstance()->StartGetNetPrompt(false); };
}

Step readSeed(Words& words) {
    return [seed = words.number("a seed")](Session& session) {
        std::srand(static_cast<unsigned>(seed));
        Dice::seed(static_cast<uint32_t>(seed));
        if (session.hasStandIn()) session.tellStandIn("seed " + std::to_string(seed));
    };
}

Step readOpen(Words& words) {
    // The step keeps a reference, so the door must outlive the script. A door's usual number
    // serves when the script gives none.
    const Door& door = doorNamed(words.word("the name of a door"));
    const int number = words.atEnd() ? door.usualNumber() : words.number("a number");
    return [&door, number](Session& session) {
        for (const Opening& opening : wayThrough(door, number)) {
            // Settled before each opening, not only the first, since a later one may need the
            // screen that the one before has brought.
            session.settle();
            opening();
            session.frames(1);
        }
    };
}

/// Another game's tables, or another server, may say more.
Step readLengthen(Words& words) {
    return [times = words.number("how many times")](Session&) {
        const auto lengthen = [times](std::string& text) {
            // Copied first, because `text` grows in the loop: "ab" with 3 becomes "ababab", while
            // adding the text to itself would give four times. With 1 or less it stays as it is.
            const std::string once = text;
            for (int more = 1; more < times; ++more) text += once;
        };
        // The loaded tables themselves are changed, so it lasts beyond this step, and lengthening
        // by 2 and then by 3 gives six times the text.
        for (auto& [warId, war] : qmData->warMap) lengthen(war->describe);
        for (auto& [warId, notice] : qmData->net_prompt) lengthen(notice.textA), lengthen(notice.textB);
        for (auto& [traitId, trait] : qmData->dic_seid) lengthen(trait.info);
        for (const auto& [id, benefit] : VxActivity::getInstance()->m_mBenefit) lengthen(benefit->content);
    };
}

/// Only a scene without screens is the same each time, so the exact count is on the way to the start screen.
Step readCensus(Words&) {
    return [](Session& session) {
        session.settle();
        // Has to come before the user's data is cleared, which would take away the nodes it looks
        // at. Its answer is ignored, as a census may be asked for outside the hub too.
        countInHub(session);
        clearUserData();
        // What is still fading would otherwise count as growth.
        session.frames(Census::kUntilAllHasFaded);
        session.drawFrame();  // the first drawing makes what later ones need
        // The first census of a run can't fail here, as it only sets the measure for later ones.
        if (const std::string growth = session.census.growth(); !growth.empty())
            throw std::runtime_error("more objects live than at the first census:" + growth);
        returnToLogin();
        session.frames(1);
    };
}

template <Session::Wish wish>
Step readWish(Words&) {
    // Only notes the wish in the session; nothing ends or restarts within this step.
    return [](Session& session) { session.wish = wish; };
}

template <auto report>
Step readReport(Words& words) {
    // The method is a template argument because Commands holds plain function pointers, which
    // can't capture it. JavaReports::current is read when the step is played, not when the script
    // is read.
    return [text = words.rest("a text")](Session&) { (JavaReports::current->*report)(text); };
}

}  // namespace

Commands gameCommands() {
    return {{"wait", readWait},
            {"settle", readSettle},
            {"away", readAway},
            {"heartbeat", readHeartbeat},
            {"seed", readSeed},
            {"open", readOpen},
            {"lengthen", readLengthen},
            {"census", readCensus},
            {"restart", readWish<Session::Wish::Restart>},
            {"quit", readWish<Session::Wish::Quit>},
            {"login", readReport<&JavaReports::loginSucceeded>},
            {"loginfail", readReport<&JavaReports::loginFailed>},
            {"payment", readReport<&JavaReports::paymentEnded>}};
}

}  // namespace host
