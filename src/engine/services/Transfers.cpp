/*
 * Moves curl transfers on one thread and reports their results on the main thread. `startTransfer`
 * puts a transfer into `fresh_` and wakes the thread, which takes it over into `active_`, drives
 * it and queues a task that calls `finish`. The mutex guards `fresh_`, while `active_` belongs to
 * the thread as long as it runs. A cancel sets a flag and wakes the thread, which then ends the
 * transfer by the same path.
 */
#include "engine/services/Transfers.h"

#include <algorithm>
#include <chrono>
#include <csignal>
#include <mutex>
#include <optional>
#include <string_view>
#include <thread>
#include <vector>

#include "engine/services/Http.h"
#include "engine/services/Tasks.h"

namespace engine {

class TransferThread {
public:
    TransferThread() {
        // A closed connection must show as an error of its transfer.
        std::signal(SIGPIPE, SIG_IGN);
        curl_global_init(CURL_GLOBAL_DEFAULT);
        multi_ = curl_multi_init();
        // A request that joined another would hang with it on a dead connection.
        curl_multi_setopt(multi_, CURLMOPT_PIPELINING, CURLPIPE_NOTHING);
        // As many as the city sends requests at once. More would fill a server that has a worker for each.
        curl_multi_setopt(multi_, CURLMOPT_MAXCONNECTS, 12L);
    }
    ~TransferThread() {
        stop();
        curl_multi_cleanup(multi_);
    }

    void start(std::shared_ptr<Transfer> transfer) {
        // After a retirement, a transfer may reuse only connections younger than the time since
        // then. Retired 30.6 seconds ago, the limit is 30 seconds. It is at least 1, because 0
        // would mean no limit to curl.
        if (retiredAt_) {
            const auto since = std::chrono::duration_cast<std::chrono::seconds>(Clock::now() - *retiredAt_);
            transfer->set(CURLOPT_MAXLIFETIME_CONN, std::max(static_cast<long>(since.count()), 1L));
        }
        const std::lock_guard lock(mutex_);
        fresh_.push_back(std::move(transfer));
        ++pending_;
        // The thread starts with the first transfer, and again with the first one after a `stop`.
        if (!thread_.joinable()) thread_ = std::thread([this] { run(); });
        wake();
    }

    // Curl allows this call from another thread while the handle is in use. When no poll is
    // waiting, the next one returns at once, so a wake between two polls isn't lost.
    void wake() { curl_multi_wakeup(multi_); }

    void retireConnections() { retiredAt_ = Clock::now(); }

    // Once the thread is joined, nothing else uses `active_` or the multi handle, so both can be
    // cleared here without the lock. The easy handles leave the multi handle before the transfers
    // are released, since their destructor cleans them up. Results already queued for the main
    // thread must be dropped by the caller, as `stopTasks` does, or they would lower `pending_`
    // below zero.
    void stop() {
        stopping_ = true;
        wake();
        if (thread_.joinable()) thread_.join();
        stopping_ = false;
        for (const auto& transfer : active_) curl_multi_remove_handle(multi_, transfer->easy_);
        active_.clear();
        fresh_.clear();
        pending_ = 0;
    }

    bool isBusy() const { return pending_ > 0; }

private:
    using Clock = std::chrono::steady_clock;
    using Transfers = std::vector<std::shared_ptr<Transfer>>;

    void run() {
        while (!stopping_) {
            takeFresh();
            int running = 0;
            curl_multi_perform(multi_, &running);
            int left = 0;
            // The result is passed by value, because curl's message doesn't outlast the removal of
            // its handle in `handBack`.
            while (const CURLMsg* message = curl_multi_info_read(multi_, &left))
                if (message->msg == CURLMSG_DONE) handBack(find(message->easy_handle), message->data.result);
            // Counts down because `handBack` erases from the list. A transfer that ended above is
            // no longer in it, so a late cancel can't report it twice.
            for (size_t i = active_.size(); i-- > 0;)
                if (active_[i]->cancelled_)
                    handBack(active_.begin() + static_cast<long>(i), CURLE_ABORTED_BY_CALLBACK);
            // Sleeps until a socket is ready, a `wake` comes or a second has passed.
            curl_multi_poll(multi_, nullptr, 0, 1000, nullptr);
        }
    }

    void takeFresh() {
        Transfers fresh;
        {
            const std::lock_guard lock(mutex_);
            fresh.swap(fresh_);
        }
        for (auto& transfer : fresh) {
            curl_multi_add_handle(multi_, transfer->easy_);
            active_.push_back(std::move(transfer));
        }
    }

    Transfers::iterator find(const CURL* easy) {
        return std::find_if(active_.begin(), active_.end(),
                            [&](const auto& one) { return one->easy_ == easy; });
    }

    // Takes the transfer off the multi handle before the main thread gets it, so `finish` can
    // query or destroy it without this thread touching it. The pointer is moved into the task,
    // which leaves no reference here that could make this thread the last owner.
    void handBack(Transfers::iterator place, CURLcode result) {
        std::shared_ptr<Transfer> transfer = std::move(*place);
        active_.erase(place);
        curl_multi_remove_handle(multi_, transfer->easy_);
        runOnMainThread([this, transfer = std::move(transfer), result] {
            --pending_;
            // The connection may be dead after a timeout, so later transfers don't reuse it or
            // others opened before now.
            if (result == CURLE_OPERATION_TIMEDOUT) retireConnections();
            transfer->finish(result);
        });
    }

    CURLM* multi_;
    std::mutex mutex_;
    Transfers fresh_, active_;
    std::thread thread_;
    std::atomic<bool> stopping_ = false;

    // Touched by the main thread alone.
    int pending_ = 0;                             ///< transfers whose end it hasn't seen
    std::optional<Clock::time_point> retiredAt_;  ///< only connections opened later are used again
};

static TransferThread& transferThread() {
    static TransferThread thread;
    return thread;
}

void retireConnections() {
    transferThread().retireConnections();
}

static std::string extraCertificates;

void setExtraCertificates(const std::string& path) {
    extraCertificates = path;
}

static bool isOnThisMachine(const std::string& url) {
    const std::unique_ptr<CURLU, decltype(&curl_url_cleanup)> address(curl_url(), curl_url_cleanup);
    char* host = nullptr;
    if (curl_url_set(address.get(), CURLUPART_URL, url.c_str(), 0) != CURLUE_OK ||
        curl_url_get(address.get(), CURLUPART_HOST, &host, 0) != CURLUE_OK)
        return false;
    const std::unique_ptr<char, decltype(&curl_free)> owned(host, curl_free);
    return std::string_view(host) == "127.0.0.1" || std::string_view(host) == "localhost";
}

// Curl copies the strings given here but keeps the address of `error_`, which therefore has to
// live as long as the handle. The redirect limit keeps a server from leading a transfer to another
// scheme, such as file. Without NOSIGNAL curl may use signals for timeouts, which doesn't suit a
// program with several threads. Numbers are passed as long because curl reads them as such.
Transfer::Transfer(const std::string& url) : easy_(curl_easy_init()) {
    set(CURLOPT_URL, url.c_str());
    // No proxy reaches it. CURLOPT_NOPROXY would be shorter, but replaces the user's own exceptions.
    if (isOnThisMachine(url)) set(CURLOPT_PROXY, "");
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_REDIR_PROTOCOLS_STR, "http,https");
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_CONNECTTIMEOUT, 20L);
    set(CURLOPT_ERRORBUFFER, error_);
    // The directory of the system's certificates stays in force beside this file.
    if (!extraCertificates.empty()) set(CURLOPT_CAINFO, extraCertificates.c_str());
}

Transfer::~Transfer() {
    curl_easy_cleanup(easy_);
}

// Doesn't call `finish` itself: that follows later on the main thread, with
// CURLE_ABORTED_BY_CALLBACK unless the transfer ended first.
void Transfer::cancel() {
    cancelled_ = true;
    transferThread().wake();
}

// 0 when no response has arrived.
int Transfer::status() const {
    long status = 0;
    curl_easy_getinfo(easy_, CURLINFO_RESPONSE_CODE, &status);
    return static_cast<int>(status);
}

bool Transfer::hasSent() const {
    long bytes = 0;
    curl_easy_getinfo(easy_, CURLINFO_REQUEST_SIZE, &bytes);
    return bytes > 0;
}

// Prefers the detailed message that curl wrote for this transfer; the general text of the code
// serves when there is none.
std::string Transfer::errorText(CURLcode result) const {
    return *error_ ? error_ : curl_easy_strerror(result);
}

void startTransfer(std::shared_ptr<Transfer> transfer) {
    transferThread().start(std::move(transfer));
}

bool isTransferring() {
    return transferThread().isBusy();
}

void stopTransfers() {
    transferThread().stop();
}

}  // namespace engine
