// A list of chests, each locked, ready or opened.
#pragma once
#include <utility>
#include <vector>

#include "ui/kit/Button.h"
#include "ui/kit/lists/ListView.h"

enum class ChestState { Locked, Ready, Opened };

struct ChestRow {
    std::string title;
    std::vector<std::pair<int, int>> goods;  // id and count; an id or a count of 0 takes no place
    ChestState state = ChestState::Locked;
};

struct ChestListLook {
    const char *panel, *lockedMark, *openedMark;
    Caption caption;  // of the button of a ready chest
};

/// Gives a dialog its panel with the list and a close button.
ListView* addChestList(engine::Node* dialog, const ChestListLook& look, int count,
                       std::function<ChestRow(int index)> rowAt, std::function<void(int index)> open,
                       Pressed close);
