// The state of every buff as a small number that the battle rules can test quickly.
#pragma once
#include <array>
#include <cstddef>
#include <cstdint>

/// 1 while a buff is on. The pairs 100/101 to 110/111 share a flag: −1 while lowered, else 1 while raised.
/// Ids without a flag read 0 and can't be written.
class BuffFlags {
public:
    constexpr int8_t operator[](int buffId) const { return flags_[slotOf(buffId)]; }
    constexpr void set(int buffId, int value) {
        if (has(buffId)) flags_[slotOf(buffId)] = static_cast<int8_t>(value);
    }
    static constexpr bool has(int buffId) { return slotOf(buffId) != 0; }
    static constexpr bool isPaired(int buffId) { return buffId >= kFirstPair && buffId <= kLastPair; }

private:
    struct Range {
        int first, last;
    };
    static constexpr Range kRanges[] = {{1, 6},     {20, 21},     {30, 30},     {115, 115},   {500, 506},
                                        {508, 536}, {1518, 1519}, {1522, 1529}, {1531, 1531}, {1533, 1535}};
    static constexpr int kFirstPair = 100, kLastPair = 111, kPairs = 6;

    /// Slot 0 stays 0.
    static constexpr size_t slotOf(int buffId) {
        if (isPaired(buffId)) return static_cast<size_t>(1 + (buffId - kFirstPair) / 2);
        int slot = 1 + kPairs;
        for (const Range& range : kRanges) {
            if (buffId >= range.first && buffId <= range.last)
                return static_cast<size_t>(slot + buffId - range.first);
            slot += range.last - range.first + 1;
        }
        return 0;
    }

    std::array<int8_t, 1 + kPairs + 60> flags_{};
};
