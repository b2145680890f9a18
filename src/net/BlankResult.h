#pragma once
#include "net/Ask.h"

/// For a request whose success the client books by itself: a result with nothing but its signature tells of
/// none.
inline Ask::Take unlessBlank(Ask::Take take) {
    return [take = std::move(take)](const Json::Value& result) {
        if (result.size() > (result.isMember("validate") ? 1u : 0u)) take(result);
    };
}
