// Wars whose files are missing or damaged, through the real screens.
#include "WholeBattle.h"
#include "base/ChessFile.h"
#include "battle/screen/BattleScreen.h"
#include "data/TextLookup.h"
#include "engine/services/Log.h"
#include "model/DoneAbove.h"
#include "net/ITools.h"
#include "script/SceneBytes.h"
#include "support/SampleSession.h"
#include "ui/battle/result/BattleEndLayer.h"
#include "ui/hub/Net_HomePage.h"

namespace {

/// Caps the first hero and withdraws it, makes an enemy of the second, and then ends.
std::string sceneWithoutEntry() {
    Bytes event;
    event.word(75).wides({0, 1, 1}).shorts({0, 0});
    // Here the first hero is named by index plus 1, in the entries below the second by the bare
    // index. The other 79 entries hold -1.
    event.word(114).wides({99}).text(std::to_string(history->army[0] + 1));
    event.word(71);
    for (int entry = 0; entry < 80; ++entry)
        event.shorts({entry == 0 ? history->army[1] : -1, 0, 0})
            .wides({2, 2})
            .shorts({0, 0, 0, 0, 0})
            .wides({0, 0});
    return sceneOf({{event.word(0)}, {}, {}});
}

TEST(BrokenWar, EndsWithAToastAndTheWayBackAndLeavesTheHeroesAlone) {
    constexpr int kWar = 502;
    SampleSession session;
    const std::string sound = ChessFile::read("Scenes/S_502.eex_new", 0, 0);
    std::string noise = sound;
    // The fixed seed gives the same noise on each run, as long as the sound file.
    std::ranges::generate(noise,
                          [random = std::mt19937(1)]() mutable { return static_cast<char>(random()); });
    const std::string folder = engine::files().writableDirectory();
    // The damaged copies are written to this folder, which must be a search path for the game to
    // find them.
    engine::files().addSearchPath(folder);
    engine::files().createDirectory(folder + "game/Scenes");

    // A case without bytes writes no file: S_missing isn't found, and the last two try a name with
    // a path in it and a map number that has no map. The others hold a scene cut short, noise, 40
    // sound bytes before noise, or a whole scene that brings no entry.
    const struct {
        std::string scene, bytes{};
        int map = kWar;
    } cases[] = {{"S_missing"},
                 {"S_header", sound.substr(0, 12)},
                 {"S_half", sound.substr(0, sound.size() / 2)},
                 {"S_nearly", sound.substr(0, sound.size() - 1)},
                 {"S_noise", noise},
                 {"S_noisy", sound.substr(0, 40) + noise},
                 {"S_idle", sceneWithoutEntry()},
                 {"../Scenes/S_502"},
                 {"S_502", "", 9999}};
    NetWarInfo& war = *qmData->warMap.row(kWar);
    war.gkLevel = 2;  // caps the heroes
    war.enemyLevel = 1;
    // Taken once before the loop, so a change that one case made to a hero would show in the cases
    // after it too.
    const std::string heroes = describeHeroes();
    engine::setLogging(false);
    for (const auto& [scene, bytes, map] : cases) {
        SCOPED_TRACE(scene);
        if (!bytes.empty()) engine::files().write(folder + "game/Scenes/" + scene + ".eex_new", bytes);
        war.scenes = {{0, scene}};
        war.mapNumber = map;
        history->battleWarId = kWar;
        history->BattleMode = BattleModes::Activity;  // which returns to the city
        history->ownList.clear();
        for (const int index : history->army) history->AddBattleOwn(index);
        history->prepareBattle(false);
        // Toasts add up over the cases, so each is measured against the count just before its
        // battle.
        const int toasts = SampleSession::count(LL("feifashuju"));
        enterBattle();
        ASSERT_TRUE(BattleScreen::current());

        for (int frame = 0; frame < 5; ++frame)
            engine::Director::instance().advance(engine::Director::kStep, false);
        EXPECT_EQ(SampleSession::count(LL("feifashuju")), toasts + 1);
        EXPECT_FALSE(BattleScreen::current() || BattleEndLayer::current() || history->battleTitleLayer);
        EXPECT_TRUE(Net_HomePage::current());
        SampleSession::settle();
        EXPECT_EQ(describeHeroes(), heroes);
        // Lets the city run on, so that a remnant of the broken battle that acts late does so
        // before the next case.
        for (int frame = 0; frame < 200; ++frame)
            engine::Director::instance().advance(engine::Director::kStep, false);
    }
    engine::setLogging(true);
}

}  // namespace
