// Numbers that event scripts address by index.
#pragma once
#include <algorithm>
#include <array>
#include <cstddef>

/// Indexes come from files and replies: outside the memory numbers read 0 and writes are dropped.
template <class T, int N>
class ScriptMemory {
public:
    T operator[](int index) const { return has(index) ? values_[static_cast<size_t>(index)] : T{}; }
    template <class Value>
    void set(int index, Value value) {
        if (has(index)) values_[static_cast<size_t>(index)] = static_cast<T>(value);
    }
    /// Sets the first `count` numbers to 0.
    void clear(int count = N) { std::fill_n(values_.begin(), count, T{}); }
    static constexpr int size() { return N; }

private:
    static constexpr bool has(int index) { return index >= 0 && index < N; }

    std::array<T, static_cast<size_t>(N)> values_{};
};
