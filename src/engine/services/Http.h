// Requests to the game server.
#pragma once
#include <chrono>
#include <functional>
#include <string>
#include <vector>

namespace engine {

struct HttpRequest {
    std::string url;
    std::vector<std::string> headers = {};  ///< whole lines, such as "Content-Type: application/json"
    std::string body = {};
    std::chrono::milliseconds timeLimit = std::chrono::seconds(60);
    /// Posted at most once. Without this a kept connection that the server has just closed is replaced, and
    /// the request posted again.
    bool onlyOnce = false;
};

struct HttpResponse {
    int status = -1;              ///< −1 when no answer came
    std::string body;             ///< the bytes as sent, whatever the status
    std::string error;            ///< why no answer came; empty otherwise
    bool mayHaveArrived = false;  ///< the server may have carried the request out, answer or not
    bool succeeded() const { return status >= 200 && status < 300; }
};

/// Posts the request; several may be under way. `completion` runs exactly once, on the main thread, never
/// inside this call. It may outlive its owner, so let it hold a weak handle.
void httpPost(HttpRequest request, std::function<void(const HttpResponse&)> completion);

/// Gives up all connections that are kept for further requests: those of a device that slept or changed its
/// network have died without a word.
void retireConnections();

/// Certificates to trust besides those of the system, in a PEM file; empty for none.
void setExtraCertificates(const std::string& path);

}  // namespace engine
