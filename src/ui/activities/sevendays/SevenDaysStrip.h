// The days of the event, or the tabs of a day: plates of which one is chosen.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "ui/kit/lists/ListView.h"

class SevenDaysStrip : public engine::Node {
public:
    struct Entry {
        std::string text;
        bool hasRedDot = false, isLocked = false;
    };
    struct Look {
        ListShape shape;
        const char* plate;
        float dotInset;
    };
    using Chosen = std::function<void(int index)>;

    /// Empty at first. A tap on a locked entry only tells that its day hasn't come.
    static SevenDaysStrip* create(const Look& look, Chosen chosen);

    /// The choice and the place stay.
    void updateTableView(std::vector<Entry> entries);
    /// Reports it even when it is chosen already; nothing happens when there is no such entry.
    void updateSelect(int index);
    void scrollTo(int index) { list_->scrollTo(index); }

private:
    void tapped(int index);

    std::vector<Entry> entries_;
    Chosen chosen_;
    ListView* list_ = nullptr;
    int selected_ = -1;
};
