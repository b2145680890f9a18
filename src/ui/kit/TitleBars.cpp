/*
 * Keeps one bar per slot in a map that is never destroyed; a new bar replaces the one in its slot,
 * and updateTitleBar goes through them in slot order.
 */
#include "ui/kit/TitleBars.h"

#include <map>

#include "app/nodes/EventDelegate.h"
#include "data/rows/RowTables.h"

namespace {

std::map<int, DelegateRef>& titleBars() {
    static auto& bars = *new std::map<int, DelegateRef>;  // screens may outlive static objects
    return bars;
}

}  // namespace

void addTitleBar(int slot, EventDelegate* bar) {
    titleBars()[slot] = bar;
}

void removeTitleBar(int slot) {
    titleBars()[slot] = {};
}

EventDelegate* getTitleBar(int slot) {
    return valueAt(titleBars(), slot);
}

void updateTitleBar() {
    for (const auto& [slot, bar] : titleBars()) bar->updateShow(0);
}
