// The record of every hero and unit, by hero index.
#pragma once
#include <memory>
#include <vector>

#include "model/unit/HistoryActor.h"

/// Filled once for a login; a record never moves, so battle lists may point to it.
class HeroRecords {
public:
    /// Replaces all records by empty ones.
    void reset(int count) {
        records_ = std::make_shared<std::vector<HistoryActor>>(static_cast<size_t>(count));
    }

    int size() const { return records_ ? static_cast<int>(records_->size()) : 0; }
    bool empty() const { return size() == 0; }
    /// The record of an index from a table or a reply; null when there is none.
    HistoryActor* find(int index) const {
        return index >= 0 && index < size() ? &(*records_)[static_cast<size_t>(index)] : nullptr;
    }
    HistoryActor& operator[](int index) const { return (*records_)[static_cast<size_t>(index)]; }
    HistoryActor* begin() const { return records_ ? records_->data() : nullptr; }
    HistoryActor* end() const { return begin() + size(); }

    /// A handle on an item that a hero wears. It keeps the records alive.
    std::shared_ptr<HistoryGoods> share(HistoryGoods& worn) const { return {records_, &worn}; }

private:
    std::shared_ptr<std::vector<HistoryActor>> records_;
};
