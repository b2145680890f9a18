/*
 * Checks the file service on real directories. Names are looked up in search paths and then in the
 * packaged files, and where a name was found is remembered until something clears it. The later
 * tests make writes fail or kill a process in the middle of them, to show that a file holds either
 * its old or its new content in full. The service is shared, so a test that sets a decoder takes
 * it away again.
 */
#include "engine/services/Files.h"

#include <signal.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include "support/TempDirectory.h"

using engine::files;

TEST(Files, TheFirstSearchPathWinsAndIsRememberedUntilThePurge) {
    const TempDirectory dir;
    dir.put("packaged/json/a.json", "packaged");
    files().addSearchPath(dir.path() + "old");
    // The path added last is asked first, so "patch" comes before "old".
    files().addSearchPath(dir.path() + "patch");
    EXPECT_EQ(files().read("json/a.json"), "packaged");

    dir.put("old/json/a.json", "old");
    dir.put("patch/json/a.json", "patched");
    // These files were put there behind the service's back, so it still goes to the place it
    // remembers. purgeCache() makes it look again.
    EXPECT_EQ(files().read("json/a.json"), "packaged");
    files().purgeCache();
    EXPECT_EQ(files().read("json/a.json"), "patched");
    EXPECT_EQ(files().fullPath("json/a.json"), dir.path() + "patch/json/a.json");

    EXPECT_TRUE(files().remove(dir.path() + "patch"));
    // No purge is needed here, since remove() went through the service itself, and the lookup
    // falls back to the next path.
    EXPECT_EQ(files().read("json/a.json"), "old");
}

TEST(Files, MissingFilesAndDirectoriesReadAsEmpty) {
    const TempDirectory dir;
    dir.put("packaged/json/a.json", "x");
    EXPECT_EQ(files().read("none"), "");
    EXPECT_EQ(files().read("json"), "");
    EXPECT_EQ(files().read(""), "");
    EXPECT_TRUE(files().isDirectory("json"));
    EXPECT_FALSE(files().isDirectory("json/a.json"));
    EXPECT_FALSE(files().exists("/none"));
    EXPECT_EQ(files().writableDirectory(), dir.path() + "writable/");
}

TEST(Files, EveryReadPassesTheDecoder) {
    const TempDirectory dir;
    // The length is given because a string made from the bare literal would end at the zero byte.
    const std::string path = dir.put("a", std::string("x\0y", 3));
    files().setDecoder([](std::string stored) { return stored + "!"; });
    EXPECT_EQ(files().read(path), std::string("x\0y!", 4));
    files().setDecoder(nullptr);
}

TEST(Files, DirectoriesAreMadeWithParentsMovedAndRemovedWhole) {
    const TempDirectory dir;
    ASSERT_TRUE(files().createDirectory(dir.path() + "a/b/c/"));
    // Creating a directory that exists counts as success, but a file in the place of a parent is a
    // failure.
    EXPECT_TRUE(files().createDirectory(dir.path() + "a/b"));
    ASSERT_TRUE(files().write(dir.path() + "a/b/c/file", "text"));
    EXPECT_FALSE(files().createDirectory(dir.path() + "a/b/c/file/d"));
    EXPECT_TRUE(files().rename(dir.path() + "a/b", dir.path() + "moved"));
    EXPECT_EQ(files().read(dir.path() + "moved/c/file"), "text");
    EXPECT_FALSE(files().rename(dir.path() + "none", dir.path() + "moved2"));
    EXPECT_TRUE(files().remove(dir.path() + "moved"));
    EXPECT_FALSE(files().exists(dir.path() + "moved"));
}

TEST(Files, AFullDiskLeavesTheOldFileWhole) {
    const TempDirectory dir;
    const std::string path = dir.put("login.dat", "old");
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    // Writing past the size limit raises SIGXFSZ, which ends the process by default. Ignored, it
    // lets the write fail with an error, as a full disk would.
    const auto handler = signal(SIGXFSZ, SIG_IGN);
    // Just the soft limit is lowered. The hard one stays, since an ordinary process couldn't raise
    // it again.
    const rlimit small{1000, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &small);
    const bool written = files().write(path, std::string(5000, 'n'));
    // Limit and handler are put back before the checks, because the test's own output may go to a
    // file too.
    setrlimit(RLIMIT_FSIZE, &before);
    signal(SIGXFSZ, handler);

    EXPECT_FALSE(written);
    EXPECT_EQ(dir.stored("login.dat"), "old");
    // The new content goes to a file beside the old one first, and a failed write must not leave
    // it there.
    EXPECT_FALSE(files().exists(path + ".new"));
    EXPECT_FALSE(files().write(dir.path() + "none/login.dat", "x"));
}

TEST(Files, AKillDuringWritesLeavesOneWholeFile) {
    const TempDirectory dir;
    const std::string path = dir.path() + "save";
    ASSERT_TRUE(files().write(path, std::string(1 << 20, 'a')));
    for (int round = 0; round < 5; round++) {
        const pid_t child = fork();
        // The child writes in an endless loop and never returns into the test program. Each write
        // fills the whole file with one letter, so a mixture of two shows up as a second letter.
        if (child == 0)
            for (char c = 'a';; c = c == 'z' ? 'a' : static_cast<char>(c + 1))
                files().write(path, std::string(1 << 20, c));
        // The kill comes after 20 to 32 ms, a little later each round, so that it meets different
        // moments of a write.
        usleep(20000 + 3000 * static_cast<unsigned>(round));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        const std::string saved = dir.stored("save");
        ASSERT_EQ(saved.size(), 1u << 20);
        // The file must have its full size and hold one letter throughout, whichever write it came
        // from.
        EXPECT_EQ(saved.find_first_not_of(saved[0]), std::string::npos);
    }
}
