// Base64 with the standard alphabet and padding, without line breaks.
#pragma once
#include <string>
#include <string_view>

namespace engine {

std::string base64Encode(std::string_view bytes);

/// The decoded bytes; white space is skipped and padding may lack. Empty when the text is no Base64.
std::string base64Decode(std::string_view text);

}  // namespace engine
