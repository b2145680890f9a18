// Loops over lists that the called functions change.
#pragma once
#include <algorithm>
#include <array>
#include <memory_resource>
#include <vector>

#include "base/DList.h"

/// Calls `visit` for each element that is still in the list at its turn, until one call returns true; that is
/// then the result. Elements added meanwhile wait for the next time. What is taken out must live on.
template <class T, class Visit>
bool visitUntil(const DList<T>& list, Visit visit) {
    std::array<T*, 64> room;
    std::pmr::monotonic_buffer_resource memory(room.data(), sizeof room);
    const std::pmr::vector<T*> elements(list.begin(), list.end(), &memory);
    return std::any_of(elements.begin(), elements.end(), [&](T* element) {
        return std::find(list.begin(), list.end(), element) != list.end() && visit(*element);
    });
}

template <class T, class Visit>
void visitAll(const DList<T>& list, Visit visit) {
    visitUntil(list, [&](T& element) {
        visit(element);
        return false;
    });
}
