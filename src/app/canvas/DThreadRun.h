// Work that waits for the next painting.
#pragma once
#include "base/DList.h"

class DRunnable {
public:
    explicit DRunnable(bool deletesItself) : autoDelete(deletesItself) {}
    virtual ~DRunnable() = default;
    virtual void run() = 0;

    bool autoDelete;  // after it ran
};

class DThreadRun {
public:
    void addRunnable(DRunnable* runnable) { queue_.addElement(runnable); }
    /// Runs the whole queue, with what the running ones add.
    void runList();

private:
    DList<DRunnable> queue_{false};
};
