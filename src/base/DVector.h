// The growable list of plain values.
#pragma once
#include <algorithm>
#include <memory>

/// The next capacity of a full list.
constexpr int grownCapacity(int capacity, int count) {
    return 2 * capacity > count + 1 ? 2 * capacity + 1 : count + 1;
}

/// The values are items[0] to items[count − 1]; lowering count drops the last ones.
template <class T>
class DVector {
public:
    int capacity;
    int count = 0;
    std::unique_ptr<T[]> items;

    explicit DVector(int room = 10) : capacity(room), items(std::make_unique<T[]>(room)) {}

    void addElement(const T& value) {
        const T added = value;  // it may lie in the array that growing frees
        if (count >= capacity) grow();
        items[count++] = added;
    }

    T* begin() const { return items.get(); }
    T* end() const { return items.get() + count; }

private:
    void grow() {
        capacity = grownCapacity(capacity, count);
        auto larger = std::make_unique<T[]>(capacity);
        std::move(begin(), end(), larger.get());
        items = std::move(larger);
    }
};
