/*
 * Shows a scenario's story and rewards and, if asked to, a button that buys the scenario from the
 * server. The click checks the required heroes, then sends the request; takeUnlock enters the
 * answer in the shared history. Only after that does it open the map, which reads the same
 * history, and tell the owner. The dialog removes itself at the very end.
 */
#include "ui/scenarios/story/RomanceInfoLayer.h"

#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "model/state/ReplyLists.h"
#include "model/state/ServerRecords.h"
#include "net/BlankResult.h"
#include "net/screens/NetPromptTool.h"
#include "ui/handbook/HeroSprite.h"
#include "ui/items/GoodsSprite.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Toast.h"
#include "ui/scenarios/story/RomanceDetailsLayer.h"
#include "ui/scenarios/story/ScenarioRules.h"
#include "ui/scenarios/story/UnlockMarker.h"

using namespace engine;

namespace {

void takeScenarioHeroes(const Json::Value& records) {
    for (const Json::Value& record : listOf(records)) {
        HeroElem joined;
        joined.loadJson(record);
        HistoryActor* const hero = heroWithId(joined.HeroID);
        // A hero already in the army is skipped, since init would start his record over. Ids lie
        // one above record indexes.
        if (!hero || history->inArmy(joined.HeroID - 1)) continue;
        hero->init(joined.HeroID - 1);
        history->initNetHeroElem(joined, true);
        history->popOpenNotice(kArmyGrownNotice);
    }
}

// This has to follow takeScenarioHeroes, because the items under heroGoods may be worn by heroes
// who have only just joined.
void takeScenarioGoods(const Json::Value& result) {
    for (const Json::Value& record : listOf(result["addGoods"])) {
        ConsumeElem gain;
        gain.loadJson(record);
        history->packGoodsAdd(gain.GoodID, gain.NetID, gain.Count, true);
    }
    for (const Json::Value& record : listOf(result["heroGoods"])) {
        GoodsElem item;
        item.loadJson(record);
        HistoryActor* const hero = heroWithId(item.HeroID);
        if (!hero) continue;
        hero->wear(HistoryGoods(item));
        // The effects are worked out again after the item is on, so that they include it.
        hero->UpdataGoodEffect();
    }
}

bool isDenial(const Json::Value& verdict) {
    // Only false and a numeric zero deny. A missing verdict reads as null and passes.
    return verdict == false || (verdict.isNumeric() && verdict.asDouble() == 0);
}

}  // namespace

RomanceInfoLayer* RomanceInfoLayer::create(int mapId, EventDelegate* owner, bool unlocks) {
    return makeInit<RomanceInfoLayer>(mapId, owner, unlocks);
}

bool RomanceInfoLayer::init(int mapId, EventDelegate* owner, bool unlocks) {
    scenario_ = qmData->net_story.row(mapId);
    if (!scenario_ || !VxLayer::init()) return false;
    owner_ = owner;
    Sprite* const panel = addPanel(this, "new_ui/img_global/imgs_bg7.png");
    addStory(panel);
    AddGoodsElem(panel);
    panel->addChild(sharedPicture(formatText("new_ui/img_global/author_name_%d.png", scenario_->author),
                                  {42, 40}, Anchors::BottomLeft));
    addCornerClose(panel, this);
    if (unlocks) addUnlockButton(panel);
    return true;
}

void RomanceInfoLayer::addStory(Node* panel) const {
    Label* const story = addTo(
        panel,
        textAt({29, panel->contentSize().height - 52}, scenario_->describe,
               {.color = Colors::Brown, .anchor = Anchors::TopLeft, .box = {453, 110}, .lineHeight = 26}));
    for (const auto& [letter, colour] : scenario_->letterColours) {
        // Each colour is a map of parts, with 0, 1 and 2 as red, green and blue. The cast to a
        // byte keeps values up to 255 and wraps larger ones.
        const auto part = [&parts = colour](int index) {
            return static_cast<uint8_t>(valueAt(parts, index));
        };
        story->setLetterColor(letter, {part(0), part(1), part(2)});
    }
}

void RomanceInfoLayer::AddGoodsElem(Node* panel) const {
    constexpr int kPerRow = 7, kMost = 14;
    int placed = 0;
    // Heroes and goods share one counter, so the goods go on right after the last hero. With 8
    // tiles placed, the next stands in column 1 of the second row, at (131, 108).
    const auto place = [&](Node* tile) {
        addTo(panel, tile)
            ->setPosition(static_cast<float>(placed % kPerRow * 64 + 67),
                          static_cast<float>(164 - placed / kPerRow * 56));
        ++placed;
    };
    // An id that the hero table lacks is passed over before a tile is made, so it leaves no gap.
    for (const auto& [position, heroId] : scenario_->heroes)
        if (placed < kMost && qmData->dic_hero.row(heroId - 1)) place(HeroSprite::create(heroId, 0, 0.8f));
    for (const auto& [position, goodsId] : scenario_->goods)
        if (placed < kMost && goodsId != 0) place(GoodsSprite::create(goodsId, 1, 0.8f));
}

void RomanceInfoLayer::addUnlockButton(Node* panel) {
    // A node can have only one parent, so each of the button's two pictures needs a marker of its
    // own.
    const auto marked = [this](const char* picture) {
        Sprite* const plate = sharedPicture(picture);
        addUnlockMarker(plate, *scenario_);
        return plate;
    };
    panel->addChild(Button::create(marked("new_ui/img_global/global_ban13.png"),
                                   marked("new_ui/img_global/global_ban14.png"), nullptr,
                                   {middleOf(*panel).x, 52}, [this] { clickSureMenu(); }));
}

/// Jade and VIP level are left to the server.
void RomanceInfoLayer::clickSureMenu() {
    if (!hasHeroesToUnlock(*scenario_)) return refuseWith(LL("yytnotopen"));
    Ask(this, "buyPlotScript", SignedRequest().addToken().add("mapID", scenario_->mapId))
        .spends()
        .then(unlessBlank([this](const Json::Value& result) { takeUnlock(result); }));
}

void RomanceInfoLayer::takeUnlock(const Json::Value& result) {
    const int mapId = scenario_->mapId;
    // A denial changes nothing and leaves the dialog open.
    if (isDenial(result["isTrue"])) return;
    // The gains lie beside the verdict in the result, not inside it, but are read only if the
    // verdict is an object. With a plain true, the map opens and no gains are entered.
    if (result["isTrue"].isObject()) {
        takeMember(history->jade, result, "jade");
        takeMember(history->jadeSeal, result, "jadeSeal");
        // Writing the first war also creates the scenario's entry, and that entry is what
        // isScenarioOpened looks for. An empty list creates none.
        for (const int warId : numbersIn(result["warIDs"])) history->scenarioProgress[mapId][warId] = 1;
        takeScenarioHeroes(result["heroes"]);
        takeScenarioGoods(result);
    }
    // The answer may come when this layer is no longer on the running scene; the gains are kept,
    // but no map opens.
    if (isRunning()) RomanceDetailsLayer::open(mapId, RomanceDetailsLayer::From::Unlocking);
    NetPromptTool::getInstance()->AddNetPrompt(Deeds::OpenedScenario, mapId);
    // The owner may close itself on this call, as the scenario pages do.
    owner_->ChildCloseLayer(0);
    removeFromParent();
}
