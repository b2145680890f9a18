// The talks of a story's dialogue.
#pragma once
#include <string>
#include <string_view>
#include <vector>

struct ActorTalkInfo {
    int speaker = 0;  // hero index
    bool onLeft = true;
    std::string text;

    bool operator==(const ActorTalkInfo&) const = default;
};

/// A line "&name|1" begins a talk on the left, one with any other side or none a talk on the right. The
/// player's own hero speaks for unknown names, and a text without such a line. Never empty.
std::vector<ActorTalkInfo> GenerateTalkList(std::string_view text);
