/*
 * Cuts a log's template at each Q and puts the values between the runs: "A Q B" with a Q1 of 5
 * gives three pieces.
 */
#include "ui/kit/FilledLine.h"

#include "base/Format.h"
#include "base/JsonRead.h"

std::vector<TextPiece> filledLine(const Json::Value& entry, engine::Color plain) {
    const std::string content = textMember(entry, "content");
    std::vector<TextPiece> pieces;
    size_t from = 0;
    for (int number = 1;; ++number) {
        const size_t mark = content.find('Q', from);
        // After the last Q, mark is npos and substr takes the rest.
        if (std::string run = content.substr(from, mark - from); !run.empty()) pieces.push_back({run, plain});
        if (mark == std::string::npos) return pieces;
        const Json::Value& value = memberOf(memberOf(entry, "info"), formatText("Q%d", number));
        if (value.isString() || value.isInt()) pieces.push_back({value.asString(), kYellow});
        from = mark + 1;
    }
}
