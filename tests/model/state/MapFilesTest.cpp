/*
 * Follows a battle map from its source into the grid of the game. GenerateMapArray first tries the
 * JSON file of the map, in an older or a newer form, and turns to the binary pack when that file
 * is unusable. If both fail, the grid and loadedMapIndex stay as they were. An index that is
 * loaded already isn't read again, so tests set loadedMapIndex to -1 to force a reading.
 */
#include "model/wars/MapInfo.h"

#include "base/ChessFile.h"
#include "base/JsonRead.h"
#include "model/state/History.h"
#include "support/TempDirectory.h"

namespace {

/// A pack with one map at index 0.
std::string packOf(int sizeByteX, int sizeByteY, const std::string& terrains) {
    // A constant, so that kStart + 1, which is an int, may stand in a list of chars without a
    // narrowing error.
    constexpr char kStart = 100;
    std::string pack(280, '\0');
    // The entry at byte 280 begins with the map's offset, high byte first: 0, 0, 1, 101 is 357.
    // The two size bytes go there and the terrains follow from 359.
    pack += {0, 0, 1, kStart + 1, 0, 0, 0, 0, 0, 0, 0, 0};  // 256 + 101
    pack.resize(256 + kStart + 1, 'x');
    pack += {static_cast<char>(sizeByteX), static_cast<char>(sizeByteY)};
    return pack + terrains;
}

// Terrains are printed as signed bytes, so 0xfc shows as -4; a bar ends each row.
std::string gridOf(const History& game) {
    std::string text;
    for (int y = 0; y < game.mapHeight; ++y) {
        for (int x = 0; x < game.mapWidth; ++x)
            text += std::to_string(static_cast<int8_t>(game.terrainAt(x, y))) + ' ';
        text += '|';
    }
    return text;
}

class MapFiles : public testing::Test {
protected:
    MapFiles() { ChessFile::configure("game", false); }
    // Runs before the folder is deleted, so the file layer is reset while it still exists.
    ~MapFiles() override { ChessFile::configure("", false); }

    // File names count from 1: map 0 is 1.json.
    void putMap(int index, const std::string& json) {
        folder.put("packaged/game/mape5/" + std::to_string(index + 1) + ".json", json);
    }

    TempDirectory folder;
    History game;
};

TEST_F(MapFiles, AnOlderMapGetsItsBorderOnceAndIsKeptInTheNewForm) {
    putMap(0, R"({"width": 2, "height": 2,
        "mapList": [{"1": [{"1": 5}, {"2": 6}, {"3": 7}]}, {"2": [{"1": "x"}, {"2": 8}]}, {"3": []}]})");
    // A negative index means map 0. Two cells of terrain 30 on each side turn 2 x 2 into 6 x 6.
    // The 7 lies beyond the width and is dropped, and "x" reads as 0.
    game.GenerateMapArray(-5);
    const std::string framed =
        "30 30 30 30 30 30 |30 30 30 30 30 30 |30 30 5 6 30 30 |30 30 0 8 30 30 |"
        "30 30 30 30 30 30 |30 30 30 30 30 30 |";
    EXPECT_EQ(gridOf(game), framed);

    // The new form holds each terrain plus one, 5 as 6 and 30 as 31, and its rows carry their
    // width.
    const std::string kept = folder.stored("writable/mape5/1.json");
    EXPECT_NE(kept.find(R"({"00id":3,"00w":6,"01":31,"02":31,"03":6,"04":7,"05":31,"06":31})"),
              std::string::npos)
        << kept;
    // Read back as another map, it must not get a second border, which would make it 10 x 10.
    putMap(1, kept);
    game.GenerateMapArray(1);
    EXPECT_EQ(gridOf(game), framed);
}

TEST_F(MapFiles, RowsOfTheNewFormMayLackCellsAndWidths) {
    // The width is known from the second row on, so the first stays 0. A missing or unreadable
    // cell counts as 0 and, less one, gives -1; the last row is no object and is -1 throughout.
    putMap(0, R"([{"01": 9}, {"00w": 3, "01": 4, "03": 1}, {"01": 2, "02": "x"}, 7])");
    game.GenerateMapArray(0);
    EXPECT_EQ(gridOf(game), "0 0 0 |3 -1 0 |1 -1 -1 |-1 -1 -1 |");
}

TEST_F(MapFiles, AnotherMapIsReadOnlyWhenItsIndexChanges) {
    putMap(0, R"([{"00w": 1, "01": 5}])");
    game.GenerateMapArray(0);
    putMap(0, R"([{"00w": 1, "01": 6}])");
    game.GenerateMapArray(0);
    EXPECT_EQ(game.terrainAt(0, 0), 4);
    game.loadedMapIndex = -1;
    game.GenerateMapArray(0);
    EXPECT_EQ(game.terrainAt(0, 0), 5);
}

TEST_F(MapFiles, ThePackServesWhatNoFileHolds) {
    // A size byte is three times the cells, rounded down: 6 and 8 both give 2. Pack terrains are
    // taken as they are, without the minus one of the JSON form.
    folder.put("packaged/game/Hexzmap.e5", packOf(2 * 3, 2 * 3 + 2, {1, 2, 3, '\xfc'}));
    for (const char* broken :
         {"", "{", "[]", "{}", "7", R"({"width": -2, "height": 2})", R"([{"00w": 2000000000}])",
          R"({"width": 2000000000, "height": 2000000000})"}) {
        game.loadedMapIndex = -1;
        putMap(0, broken);
        game.GenerateMapArray(0);
        EXPECT_EQ(gridOf(game), "1 2 |3 -4 |") << broken;
    }
}

TEST_F(MapFiles, AMapThatCannotBeReadLeavesTheOldGrid) {
    putMap(7, R"([{"00w": 1, "01": 5}])");
    game.GenerateMapArray(7);
    const std::string whole = packOf(2 * 3, 2 * 3, {1, 2, 3, 4});
    // The packs are empty, cut within the offset, cut after the first size byte, short of the last
    // terrain, and of negative width.
    for (const std::string& pack : {std::string(), whole.substr(0, 283), whole.substr(0, 358),
                                    whole.substr(0, whole.size() - 1), packOf(-6, 6, "1234")}) {
        folder.put("packaged/game/Hexzmap.e5", pack);
        game.GenerateMapArray(0);
        EXPECT_EQ(gridOf(game), "4 |") << pack.size();
        EXPECT_EQ(game.loadedMapIndex, 7);
    }
    game.GenerateMapArray(2000000000);
    EXPECT_EQ(game.loadedMapIndex, 7);
}

TEST_F(MapFiles, APackMapBecomesAFileWithABorder) {
    // One cell and its border make 5 x 5, which puts the 9 at (2, 2).
    MapGenerate::GenerateMap(packOf(3, 3, {9}), 0);
    Json::Value document;
    ASSERT_TRUE(readJson(folder.stored("writable/mapInfo/1.json"), document));
    MapInfo map;
    map.loadJson(document, 1);
    EXPECT_EQ(map.width(), 5);
    EXPECT_EQ(map.cell(2, 2), 9);
    EXPECT_EQ(map.cell(1, 2), 30);
}

}  // namespace
