/*
 * Runs openReturnScreen() once for each battle mode and checks three things in the resulting
 * scene: that the screen of the mode is there, whether the home page is there with it, and which
 * music plays. The function takes no arguments, so the mode and a war of that mode are put into
 * the shared history before the call.
 */
#include "ui/battle/ReturnScreens.h"

#include "app/SceneHandler.h"
#include "data/ChessData.h"
#include "engine/scene/Director.h"
#include "model/state/History.h"
#include "support/SampleSession.h"
#include "ui/arena/PVPArrayLayer.h"
#include "ui/campaign/DestroySixCountriesLayer.h"
#include "ui/challenges/expedition/LadderLayer.h"
#include "ui/citywar/map/CountryMapLayer.h"
#include "ui/clans/ClanHomePageLayer.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/modes/BigMapSelectLayer.h"
#include "ui/modes/BloodyBattleSelectLayer.h"
#include "ui/modes/daily/DailySceneLayer.h"
#include "ui/scenarios/story/RomanceDetailsLayer.h"

namespace {

// Searches the node and everything beneath it, depth first, and stops at the first match. A class
// derived from Screen counts too.
template <class Screen>
bool isOpen(const engine::Node& in) {
    return dynamic_cast<const Screen*>(&in) ||
           std::ranges::any_of(in.children(), [](const auto& child) { return isOpen<Screen>(*child); });
}

// Gives the first war of the mode in the table, or 0 if the mode has none.
int warOfMode(int mode) {
    for (const auto& [warId, war] : qmData->warMap)
        if (war->battleMode == mode) return warId;
    return 0;
}

struct ReturnScreens : testing::Test, SampleSession {
    ReturnScreens() : SampleSession("laojiang") {}  // who is in a clan
};

}  // namespace

TEST_F(ReturnScreens, AreThoseFromWhichTheModesStart) {
    // Each row holds an instance of isOpen as a plain function pointer. Rows that name no more
    // than mode and screen expect the home page and music 101.
    constexpr struct {
        int mode;
        bool (*screen)(const engine::Node&);
        bool overHome = true;
        int music = 101;
    } cases[] = {
        {BattleModes::Campaign, isOpen<DestroySixCountriesLayer>, false, 102},
        {BattleModes::Activity, isOpen<Net_HomePage>},
        {BattleModes::Scenario, isOpen<RomanceDetailsLayer>, false, 103},
        {BattleModes::Daily, isOpen<DailySceneLayer>},
        {BattleModes::Expedition, isOpen<LadderLayer>},
        {BattleModes::WolfCity, isOpen<BloodyBattleSelectLayer>},
        {BattleModes::ClanBoss, isOpen<ClanHomePageLayer>},
        {BattleModes::Arena, isOpen<PVPArrayLayer>},  // it has no defence yet
        {BattleModes::CityWarStronghold, isOpen<CountryMapLayer>, true, 102},
        {BattleModes::CountryAutoBattle, isOpen<CountryMapLayer>, true, 102},
        {BattleModes::EliteArmy, isOpen<BigMapSelectLayer>},
        {BattleModes::CityConquest, isOpen<BigMapSelectLayer>},
    };
    for (const auto& [mode, screen, overHome, music] : cases) {
        // Closes what the previous mode opened; two neighbouring modes share a screen, and the old
        // one could pass for the new.
        SceneHandler::getInstance()->removeFuncLayer();
        settle();
        history->BattleMode = mode;
        history->battleWarId = warOfMode(mode);
        openReturnScreen();
        settle();
        const engine::Node& scene = *engine::Director::instance().scene();
        EXPECT_TRUE(screen(scene)) << "mode " << mode;
        EXPECT_EQ(isOpen<Net_HomePage>(scene), overHome) << "mode " << mode;
        StartedGame::frames(20);  // the city's music comes a little later
        EXPECT_EQ(history->curMusic, music) << "mode " << mode;
    }
}
