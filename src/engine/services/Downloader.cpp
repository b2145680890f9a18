/*
 * Downloads into a numbered part file beside the target and renames it once it is complete. The
 * task is shared by the downloader, the transfer and queued calls, so it can outlive the
 * downloader. Its `owner` pointer, cleared at the end or on cancelling, is what keeps late calls
 * from reaching a downloader that is gone or busy with something else.
 */
#include "engine/services/Downloader.h"

#include <unistd.h>

#include <cstdio>
#include <utility>

#include "engine/services/Tasks.h"
#include "engine/services/Transfers.h"

namespace engine {

static std::string partPath(const std::string& path) {
    // A new number each time, so that a cancelled task that still holds its file doesn't share it
    // with its successor.
    static int number = 0;
    return path + ".part" + std::to_string(++number);
}

struct Downloader::Task : Transfer, std::enable_shared_from_this<Task> {
    Task(Downloader* downloader, const std::string& url, const std::string& target, int64_t sizeLimit)
        : Transfer(url),
          owner(downloader),
          path(target),
          part(partPath(target)),
          limit(sizeLimit),
          file(fopen(part.c_str(), "wb")) {
        set(CURLOPT_FOLLOWLOCATION, 1L);
        set(CURLOPT_FAILONERROR, 1L);
        // No limit for the whole file, only for a connection that went silent.
        set(CURLOPT_LOW_SPEED_LIMIT, 1L);
        set(CURLOPT_LOW_SPEED_TIME, 30L);
        set(CURLOPT_WRITEDATA, file);
        set(CURLOPT_NOPROGRESS, 0L);
        set(CURLOPT_XFERINFOFUNCTION, &Task::moved);
        set(CURLOPT_XFERINFODATA, this);
    }

    ~Task() override {
        // `finish` clears `file` when it closes it, so a file still open here belongs to a
        // download that failed or was cancelled, and its part is deleted.
        if (!file) return;
        fclose(file);
        unlink(part.c_str());
    }

    static int moved(Task* task, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t) {
        // A result other than 0 makes curl abort, which reaches `finish` as an error. With a limit
        // of 1000, byte 1000 passes and byte 1001 aborts.
        if (now > task->limit) return 1;
        if (now == task->received) return 0;
        task->expected = total;
        task->received = now;
        // At most one report waits at a time; it reads the newest numbers when it runs, so fast
        // progress doesn't flood the main thread.
        if (!task->reporting.exchange(true))
            runOnMainThread([self = task->shared_from_this()] { self->report(); });
        return 0;
    }

    void report() {
        // Cleared before the numbers are read, so that progress made from here on queues a report
        // of its own.
        reporting = false;
        if (!owner) return;
        if (const auto call = owner->onProgress) call(received, expected);
    }

    void finish(CURLcode result) override {
        if (!owner) return;
        std::string error;
        // The file is closed before the rename because buffered bytes may be written only then,
        // and a full disk may show only there.
        if (result != CURLE_OK) {
            error = errorText(result);
        } else if (fclose(std::exchange(file, nullptr)) != 0 || rename(part.c_str(), path.c_str()) != 0) {
            error = "cannot write " + path;
            unlink(part.c_str());
        }
        end(error);
    }

    void end(const std::string& error) {
        if (!owner) return;
        // The callbacks are copied and the downloader is let go before either runs, since a
        // callback may destroy it or start the next download.
        Downloader& downloader = *std::exchange(owner, nullptr);
        const auto success = downloader.onSuccess;
        const auto failure = downloader.onError;
        downloader.task_.reset();
        if (error.empty() && success) success();
        if (!error.empty() && failure) failure(error);
    }

    Downloader* owner;  ///< null once the download ended or was cancelled
    const std::string path, part;
    const int64_t limit;
    FILE* file;
    std::atomic<int64_t> received = 0, expected = 0;
    std::atomic<bool> reporting = false;
};

Downloader::~Downloader() {
    cancel();
}

void Downloader::cancel() {
    if (!task_) return;
    // Cleared first, so that a `finish` or `report` still to come returns at once.
    task_->owner = nullptr;
    task_->Transfer::cancel();
    task_.reset();
}

void Downloader::start(const std::string& url, const std::string& path, int64_t limit) {
    cancel();
    task_ = std::make_shared<Task>(this, url, path, limit);
    if (task_->file) {
        startTransfer(task_);
    } else {
        // Reported later rather than from here, so that `onError` doesn't run inside `start`. A
        // cancel in between silences it.
        runOnMainThread([task = task_, path] { task->end("cannot write " + path); });
    }
}

}  // namespace engine
