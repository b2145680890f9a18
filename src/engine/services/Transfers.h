// The thread that moves bytes for requests and downloads.
#pragma once
#include <curl/curl.h>

#include <atomic>
#include <memory>
#include <string>

namespace engine {

/// One transfer: made and destroyed on the main thread, moved by the transfer thread in between.
class Transfer {
public:
    explicit Transfer(const std::string& url);
    virtual ~Transfer();
    Transfer(const Transfer&) = delete;
    Transfer& operator=(const Transfer&) = delete;

    /// Called once on the main thread, also after a cancel.
    virtual void finish(CURLcode result) = 0;
    void cancel();

protected:
    template <typename Value>
    void set(CURLoption option, Value value) {
        curl_easy_setopt(easy_, option, value);
    }
    int status() const;
    /// Whether any byte of the request has left.
    bool hasSent() const;
    std::string errorText(CURLcode result) const;

private:
    friend class TransferThread;
    CURL* const easy_;
    char error_[CURL_ERROR_SIZE] = "";
    std::atomic<bool> cancelled_ = false;
};

void startTransfer(std::shared_ptr<Transfer> transfer);
bool isTransferring();

/// Ends the thread and drops all transfers without calling `finish`.
void stopTransfers();

}  // namespace engine
