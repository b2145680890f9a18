/*
 * Logs what is missing, then tells the one listener, if there is one.
 */
#include "engine/services/Missing.h"

#include <utility>

#include "engine/services/Log.h"

namespace engine {

// Has no lock, so it must be set and called on the same thread.
static std::function<void(const char*, const std::string&)> missingListener;

void reportMissing(const char* kind, const std::string& name) {
    log("no %s %s", kind, name.c_str());
    if (missingListener) missingListener(kind, name);
}

void setMissingListener(std::function<void(const char*, const std::string&)> listener) {
    missingListener = std::move(listener);
}

}  // namespace engine
