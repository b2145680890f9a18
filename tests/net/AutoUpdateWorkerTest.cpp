#include "net/update/AutoUpdateWorker.h"

#include <gmock/gmock.h>
#include <signal.h>
#include <sys/resource.h>

#include "data/FunctionConst.h"
#include "data/ModConst.h"
#include "engine/services/Settings.h"
#include "host/Channel.h"
#include "net/update/InstalledPatch.h"
#include "standin/Certificate.h"
#include "standin/LocalServer.h"
#include "standin/UpdateService.h"
#include "support/MainThread.h"
#include "support/Patches.h"
#include "support/TempDirectory.h"

using engine::settings;

namespace {

/// Many bytes that shrink to a third.
std::string picture() {
    std::string bytes;
    for (int i = 0; bytes.size() < 600'000; ++i) bytes += std::to_string(i);
    return bytes;
}

const std::vector<ZipEntry> kGoodPatch{{"GameResources/"},
                                       {"GameResources/globalres/"},
                                       {"GameResources/globalres/strings.xml", "new"},
                                       {"GameResources/picture", picture()}};

/// A worker with patch 3 installed, and an update service that offers patch 5.
class AutoUpdateWorkerTest : public testing::Test, public AutoUpdateWorkerDelegate {
protected:
    AutoUpdateWorkerTest() {
        configuration.SDKChannelId = "official";
        funConst = &configuration;
        modConst = &constants;
        server->Post("/checkupdate", [this](const httplib::Request& request, httplib::Response& response) {
            asked = request.get_header_value("Content-Type") + ' ' + request.body;
            response.status = status;
            response.set_content(reply, "application/json");
        });
        server->Get("/patchfiles/patch.zip", [this](const httplib::Request&, httplib::Response& response) {
            response.set_content(dir.stored("patch.zip"), "application/zip");
        });
        server.start();
        dir.put("packaged/network.json", JsonText()
                                             .add("updateCheck", server.url("/checkupdate"))
                                             .add("patchFiles", server.url("/patchfiles/"))
                                             .text());
        dir.put("writable/patch_dir/GameResources/globalres/strings.xml", "old");
        settings().setText("last_package_version", "1.4");
        settings().setInt("patch_version", 3);
        engine::files().addSearchPath(InstalledPatch::resources());
        worker = AutoUpdateWorker::create();
        worker->setDelegator(this);
    }
    ~AutoUpdateWorkerTest() override {
        funConst = nullptr;
        modConst = nullptr;
    }

    void checkUpdateCB(int size) override { answer = size; }
    void updateProgressingCB(float fraction) override { progress.push_back(fraction); }
    void updateResultCB(bool installed) override { answer = installed; }

    int check() {
        answer.reset();
        worker->checkUpdate();
        EXPECT_TRUE(stepUntil([this] { return answer.has_value(); }));
        return answer.value_or(-2);
    }
    bool update() {
        check();
        answer.reset();
        worker->downloadUpdate();
        EXPECT_TRUE(stepUntil([this] { return answer.has_value(); }));
        return answer.value_or(0);
    }

    void offer(const std::vector<ZipEntry>& entries, const std::string& digest = "") {
        writeZip(dir.path() + "patch.zip", entries);
        reply = patchOffer(5, dir.stored("patch.zip"), digest);
    }
    std::string text() const { return engine::files().read("globalres/strings.xml"); }
    /// The downloads that lie about.
    std::vector<std::string> filesOfUpdates() const {
        std::vector<std::string> found;
        for (const auto& entry : std::filesystem::directory_iterator(dir.path() + "writable"))
            if (std::string name = entry.path().filename(); name.starts_with("1234")) found.push_back(name);
        return found;
    }

    const TempDirectory dir;
    FunctionConst configuration;
    ModConst constants;
    const host::Channel phone{{.package = "org.game", .version = "1.4"}};
    int status = 200;
    std::string reply, asked;
    std::atomic<size_t> sent = 0;
    LocalServer server;  // ends first, since it uses what stands above
    std::optional<int> answer;
    std::vector<float> progress;
    engine::Ref<AutoUpdateWorker> worker;
};

TEST_F(AutoUpdateWorkerTest, OnlyANewerPatchIsWorthADownload) {
    const auto patch = [](const std::string& version, const std::string& size) {
        return R"({"status":100,"file_2":"a","sha256_2":"b","patch_version":)" + version + R"(,"size_2":)" +
               size + "}";
    };
    const std::tuple<int, std::string, int> cases[] = {
        {200, patch("4", "1048576"), 1048576},
        {200, patch("3", "1048576"), 0},
        {200, patch("4.0", "1e99"), 2147483647},
        {200, patch("4", "\"1048576\""), -1},
        {200, patch("null", "7"), -1},
        {200, R"({"status":101})", 0},
        {200, R"({"status":102})", -1},
        {200, R"({"status":"101"})", -1},
        {200, R"({"status":100})", -1},
        {200, "[]", -1},
        {200, "", -1},
        {200, "<html>", -1},
        {200, R"({"status":100,"file_2":)" + std::string(200'000, '[') + std::string(200'000, ']') + '}', -1},
        {500, R"({"status":101})", -1},
    };
    for (const auto& [code, body, size] : cases) {
        status = code;
        reply = body;
        EXPECT_EQ(check(), size) << code << ' ' << body;
    }
}

TEST_F(AutoUpdateWorkerTest, TheServiceHearsWhichPackageAsks) {
    check();
    EXPECT_EQ(asked, R"(application/json {"package_name":"org.game","patch_version":0,"version":"1.4"})");
    configuration.SDKChannelId = "quick";
    constants.gameConfig["updateMark"] = "quick-mark";
    check();
    EXPECT_EQ(asked, R"(application/json {"package_name":"quick-mark","patch_version":0,"version":"1.4"})");
}

TEST_F(AutoUpdateWorkerTest, ANewApplicationStartsWithoutTheOldPatch) {
    settings().setText("last_package_version", "1.3");
    reply = R"({"status":100,"file_2":"a","sha256_2":"b","patch_version":1,"size_2":8})";
    EXPECT_EQ(text(), "old");
    EXPECT_EQ(check(), 8);
    EXPECT_EQ(text(), "");
    EXPECT_EQ(worker->getPatchVersion(), 0);
    EXPECT_EQ(settings().getText("last_package_version"), "1.4");
}

TEST_F(AutoUpdateWorkerTest, WhoeverHasPlayedGetsAChangedPatchOfTheSameNumberOnce) {
    const std::string patches = dir.path() + "service/patches/";
    std::filesystem::create_directories(patches);
    const auto start = [&](const std::string& content) {
        writeZip(patches + "1.zip", {{"GameResources/"},
                                     {"GameResources/globalres/"},
                                     {"GameResources/globalres/strings.xml", content}});
        const UpdateService service(dir.path() + "service");
        service.saveCertificate(dir.path() + "packaged/service.pem");
        dir.put("packaged/network.json", JsonText()
                                             .add("updateCheck", service.checkAddress())
                                             .add("patchFiles", service.patchAddress())
                                             .add("certificates", "service.pem")
                                             .text());
        const host::Channel program{{.package = "org.game", .version = service.gameVersion()}};
        worker = AutoUpdateWorker::create();
        worker->setDelegator(this);
        const bool isOffered = check() > 0;
        if (isOffered) {
            EXPECT_TRUE(update());
        }
        EXPECT_EQ(text(), content);
        return isOffered;
    };
    EXPECT_TRUE(start("first"));
    EXPECT_FALSE(start("first"));
    EXPECT_TRUE(start("corrected"));
    EXPECT_TRUE(start("first")) << "with the version before";
}

TEST_F(AutoUpdateWorkerTest, AnInstalledPatchTakesThePlaceOfTheOldOne) {
    offer(kGoodPatch);
    EXPECT_EQ(text(), "old");
    EXPECT_TRUE(update());
    EXPECT_EQ(text(), "new");
    EXPECT_TRUE(engine::files().read("picture") == picture());
    settings().reload();
    EXPECT_EQ(worker->getPatchVersion(), 5);
    ASSERT_FALSE(progress.empty());
    EXPECT_EQ(progress.back(), 1);
    std::vector<std::string> left;
    for (const auto& entry : std::filesystem::directory_iterator(dir.path() + "writable"))
        left.push_back(entry.path().filename());
    EXPECT_THAT(left, testing::UnorderedElementsAre("patch_dir", "settings.json"));
}

TEST_F(AutoUpdateWorkerTest, AFinishedDownloadIsInstalledEvenWhenNobodyWaits) {
    offer(kGoodPatch);
    check();
    worker->downloadUpdate();
    ASSERT_TRUE(stepUntil([this] { return engine::files().exists(dir.path() + "writable/1234.zip"); }));
    worker = nullptr;
    engine::drainAutoreleasePool();
    ASSERT_TRUE(stepUntil([] { return !engine::isWorkPending(); }));
    EXPECT_EQ(text(), "new");
    EXPECT_EQ(InstalledPatch::version(), 5);
}

TEST_F(AutoUpdateWorkerTest, ABadPatchLeavesTheOldOneInPlace) {
    const ZipEntry folder{"GameResources/"}, file{"GameResources/a", "a"};
    const std::vector<ZipEntry> archives[] = {
        {},
        {folder, {"GameResources/../../stolen", "x"}},
        {folder, {"GameResources\\..\\..\\stolen", "x"}},
        {folder, {"../stolen/"}},
        {folder, {dir.path() + "stolen", "x"}},
        {folder, {"GameResources/link", "/etc", S_IFLNK | 0777}},
        {folder, {"GameResources/" + std::string(600, 'n'), "x"}},
        {file, folder},
    };
    const auto expectOld = [this](const std::string& what) {
        EXPECT_FALSE(update()) << what;
        EXPECT_EQ(text(), "old") << what;
        EXPECT_EQ(worker->getPatchVersion(), 3) << what;
        EXPECT_FALSE(engine::files().exists(dir.path() + "stolen")) << what;
        EXPECT_FALSE(engine::files().exists(dir.path() + "writable/stolen")) << what;
    };
    for (const auto& entries : archives) {
        offer(entries);
        expectOld(entries.empty() ? "empty" : entries.back().name);
    }

    offer(kGoodPatch, std::string(64, 'a'));
    expectOld("wrong digest");
    offer(kGoodPatch);
    reply.replace(reply.find("patch.zip"), 5, "other");
    expectOld("missing file");
    std::string damaged = dir.stored("patch.zip");
    damaged[damaged.size() / 2] ^= 1;
    dir.put("patch.zip", damaged);
    reply = patchOffer(5, damaged);
    expectOld("damaged file");

    offer(kGoodPatch);
    EXPECT_TRUE(update()) << "the next attempt starts afresh";
}

TEST_F(AutoUpdateWorkerTest, AFileThatOutgrowsItsAnnouncementIsGivenUp) {
    offer(kGoodPatch);
    reply.replace(reply.find("patch.zip"), 9, "endless");
    server->Get("/patchfiles/endless", [this](const httplib::Request&, httplib::Response& response) {
        response.set_chunked_content_provider("application/zip", [this](size_t, httplib::DataSink& sink) {
            const std::string chunk(100'000, 'x');
            sent += chunk.size();
            return sent < 100'000'000 ? sink.write(chunk.data(), chunk.size()) : (sink.done(), true);
        });
    });
    EXPECT_FALSE(update());
    EXPECT_LT(sent, 50'000'000u) << "what the system buffers counts, too";
    EXPECT_THAT(filesOfUpdates(), testing::IsEmpty());
}

TEST_F(AutoUpdateWorkerTest, WhatAKilledProgramLeftGoesWithTheNextCheck) {
    for (const char* name : {"1234.zip", "1234.zip.part1", "1234.zip.part2"})
        dir.put(std::string("writable/") + name, "half");
    reply = R"({"status":101})";
    check();
    EXPECT_THAT(filesOfUpdates(), testing::IsEmpty());
    EXPECT_EQ(text(), "old");
}

TEST_F(AutoUpdateWorkerTest, DamagedSettingsOfAPatchLetTheNextOneIn) {
    const std::string patched = "writable/patch_dir/GameResources/", good = dir.path() + "good.pem";
    Certificate().save(good);
    const std::string pem = dir.stored("good.pem"), cut = pem.substr(0, pem.size() / 2);
    const auto settings = [this](const std::string& certificates) {
        return JsonText()
            .add("updateCheck", server.url("/checkupdate"))
            .add("patchFiles", server.url("/"))
            .add("certificates", certificates)
            .text();
    };
    dir.put("packaged/network.json", settings("own.pem"));
    dir.put("packaged/own.pem", pem);
    dir.put(patched + "network.json", "");
    engine::files().purgeCache();  // it remembers where each file was found
    for (const char* damaged : {"{", "{}", "[]", "", R"({"updateCheck":"x"})", R"({"patchFiles":"x"})"}) {
        dir.put(patched + "network.json", damaged);
        EXPECT_EQ(NetworkSettings::load().updateCheck, server.url("/checkupdate")) << damaged;
    }
    dir.put(patched + "own.pem", "");
    engine::files().purgeCache();
    for (const std::string& damaged : {cut, pem + cut, std::string("{"), std::string()}) {
        dir.put(patched + "own.pem", damaged);
        EXPECT_EQ(NetworkSettings::load().certificates, dir.path() + "packaged/own.pem") << damaged;
    }
    dir.put(patched + "own.pem", pem + pem);
    EXPECT_TRUE(NetworkSettings::load().certificates.ends_with(patched + "own.pem"));
}

TEST_F(AutoUpdateWorkerTest, AFullDiskLeavesTheOldPatchInPlace) {
    offer(kGoodPatch);
    const auto handler = signal(SIGXFSZ, SIG_IGN);
    rlimit usual{};
    getrlimit(RLIMIT_FSIZE, &usual);
    for (const rlim_t room : {100, 400'000}) {  // for the archive and for what is in it
        const rlimit small{room, usual.rlim_max};
        setrlimit(RLIMIT_FSIZE, &small);
        const bool installed = update();
        setrlimit(RLIMIT_FSIZE, &usual);
        EXPECT_FALSE(installed);
        EXPECT_EQ(text(), "old");
        EXPECT_EQ(worker->getPatchVersion(), 3);
    }
    signal(SIGXFSZ, handler);
}

}  // namespace
