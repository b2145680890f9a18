/*
 * Formats a line to standard error unless an atomic switch is off.
 */
#include "engine/services/Log.h"

#include <atomic>
#include <cstdarg>
#include <cstdio>

namespace engine {

static std::atomic<bool> logging = true;

void setLogging(bool on) {
    logging = on;
}

void log(const char* format, ...) {
    if (!logging) return;
    va_list arguments;
    va_start(arguments, format);
    // Keeps the text and its line end together when several threads log at once.
    flockfile(stderr);
    vfprintf(stderr, format, arguments);
    fputc('\n', stderr);
    funlockfile(stderr);
    va_end(arguments);
}

}  // namespace engine
