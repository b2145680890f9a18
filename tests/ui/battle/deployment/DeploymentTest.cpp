/*
 * Checks which heroes may be sent into a battle and what sending them sets off. LineUp is asked
 * directly for its orders, limits and bonus; it reads the mode and the war from the shared
 * history, so these are chosen before one is made. The other tests open the deployment screen, tap
 * heroes and the start button, and watch the history and the requests that reach the server. The
 * fixture passes itself to the screen as its delegate and so learns of a battle or a sweep.
 */
#include <gmock/gmock.h>

#include "data/TextLookup.h"
#include "model/wars/StandDetailsTool.h"
#include "net/VIPData.h"
#include "standin/world/Wars.h"
#include "support/OnlineStage.h"
#include "support/SampleSession.h"
#include "ui/battle/deployment/DisPatchOutTableView.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/citywar/CityData.h"
#include "ui/citywar/EliteArmyData.h"
#include "ui/kit/Figure.h"
#include "ui/kit/overlays/LoadingLayer.h"

using testing::ElementsAre;

namespace {

class DeploymentTest : public testing::Test, public SampleSession, public EventDelegate {
protected:
    // The two callbacks are how the screen reports back: this one counts the battles begun, the
    // next one notes the war that was swept.
    void ChildCloseLayer(int) override { ++battles; }
    void updateShow(int warId) override { swept = warId; }

    static void choose(int mode, int warId) {
        history->BattleMode = mode;
        history->battleWarId = warId;
    }
    void open(int warId, int mode = BattleModes::None) {
        SceneHandler::getInstance()->removeFuncLayer();
        // Without a mode of its own the call takes the one that the war has in the table. The
        // layer of an earlier call is removed first, so that each opening starts with nothing
        // chosen.
        openDeployment(mode ? mode : qmData->warMap.row(warId)->battleMode, warId, 0, this);
        settle();
    }
    void dispatchOne(int warId, int mode = BattleModes::None) {
        open(warId, mode);
        tap("石勉");
        tap("battle_zd.png");
    }
    static bool isOpen() { return !OnlineStage::shown<DispatchLayer>().empty(); }
    static std::vector<int> ownHeroes() {
        std::vector<int> heroes;
        for (const HistoryActor* unit : history->ownList) heroes.push_back(unit->actorId);
        return heroes;
    }

    int battles = 0, swept = 0;
};

TEST_F(DeploymentTest, FourOrdersWithTheChosenFirstAndTheExcludedLast) {
    // The orders go by quality, level, power and defence in turn. By power, for instance, 90, 30,
    // 30, 20, 10 and 5 give 3, 1, 2, 4, 0, 5. The first order puts hero 0 in front although his
    // quality is low. The fifth expected row equals the first, since nextOrder() starts over after
    // the fourth.
    constexpr struct {
        int quality, level, power, defence;
    } kHeroes[] = {{1, 5, 10, 50}, {2, 9, 30, 50}, {2, 9, 30, 70},
                   {4, 2, 90, 10}, {2, 7, 20, 50}, {1, 9, 5, 5}};
    for (int i = 0; const auto& [quality, level, power, defence] : kHeroes) {
        HistoryActor& hero = history->heroes[i++];
        hero.quality = static_cast<uint16_t>(quality);
        hero.setActorIdAttribute("ACTOR_LEVEL", level, false);
        hero.setActorIdAttribute(kAbilityKeys[Ability::Power].current, power * 10, false);
        hero.setActorIdAttribute(kAbilityKeys[Ability::Defence].current, defence * 10, false);
    }
    choose(BattleModes::Daily, 2001);
    LineUp lineUp;
    for (const std::vector<int>& expected : std::vector<std::vector<int>>{{0, 3, 2, 1, 4, 5},
                                                                          {1, 2, 5, 4, 0, 3},
                                                                          {3, 1, 2, 4, 0, 5},
                                                                          {2, 1, 4, 0, 3, 5},
                                                                          {0, 3, 2, 1, 4, 5}}) {
        EXPECT_EQ(lineUp.shown(), expected);
        lineUp.nextOrder();
    }

    // These rules use ids, which are one above the index: 4 forces hero 3, and 1, 2 and 6 allow
    // heroes 0, 1 and 5. Hero 0 is of level 5 and fails the limit of 6. With hero 5 chosen, the
    // list runs forced, chosen, free, then the excluded 0, 2 and 4.
    qmData->net_war_hero.put(2001, {.fixHid = {{4, 1}},
                                    .avoidHid = {{99999, 1}},
                                    .allowHid = {{1, 1}, {2, 2}, {6, 3}},
                                    .allowLevel = 6});
    // A new line-up is needed for the changed rules to be read.
    lineUp = {};
    EXPECT_TRUE(lineUp.choose(5));
    EXPECT_THAT(lineUp.shown(), ElementsAre(3, 5, 1, 0, 2, 4));
    EXPECT_EQ(lineUp.standing(3), LineUp::Standing::Forced) << "whatever its level";
    EXPECT_EQ(lineUp.standing(0), LineUp::Standing::Excluded) << "allowed, but too low";
    EXPECT_TRUE(lineUp.allows({5, 3}));
    EXPECT_FALSE(lineUp.allows({3, 0}));
    EXPECT_FALSE(lineUp.allows({5})) << "without a forced hero";
}

TEST_F(DeploymentTest, EachModeOffersItsOwnHeroes) {
    // Ids 1 and 3 guard the stage before, so heroes 0 and 2 aren't offered for the next one.
    history->mapProgress->GetBattleWolfData()->SetWolfGuardData(1301, {{0, 1}, {1, 3}});
    choose(BattleModes::WolfCity, 1302);
    EXPECT_THAT(LineUp().shown(), ElementsAre(4, 5, 3, 1));

    // Four of the six heroes are used up in the city war, which leaves a maximum of two.
    CityData::getInstance()->usedHeroes = {{2, 1}, {3, 1}, {4, 2}, {5, 2}};
    choose(BattleModes::CityWarStronghold, 2601);
    EXPECT_EQ(LineUp().maximum(), 2);
    *CityData::getInstance() = {};

    ActSceneInfo& race = *qmData->actSceneMap.row(1001);
    race.type = 2;
    race.heroUnits = {{2, 1}, {4, 3}};
    choose(BattleModes::Activity, 1001);
    EXPECT_THAT(LineUp().shown(), ElementsAre(1, 3));
    EXPECT_EQ(LineUp().ratioBonus(), nullptr);
}

TEST_F(DeploymentTest, TheBonusFollowsThoseAtHomeAndStaysWhenTheScoreFallsBelowAllRows) {
    // The score follows the average quality of those who stay: with heroes 0 and 4 at home it is 3
    // and gives 15; with 1 and 4 it is 2.5 and gives 12.5. The bonus is the highest row that the
    // score reaches, so 13 falls back to row 12. With nobody at home the score is 0 and no row
    // fits, and the last bonus remains.
    history->setRecruitTotle(12);
    history->army = {0, 1, 4};  // of quality 3, 2 and 3
    qmData->dic_ratio_buff.clear();
    for (const int ratio : {12, 15}) qmData->dic_ratio_buff.put(ratio, {.ratio = ratio, .seid = {}});
    choose(BattleModes::Daily, 2001);
    LineUp lineUp;
    for (const auto& [hero, score, ratio] : {std::tuple{1, 15, 15}, {4, 15, 15}, {0, 0, 15}}) {
        lineUp.choose(hero);
        EXPECT_EQ(lineUp.ratioScore(), score);
        EXPECT_EQ(lineUp.ratioBonus()->ratio, ratio);
    }
    lineUp.release(1);
    lineUp.release(4);
    EXPECT_EQ(lineUp.ratioScore(), 13) << "12.5 is rounded up";
    EXPECT_EQ(lineUp.ratioBonus()->ratio, 12);
    history->setRecruitTotle(0);
    EXPECT_EQ(lineUp.ratioScore(), 0);
}

TEST_F(DeploymentTest, DispatchingPreparesTheBattleOnlyWithEnoughHeroes) {
    // The values set here are ones that a dispatch has to change: the stage returns to 0, and of
    // the two sets of flags just the one of war 502 is carried over.
    history->battleSubStage = 3;
    history->warFlags = {{502, {{7, 1}}}, {501, {{8, 1}}}};
    // Hero 0 is forced and takes one of the three places. With one more chosen there are two,
    // which brings the message instead of a battle; the next hero makes it three.
    qmData->net_war_hero.put(502, {.fixHid = {{1, 1}}, .avoidHid = {}, .allowHid = {}, .number = 3});
    dispatchOne(502);
    EXPECT_TRUE(shows("至少派出3名武将"));
    EXPECT_EQ(battles, 0);

    tap("乔四海");
    tap("battle_zd.png");
    EXPECT_EQ(battles, 1);
    EXPECT_FALSE(isOpen());
    EXPECT_THAT(ownHeroes(), ElementsAre(0, 1, 2));
    EXPECT_THAT(history->heroes[1].doubleSeidIds, ElementsAre(0));
    EXPECT_GT(history->getRatioList(3), 0);
    EXPECT_EQ(history->scriptFlags[7], 1);
    EXPECT_EQ(history->scriptFlags[8], 0);
    EXPECT_EQ(history->battleSubStage, 0);
    EXPECT_EQ(history->mapProgress->getCurWarId(0), 502);
    EXPECT_EQ(server.received("isOpenWar"), 0);
}

TEST_F(DeploymentTest, EachModeAsksItsOwnQuestionAndStaysWithoutAYes) {
    // With the clock standing still, the time left can be compared with exactly 600 seconds at the
    // end.
    Deadline::stopTime(1);
    for (const auto& [warId, request] : {std::pair{2001, "isOpenWar"},
                                         {2601, "isCityWarOpen"},
                                         {1801, "isEliteWarOpen"},
                                         {1701, "isRandomWarOpen"}}) {
        SCOPED_TRACE(request);
        battles = 0;
        NetWarHero& rules = qmData->net_war_hero.require(warId);
        // Two are needed and one is chosen, so the screen must turn the player back before any
        // request goes out.
        rules.number = 2;
        dispatchOne(warId);
        EXPECT_EQ(server.received(request), 0) << "it would count an entry with too few heroes";
        rules.number = 1;
        // A fault spoils one request. The screen stays open after a refusal or an empty answer, so
        // the same button can be tapped again until a proper answer starts the battle.
        server.misbehave(request, Fault::Refuse);
        dispatchOne(warId);
        if (warId != 1701) {  // where any answer will do
            server.misbehave(request, Fault::Empty);
            tap("battle_zd.png");
        }
        EXPECT_EQ(battles, 0);
        tap("battle_zd.png");
        EXPECT_EQ(battles, 1);
    }
    EXPECT_EQ(CityData::getInstance()->RemainTime.secondsLeft(), 600);
    EXPECT_EQ(qmData->warMap.row(1801)->scenes.at(2), "S_1801");
    EXPECT_EQ(EliteArmyData::getInstance()->Hid, 55);
    EXPECT_EQ(server.control("complaints"), "");
}

TEST_F(DeploymentTest, AKeptLineUpGoesOnByItselfOnlyInTheTrialTower) {
    // The map holds the heroes by their place, and the battle must list them in that order: 4,
    // then 2.
    history->dispatchMap = {{0, 4}, {1, 2}};
    open(1902);
    game.frames(15);
    EXPECT_EQ(battles, 1);
    EXPECT_THAT(ownHeroes(), ElementsAre(4, 2));
    EXPECT_EQ(server.received("isOpenWar"), 0);

    history->dispatchMap = {{0, 4}, {1, 2}};
    // A loading layer is put up before the second opening, which has to take it down again
    // although no battle follows.
    ITools::getInstance()->addLoading();
    open(2001);
    game.frames(15);
    EXPECT_EQ(battles, 1);
    EXPECT_TRUE(history->dispatchMap.empty());
    EXPECT_TRUE(OnlineStage::shown<LoadingLayer>().empty());
}

TEST_F(DeploymentTest, APassedWolfStageIsSweptWithExactlyEnough) {
    // The server needs a past win of its own on record, or it would not grant the sweep that the
    // client asks for below.
    server.withWorld([](World& world) {
        world.accounts.begin()->second.player.record<WarProgress>().addPastWin(*findWar(world.tables, 1301),
                                                                               1, 0);
    });
    const auto stage = std::make_shared<WolfCityDate>(WolfCityDate{1301, true, false, true, 0, 1});
    history->mapProgress->GetBattleWolfData()->stageData[1301] = stage;
    open(1301);
    EXPECT_TRUE(shows(LL("guoguansaodang")));

    // The stage is shared with the history, so this changes the stored one. The screen is then
    // opened again to take it in.
    stage->mIsPass = true;
    // With neither jade nor the item the sweep is turned down. One piece of item 2018 is then
    // exactly enough, and none may be left afterwards.
    history->jade = history->consumables[2018] = 0;
    open(1301);
    tap("battle_sd.png");
    EXPECT_TRUE(shows(LL("gouyubuzu")));
    history->consumables[2018] = 1;
    tap("battle_sd.png");
    game.frames(20);
    tap("global_ban3.png");
    EXPECT_EQ(swept, 1301);
    EXPECT_FALSE(isOpen());
    EXPECT_EQ(history->consumables[2018], 0);
    EXPECT_GT(history->getGoodsNum(2102), 0);
    EXPECT_EQ(history->mapProgress->GetBattleWolfData()->GetWolfBattleState(1301), 1);
}

TEST_F(DeploymentTest, TheStripShowsTheChosenHeroes) {
    open(2001);
    DispatchLayer* const screen = OnlineStage::shown<DispatchLayer>().at(0);
    tap("石勉");
    DisPatchOutTableView* const strip = DisPatchOutTableView::create(screen, 3);
    // Counted after the first choice but before the strip is added, so the two extra figures are
    // the strip's own: one for each of the two heroes chosen by then.
    const size_t figures = OnlineStage::shown<Figure>().size();
    screen->addChild(strip);
    tap("程九药");
    strip->UpdateTableView(3, 1);
    game.frames(10);
    EXPECT_EQ(OnlineStage::shown<Figure>().size(), figures + 2);
}

}  // namespace
