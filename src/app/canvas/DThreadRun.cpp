/*
 * Works off the queue from the front, unlinking each runnable before it runs.
 */
#include "app/canvas/DThreadRun.h"

void DThreadRun::runList() {
    while (queue_.count > 0) {
        DRunnable* const next = queue_.removeElementAt(0);
        next->run();
        if (next->autoDelete) delete next;
    }
}
