// The frame of the season's rules, rankings, records, rewards and intelligence.
#pragma once
#include <functional>
#include <vector>

#include "app/nodes/VxLayer.h"
#include "data/rows/RowTables.h"
#include "ui/season/SeasonParts.h"

class TextPage;

class SeasonBoard : public VxLayer {
protected:
    static constexpr const char *kPageBoard = "season_bg3", *kListBoard = "season_bg4";

    /// With the shade and the close button.
    void addBoard(const char* picture, const std::string& title = {});
    /// Tabs off the right edge, captioned "stantseasonInfo" and their numbers; `chosen` gets that number.
    void addSideTabs(const std::vector<int>& numbers, int first, std::function<void(int number)> chosen);
    /// The column below the title.
    TextPage* addPage();
    virtual void close() { removeFromParent(); }

    engine::Sprite* board_ = nullptr;
};

/// A text in the boards' brown, below what the page holds.
void addBoardText(TextPage& page, const std::string& text, float size, engine::Color color = Colors::Brown);
/// Tiles below what the page holds, nine in a line, from goods ids and counts. Ids below 1 take no place.
void addBoardGoods(TextPage& page, const std::vector<std::pair<int, int>>& goods);
/// Of a table's groups.
std::vector<std::pair<int, int>> goodsPairs(const IntGroups& groups);
