// Pictures, animations and texts that were asked for in vain. The game goes on without them.
#pragma once
#include <functional>
#include <string>

namespace engine {

/// Logs "no KIND NAME" and tells the listener. Main thread only.
void reportMissing(const char* kind, const std::string& name);

/// One at a time; empty for none.
void setMissingListener(std::function<void(const char* kind, const std::string& name)> listener);

}  // namespace engine
