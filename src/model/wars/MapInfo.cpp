/*
 * Turns terrain from two JSON layouts and a binary pack into one grid, and writes that grid in the
 * row layout. The list layout and the pack leave out the map's border, so addBoundLine must run
 * once on them before saving; the row layout is taken as it stands. getMapInfo converts a list
 * file in place on its first reading, and GenerateMap saves a pack's map to the other folder.
 */
#include "model/wars/MapInfo.h"

#include "base/ChessFile.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/rows/Cell.h"
#include "model/wars/CellRect.h"

namespace {

constexpr int kMostCells = 1000;  // of a side; a broken file must not fill the memory
constexpr const char* kMapFolder = "mape5";

// Keys count from 1 with at least two digits: column 0 is "01", column 99 is "100".
std::string columnKey(int column) {
    return formatText("%02d", column + 1);
}

bool isSide(int cells) {
    return cells >= 0 && cells <= kMostCells;
}

/// The member of a list's element that is named after the element's place, from 1.
const Json::Value& numbered(const Json::Value& list, int place) {
    // The element at place 0 holds its value under "1", the next one under "2".
    return memberOf(list[place], std::to_string(place + 1));
}

int listSize(const Json::Value& value) {
    return value.isArray() ? static_cast<int>(value.size()) : 0;
}

}  // namespace

MapInfo::MapInfo(int columns, int rows)
    : width_(columns), rows_(static_cast<size_t>(rows), std::vector<int>(static_cast<size_t>(columns))) {}

// Checks the length of the row itself, since readRows lets rows differ in width. A cell outside
// reads as 0.
int MapInfo::cell(int column, int row) const {
    if (row < 0 || row >= height() || column < 0) return 0;
    const std::vector<int>& cells = rows_[static_cast<size_t>(row)];
    return column < static_cast<int>(cells.size()) ? cells[static_cast<size_t>(column)] : 0;
}

void MapInfo::set(int column, int row, int terrain) {
    if (column >= 0 && column < width_ && row >= 0 && row < height())
        rows_[static_cast<size_t>(row)][static_cast<size_t>(column)] = terrain;
}

// Returns true if the file can stay as it is, false if the map was converted and framed and should
// be saved in the row layout.
bool MapInfo::loadJson(const Json::Value& document, int) {
    *this = {};
    if (document.isArray()) {
        readRows(document);
        return true;
    }
    const int columns = cells::ifInteger(Cell(document, "width"));
    const int rows = cells::ifInteger(Cell(document, "height"));
    // Answers true with an empty map, so that getMapInfo doesn't overwrite the file with nothing.
    if (!isSide(columns) || !isSide(rows) || columns == 0 || rows == 0) return true;
    *this = MapInfo(columns, rows);
    const Json::Value& list = memberOf(document, "mapList");
    // Rows and cells that the list lacks keep terrain 0; those beyond the stated size are ignored.
    for (int y = 0; y < std::min(rows, listSize(list)); ++y) {
        const Json::Value& row = numbered(list, y);
        for (int x = 0; x < std::min(columns, listSize(row)); ++x)
            set(x, y, cells::ifInteger(Cell(numbered(row, x))));
    }
    addBoundLine();
    return false;
}

void MapInfo::readRows(const Json::Value& document) {
    if (!isSide(listSize(document))) return;
    for (const Json::Value& row : document) {
        // A row without a whole number in "00w" takes the width of the row before it.
        if (const Cell width(row, "00w"); width.isInteger()) width_ = width.number();
        // One bad width discards the rows read so far too, so no half-read map remains.
        if (!isSide(width_)) {
            *this = {};
            return;
        }
        std::vector<int>& terrains = rows_.emplace_back();
        for (int x = 0; x < width_; ++x) terrains.push_back(cells::minusOne(Cell(row, columnKey(x))));
    }
}

void MapInfo::addBoundLine() {
    // Needs a second grid because each cell moves: a map of 20 by 15 becomes 24 by 19, and its
    // cell 0, 0 goes to 2, 2.
    MapInfo framed(width_ + 2 * kMapBorder, height() + 2 * kMapBorder);
    for (int y = 0; y < framed.height(); ++y)
        for (int x = 0; x < framed.width(); ++x) {
            const int column = x - kMapBorder, row = y - kMapBorder;
            const bool inside = column >= 0 && column < width_ && row >= 0 && row < height();
            framed.set(x, y, inside ? cell(column, row) : kBorderTerrain);
        }
    *this = std::move(framed);
}

bool MapInfo::saveJson(int index, bool toMapFolder) const {
    const std::string folder = toMapFolder ? kMapFolder : "mapInfo";
    Json::Value document(Json::arrayValue);
    for (int y = 0; y < height(); ++y) {
        Json::Value& row = document.append(Json::objectValue);
        row["00id"] = y + 1;
        row["00w"] = width_;
        // Stored one higher than held, which readRows takes back through cells::minusOne: terrain
        // 30 is written as 31.
        for (int x = 0; x < width_; ++x) row[columnKey(x)] = cell(x, y) + 1;
    }
    ChessFile::createDirectory(getRespath(folder.c_str(), 1, 0));
    const std::string text = Json::FastWriter().write(document);
    // File names count from 1, so index 4 is written to 5.json, where getMapInfo looks for it in
    // the map folder.
    return ChessWriteFile(formatText("%s/%d.json", folder, index + 1).c_str(), text.data(),
                          static_cast<int>(text.size()));
}

std::optional<MapInfo> MapGenerate::getMapInfo(int index) {
    Json::Value document;
    if (!readJson(ChessFile::read(formatText("%s/%d.json", kMapFolder, index + 1).c_str(), 0, 0), document))
        return std::nullopt;
    MapInfo map;
    if (!map.loadJson(document, index + 1)) map.saveJson(index, true);
    if (map.width() == 0 || map.height() == 0) return std::nullopt;
    return map;
}

std::optional<MapInfo> MapGenerate::readPack(std::span<const char> pack, int index) {
    constexpr size_t kIndexStart = 280, kEntry = 12, kOffset = 4, kSizes = 2;
    constexpr int kUnit = 3;  // sizes are stored three times as large
    // Index 2 has its entry at 280 + 12 * 2 = 304. A negative index wraps around here, but the
    // next line turns it away before the entry is used.
    const size_t entry = kIndexStart + kEntry * static_cast<size_t>(index);
    if (index < 0 || entry + kOffset > pack.size()) return std::nullopt;
    size_t start = 0;
    // The offset has its highest byte first: 0, 0, 1, 32 gives 288. Without the cast, a byte above
    // 127 could be negative and spoil the bits before it.
    for (const char byte : pack.subspan(entry, kOffset)) start = start << 8 | static_cast<uint8_t>(byte);
    if (start + kSizes > pack.size()) return std::nullopt;

    // A stored 60 means 20 columns. As the byte is signed, a side can't exceed 127 / 3 = 42, so
    // the product below can't overflow.
    const int columns = static_cast<int8_t>(pack[start]) / kUnit;
    const int rows = static_cast<int8_t>(pack[start + 1]) / kUnit;
    const auto terrains = pack.subspan(start + kSizes);
    if (columns < 0 || rows < 0 || static_cast<size_t>(columns * rows) > terrains.size()) return std::nullopt;
    MapInfo map(columns, rows);
    for (int y = 0; y < rows; ++y)
        for (int x = 0; x < columns; ++x)
            map.set(x, y, static_cast<int8_t>(terrains[static_cast<size_t>(y * columns + x)]));
    return map;
}

void MapGenerate::GenerateMap(std::span<const char> pack, int index) {
    std::optional<MapInfo> map = readPack(pack, index);
    if (!map) return;
    // The pack doesn't count the border, while the row layout is read without adding one, so it
    // must be in place before saving.
    map->addBoundLine();
    map->saveJson(index, false);
}
