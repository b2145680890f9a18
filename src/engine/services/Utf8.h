// Characters of UTF-8 texts.
#pragma once
#include <string>
#include <string_view>

namespace engine {

/// Every byte that belongs to no character becomes U+FFFD.
std::u32string toCharacters(std::string_view utf8);
std::string fromCharacters(std::u32string_view characters);

}  // namespace engine
