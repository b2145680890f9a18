// From a mode's screen to the deployment, and from there into the battle.
#include <algorithm>

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/DoneAbove.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "model/state/ServerRecords.h"
#include "net/Ask.h"
#include "net/ThinkingAnalyTool.h"
#include "ui/DoneAbove.h"
#include "ui/battle/ModeRules.h"
#include "ui/battle/deployment/DispatchLayer.h"
#include "ui/citywar/CityData.h"
#include "ui/citywar/EliteArmyData.h"
#include "ui/hub/GuideLayer.h"
#include "ui/kit/Toast.h"
#include "ui/kit/TouchBlock.h"
#include "ui/kit/overlays/Overlays.h"

using namespace engine;

namespace {

// Stands in as owner when the opener gives none, and enters the battle as soon as the deployment
// reports that it is done.
struct BattleStarter final : EventDelegate {
    virtual ~BattleStarter() = default;
    void ChildCloseLayer(int) override { enterBattle(); }
};

void sayWarIsClosed() {
    refuseWith(LL("dailynotopen"));
}

}  // namespace

void openDeployment(int battleMode, int warId, int subStage, EventDelegate* opener) {
    // Static, so that it outlives the layer that refers to it.
    static BattleStarter starter;
    // The state must be set before the layer is created: its LineUp reads the mode and the war
    // while it is constructed.
    history->BattleMode = battleMode;
    history->battleWarId = warId;
    history->battleSubStage = subStage;
    SceneHandler::getInstance()->addFuncLayer(DispatchLayer::create(opener ? opener : &starter));
}

/// The heroes who have just won a floor of the trial tower go on by themselves.
void DispatchLayer::useKeptLineUp() {
    std::vector<int> kept;
    // Empties the stored line-up as it reads it, so that it serves one deployment only, even if it
    // is refused below.
    for (const auto& [place, hero] : std::exchange(history->dispatchMap, {})) kept.push_back(hero);
    if (kept.empty()) return;
    // Leaves the choice to the player when the mode doesn't go on or the heroes no longer fit, for
    // example because one of them has become ineligible.
    if (!ModeRules::current().goesOn || !lineUp_.allows(kept)) return removeLoading();
    blockTouches(this);
    const auto preDispatch = [this, kept](float) {
        unblockTouches(this);
        lineUp_.keep(kept);
        dispatchFunction();
    };
    // Delayed because this runs within init, before the layer is in the scene, and
    // dispatchFunction does nothing while the layer isn't running. Touches stay blocked until
    // then, so that the line-up can't be changed meanwhile.
    scheduleOnce("preDispatch", preDispatch, 0.2f);
}

// --- Whether the war is open

void DispatchLayer::clickDispatchMenu() {
    // The server counts the entry when it is asked.
    if (std::ssize(lineUp_.chosen()) < lineUp_.minimum())
        return refuseWith(formatText(LL("zsczdwj"), lineUp_.minimum()));
    using enum ModeRules::OpenCheck;
    const ModeRules::OpenCheck check = ModeRules::current().openCheck;
    // The same two members in either order: the war and stronghold checks send the token first,
    // the elite army and random war checks send it last.
    const SignedRequest tokenFirst = SignedRequest().addToken().add("warID", history->battleWarId);
    const SignedRequest tokenLast = SignedRequest().add("warID", history->battleWarId).addToken();
    switch (check) {
        case None:
            return dispatchFunction();
        case War:
        case Stronghold:
            Ask(this, check == War ? "isOpenWar" : "isCityWarOpen", tokenFirst)
                .spends()
                .thenAny([this](const Json::Value& result) { takeOpenReply(result); });
            break;
        case EliteArmy:
            Ask(this, "isEliteWarOpen", tokenLast)
                .spends()
                .orElse([](const Json::Value& refusal) {
                    if (refusal.isNull()) sayWarIsClosed();
                })
                .thenAny([this](const Json::Value& result) { takeEliteReply(result); });
            break;
        case RandomWar:
            // Any reply that gets here starts the battle; its content isn't read.
            Ask(this, "isRandomWarOpen", tokenLast).spends().thenAny([this](const Json::Value&) {
                dispatchFunction();
            });
    }
}

void DispatchLayer::takeOpenReply(const Json::Value& result) {
    // Anything but a plain true counts as closed, a missing member too. The screen stays open with
    // its line-up.
    if (memberOf(result, "isOpen") != true) return sayWarIsClosed();
    if (ModeRules::current().openCheck == ModeRules::OpenCheck::Stronghold)
        takeTimeLeft(CityData::getInstance()->RemainTime, result, "time");
    dispatchFunction();
}

/// The tables know neither map nor scenes of an elite army.
void DispatchLayer::takeEliteReply(const Json::Value& result) {
    const std::string sceneList = textMember(result, "scenes");
    NetWarInfo* const war = qmData->warMap.row(history->battleWarId);
    TextMap scenes = ChessData::getStringMap(sceneList, '&');
    // Checked before anything is written, so a reply without scenes leaves the war's row as it
    // was.
    if (!war || scenes.empty()) return sayWarIsClosed();
    war->scenes = std::move(scenes);
    takeMember(war->mapNumber, result, "map");

    EliteArmyData& army = *EliteArmyData::getInstance();
    const Json::Value& general = memberOf(result, "refreshHero");
    army.HasRefresh = flagMember(result, "hasRefreshHero");
    // Reset before reading, because a reply without a general would otherwise leave the hero and
    // goods of an earlier army.
    army.Hid = 0;
    army.refreshGoods.clear();
    takeMember(army.Hid, general, "hid");
    for (const Json::Value& entry : listOf(memberOf(general, "goods"))) {
        ConsumeElem goods;
        goods.loadJson(entry);
        // Assigned, not added: if a GoodID comes twice, with 2 and then 3, the count is 3.
        army.refreshGoods[goods.GoodID] = goods.Count;
    }
    dispatchFunction();
}

// --- Preparing the battle

void DispatchLayer::dispatchFunction() {
    // A server reply may arrive after the player has closed the screen; then no battle may start.
    if (!isRunning()) return;
    leaveStoryCamp();

    history->unitPositions.clear();
    history->ownList.clear();
    // Holds pointers into the hero records, in the order of choosing. It must be complete before
    // the bonus and GetFitsEffect below, which go through it.
    for (const int hero : lineUp_.chosen()) history->ownList.push_back(&history->heroes[hero]);
    if (const NetRatioBuff* bonus = lineUp_.ratioBonus())
        for (HistoryActor* const unit : history->ownList) {
            // Takes the hero id, which is one more than the index. The ratio is set before the
            // unit's effects are updated.
            history->setRatioList(unit->actorId + 1, bonus->ratio);
            unit->UpdataGoodEffect();
        }
    GetFitsEffect();
    history->prepareBattle(true);
    if (const auto begin = ModeRules::current().begin) begin();
    ThinkingAnalyTool::getInstance()->clearThinkingAnaly();

    const Ref<Node> self = this;  // the owner closes it
    // Tells the owner only after the battle is prepared, since this is where the battle is
    // entered.
    owner_->ChildCloseLayer(0);
    removeFromParent();
    updateGuide();
}

// A combination counts only when all heroes of its row are deployed; each of them then gets the
// row's index. With rows {1, 2} and {2, 5} and the heroes 2 and 5 deployed, both receive 1.
void DispatchLayer::GetFitsEffect() {
    const auto isDeployed = [](int heroId) {
        return std::ranges::count(history->ownList, heroWithId(heroId)) > 0;
    };
    // A story's camp deploys a second time.
    for (HistoryActor* const unit : history->ownList) unit->doubleSeidIds.clear();
    for (int16_t index = 0; const SkillFits& row : qmData->dic_fits) {
        if (std::ranges::all_of(row.heroes, isDeployed))
            for (const int heroId : row.heroes) history->heroes[heroId - 1].doubleSeidIds.push_back(index);
        // Counts incomplete rows as well, so that the index stays the row's place in the table.
        ++index;
    }
}
