// The growable list of object pointers.
#pragma once
#include <algorithm>
#include <utility>

#include "base/DVector.h"

/// The elements are items[0] to items[count − 1]; slots beyond are null. An owning list deletes what it
/// drops. Adding may move the array, so no pointer into it outlives an add.
template <class T>
class DList {
public:
    int capacity;
    const bool owns;
    int count = 0;
    std::unique_ptr<T*[]> items;

    explicit DList(bool ownsElements, int room = 10)
        : capacity(room), owns(ownsElements), items(std::make_unique<T*[]>(room)) {}
    DList(const DList&) = delete;
    DList& operator=(const DList&) = delete;
    ~DList() {
        if (owns) std::for_each(begin(), end(), [](T* element) { delete element; });
    }

    void addElement(T* element) { insertElementAt(element, count); }

    /// Index 0 to count.
    void insertElementAt(T* element, int index) {
        if (count >= capacity) grow();
        std::move_backward(begin() + index, end(), end() + 1);
        items[index] = element;
        ++count;
    }

    /// Drops the first occurrence. Returns the element, or null when it was deleted or isn't in the list.
    T* removeElement(T* element) {
        T** const found = std::find(begin(), end(), element);
        return found == end() ? nullptr : removeElementAt(static_cast<int>(found - begin()));
    }

    /// Index 0 to count − 1. Returns the element, or null when it was deleted.
    T* removeElementAt(int index) {
        T* const element = items[index];
        std::move(begin() + index + 1, end(), begin() + index);
        items[--count] = nullptr;
        if (!owns) return element;
        delete element;
        return nullptr;
    }

    T** begin() const { return items.get(); }
    T** end() const { return items.get() + count; }

private:
    void grow() {
        capacity = grownCapacity(capacity, count);
        auto larger = std::make_unique<T*[]>(capacity);
        std::copy(begin(), end(), larger.get());
        items = std::move(larger);
    }
};
