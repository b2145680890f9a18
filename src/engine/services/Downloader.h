// Fetches one file.
#pragma once
#include <cstdint>
#include <functional>
#include <limits>
#include <memory>
#include <string>

namespace engine {

/// All callbacks run on the main thread. Exactly one of `onSuccess` and `onError` ends a download, unless the
/// downloader is destroyed before, which cancels it silently; its callbacks may destroy it.
class Downloader {
public:
    static constexpr int64_t kNoLimit = std::numeric_limits<int64_t>::max();

    std::function<void(int64_t received, int64_t expected)> onProgress;  ///< expected is 0 when unknown
    std::function<void()> onSuccess;
    std::function<void(const std::string& error)> onError;  ///< a status of 400 or more is an error too

    Downloader() = default;
    ~Downloader();
    Downloader(const Downloader&) = delete;
    Downloader& operator=(const Downloader&) = delete;

    /// Fetches `url` into the file `path`, which appears only when it is complete. More than `limit` bytes
    /// are an error. Cancels a running download.
    void start(const std::string& url, const std::string& path, int64_t limit = kNoLimit);
    /// Ends a running download without a callback.
    void cancel();

private:
    struct Task;
    std::shared_ptr<Task> task_;
};

}  // namespace engine
