/*
 * Turns a request built by chained calls into one whose answer reaches the asker. The send step
 * moves the finished Ask into a shared list and hands its request to RequestLine; the answer takes
 * it off the list, and finish picks the wanted part and runs the matching function. The same list
 * tells whether a tag is under way and when the loading picture may go. Sending uses an Ask up, so
 * another try needs a copy.
 */
#include "net/Ask.h"

#include <algorithm>
#include <memory>

#include "base/JsonRead.h"
#include "engine/scene/Node.h"
#include "net/DoneAbove.h"
#include "ui/kit/overlays/Overlays.h"

using namespace engine;

using AfterDoubt = GameRequest::AfterDoubt;
using Refusals = GameRequest::Refusals;

namespace {

using Questions = std::vector<std::shared_ptr<const Ask>>;

/// Those under way.
Questions& openQuestions() {
    static Questions& questions = *new Questions;
    return questions;
}

/// Answers after which nothing opens that would take the loading picture away. While others are under way,
/// it may be theirs.
int deadEnds = 0;

}  // namespace

Ask::Ask(Object* asker, std::string name) : Ask(asker, std::move(name), SignedRequest().addToken()) {}

Ask::Ask(Object* asker, std::string name, const SignedRequest& fields)
    : Ask(asker, std::move(name), fields.body()) {}

Ask::Ask(Object* asker, std::string name, std::string body) : asker_(asker), tag_(name) {
    request_.name = std::move(name);
    request_.body = std::move(body);
}

Ask::Ask(Object* asker, const HttpData& request) : Ask(asker, request.name, request.body) {
    request_.refusals = Refusals::ShownNested;
}

Ask&& Ask::tag(std::string tag) && {
    if (!tag.empty()) tag_ = std::move(tag);
    return std::move(*this);
}

Ask&& Ask::books() && {
    keptAsker_ = asker_.get();
    return std::move(*this);
}

Ask&& Ask::spends(bool really) && {
    if (!really) return std::move(*this);
    request_.afterDoubt = AfterDoubt::LoadPlayer;
    return std::move(*this).books();
}

Ask&& Ask::insists() && {
    request_.afterDoubt = AfterDoubt::Insist;
    request_.bookedBefore = reloadPlayer;
    return std::move(*this);
}

Ask&& Ask::comesAgain() && {
    request_.comesAgain = true;
    return std::move(*this);
}

Ask&& Ask::quietly() && {
    request_.isQuiet = true;
    return std::move(*this);
}

Ask&& Ask::ifBookedBefore(std::function<void()> booked) && {
    bookedBefore_ = std::move(booked);
    return std::move(*this);
}

Ask&& Ask::orElse(std::function<void()> failed) && {
    return std::move(*this).orElse([failed = std::move(failed)](const Json::Value&) { failed(); });
}

Ask&& Ask::orElse(Take failed) && {
    failed_ = std::move(failed);
    return std::move(*this);
}

bool Ask::thenList(std::string member, Take take) && {
    list_ = std::move(member);
    return send(Wanted::List, std::move(take));
}

bool Ask::isUnderWay(const std::string& tag) {
    return std::ranges::any_of(openQuestions(), [&](const auto& open) { return open->tag_ == tag; });
}

bool Ask::isUnderWay(const Object* asker, const std::string& tag) {
    return std::ranges::any_of(
        openQuestions(), [&](const auto& open) { return open->asker_.get() == asker && open->tag_ == tag; });
}

// The count is cleared with the list; otherwise dead ends of forgotten requests would call
// removeLoading after a later one.
void Ask::forgetAll() {
    openQuestions().clear();
    deadEnds = 0;
    RequestLine::instance().forgetAll();
}

bool Ask::send(Wanted wanted, Take take) {
    if (request_.afterDoubt == AfterDoubt::LoadPlayer && isUnderWay(tag_)) return false;
    if (wanted == Wanted::Reply && (request_.refusals == Refusals::Shown || request_.isQuiet))
        request_.refusals = Refusals::Kept;
    wanted_ = wanted;
    take_ = std::move(take);
    // The request is taken out first because its callbacks will hold the question: a question that
    // still owned its request would own itself and never be freed.
    GameRequest request = std::move(request_);
    const auto question = std::make_shared<Ask>(std::move(*this));
    openQuestions().push_back(question);
    // What the functions hold may be a closed screen, which must go with them.
    const auto closed = [question] {
        // It leaves the list before its functions run, so that they may send the same tag again
        // and finish can find the list empty.
        std::erase(openQuestions(), question);
        return std::move(*question);
    };
    request.answered = [closed](const GameRequest::Answer& answer) {
        closed().finish(answer.accepted, answer.reply);
    };
    // This replaces the reloadPlayer that insists may have set, in whatever order the two were
    // called.
    if (question->bookedBefore_)
        request.bookedBefore = [closed] {
            const Ask refused = closed();
            if (refused.askerLives()) refused.bookedBefore_();
        };
    RequestLine::instance().send(std::move(request));
    return true;
}

bool Ask::askerLives() const {
    if (keptAsker_) return true;
    const auto* const node = dynamic_cast<const Node*>(asker_.get());
    return node ? node->isRunning() : static_cast<bool>(asker_);
}

// Null means that the reply doesn't fit, and finish then takes the failure path. An accepted
// {"result": {"a": [1, 2]}} gives the object to then and [1, 2] to thenList("a"), while
// thenList("") finds no array and gets null.
const Json::Value* Ask::wantedPart(bool accepted, const Json::Value& reply) const {
    if (reply.isNull()) return nullptr;
    if (wanted_ == Wanted::Reply) return &reply;
    if (!accepted) return nullptr;
    const Json::Value& result = memberOf(reply, "result");
    if (wanted_ == Wanted::Any) return &result;
    if (wanted_ == Wanted::Object) return result.isObject() ? &result : nullptr;
    const Json::Value& list = list_.empty() ? result : memberOf(result, list_);
    return list.isArray() ? &list : nullptr;
}

void Ask::finish(bool accepted, const Json::Value& reply) const {
    // This Ref holds the asker to the end, so a function that closes its own screen doesn't
    // destroy it while it runs.
    const Ref<Object> asker = askerLives() ? asker_.get() : nullptr;
    const Json::Value* const part = wantedPart(accepted, reply);
    if (asker && part && take_) take_(*part);
    if (asker && !part && failed_) failed_(reply);
    deadEnds += !asker || !part;
    // With two open and the first refused, deadEnds is 1 and nothing is removed yet; when the
    // second succeeds the list is empty and removeLoading runs once. A new question sent by the
    // function above puts this off too.
    if (openQuestions().empty())
        for (; deadEnds > 0; --deadEnds) removeLoading();
}
