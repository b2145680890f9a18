#include "ui/battle/dialogue/ActorTalkInfo.h"

#include <algorithm>

#include "base/NumberText.h"
#include "model/unit/ActorName.h"

/// Takes what comes before the separator off the text, and the separator too.
static std::string_view takeUntil(std::string_view& text, std::string_view separator) {
    const std::string_view head = text.substr(0, text.find(separator));
    text.remove_prefix(std::min(head.size() + separator.size(), text.size()));
    return head;
}

std::vector<ActorTalkInfo> GenerateTalkList(std::string_view text) {
    if (text.find('&') == text.npos) return {{.text = std::string(text)}};
    takeUntil(text, "&");
    std::vector<ActorTalkInfo> talks;
    do {
        std::string_view talk = takeUntil(text, "\n&");
        // Some files spell the line break out.
        std::string_view speakerLine = takeUntil(talk, talk.find('\n') != talk.npos ? "\n" : "\\n");
        const int speaker = std::max(heroNamed(takeUntil(speakerLine, "|")), 0);
        talks.push_back({speaker, StringToInt(std::string(speakerLine).c_str()) == 1, std::string(talk)});
    } while (!text.empty());
    return talks;
}
