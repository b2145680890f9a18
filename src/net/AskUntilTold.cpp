#include "net/AskUntilTold.h"

#include <map>

#include "app/SceneHandler.h"
#include "base/Deadline.h"
#include "base/JsonRead.h"

namespace {

struct Question {
    std::string name;
    Ask ask;
    UseResult use;
    int seconds;
    Deadline due;
};

std::map<std::string, Question>& untold() {
    static auto& questions = *new std::map<std::string, Question>;
    return questions;
}

void askLater(Question question) {
    question.due = Deadline::in(question.seconds);
    untold().insert_or_assign(question.name, question);
}

void askAgain(const Question& question) {
    const auto* const screen = SceneHandler::getInstance()->frontLayer();
    Ask(question.ask)
        .quietly()
        .orElse([question] { askLater(question); })
        .thenReply([question, screen](const Json::Value& reply) {
            const Json::Value& result = memberOf(reply, "result");
            const bool isInFront = SceneHandler::getInstance()->frontLayer() == screen;
            if (!isInFront || !result.isObject() || !question.use(result)) askLater(question);
        });
}

}  // namespace

void askUntilTold(const std::string& name, const Ask& ask, const UseResult& use, int seconds) {
    const Question question{name, ask, use, seconds, {}};
    untold().erase(name);
    Ask(ask).orElse([question] { askLater(question); }).then([question](const Json::Value& result) {
        if (!question.use(result)) askLater(question);
    });
}

void askUntold() {
    for (const auto& [name, question] : std::map(untold())) {
        if (!question.due.hasPassed()) continue;
        untold().erase(name);
        askAgain(question);
    }
}

void forgetUntold() {
    untold().clear();
}
