/*
 * Stands between the game and its HTTP replies, and hands them over by frame count instead of by
 * arrival. `hold` swaps the game's completion for one that only stores the response, and `deliver`
 * calls the real one once the response is there and its frame has come. Even a reply held for 0
 * frames waits for `deliver`.
 */
#include "host/play/SlowLine.h"

#include <iostream>

#include "base/Format.h"

namespace host {

using namespace engine;

SlowLine::SlowLine() {
    setHttpDetour(std::bind_front(&SlowLine::hold, this));
}

int SlowLine::framesToHold(const std::string& request) {
    constexpr int kLateFrames = 180, kPollFrames = 15;
    constexpr unsigned kMostFrames = 150;
    // With a count of 2 the next two requests take 180 frames each; after that chance decides
    // again.
    if (const auto late = late_.find(request); late != late_.end() && late->second-- > 0) return kLateFrames;
    if (request == "getOrderStatus") return kPollFrames;  // or the game would ask without end in one frame
    return !chance_ || (*chance_)() % 2 == 0 ? 0 : static_cast<int>(2 + (*chance_)() % kMostFrames);
}

HttpCompletion SlowLine::hold(const HttpRequest& request, HttpCompletion completion) {
    const std::string name = request.url.substr(request.url.rfind('/') + 1);
    if (name == "control") return completion;  // the script's own line to the stand-in
    const int frames = framesToHold(name);
    if (frames > 0) std::cerr << formatText("held: %s for %d frames\n", name, frames);
    const auto response = std::make_shared<std::optional<HttpResponse>>();
    replies_.push_back({frame_ + frames, std::move(completion), response});
    return [response](const HttpResponse& arrived) { *response = arrived; };
}

bool SlowLine::deliver() {
    // Taken out first: a completion may send the next request.
    std::list<Reply> due;
    // `next` moves on before the splice takes its element away. Replies due together keep the
    // order of their requests.
    for (auto next = replies_.begin(); next != replies_.end();)
        if (const auto reply = next++; reply->dueFrame <= frame_ && *reply->response)
            due.splice(due.end(), replies_, reply);
    for (const Reply& reply : due)
        if (reply.completion) reply.completion(**reply.response);
    return !due.empty();
}

}  // namespace host
