/*
 * Sends POST requests, each as a shared `Post` that owns the body, the header lines and the
 * response that curl fills. When the transfer ends, `finish` completes the response and hands it
 * to the completion. A detour, if set, may swap that completion before the transfer starts.
 */
#include "engine/services/Http.h"

#include "engine/services/HttpDetour.h"
#include "engine/services/Transfers.h"

namespace engine {

namespace {

class Post : public Transfer {
public:
    // Curl keeps pointers to the body and the header list instead of copying them, so both are
    // members and stay unchanged until the transfer is over. The size is passed because a body may
    // contain zero bytes.
    Post(HttpRequest request, std::function<void(const HttpResponse&)> completion)
        : Transfer(request.url), body_(std::move(request.body)), completion_(std::move(completion)) {
        for (const std::string& line : request.headers) headers_ = curl_slist_append(headers_, line.c_str());
        // Without this a long body waits a second for a "100 Continue" that few servers send.
        headers_ = curl_slist_append(headers_, "Expect:");
        set(CURLOPT_HTTPHEADER, headers_);
        set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(body_.size()));
        set(CURLOPT_POSTFIELDS, body_.data());
        set(CURLOPT_FRESH_CONNECT, request.onlyOnce ? 1L : 0L);
        set(CURLOPT_TIMEOUT_MS, static_cast<long>(request.timeLimit.count()));
        set(CURLOPT_WRITEFUNCTION, &Post::receive);
        set(CURLOPT_WRITEDATA, &response_.body);
    }
    ~Post() override { curl_slist_free_all(headers_); }

    void finish(CURLcode result) override {
        response_.mayHaveArrived = hasSent();
        // A status such as 404 is an answer and keeps its body. Only a failed transfer sets
        // `error`, and then the part of the body that did arrive is dropped.
        if (result == CURLE_OK) {
            response_.status = status();
        } else {
            response_.error = errorText(result);
            response_.body.clear();
        }
        if (completion_) completion_(response_);
    }

private:
    static size_t receive(const char* bytes, size_t size, size_t count, std::string* body) {
        // Curl delivers the body in pieces, and takes a returned count other than the one it
        // passed as a failure.
        body->append(bytes, size * count);
        return size * count;
    }

    std::string body_;
    curl_slist* headers_ = nullptr;
    HttpResponse response_;
    std::function<void(const HttpResponse&)> completion_;
};

HttpDetour httpDetour;

}  // namespace

void setHttpDetour(HttpDetour detour) {
    httpDetour = std::move(detour);
}

void httpPost(HttpRequest request, std::function<void(const HttpResponse&)> completion) {
    // The detour sees the request before it is moved away, and is asked once for each post, so
    // changing it doesn't affect requests under way.
    if (httpDetour) completion = httpDetour(request, std::move(completion));
    startTransfer(std::make_shared<Post>(std::move(request), std::move(completion)));
}

}  // namespace engine
