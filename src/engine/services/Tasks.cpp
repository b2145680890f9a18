/*
 * Runs jobs on up to two background threads and brings their results to the main thread through
 * one locked queue. A worker takes a job from the pool, runs its `work` and queues a task that
 * calls `done`; `runMainThreadTasks` then empties the queue. Finished transfers come back through
 * the same queue.
 */
#include "engine/services/Tasks.h"

#include <SDL.h>

#include <atomic>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "engine/services/Transfers.h"

namespace engine {

using Task = std::function<void()>;

namespace {

class MainQueue {
public:
    void add(Task task) {
        const std::lock_guard lock(mutex_);
        tasks_.push_back(std::move(task));
    }

    // Empties the queue under the lock but leaves running the tasks to the caller, so a task may
    // queue another without a deadlock. That one waits for the next call.
    std::vector<Task> take() {
        const std::lock_guard lock(mutex_);
        return std::exchange(tasks_, {});
    }

private:
    std::mutex mutex_;
    std::vector<Task> tasks_;
};

// Made before and destroyed after every thread that hands back to it.
constinit MainQueue mainQueue;
std::atomic<std::thread::id> mainThread;

class Pool {
public:
    ~Pool() { stop(); }

    void add(Task work, Task done) {
        const std::lock_guard lock(mutex_);
        ++pending_;
        jobs_.push_back({std::move(work), std::move(done)});
        if (threads_.size() < kThreads) threads_.emplace_back([this] { run(); });
        wake_.notify_one();
    }

    void stop() {
        // Declared outside the locked block, so the dropped functions are destroyed on the calling
        // thread after the mutex is free.
        std::deque<Job> dropped;
        {
            const std::lock_guard lock(mutex_);
            stopping_ = true;
            dropped.swap(jobs_);
        }
        wake_.notify_all();
        for (std::thread& thread : threads_) thread.join();
        threads_.clear();
        stopping_ = false;
        // Tasks of finished jobs may still be queued and would take the count below zero, so
        // `stopTasks` empties the main queue after this.
        pending_ = 0;
    }

    bool isBusy() const { return pending_ > 0; }

private:
    struct Job {
        Task work, done;
    };
    static constexpr size_t kThreads = 2;

    void run() {
        std::unique_lock lock(mutex_);
        while (true) {
            wake_.wait(lock, [this] { return stopping_ || !jobs_.empty(); });
            if (stopping_) return SDL_TLSCleanup();  // the thread's last error, such as a broken picture's
            Job job = std::move(jobs_.front());
            jobs_.pop_front();
            // Work runs without the lock, so others can add and take jobs meanwhile.
            lock.unlock();
            job.work();
            mainQueue.add([this, job = std::move(job)] {
                --pending_;
                if (job.done) job.done();
            });
            lock.lock();
        }
    }

    std::mutex mutex_;
    std::condition_variable wake_;
    std::deque<Job> jobs_;
    std::vector<std::thread> threads_;
    bool stopping_ = false;
    int pending_ = 0;  ///< jobs whose end the main thread hasn't seen; touched by it alone
};

Pool& pool() {
    static Pool threads;
    return threads;
}

}  // namespace

void runOnMainThread(Task task) {
    mainQueue.add(std::move(task));
}

void runInBackground(Task work, Task done) {
    pool().add(std::move(work), std::move(done));
}

bool isMainThread() {
    return mainThread == std::this_thread::get_id();
}

void runMainThreadTasks() {
    mainThread = std::this_thread::get_id();
    // Each task is moved into a temporary, so what it holds is released right after its call and
    // not when the whole batch is through.
    for (Task& task : mainQueue.take()) std::exchange(task, {})();
}

bool isWorkPending() {
    return pool().isBusy() || isTransferring();
}

void stopTasks() {
    // The threads end first, because their last jobs and transfers can still hand tasks to the
    // queue that is emptied below.
    pool().stop();
    stopTransfers();
    mainQueue.take();
}

}  // namespace engine
