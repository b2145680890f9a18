// Checks of what shows, and pictures of it.
#include <iostream>

#include "host/play/Commands.h"
#include "host/play/UntoldRests.h"

namespace host {
namespace {

template <bool shown>
Step readExpectation(Words& words) {
    constexpr float kNear = 100;  // or a text anywhere on the screen would do
    const Target target(words, kNear);
    // A misspelt name is never found, so `gone` would succeed at once. `see` needs no such check,
    // as it would fail by itself.
    if (!shown) target.checkSpelling();
    const int patience = words.take("within") ? words.number("a number of frames") : Session::kPatience;
    return [target, patience](Session& session) { session.expect(target, shown, patience); };
}

Step readShot(Words& words) {
    return [file = words.word("a file")](Session& session) {
        session.savePicture(file);
        // These go into the report of lacks and don't stop the script, so one run can gather them
        // from all its pictures.
        for (const std::string& name : untoldRests(session.sight()))
            session.lacks.add("bar, arrow or cut tile where a list or text of " + name + " goes on");
        session.lists.compare(file, session.lacks.place, session.sight());
    };
}

Step readLook(Words&) {
    return [](Session& session) {
        // Flushed, so that the text is out even if a later step brings the program down.
        std::cout << session.lacks.place << ": shown:\n" << session.sight().describe(true) << std::flush;
    };
}

Step readMayLack(Words& words) {
    // The pattern holds from the moment this step is played: what lacked earlier stays in the
    // report. It is matched against names the engine misses, not against what `shot` adds.
    return [pattern = words.word("a name")](Session& session) { session.lacks.allow(pattern); };
}

}  // namespace

Commands eyeCommands() {
    return {{"see", readExpectation<true>},
            {"gone", readExpectation<false>},
            {"shot", readShot},
            {"look", readLook},
            {"maylack", readMayLack}};
}

}  // namespace host
