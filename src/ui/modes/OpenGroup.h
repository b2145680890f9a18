// The question of several modes: which of these wars are open today, and how often were they fought?
#pragma once
#include <vector>

#include "net/Ask.h"

inline Ask askOpenGroup(engine::Object* asker, const std::vector<int>& warIds) {
    std::string list;
    for (const int id : warIds) list += (list.empty() ? "" : ",") + std::to_string(id);
    return {asker, "isOpenGroup", SignedRequest().addToken().addJson("warIDs", '[' + list + ']')};
}
