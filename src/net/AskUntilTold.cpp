/*
 * Repeats questions until a result comes. A failed first try is stored by tag with the time when
 * it is due, and each call of askUntold sends the due ones again; no timer runs here, so somebody
 * has to keep calling it. If the asker is gone when a reply comes, the question is dropped.
 */
#include "net/AskUntilTold.h"

#include <algorithm>
#include <map>
#include <string>

#include "app/SceneHandler.h"
#include "base/Deadline.h"
#include "base/JsonRead.h"

namespace {

struct Question {
    Ask ask;
    Ask::Take take;
    int seconds;
    int wait = seconds;
    Deadline due = {};
};

/// By tag.
std::map<std::string, Question>& untold() {
    static auto& questions = *new std::map<std::string, Question>;
    return questions;
}

void askLater(Question question) {
    question.due = Deadline::in(question.wait);
    untold().insert_or_assign(question.ask.tag(), question);
}

/// For what the server will hardly tell soon.
Question withLongerWait(Question question) {
    // With 60 seconds the waits run 60, 120, 240 and then stay at 300, since 480 is cut to 5 * 60.
    constexpr int kLongestWait = 5;  // times the first
    question.wait = std::min(question.wait * 2, question.seconds * kLongestWait);
    return question;
}

void askAgain(const Question& question) {
    const auto* const screen = SceneHandler::getInstance()->frontLayer();
    Ask(question.ask)
        .quietly()
        .orElse([question] { askLater(question); })
        .thenReply([question, screen](const Json::Value& reply) {
            const Json::Value& result = memberOf(reply, "result");
            const bool isInFront = SceneHandler::getInstance()->frontLayer() == screen;
            if (isInFront && result.isObject()) return question.take(result);
            // An error page or a changed screen is no refusal, so the wait stays as it was.
            const bool isRefusal = !result.isObject() && !Ask::wasErrorPage(reply);
            askLater(isRefusal ? withLongerWait(question) : question);
        });
}

}  // namespace

void askUntilTold(const Ask& ask, const Ask::Take& take, int seconds) {
    const Question question{ask, take, seconds};
    untold().erase(ask.tag());
    Ask(ask).comesAgain().orElse([question] { askLater(question); }).then(take);
}

void askUntold() {
    // The loop walks a copy because due entries are erased on the way. Erasing before asking also
    // keeps a question that is under way from being sent twice.
    for (const auto& [tag, question] : std::map(untold())) {
        if (!question.due.hasPassed()) continue;
        untold().erase(tag);
        askAgain(question);
    }
}

void forgetUntold() {
    untold().clear();
}
