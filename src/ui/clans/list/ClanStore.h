// The clans that the list has received so far.
#pragma once
#include <algorithm>
#include <vector>

#include "ui/clans/ClanListElem.h"

/// They stand in the order in which they came, each number once. Pages count from 0.
class ClanStore {
public:
    static constexpr int kPageSize = 10;

    /// Takes a result of "selectGuildList" in. A known clan keeps its place and its mark.
    void getElemData(const Json::Value& result);

    /// Null for an unknown number; good until the next result.
    ClanListElem* find(int number);
    std::vector<ClanListElem> page(int page) const;
    /// At least 1.
    int pageCount() const { return pageCount_; }
    bool hasReceived(int page) const { return int64_t{page} * kPageSize < std::ssize(clans_); }
    /// 0 also when there is none.
    int lastReceived() const { return std::max(static_cast<int>(std::ssize(clans_)) - 1, 0) / kPageSize; }

private:
    std::vector<ClanListElem> clans_;
    int pageCount_ = 1;
};
