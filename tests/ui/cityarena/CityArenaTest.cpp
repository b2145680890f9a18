/*
 * Plays through the city arena with a simulated server: defending a won seat until its time runs
 * out, and giving up seats elsewhere before an attack. The fixture puts the arena singleton into
 * an open state with one entry left, the tests change single fields of it, open a screen and count
 * or record the requests that arrive. Time is controlled by the test through the deadline, and a
 * semaphore can hold back the server's answer, which makes the order of saving and timing out
 * repeatable.
 */
#include <gtest/gtest.h>

#include <semaphore>

#include "app/SceneHandler.h"
#include "support/SampleSession.h"
#include "ui/arena/LineUpReport.h"
#include "ui/cityarena/CityPVPArrayData.h"
#include "ui/cityarena/CityPVPData.h"
#include "ui/cityarena/CityPVPMainLayer.h"
#include "ui/cityarena/CityPVPOurGuardLayer.h"

namespace {

constexpr int kHere = 301, kElsewhere = 302;

class CityArena : public testing::Test, public SampleSession {
protected:
    // The singleton outlives a test, so it is reset here before its fields are set and again in
    // the destructor.
    CityArena() : SampleSession("laojiang") {
        arena.init();
        arena.WarId = kHere;
        arena.mIsOpen = arena.mIsGuid = true;
        arena.EntryTimes = 1;
    }
    ~CityArena() override { arena.init(); }

    // Builds the line-up through the same JSON reader that server data passes through. A hero's
    // index in the list serves as both point and order, starting from 0.
    static CityPVPAttackDefense lineUpOf(const std::vector<int>& heroes) {
        Json::Value json;
        json["arrayid"] = 1;
        for (int place = 0; const int heroId : heroes) {
            Json::Value& item = json["item"].append(Json::objectValue);
            item["pointid"] = item["orderid"] = place++;
            item["hid"] = heroId;
        }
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

TEST_F(CityArena, TheWinnersDefendASeatWhoseTimeRunsOutUnlessItsHolderHasJustSaved) {
    using LineUps = std::vector<std::vector<int>>;
    LineUps saved;
    // Starts at 1, so the handler normally passes straight through, giving back what it took.
    // While the test holds it, a save stays unanswered and unrecorded.
    std::binary_semaphore answers(1);
    server.handle("saveCityPVPWarDefLineup",
                  {"warID location defLineup gameToken", [&](const Call& call) {
                       answers.acquire();
                       answers.release();
                       std::vector<int>& heroes = saved.emplace_back();
                       for (const Json::Value& item : call.fields["defLineup"]["item"])
                           heroes.push_back(item["hid"].asInt());
                       return Json::Value{};
                   }});
    arena.lineups = {{CityPVPData::kAttack, lineUpOf({5})}, {CityPVPData::kWinners, lineUpOf({3, 4})}};
    arena.mLocation = 2;
    Deadline::stopTime(1);
    for (const bool savesHimself : {false, true}) {
        saved.clear();
        arena.RemainTime = Deadline::in(100);
        CityPVPOurGuardLayer* const editor = CityPVPOurGuardLayer::create(GuardMode::DefendWon, nullptr);
        open(editor);
        if (savesHimself) {
            // Heroes 4 and 3 are put on in the reverse of the winners' order, so the saved lists
            // tell the two line-ups apart. The semaphore has to be taken before the button is
            // pressed, or the save would be answered at once.
            for (const int heroId : {4, 3}) editor->updateShow(heroId - 1, LineUpReport::PutOn);
            answers.acquire();
            press("pvp_txt1_3.png");
        }
        StartedGame::frames(70);
        EXPECT_TRUE(saved.empty());
        // Of the 100 set above only 3 remain after this jump, so the next frames must send the
        // line-up.
        Deadline::skip(97);  // in the background
        StartedGame::frames(70);
        // The pending save must be let through before settling, because its handler is still
        // blocked.
        if (savesHimself) answers.release();
        settle();
        // Without a save of his own the winners 3 and 4 are sent once. Otherwise the holder's save
        // and the one at the time limit both carry 4 and 3.
        EXPECT_EQ(saved, savesHimself ? (LineUps{{4, 3}, {4, 3}}) : (LineUps{{3, 4}}));
        tap("imgtxt4_1.png");
    }
}

TEST_F(CityArena, SeatsElsewhereAreGivenUpOnceAskedAndForAnAttackThatCanTakePlace) {
    constexpr const char *kAttack = "battle_zd.png", *kConfirm = "imgtxt4_1.png";
    // The only defended seat belongs to war 302, while the arena is in war 301.
    CityPVPArrayData::getInstance()->defences = {{.mWarID = kElsewhere}};
    open(CityPVPMainLayer::create());
    // First no entry is left, then the second condition is missing. Neither attack could take
    // place, so nothing is asked and no seat is lost.
    arena.EntryTimes = 0;
    tap(kAttack);
    arena.EntryTimes = 1;
    arena.mIsGuid = false;
    tap(kAttack);
    arena.mIsGuid = true;
    EXPECT_FALSE(shows(kConfirm));
    EXPECT_EQ(server.received("clearCityWarArena"), 0);

    // Now both conditions hold. The tap only brings up the question; the request goes out on
    // confirmation.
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
