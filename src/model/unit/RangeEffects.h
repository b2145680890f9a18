// The auras that a unit exerts on the cells around it.
#pragma once
#include <array>
#include <vector>

/// The row of the range table that a trait's parameter names. Most traits count the rows from 1.
constexpr int rangeRow(int traitType, int parameter) {
    return traitType == 605 || traitType == 780 ? parameter : parameter - 1;
}

struct RangeEffect {
    int rangeId = 0;  // row of the range table, from 1
    int value = 0;
    int chance = 0;  // percent

    int row() const { return rangeId - 1; }
};

class RangeEffects {
public:
    using List = std::vector<RangeEffect>;

    /// The list of an effect type for allies or for foes; null when the type has none for them.
    List* find(int type, bool allies) {
        const int index = indexOf(type, allies);
        return index < 0 ? nullptr : &lists_[static_cast<size_t>(index)];
    }
    const List* find(int type, bool allies) const {
        return const_cast<RangeEffects*>(this)->find(type, allies);
    }
    void add(int type, bool allies, const RangeEffect& effect) {
        if (List* list = find(type, allies)) list->push_back(effect);
    }
    void clear(int type) {
        for (bool allies : {true, false})
            if (List* list = find(type, allies)) list->clear();
    }
    /// Empties what the equipment rebuild fills: all but 961, 962 and 507, which belong to buffs.
    void clearRebuilt();

private:
    static constexpr int kCount = 36;
    static int indexOf(int type, bool allies);

    std::array<List, kCount> lists_;
};
