/*
 * Arms a one-shot profiling timer whose signal writes one line to standard error and aborts the
 * process.
 */
#include "host/play/Watchdog.h"

#include <sys/time.h>
#include <unistd.h>

#include <csignal>
#include <cstdlib>
#include <string_view>
#include <tuple>

namespace host {

static void reportHang(int) {
    constexpr std::string_view kMessage = "the game hangs within one frame\n";
    // A signal handler may only call async-signal-safe functions, and write and abort are among
    // them.
    std::ignore = write(STDERR_FILENO, kMessage.data(), kMessage.size());
    std::abort();
}

void abortAfterProcessorSeconds(int seconds) {
    std::signal(SIGPROF, reportHang);
    // A zero interval keeps the timer from repeating, and a zero value disarms it.
    const itimerval once{.it_interval = {}, .it_value = {.tv_sec = seconds, .tv_usec = 0}};
    setitimer(ITIMER_PROF, &once, nullptr);
}

}  // namespace host
