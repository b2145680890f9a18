/*
 * Installs an update while looking at the disk at each system call, to show that a process killed
 * at any of these points leaves either the whole old patch or the whole new one. A child process
 * unpacks and replaces; the parent copies the writable directory at each stop, recovers in the
 * copy as a restarted game would, and notes the version and texts found. A second test lets the
 * replacement fail and expects the old patch back.
 */
#include "net/update/InstalledPatch.h"

#include <gmock/gmock.h>
#include <sys/ptrace.h>
#include <sys/wait.h>
#include <unistd.h>

#include <set>

#include "engine/services/Settings.h"
#include "net/update/AutoUpdateWorker.h"
#include "support/Patches.h"
#include "support/TempDirectory.h"

using engine::files;
using engine::settings;

namespace {

/// Does the work in a process of its own and looks on whenever that calls the system: a process killed there
/// would leave just this.
template <class Work, class Look>
void duringEachCall(Work work, Look look) {
    // The child gets its own copy of the memory, so the directory and settings that the parent
    // switches while looking don't disturb the work.
    const pid_t child = fork();
    if (child == 0) {
        // Must come before the stop: without WUNTRACED, waitpid() reports a stopped child only if
        // it is traced, and the parent would wait forever.
        ptrace(PTRACE_TRACEME);
        raise(SIGSTOP);
        work();
        // Leaves without the exit handlers and buffered output that the child inherited from the
        // test run.
        _exit(0);
    }
    int status = 0;
    while (waitpid(child, &status, 0) == child && WIFSTOPPED(status)) {
        look();
        // Runs on to the next entry into or return from a system call, so the state is seen both
        // before and after each one.
        ptrace(PTRACE_SYSCALL, child, nullptr, nullptr);
    }
    EXPECT_TRUE(WIFEXITED(status));
    look();
}

class InstalledPatchTest : public testing::Test {
protected:
    void install(int version, const std::string& text) const {
        // Two files, so that a half installed patch shows as "oldnew" or "newold".
        for (const char* name : {"a", "b"})
            dir.put(std::string("writable/patch_dir/GameResources/") + name, text);
        settings().setInt("patch_version", version);
    }
    void unpack(const std::string& text) const {
        for (const char* name : {"a", "b"})
            dir.put(std::string("writable/test_dir/GameResources/") + name, text);
    }
    std::string unpacked() const { return dir.path() + "writable/test_dir/"; }
    std::string texts() const {
        return files().read(InstalledPatch::resources() + "a") +
               files().read(InstalledPatch::resources() + "b");
    }
    const TempDirectory dir;
};

TEST_F(InstalledPatchTest, AKilledInstallationLeavesOneWholePatch) {
    const std::string archive = dir.path() + "5.zip";
    writeZip(archive, {{"GameResources/"}, {"GameResources/a", "new"}, {"GameResources/b", "new"}});
    // The first round updates version 3, the second installs where there was no patch, which reads
    // as version 0 without texts.
    for (const std::string old : {"old", ""}) {
        files().remove(dir.path() + "writable");
        files().setWritableDirectory(dir.path() + "writable");
        settings().reload();
        if (!old.empty()) install(3, old);
        std::set<std::string> seen;
        const auto restart = [&] {
            // Recovery may change files, and the child still needs the originals, so it works on a
            // fresh copy each time.
            const std::string copy = dir.path() + "copy";
            std::filesystem::remove_all(copy);
            std::filesystem::copy(dir.path() + "writable", copy, std::filesystem::copy_options::recursive);
            files().setWritableDirectory(copy);
            settings().reload();
            InstalledPatch::recover();
            seen.insert(std::to_string(InstalledPatch::version()) + texts());
        };
        const auto update = [&] {
            if (AutoUpdateWorker::decompress(archive, unpacked())) InstalledPatch::replace(unpacked(), 5);
        };
        duringEachCall(update, restart);
        // The set is sorted and holds each state once. A mixed one such as "3oldnew" would be a
        // third element, and an update that never got through would lack "5newnew".
        EXPECT_THAT(seen, testing::ElementsAre(old.empty() ? "0" : "3oldold", "5newnew"));
    }
}

TEST_F(InstalledPatchTest, WithoutRoomForTheNewVersionTheOldPatchReturns) {
    install(3, "old");
    unpack("new");
    // Putting a file below this name makes a directory of it, so no file can be written there and
    // the replacement fails.
    dir.put("writable/settings.json.new/file", "");
    EXPECT_FALSE(InstalledPatch::replace(unpacked(), 5));
    EXPECT_EQ(InstalledPatch::version(), 3);
    EXPECT_EQ(texts(), "oldold");
    files().remove(dir.path() + "writable/settings.json.new");
    // Unpacked afresh, so that the second try doesn't depend on what the failed one left in
    // test_dir.
    unpack("new");
    EXPECT_TRUE(InstalledPatch::replace(unpacked(), 5));
    EXPECT_EQ(texts(), "newnew");
}

}  // namespace
