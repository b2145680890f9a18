/*
 * Shows an activity war with its dates and heroes, and leads on to its battle, ranking and
 * rewards. The layer keeps a pointer to the war's row in the activity table, and the hero map
 * inside that row is what the list, the hero pages and the start of the battle all read.
 * pickRaceHeroes fills that map, once on opening and again before deployment.
 */
#include "ui/scenarios/race/ScoreRaceLayer.h"

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/Ask.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/handbook/HeroSprite.h"
#include "ui/heroes/ActorInfoLayer.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Toast.h"
#include "ui/kit/lists/ListView.h"
#include "ui/scenarios/race/RaceHeroes.h"
#include "ui/scenarios/race/ScoreRaceDialogs.h"

using namespace engine;

void ScoreRaceLayer::open(int warId) {
    const NetWarInfo* const war = qmData->warMap.row(warId);
    ActSceneInfo* const race = qmData->actSceneMap.row(warId);
    // Both tables must know the war, since init takes the two rows by reference.
    if (war && race) SceneHandler::getInstance()->addFuncLayer(makeInit<ScoreRaceLayer>(*war, *race));
}

bool ScoreRaceLayer::init(const NetWarInfo& war, ActSceneInfo& race) {
    if (!VxLayer::init()) return false;
    race_ = &race;
    // This has to run before addHeroes, which sizes its list by the map filled here.
    pickRaceHeroes(race);
    Sprite* const panel = addPanel(this, "new_ui/ppk/ppk_bg1.png");
    addTexts(panel, war);
    addHeroes(panel);
    addButtons(panel);
    return true;
}

void ScoreRaceLayer::addTexts(Node* panel, const NetWarInfo& war) const {
    panel->addChild(textAt({60, 347}, war.name, {.anchor = Anchors::Left, .outline = Colors::Black}));
    panel->addChild(textAt({middleOf(*panel).x + 80, 347},
                           LL(race_->heroesCtrl == HeroRules::Lent ? "sygftgdwj" : "sywjdwj"),
                           {.size = 16, .color = Colors::Yellow, .outline = {67, 60, 48}}));
    panel->addChild(
        textAt({40, 315}, war.describe,
               {.size = 16, .color = Colors::Brown, .anchor = Anchors::TopLeft, .box = {438, 0}}));
    const TextLook red{.size = 16, .color = Colors::Red, .anchor = Anchors::TopLeft};
    const Label* const heading = addTo(panel, textAt({40, 264}, LL("huodongtime1"), red));
    // The heading starts at 40, so 48 plus its width leaves a gap of eight: a heading 70 wide puts
    // the dates at 118.
    panel->addChild(textAt({48 + heading->contentSize().width, 264},
                           formatText(LL("huodongtime2"), race_->startDate, race_->endDate), red));
}

void ScoreRaceLayer::addHeroes(Node* panel) const {
    const auto fill = [this](Node& tile, int place) {
        // A map has no access by number, so the tile's place is walked to from the beginning. It
        // stays in range because the list is given the map's size as its count.
        const auto [heroId, index] = *std::next(race_->heroUnits.begin(), place);
        HeroSprite* const hero =
            addTo(&tile, HeroSprite::create(heroId, history->heroes[index].quality, 0.8f));
        hero->setPosition(middleOf(tile));
        hero->setSupDrag(true);
        // The index is captured by value, as the tap comes long after the tile was filled.
        hero->setCallback([this, shown = index](HeroSprite*) { showHero(shown); });
    };
    panel->addChild(ListView::create({.view = {25, 80, 480, 130}, .tile = {60, 65}, .across = 8},
                                     static_cast<int>(race_->heroUnits.size()), fill));
}

void ScoreRaceLayer::addButtons(Node* panel) {
    const auto [width, height] = panel->contentSize();
    panel->addChild(closeButton({width - 20, height - 20}, this));
    panel->addChild(
        pictureButton("new_ui/battle/battle_xyb.png", {width - 62, 44}, [this] { callBackSend(); }));
    Button* const ranking =
        addTo(panel, pictureButton("new_ui/pvp/pvp_ban4.png", {}, [this] { callBackRank(); }));
    // The x depends on half the button's own width, which is known only once it exists; hence the
    // empty position at creation.
    ranking->setPosition(20 + middleOf(ranking->item()).x, 44);
    panel->addChild(pictureButton("new_ui/pvp/pvp_ban3.png", {130, 44}, [this] {
        SceneHandler::getInstance()->addFuncLayer(ScoreRaceRewardLayer::create(race_->warId));
    }));
}

void ScoreRaceLayer::showHero(int index) const {
    ActorInfoLayer* const page =
        ActorInfoLayer::create(history->heroes.find(index), HeroPageMode::Listed, nullptr);
    if (!page) return;
    std::vector<int> listed;
    // The page is listed by record index plus one. For a lent hero that is the number of the spare
    // record, not the hero's own id: record 4 goes in as 5.
    for (const auto& [heroId, unit] : race_->heroUnits) listed.push_back(unit + 1);
    page->setActorList(std::move(listed));
    SceneHandler::getInstance()->addFuncLayer(page);
}

/// Entries and dates are left to the server.
void ScoreRaceLayer::callBackSend() {
    // The heroes are picked anew because the records may have changed while the layer stood open;
    // lent ones are reset at a battle's end. The check for an empty map has to follow this.
    pickRaceHeroes(*race_);
    if (race_->heroUnits.empty()) return refuseWith(LL("scoreracelackactor"));
    openDeployment(BattleModes::Activity, race_->warId);
}

void ScoreRaceLayer::callBackRank() {
    // The ranking becomes a child of this layer, unlike the rewards, which go to the scene
    // handler.
    Ask(this, "getActivityRank", SignedRequest().add("warID", race_->warId).addToken())
        .tag("REQ_RANK_DATA")
        .thenAny([this](const Json::Value& result) { addChild(ScoreRaceRankLayer::create(result)); });
}
