// The pictures of units on the map, for one action.
#pragma once
#include <array>
#include <functional>
#include <map>
#include <memory>
#include <utility>

class QmImage;

/// Pictures of heroes and of soldiers are numbered alike, so each kind has slots of its own. A picture is
/// read when it is first asked for: an army has hundreds, and a battle shows few of them.
class UnitImages {
public:
    using Reader = std::function<std::shared_ptr<QmImage>()>;

    /// Null while the slot is empty, and when its file can't be read.
    QmImage* find(bool soldier, int slot) const {
        const auto found = slots_[soldier].find(slot);
        if (found == slots_[soldier].end()) return nullptr;
        auto& [read, image] = found->second;
        if (read) image = std::exchange(read, nullptr)();
        return image.get();
    }
    /// Ignores slots that are taken, and those outside 0 to kSlots − 1.
    void put(bool soldier, int slot, Reader read) {
        if (slot >= 0 && slot < kSlots) slots_[soldier].try_emplace(slot, Slot{std::move(read)});
    }
    void clear() { slots_ = {}; }

private:
    static constexpr int kSlots = 40000;

    struct Slot {
        Reader read;
        std::shared_ptr<QmImage> image = {};
    };
    mutable std::array<std::map<int, Slot>, 2> slots_;
};
