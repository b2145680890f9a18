// The pictures of units on the map, for one action.
#pragma once
#include <array>
#include <memory>
#include <vector>

class QmImage;

/// Pictures of heroes and of soldiers are numbered alike, so each kind has slots of its own.
class UnitImages {
public:
    /// Null while the slot is empty.
    QmImage* find(bool soldier, int slot) const {
        const auto& images = images_[soldier];
        return slot >= 0 && slot < static_cast<int>(images.size()) ? images[static_cast<size_t>(slot)].get()
                                                                   : nullptr;
    }
    /// Ignores slots outside 0 to kSlots − 1.
    void put(bool soldier, int slot, std::shared_ptr<QmImage> image) {
        if (slot < 0 || slot >= kSlots) return;
        auto& images = images_[soldier];
        if (slot >= static_cast<int>(images.size())) images.resize(static_cast<size_t>(slot) + 1);
        images[static_cast<size_t>(slot)] = std::move(image);
    }
    void clear() { images_ = {}; }

private:
    static constexpr int kSlots = 40000;

    std::array<std::vector<std::shared_ptr<QmImage>>, 2> images_;
};
