/*
 * Offers the heroes of the army that may take a place and hands the chosen id to the opener. The
 * static open gathers the candidates first and creates the layer only if there are some; the layer
 * then works on that fixed list and does not look at the picks again. A choice calls the opener's
 * RunFunction and closes the layer.
 */
#include "ui/challenges/guards/SelectGuradActorTableView.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/unit/Vitals.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/HeroTile.h"
#include "ui/kit/Toast.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

namespace {

// A hero needs the stage's level and must not be among the guards of any wolf-city stage. Ids
// count from 1 and the hero list from 0, so id 5 is heroes[4].
bool mayGuardStage(int heroId, int warId) {
    return levelOf(history->heroes[heroId - 1]) >= guardLevelOf(warId) &&
           !history->mapProgress->GetBattleWolfData()->getAllGuardActor().contains(heroId);
}

}  // namespace

int guardLevelOf(int warId) {
    constexpr int kOutOfReach = 10000;
    const NetWarInfo* const war = qmData->warMap.row(warId);
    // The first entry of guarding is the level needed. An empty list and an unknown war both give
    // 10000, which keeps the comparison in mayGuardStage from letting heroes through.
    return war ? valueAt(war->guarding, 0, kOutOfReach) : kOutOfReach;
}

std::vector<int> SelectGuradActorTableView::GetElemData(const std::map<int, int>& picks, int warId,
                                                        PickedFor kind) {
    std::vector<int> offered;
    // The army holds indexes into the hero list, while picks and callers use ids, which are one
    // higher.
    for (const int index : history->army) {
        const int heroId = index + 1;
        // This holds for both kinds, so no hero can fill two places. The hero who already stands
        // in the tapped place is left out as well.
        if (std::ranges::any_of(picks, [heroId](const auto& pick) { return pick.second == heroId; }))
            continue;
        // For a city war neither the level nor the guard duty counts, and warId goes unused.
        if (kind == PickedFor::CityWar || mayGuardStage(heroId, warId)) offered.push_back(heroId);
    }
    return offered;
}

void SelectGuradActorTableView::open(const std::map<int, int>& picks, int warId, EventDelegate* opener,
                                     PickedFor kind) {
    std::vector<int> offered = GetElemData(picks, warId, kind);
    if (offered.empty()) return refuseWith(LL("mqmyshdwjzs"));
    const std::string title = kind == PickedFor::WolfCity
                                  ? formatText(LL("qxzsdjdwjzsgq"), guardLevelOf(warId))
                                  : LL("xuanzeyingxiong");
    SceneHandler::getInstance()->addFuncLayer(
        makeInit<SelectGuradActorTableView>(std::move(offered), title, opener));
}

bool SelectGuradActorTableView::init(std::vector<int> offered, const std::string& title,
                                     EventDelegate* opener) {
    if (!VxLayer::init()) return false;
    offered_ = std::move(offered);
    opener_ = opener;
    Sprite* const panel = addPanel(this, "new_ui/hero/hero_exp_bg.png");
    panel->addChild(textAt({middleOf(*panel).x, panel->contentSize().height - 37}, title,
                           {.size = 16, .color = Colors::DarkRed}));

    Node* const middle = addMiddle(panel);
    middle->addChild(closeButton({290, 160}, this));
    // Turns a place in the list into a hero id. Showing and choosing both go through it, so the
    // tile that is tapped is the hero that is reported.
    const auto heroAt = [this](int place) { return offered_[static_cast<size_t>(place)]; };
    ListView* const list = addTo(
        middle, ListView::create(
                    {.view = {-265, -120, 530, 220}, .tile = {106, 110}, .across = 5},
                    static_cast<int>(offered_.size()),
                    [] {
                        return HeroTile::create({53, 55});
                    },
                    [heroAt](HeroTile& tile, int place) { tile.show(history->heroes[heroAt(place) - 1]); }));
    list->onTap = [this, heroAt](int place) { choose(heroAt(place)); };
    return true;
}

void SelectGuradActorTableView::choose(int heroId) {
    playSound(Button::kClick);
    // The opener is told before the removal, which may destroy this layer and opener_ with it.
    opener_->RunFunction(heroId);
    removeFromParent();
}
