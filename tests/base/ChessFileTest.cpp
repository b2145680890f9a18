/*
 * Checks how game files are found, written, read and removed, both as plain bytes and as
 * containers. The fixture lays security.json into a temporary package, opens the containers with
 * it and sets "game" as the directory of the game. These settings are global, so the destructor
 * sets the configuration back. Tests then write files into the package, the patch or the writable
 * directory and compare what the reading functions return.
 */
#include "base/ChessFile.h"

#include "engine/services/Files.h"
#include "support/Paths.h"
#include "support/TempDirectory.h"

class ChessFiles : public testing::Test {
protected:
    ChessFiles() {
        engine::files().setDecoder(nullptr);
        // This has to be in the package before openContainers is called.
        dir.put("packaged/security.json",
                engine::files().read(sourceDirectory() + "/sample/data/security.json"));
        EXPECT_TRUE(ChessFile::openContainers());
        ChessFile::configure("game", false);
    }
    ~ChessFiles() override { ChessFile::configure("", false); }

    const TempDirectory dir;
};

TEST_F(ChessFiles, ADamagedPatchLeavesTheKeysOfThePackage) {
    engine::files().addSearchPath(dir.path() + "patch");
    // An object cut short, one without entries, a nesting 5000 deep and an empty file: each must
    // be refused without an endless descent, and the package's own file used instead.
    for (const std::string& damaged :
         {std::string("{"), std::string("{}"), std::string(5000, '['), std::string()}) {
        dir.put("patch/security.json", damaged);
        EXPECT_TRUE(ChessFile::openContainers()) << damaged;
    }
}

TEST_F(ChessFiles, NamesResolveByKind) {
    for (const char* file : {"game/a.png", "globalres/a.png", "Animation/a.png", "a.png"})
        dir.put(std::string("packaged/") + file, "x");
    // Kinds 0, 1 and 2 choose a directory of the package, and an unknown kind such as 9 counts as
    // 0. A leading slash starts at the package's root. Writable names ignore the kind and are just
    // appended, hence the double slash. A name found nowhere still gets a path, on the card.
    const struct {
        const char* name;
        int writable, kind;
        std::string path;
    } cases[] = {
        {"a.png", 0, 0, "game/a.png"},
        {"a.png", 0, 1, "globalres/a.png"},
        {"a.png", 0, 2, "Animation/a.png"},
        {"a.png", 0, 9, "game/a.png"},
        {"/a.png", 0, 1, "a.png"},
        {"a.png", 1, 1, dir.path() + "writable/a.png"},
        {"/a.png", 1, 2, dir.path() + "writable//a.png"},
        {"none.png", 0, 1, "/sdcard/velmo/Resources/globalres/none.png"},
    };
    for (const auto& one : cases) EXPECT_EQ(getRespath(one.name, one.writable, one.kind), one.path);

    // Both calls return the same buffer, so a result must be copied before the next call. A name
    // that is too long for it is cut.
    const char* const first = getRespath("a.png", 0, 0);
    EXPECT_EQ(getRespath("a.png", 0, 1), first);
    EXPECT_LT(std::string(getRespath(std::string(100'000, 'x').c_str(), 1, 0)).size(), 100'000u);
}

TEST_F(ChessFiles, LocalFilesAreContainersWhenTheConfigurationAsksAndReadTheSameEitherWay) {
    const std::string text = "a\0b and more text than fits a key of the container", name = "login.dat";
    for (const bool encrypts : {true, false}) {
        ChessFile::configure("game", encrypts);
        ASSERT_TRUE(ChessWriteFile(name.c_str(), text.data(), static_cast<int>(text.size())));
        EXPECT_EQ(dir.stored("writable/login.dat").starts_with("KWZ1"), encrypts);
        // Turned round between writing and reading, so the reader has to tell a container by its
        // content and not by the setting.
        ChessFile::configure("game", !encrypts);
        unsigned long size = 0;
        const ChessBlock block(ChessReadFile(name.c_str(), 1, 0, &size));
        ASSERT_TRUE(block);
        EXPECT_EQ(std::string(block.get(), size), text);
        // A zero follows the last byte, beyond the reported size, so that text can be used as a C
        // string.
        EXPECT_EQ(block.get()[size], 0);
    }
    // The second removal reports an error, since the file is already gone.
    EXPECT_EQ(ChessRemoveFile(name.c_str()), 0);
    EXPECT_NE(ChessRemoveFile(name.c_str()), 0);
    EXPECT_FALSE(ChessWriteFile("none/login.dat", text.data(), 3));
}

TEST_F(ChessFiles, AContainerReadsAsPlainBytesEverywhereAndADamagedOneAsMissing) {
    // Writes a container although the configuration has encryption switched off.
    ASSERT_TRUE(ChessEncryptWriteFile("table.json", "[1,2]", 5));
    std::string container = dir.stored("writable/table.json");
    dir.put("packaged/game/table.json", container);
    EXPECT_EQ(engine::files().read("game/table.json"), "[1,2]");

    // One changed bit in the last byte is enough for the whole file to count as missing.
    container.back() ^= 1;
    dir.put("packaged/game/table.json", container);
    unsigned long size = 77;
    EXPECT_EQ(ChessReadFile("table.json", 0, 0, &size), nullptr);
    // A failed read leaves the caller's size untouched, so only the returned pointer tells of the
    // failure.
    EXPECT_EQ(size, 77u);
    EXPECT_EQ(ChessReadFile("none.json", 0, 0), nullptr);
    EXPECT_EQ(ChessReadFile("", 0, 1), nullptr);
}
