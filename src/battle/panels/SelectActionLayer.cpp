/*
 * Offers the player's unit its skills, its items or standing still, and passes the choice to the
 * controller. init builds the buttons hidden, with skills and items disabled; setActionButton then
 * enables what the current unit can use and opens the menu. A choice goes to SelectAction first
 * and closes the menu afterwards. Opening and closing go through setVisible, which swaps the menu
 * with the minimap.
 */
#include "battle/panels/SelectActionLayer.h"

#include <algorithm>

#include "app/ChessViewTool.h"
#include "battle/flow/Terms.h"
#include "battle/screen/BattleScreen.h"
#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/unit/States.h"
#include "model/wars/CurrentWar.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

namespace {

// Tries the ids from 1 up to the size of the skill table, that number included, so it relies on
// ids without gaps.
bool knowsAnySkill(const HistoryActor& unit) {
    for (int skillId = 1; skillId <= qmData->dic_skill.size(); ++skillId)
        if (!unit.CurSkillLevelIsNull(skillId)) return true;
    return false;
}

/// A score race brings its own items.
bool hasItemForBattle() {
    constexpr int kUsesOutsideBattle[] = {28, 36, 37, 38, 39, 40, 42};
    if (currentScoreRace()) return true;
    return std::ranges::any_of(history->consumables, [&](const auto& stock) {
        const GoodsItem* const item = qmData->dic_item.row(stock.first);
        return stock.second != 0 && item && std::ranges::count(kUsesOutsideBattle, item->ueid) == 0;
    });
}

}  // namespace

SelectActionLayer* SelectActionLayer::create(BattleControler* controler) {
    return makeInit<SelectActionLayer>(controler);
}

bool SelectActionLayer::init(BattleControler* controler) {
    if (!VxLayer::init()) return false;
    controler_ = controler;
    const auto choose = [this](ActionChoice choice) {
        return [this, choice] {
            if (choice == ActionChoice::Stand) controler_->ai.ClearGainList();
            controler_->SelectAction(choice);
            setVisible(false);
        };
    };
    const auto [width, height] = ChessViewTool::getInstance()->getFullSize();
    menu_ = addTo(this, Node::create());
    menu_->setPosition(width - 45, height - 90);
    menu_->setVisible(false);
    // Rows go down from the top in steps of 65: row 2 lies at -130 within the menu.
    const auto add = [this](float row, const char* picture, const char* disabled, Pressed pressed) {
        return addTo(menu_, pictureButton(picture, {0, -65 * row}, std::move(pressed),
                                          {.disabled = disabled, .sound = Button::kSilent}));
    };
    add(0, "new_ui/icon_ui/icon9_1.png", "", [this] { setVisible(false); });
    skillButton_ =
        add(1, "new_ui/icon_ui/icon9_2.png", "new_ui/icon_ui/icon9_3.png", choose(ActionChoice::Skill));
    goodsButton_ =
        add(2, "new_ui/icon_ui/icon9_4.png", "new_ui/icon_ui/icon9_5.png", choose(ActionChoice::Item));
    add(3, "new_ui/icon_ui/icon9_6.png", "", choose(ActionChoice::Stand));
    skillButton_->setEnabled(false);
    goodsButton_->setEnabled(false);
    return true;
}

// Without a current unit both buttons are disabled. Silence takes away only the skills. This opens
// the menu for an active unit of the player's own side but doesn't close it for others.
void SelectActionLayer::setActionButton() {
    const HistoryActor* const unit = history->curActor;
    const bool mayUse = unit && mayAct(*unit);
    skillButton_->setEnabled(mayUse && !unit->buffFlags[States::Silenced] && knowsAnySkill(*unit));
    goodsButton_->setEnabled(mayUse && hasItemForBattle());
    if (unit && unit->side == Sides::Own && unit->isActive()) setVisible(true);
}

// Switches the inner menu and not the layer itself, which is why isOpen asks menu_. During
// auto_run a call to hide is ignored as well.
void SelectActionLayer::setVisible(bool visible) {
    if (BattleControler::auto_run) return;
    menu_->setVisible(visible);
    controler_->screen->setMiniMapVisible(!visible);
}
