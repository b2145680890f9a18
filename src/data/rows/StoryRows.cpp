/*
 * Maps the keys of the story tables to row fields and turns a compact colour text into one colour
 * per letter. `readColours` does the latter for NetStory; the other two lists use shared readers
 * or name none.
 */
#include "data/rows/StoryRows.h"

#include "data/loaders/TableReader.h"

namespace {

/// "0;1;2,255,0,0|7,0,128,255": letters up to the first comma, then their colour.
IntGroups readColours(const Cell& cell) {
    IntGroups colours;
    for (const auto& [index, group] : cells::pieces<'|'>(cell)) {
        const size_t comma = group.find(',');
        // A group without a comma has no colour and is skipped; the groups after it are still
        // read.
        if (comma == group.npos) continue;
        const std::string_view text = group;
        // In "7,0,128,255" the comma is at 1, so "0,128,255" becomes the colour and "7" the
        // letters. A comma at the very end stays in range, since `substr` accepts a start equal to
        // the length.
        const IntMap colour = ChessData::getSeidData(text.substr(comma + 1));
        NumberList letters(text.substr(0, comma));
        // Each letter gets its own copy, and a later group overwrites an earlier one for the same
        // letter.
        for (int letter; letters.next(letter);) colours[letter] = colour;
    }
    return colours;
}

}  // namespace

Columns<NetStory> NetStory::columns() {
    using Row = NetStory;
    static constexpr Column<Row> list[] = {
        {"mapid", to<&Row::mapId>},          {"name", to<&Row::name>},
        {"story_type", to<&Row::storyType>}, {"jade", to<&Row::jade>},
        {"author", to<&Row::author>},        {"viplv", to<&Row::vipLevel>},
        {"describe", to<&Row::describe>},    {"map_img", to<&Row::mapImg>},
        {"condition", to<&Row::condition>},  {"hid", to<&Row::heroes>},
        {"good_id", to<&Row::goods>},        {"txt_color", to<&Row::letterColours, readColours>},
    };
    return list;
}

Columns<NetStoryCondition> NetStoryCondition::columns() {
    using Row = NetStoryCondition;
    static constexpr Column<Row> list[] = {
        {"warid", to<&Row::warId>},
        {"type", to<&Row::type>},
        {"variable", to<&Row::variable>},
        {"gk", to<&Row::gk>},
        {"describe", to<&Row::describe, cells::ifText>},
    };
    return list;
}

Columns<NetStoryGoods> NetStoryGoods::columns() {
    using Row = NetStoryGoods;
    // `good_id` is read as goods id to count here, while NetStory names no reader for it.
    static constexpr Column<Row> list[] = {
        {"warid", to<&Row::warId>},
        {"variable", to<&Row::variable>},
        {"hid", to<&Row::heroIds>},
        {"good_id", to<&Row::goods, cells::goods>},
    };
    return list;
}
