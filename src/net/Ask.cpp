#include "net/Ask.h"

#include <algorithm>
#include <map>
#include <memory>

#include "base/JsonRead.h"
#include "engine/scene/Node.h"
#include "net/ITools.h"
#include "net/ServerReply.h"
#include "net/WzNetwork.h"

using namespace engine;

namespace {

struct OpenQuestion {
    WeakRef<Object> asker;
    std::string tag;
};

/// By the key under which the request paths keep them.
std::map<std::string, OpenQuestion>& openQuestions() {
    static std::map<std::string, OpenQuestion> questions;
    return questions;
}

/// The paths keep one request a key, so those that overlap need keys of their own.
std::string freeKeyFor(const std::string& tag) {
    std::string key = tag;
    while (openQuestions().contains(key)) key += '+';
    return key;
}

}  // namespace

Ask::Ask(Object* asker, std::string name) : Ask(asker, std::move(name), SignedRequest().addToken()) {}

Ask::Ask(Object* asker, std::string name, const SignedRequest& fields)
    : Ask(asker, std::move(name), fields.body()) {}

Ask::Ask(Object* asker, std::string name, std::string body)
    : asker_(asker), name_(std::move(name)), body_(std::move(body)), tag_(name_) {}

Ask::Ask(Object* asker, const HttpData& request) : asker_(asker), tag_(request.name), catalogued_(request) {}

Ask&& Ask::tag(std::string tag) && {
    if (!tag.empty()) tag_ = std::move(tag);
    return std::move(*this);
}

Ask&& Ask::spends() && {
    spends_ = true;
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

bool Ask::isUnderWay(const Object* asker, const std::string& tag) {
    return std::ranges::any_of(openQuestions(), [&](const auto& open) {
        return open.second.asker.get() == asker && open.second.tag == tag;
    });
}

void Ask::forgetAll() {
    openQuestions().clear();
    ITools::getInstance()->forgetRequests();
    WzNetwork::getInstance()->forgetRequests();
}

bool Ask::send(Wanted wanted, Take take) {
    if (spends_ && isUnderWay(asker_.get(), tag_)) return false;
    wanted_ = wanted;
    take_ = std::move(take);
    const std::string key = freeKeyFor(tag_);
    openQuestions()[key] = {asker_, tag_};
    // The paths keep this until the key's next request, but what the functions hold may be a closed screen.
    const auto answered = [kept = std::make_shared<Ask>(*this), key](bool accepted,
                                                                     const Json::Value& reply) {
        openQuestions().erase(key);
        const Ask question = *kept;
        if (!asksForRetry(reply)) kept->take_ = kept->failed_ = nullptr;
        question.finish(accepted, reply);
    };

    ITools* const tools = ITools::getInstance();
    if (catalogued_) {
        WzNetwork::getInstance()->send(*catalogued_, key, answered);
    } else {
        tools->send(name_, body_, key, wanted == Wanted::Reply,
                    [answered](bool accepted, const HttpResponse& response) {
                        answered(accepted, readReply(response.body));
                    });
        tools->addWaitLayer(true);
    }
    return true;
}

bool Ask::askerLives() const {
    const auto* const node = dynamic_cast<const Node*>(asker_.get());
    return node ? node->isRunning() : static_cast<bool>(asker_);
}

const Json::Value* Ask::wantedPart(const Json::Value& reply) const {
    if (reply.isNull()) return nullptr;
    if (wanted_ == Wanted::Reply) return &reply;
    const Json::Value& result = memberOf(reply, "result");
    if (wanted_ == Wanted::Any) return &result;
    if (wanted_ == Wanted::Object) return result.isObject() ? &result : nullptr;
    const Json::Value& list = list_.empty() ? result : memberOf(result, list_);
    return list.isArray() ? &list : nullptr;
}

void Ask::finish(bool accepted, const Json::Value& reply) const {
    ITools* const tools = ITools::getInstance();
    const Ref<Object> asker = askerLives() ? asker_.get() : nullptr;
    const Json::Value* const part = accepted || wanted_ == Wanted::Reply ? wantedPart(reply) : nullptr;
    // The catalogue's path lowers both overlays by itself.
    if (!catalogued_ && accepted) {
        if (asker) tools->removeWaitLayer();
        if (!asker || !part) tools->removeLoading();
    }
    if (!asker) return;
    if (part && take_) take_(*part);
    if (!part && failed_) failed_(reply);
}
