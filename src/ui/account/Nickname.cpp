#include "ui/account/Nickname.h"

#include <cstdlib>

#include "data/ChessData.h"

static std::string anyOf(const TextMap& parts) {
    return parts.empty() ? "" : valueAt(parts, std::rand() % static_cast<int>(parts.size()));
}

std::string randomNickname() {
    const std::string first = anyOf(qmData->firstNames);
    return first + anyOf(qmData->secondNames);
}

const char* nicknameFault(const std::string& name) {
    constexpr size_t kShortest = 2, kLongest = 15;  // in bytes, as the server counts
    if (name.size() < kShortest) return "nichengcuowu";
    if (name.size() > kLongest) return "nichengguochang";
    if (name.find(' ') != std::string::npos || qmData->isForbidden(name)) return "feifanicheng";
    return nullptr;
}
