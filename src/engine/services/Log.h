// The log: short English lines on standard error.
#pragma once

namespace engine {

/// Writes one line, formatted like printf; the line end is added. Callable from any thread.
__attribute__((format(printf, 1, 2))) void log(const char* format, ...);

/// The log is on at the start.
void setLogging(bool on);

}  // namespace engine
