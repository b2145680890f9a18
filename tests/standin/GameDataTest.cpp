/*
 * Checks that GameData offers a changed view of a data folder while the folder itself stays as it
 * was. replace and makeRoom put files into the view, whose place path tells, and the view
 * disappears with the object. Folders without a changed file are links to the originals, not
 * copies.
 */
#include "standin/world/GameData.h"

#include <gtest/gtest.h>

#include "support/TempDirectory.h"

namespace fs = std::filesystem;

TEST(GameData, ReplacesFilesOnlyInItsOwnFolder) {
    const TempDirectory dir;
    const std::map<std::string, std::string> original = {{"network.json", "port 1"},
                                                         {"game/json/list.json", "port 2"},
                                                         {"game/json/other.json", "port 3"},
                                                         {"game/img/hero.png", "picture"}};
    for (const auto& [name, text] : original) dir.put("data/" + name, text);
    // Declared outside the block, so that the folder can be looked for after the object is
    // destroyed.
    std::string path;
    {
        GameData data(dir.path() + "data");
        path = data.path();
        for (const char* name : {"network.json", "game/json/list.json", "game/json/other.json"})
            data.replace(name, {{"port", "gate"}});
        std::ofstream(data.makeRoom("game/img/hero.png")) << "portrait";
        // stored takes names below the temporary folder, so the path of the view is made relative
        // to it.
        const std::string seen = fs::relative(path, dir.path()).string() + '/';
        EXPECT_EQ(dir.stored(seen + "network.json"), "gate 1");
        EXPECT_EQ(dir.stored(seen + "game/json/list.json"), "gate 2");
        EXPECT_EQ(dir.stored(seen + "game/json/other.json"), "gate 3");
        EXPECT_EQ(dir.stored(seen + "game/img/hero.png"), "portrait");
    }
    EXPECT_FALSE(fs::exists(path));
    for (const auto& [name, text] : original) EXPECT_EQ(dir.stored("data/" + name), text);
}

TEST(GameData, LinksAWholeFolderInWhichNothingIsReplaced) {
    const TempDirectory dir;
    dir.put("data/game/json/list.json", "");
    dir.put("data/game/img/hero.png", "");
    dir.put("data/sounds/gong.mp3", "");
    GameData data(dir.path() + "data");
    // Even an empty replacement makes the file the view's own, so game and game/json have to be
    // real folders. Their neighbours sounds and game/img can stay links.
    data.replace("game/json/list.json", {});
    EXPECT_TRUE(fs::is_symlink(data.path() + "/sounds"));
    EXPECT_TRUE(fs::is_symlink(data.path() + "/game/img"));
}
