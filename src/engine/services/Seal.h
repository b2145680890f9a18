// Secrets in files: sealed with a key that never leaves this device.
#pragma once
#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// Where the key lies, outside of everything that the player may copy. It is made when first needed and only
/// this user can read it.
void setSealKeyFile(const std::string& path);

/// Base64, another one each time; empty when there is no key and none can be made.
std::string seal(std::string_view text);
/// Nothing when the text wasn't sealed with this key.
std::optional<std::string> unseal(std::string_view sealed);

}  // namespace engine
