/*
 * Fills a box with the places where a hero's souls can be had and turns a tap on a row into a jump
 * there. One table maps a source type to its texts, its gate and its opening function, and init
 * makes the rows from the hero's groups. A touch is judged when it begins, where a row's gate may
 * refuse it, and acted on when it ends. Rows are made during init alone, so the pointer to the
 * selected row stays valid between the two.
 */
#include "ui/heroes/ActorSourceLayer.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "data/BattleMode.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/HeroById.h"
#include "net/screens/GetNetDateTool.h"
#include "ui/campaign/DestroySixCountriesLayer.h"
#include "ui/draws/PrizeDrawLayer.h"
#include "ui/heroes/HeroParts.h"
#include "ui/hub/CityBuildings.h"
#include "ui/kit/Toast.h"
#include "ui/scenarios/story/RomanceDetailsLayer.h"
#include "ui/scenarios/story/ScenarioRules.h"

using namespace engine;

struct SoulSource {
    const char *title, *detail;  // keys; a war's row names the war instead of a detail
    int warAt;                   // the parameter that holds the war's id, 0 for none
    bool (*gate)(int warId);     // tells why it is closed
    void (*open)(int warId);
};

namespace {

// Answers and complains at once: a closed gate shows its reason, so call it for a tap and not for
// drawing.
bool openUnless(bool closed, const char* reason) {
    if (closed) refuseWith(LL(reason));
    return !closed;
}

/// Won before, or next in its campaign or scenario.
bool isWarReached(int warId) {
    using enum DestroySixCountriesLayer::Difficulty;
    const NetWarInfo* const war = qmData->warMap.row(warId);
    if (war && war->battleMode == BattleModes::Scenario)
        return isScenarioOpened(war->mapId) && isStoryWarOpen(warId);
    const MapDateInfo& progress = *history->mapProgress;
    // The next difficult war counts as reached only with isTotalStar(), while the next ordinary
    // one needs no more than its turn.
    return progress.getMapDateElem(warId) || warId == progress.getNextWarId(Ordinary) ||
           (warId == progress.getNextWarId(Difficult) && progress.isTotalStar());
}

bool warGate(int warId) {
    return openUnless(!isWarReached(warId), "gqwkq");
}

// The building is a template argument so that each instance is a plain function that fits the
// table's pointers.
template <Building building>
bool gateOfBuilding(int) {
    return cityBuilding(building).gate(true);
}

bool clanGate(int) {
    return isReadyForClans(true);
}

void toCampaignWar(int warId) {
    SceneHandler::getInstance()->removeFuncLayer();
    DestroySixCountriesLayer::open(warId);
}

void toScenarioWar(int warId) {
    SceneHandler::getInstance()->removeFuncLayer();
    const NetWarInfo* const war = qmData->warMap.row(warId);
    RomanceDetailsLayer::open(war ? war->mapId : 0, RomanceDetailsLayer::From::Elsewhere);
}

template <Building building>
void toBuilding(int) {
    cityBuilding(building).open();
}

/// By type from 1.
constexpr SoulSource kSoulSources[] = {
    {"ztxddz", nullptr, 2, warGate, toCampaignWar},
    {"yingxiongzhi", nullptr, 1, warGate, toScenarioWar},
    {"yuelaikezhan", "nehmj", 0, gateOfBuilding<Building::Tavern>, toBuilding<Building::Tavern>},
    {"yingxionghui", "yingxionglingdh", 0, gateOfBuilding<Building::Daily>, toBuilding<Building::Daily>},
    {"guoguanzhanjiang", "jiangjunlingdh", 0, [](int) { return true; }, toBuilding<Building::Arena>},
    {"shizutuanben", "zhanhunduihuan", 0, clanGate,
     [](int) { GetNetDateTool::getInstance()->SendClanInfoData(); }},
    {"longbizp", "jifenduihuan", 0, [](int) { return openUnless(!history->actPrizeFlag, "longbiwkq"); },
     [](int) { PrizeDrawLayer::open(history->drawInfo); }},
};
// Without a title the row stays blank, yet a tap on it still leads to the tavern.
constexpr SoulSource kUnknownSource{nullptr, nullptr, 0, gateOfBuilding<Building::Tavern>,
                                    toBuilding<Building::Tavern>};

}  // namespace

ActorSourceLayer* ActorSourceLayer::create(int heroId, int soulsHeld, int soulsNeeded, EventDelegate* owner) {
    return makeInit<ActorSourceLayer>(heroId, soulsHeld, soulsNeeded, owner);
}

bool ActorSourceLayer::init(int heroId, int soulsHeld, int soulsNeeded, EventDelegate* owner) {
    const HistoryActor* const hero = heroWithId(heroId);
    if (!hero || !VxLayer::init()) return false;
    owner_ = owner;
    box_ = addPanel(this, "new_ui/img_global/box_bg1.png");
    addHeroHeader(box_, *hero);
    const Sprite* const soul =
        addTo(box_, sharedPicture("new_ui/hero/icon_soul.png", {122, 310}, Anchors::TopLeft));
    box_->addChild(textAt({soul->contentSize().width + 124, 310}, formatText("%d/%d", soulsHeld, soulsNeeded),
                          {.size = 16, .anchor = Anchors::TopLeft}));
    box_->addChild(sharedPicture("new_ui/hero/hero_txt2.png", {middleOf(*box_).x, 265}));
    addElement(heroId);
    return true;
}

void ActorSourceLayer::addElement(int heroId) {
    const NetHeroList* const listed = qmData->net_hero_list.row(heroId);
    if (!listed) return;
    for (const auto& [position, group] : listed->obtainMethods) {
        const int type = valueAt(group, 0);
        // Type 0 before any row puts a notice in place of the list and ends the loop.
        if (type == 0 && rows_.empty())
            return box_->addChild(
                textAt({middleOf(*box_).x, 215}, LL("yxhdzwkf"), {.color = Colors::DarkRed}));
        // Types count from 1 and the table from 0: type 7 takes the last entry, and type 8 the
        // unknown source.
        const bool known = type >= 1 && type <= std::ssize(kSoulSources);
        const SoulSource& source = known ? kSoulSources[type - 1] : kUnknownSource;
        // For type 1 warAt is 2, so a group holding 1 at index 0 and 42 at index 2 gives war 42.
        addRow(source, source.warAt ? valueAt(group, source.warAt) : 0);
    }
}

void ActorSourceLayer::addRow(const SoulSource& source, int warId) {
    constexpr TextLook kLine{.size = 16, .anchor = Anchors::TopLeft};
    // The count is read before this row joins, so rows stand at 219, 160, 101 and so on.
    const Vec2 place{middleOf(*box_).x, 219 - 59 * static_cast<float>(rows_.size())};
    Sprite* const row = addTo(box_, sharedPicture("new_ui/img_global/box_bg2.png", place));
    rows_.push_back({row, &source, warId});
    if (!source.title) return;

    const NetWarInfo* const war = source.warAt ? qmData->warMap.row(warId) : nullptr;
    // Asks isWarReached directly, since the row's gate would show its refusal while the box is
    // still being built.
    const char* const mark = source.warAt && !isWarReached(warId) ? LL("weikaiqi") : "";
    row->addChild(textRun(
        {22, 46}, {{formatText(LL(source.title), war ? war->mapId : 0)}, {mark, Colors::Yellow}}, kLine));
    row->addChild(textAt({22, 26}, source.detail ? LL(source.detail) : war ? war->name : "", kLine));
}

bool ActorSourceLayer::onTouchBegan(Touch& touch) {
    playSound(Button::kClick);
    closesOnRelease_ = !touch.isOn(*box_);
    selected_ = nullptr;
    // The position is tested first, so a refusal appears for the touched row and not for the
    // others.
    for (const ActorSourceElem& row : rows_)
        if (!closesOnRelease_ && touch.isOn(*row.row) && !refusedInSeason() && row.source->gate(row.warId))
            selected_ = &row;
    return true;
}

// Where the finger lifts plays no part; a touch in the box that chose no row does nothing.
void ActorSourceLayer::onTouchEnded(Touch&) {
    if (selected_) return leadTo(*selected_);
    if (!closesOnRelease_) return;
    owner_->ChildCloseLayer(0);
    removeFromParent();
}

// The row lives in this layer's own list, so the layer must stay until open has read it; removal
// comes last.
void ActorSourceLayer::leadTo(const ActorSourceElem& row) {
    owner_->RemoveAllParentLayer();
    row.source->open(row.warId);
    removeFromParent();
}
