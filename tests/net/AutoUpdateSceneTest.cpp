#include "net/screens/AutoUpdateScene.h"

#include <gmock/gmock.h>

#include <atomic>
#include <random>

#include "data/TextLookup.h"
#include "engine/draw/Label.h"
#include "engine/services/Tasks.h"
#include "support/OnlineStage.h"
#include "support/Patches.h"
#include "ui/account/LogoLayer.h"
#include "ui/kit/overlays/PopLayer.h"

using namespace engine;

namespace {

/// The update screen, and a service that holds the second half of each download back until told.
class AutoUpdateSceneTest : public testing::Test {
protected:
    AutoUpdateSceneTest() {
        service->Post("/checkupdate", [this](const httplib::Request&, httplib::Response& response) {
            ++checks;
            response.set_content(reply, "application/json");
        });
        service->Get("/patch.zip", [this](const httplib::Request&, httplib::Response& response) {
            response.set_content_provider(
                patch.size(), "application/zip", [this](size_t at, size_t, httplib::DataSink& sink) {
                    const size_t half = patch.size() / 2;
                    while (at >= half && !released) std::this_thread::yield();
                    return sink.write(&patch[at], at < half ? half - at : patch.size() - at);
                });
        });
        service.start();
        const std::string folder = files().writableDirectory() + "service/";
        files().createDirectory(folder);
        files().write(folder + "network.json", JsonText()
                                                   .add("updateCheck", service.url("/checkupdate"))
                                                   .add("patchFiles", service.url("/"))
                                                   .text());
        files().setSearchPaths({files().writableDirectory() + "patch_dir/GameResources/", folder});
    }
    ~AutoUpdateSceneTest() override { released = true; }

    void offer(const std::vector<ZipEntry>& entries) {
        const std::string path = files().writableDirectory() + "offered.zip";
        writeZip(path, entries);
        patch = files().read(path);
        reply = patchOffer(7, patch);
    }
    static void open() { SceneHandler::getInstance()->addFuncLayer(AutoUpdateScene::create()); }
    template <class Layer>
    static bool isOpen() {
        return !OnlineStage::shown<Layer>().empty();
    }
    static std::string shownText() {
        std::string text;
        for (const Label* label : OnlineStage::shown<Label>())
            if (label->isShown()) text += label->text() + '\n';
        return text;
    }

    OnlineStage stage;
    std::string reply, patch;
    std::atomic<int> checks = 0;
    std::atomic<bool> released = false;
    LocalServer service;
};

TEST_F(AutoUpdateSceneTest, TheGameStartsWithThePatchedTablesAndTexts) {
    released = true;
    offer({{"GameResources/"},
           {"GameResources/globalres/"},
           {"GameResources/globalres/strings.xml",
            "<plist><dict><key>banbenhao</key><string>patched </string></dict></plist>"},
           {"GameResources/game/"},
           {"GameResources/game/json/"},
           {"GameResources/game/json/fenfuGF.json", '[' +
                                                        JsonText()
                                                            .add("gameID", 0)
                                                            .add("serverID", 0)
                                                            .add("appAddress", stage.server.address())
                                                            .add("appId", "sample-1")
                                                            .add("appkey", "sample-1")
                                                            .text() +
                                                        ']'}});
    open();
    ASSERT_TRUE(OnlineStage::stepUntil([] { return isOpen<LogoLayer>(); }));
    EXPECT_FALSE(isOpen<AutoUpdateScene>());
    EXPECT_EQ(stage.state.patchVersion, 7);
    EXPECT_THAT(shownText(), testing::HasSubstr("patched "));
    EXPECT_TRUE(OnlineStage::stepUntil([] { return shownText().find("烽原告示") != std::string::npos; }))
        << "the patch names another server";
    EXPECT_EQ(stage.server.received("hello"), 1);
}

TEST_F(AutoUpdateSceneTest, TheBarFollowsTheDownloadAndALeftScreenStartsNothing) {
    std::string noise(2 << 20, '\0');
    std::generate(noise.begin(), noise.end(), std::minstd_rand());
    offer({{"GameResources/"}, {"GameResources/a", noise}});
    open();
    const auto shows = [](const char* progress) {
        return [progress] { return shownText().find(progress) != std::string::npos; };
    };
    EXPECT_TRUE(OnlineStage::stepUntil(shows("(0.00M/2.00M)")));
    EXPECT_TRUE(OnlineStage::stepUntil(shows("(1.00M/2.00M)")));
    SceneHandler::getInstance()->removeFuncLayer();
    released = true;
    Director::instance().frame();
    EXPECT_TRUE(OnlineStage::stepUntil([] { return !isWorkPending(); }));
    EXPECT_FALSE(isOpen<LogoLayer>());
}

TEST_F(AutoUpdateSceneTest, AfterAFailureThePlayerMayTryAgain) {
    released = true;
    offer({{"GameResources/a", "a"}});
    open();
    ASSERT_TRUE(OnlineStage::stepUntil([] { return isOpen<PopLayer>(); }));
    EXPECT_TRUE(isOpen<AutoUpdateScene>());
    reply = R"({"status":101})";
    OnlineStage::confirm(*OnlineStage::shown<PopLayer>().back());
    EXPECT_TRUE(OnlineStage::stepUntil([] { return isOpen<LogoLayer>(); }));
    EXPECT_EQ(checks, 2);
    EXPECT_FALSE(isOpen<PopLayer>());
}

}  // namespace
