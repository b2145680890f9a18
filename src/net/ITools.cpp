/*
 * Keeps the header lines for the chosen server and posts requests through RequestLine, passing on
 * accepted replies alone; a refused one ends here unseen by the caller.
 */
#include "net/ITools.h"

#include "data/ChessData.h"
#include "net/DoneAbove.h"
#include "net/RequestLine.h"

using namespace engine;

ITools* ITools::getInstance() {
    static ITools& instance = *new ITools;
    return &instance;
}

const std::vector<std::string>& ITools::headerLines() {
    // The lines are built at the first call that finds a server address and then reused, so a
    // change of server shows only after updateSerViceP.
    if (headers_.empty() && !qmData->currentPartition().appAddress.empty()) updateSerViceP();
    return headers_;
}

void ITools::updateSerViceP() {
    const ServerPartition& server = qmData->currentPartition();
    headers_ = {"X-LC-Id: " + server.appId, "X-LC-Key: " + server.appKey, "Content-Type: application/json"};
    publishPaymentData();
}

void ITools::post(const std::string& name, std::string body,
                  std::function<void(const HttpResponse&)> accepted) {
    const auto answered = [accepted = std::move(accepted)](const GameRequest::Answer& answer) {
        if (answer.accepted) accepted(answer.response);
    };
    RequestLine::instance().send(
        {.name = name, .body = std::move(body), .answered = answered, .isSilent = true});
}
