#pragma once
#include "net/Ask.h"

/// Whether there is nothing but a signature in it.
inline bool isBlank(const Json::Value& result) {
    return result.size() <= (result.isMember("validate") ? 1u : 0u);
}

/// For a request whose success the client books by itself: a blank result tells of none.
inline Ask::Take unlessBlank(Ask::Take take) {
    return [take = std::move(take)](const Json::Value& result) {
        if (!isBlank(result)) take(result);
    };
}
