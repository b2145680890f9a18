/*
 * Checks how work moves between background threads and the main thread. Work runs on another
 * thread, and its second function waits in a queue until the main thread takes a step, which these
 * tests do by hand or through stepUntil. Stopping waits for running work and drops the rest,
 * including results not yet handed back.
 */
#include "engine/services/Tasks.h"

#include <SDL.h>

#include <atomic>
#include <thread>

#include "support/MainThread.h"

using namespace engine;

TEST(Tasks, WhatATaskHandsOverRunsInTheNextStep) {
    std::vector<int> order;
    runOnMainThread([&] {
        order.push_back(1);
        // Queued while the queue is being run, so it waits for the next step. A task that queues
        // itself again thus can't keep one step from ending.
        runOnMainThread([&] { order.push_back(3); });
    });
    runOnMainThread([&] { order.push_back(2); });
    EXPECT_TRUE(order.empty());
    runMainThreadTasks();
    EXPECT_EQ(order, (std::vector{1, 2}));
    runMainThreadTasks();
    EXPECT_EQ(order, (std::vector{1, 2, 3}));
}

/// Knows the thread on which the last copy went.
struct Witness {
    std::shared_ptr<std::thread::id> destroyedOn;
    ~Witness() { *destroyedOn = std::this_thread::get_id(); }
};

TEST(Tasks, WorkRunsBesideTheMainThreadAndComesBackToIt) {
    const auto destroyedOn = std::make_shared<std::thread::id>();
    std::thread::id workedOn, finishedOn;
    // The work owns the witness, so its destructor tells where the work's captures are released:
    // on the main thread, though the work ran elsewhere.
    runInBackground(
        [&, witness = std::make_shared<Witness>(destroyedOn)] { workedOn = std::this_thread::get_id(); },
        [&] { finishedOn = std::this_thread::get_id(); });
    ASSERT_TRUE(stepUntil([&] { return finishedOn != std::thread::id(); }));
    EXPECT_NE(workedOn, std::this_thread::get_id());
    EXPECT_EQ(finishedOn, std::this_thread::get_id());
    EXPECT_EQ(*destroyedOn, std::this_thread::get_id());
}

TEST(Tasks, AThreadLeavesNoErrorBehind) {
    bool isDone = false;
    // SDL keeps its error message per thread, so this one belongs to the worker and has to go with
    // it.
    runInBackground([] { SDL_SetError("a broken picture"); }, [&] { isDone = true; });
    EXPECT_TRUE(stepUntil([&] { return isDone; }));
    stopTasks();  // the leak check at the end of the program tells the rest
}

TEST(Tasks, StoppingEndsTheWorkInHandAndDropsTheRest) {
    // The counters of the work are atomic because two threads touch them; handedBack is changed on
    // the main thread alone.
    std::atomic<int> begun = 0, ended = 0;
    int handedBack = 0;
    for (int i = 0; i < 50; i++)
        runInBackground(
            [&] {
                begun++;
                std::this_thread::sleep_for(std::chrono::milliseconds(20));
                ended++;
            },
            [&] { handedBack++; });
    while (begun == 0) std::this_thread::yield();
    stopTasks();
    // Equal counts mean that no task was cut off between its two increments.
    EXPECT_EQ(begun, ended);
    EXPECT_LT(ended, 50);
    runMainThreadTasks();
    EXPECT_EQ(handedBack, 0);

    // Stopping isn't final: new work starts the threads again.
    runInBackground([] {}, [&] { handedBack++; });
    EXPECT_TRUE(stepUntil([&] { return handedBack == 1; }));
}
