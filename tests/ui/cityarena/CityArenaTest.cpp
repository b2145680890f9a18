#include <gtest/gtest.h>

#include "app/SceneHandler.h"
#include "base/JsonRead.h"
#include "support/SampleSession.h"
#include "ui/cityarena/CityPVPArrayData.h"
#include "ui/cityarena/CityPVPData.h"
#include "ui/cityarena/CityPVPMainLayer.h"
#include "ui/cityarena/CityPVPOurGuardLayer.h"

namespace {

constexpr int kHere = 301, kElsewhere = 302;

class CityArena : public testing::Test, public SampleSession {
protected:
    CityArena() : SampleSession("laojiang") {
        arena.init();
        arena.WarId = kHere;
        arena.mIsOpen = arena.mIsGuid = true;
        arena.EntryTimes = 1;
    }
    ~CityArena() override { arena.init(); }

    static CityPVPAttackDefense lineUpOf(int heroId) {
        Json::Value json;
        readJson(
            R"({"arrayid":1, "item":[{"pointid":0, "orderid":0, "hid":)" + std::to_string(heroId) + "}]}",
            json);
        CityPVPAttackDefense lineUp;
        lineUp.loadJson(json);
        return lineUp;
    }
    static void open(engine::Layer* screen) {
        SceneHandler::getInstance()->addFuncLayer(screen);
        settle();
    }

    CityPVPData& arena = *CityPVPData::getInstance();
};

TEST_F(CityArena, TheWinnersDefendASeatWhoseTimeRunsOut) {
    std::vector<int> saved;
    server.handle("saveCityPVPWarDefLineup",
                  {"warID location defLineup gameToken", [&saved](const Call& call) {
                       for (const Json::Value& item : call.fields["defLineup"]["item"])
                           saved.push_back(item["hid"].asInt());
                       return Json::Value{};
                   }});
    arena.lineups = {{CityPVPData::kAttack, lineUpOf(5)}, {CityPVPData::kWinners, lineUpOf(3)}};
    arena.mLocation = 2;
    Deadline::stopTime(1);
    arena.RemainTime = Deadline::in(100);
    open(CityPVPOurGuardLayer::create(GuardMode::DefendWon, nullptr));
    StartedGame::frames(70);
    EXPECT_TRUE(saved.empty());
    Deadline::skip(97);  // in the background
    StartedGame::frames(70);
    settle();
    EXPECT_EQ(saved, std::vector<int>{3});
}

TEST_F(CityArena, SeatsElsewhereAreGivenUpOnceAskedAndForAnAttackThatCanTakePlace) {
    constexpr const char *kAttack = "battle_zd.png", *kConfirm = "imgtxt4_1.png";
    CityPVPArrayData::getInstance()->defences = {{.mWarID = kElsewhere}};
    open(CityPVPMainLayer::create());
    arena.EntryTimes = 0;
    tap(kAttack);
    arena.EntryTimes = 1;
    arena.mIsGuid = false;
    tap(kAttack);
    arena.mIsGuid = true;
    EXPECT_FALSE(shows(kConfirm));
    EXPECT_EQ(server.received("clearCityWarArena"), 0);

    tap(kAttack);
    ASSERT_TRUE(shows(kConfirm));
    EXPECT_EQ(server.received("clearCityWarArena"), 0);
    tap(kConfirm);
    EXPECT_EQ(server.received("clearCityWarArena"), 1);
    tap("flippage3.png");
    tap(kAttack);
    EXPECT_FALSE(shows(kConfirm)) << "there is nothing left to give up";
}

}  // namespace
