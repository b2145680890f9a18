/*
 * Builds the smithy's screen and keeps panel, boxes, pager, tabs and buttons in step with one tab,
 * mode_, and one index, current_. A change of tab runs through updateCurModel(), which reloads
 * items_ and ends in updateShow(); turning a page ends there too. updateShow() stores the index
 * and redraws panel, boxes and title bar from it. A press on an action button wraps the chosen
 * item in a SmithyOrder and hands it to a check method. Orders share the item by pointer with
 * items_, so a change made by a reply shows at the next redraw without a reload.
 */
#include "ui/equipment/smithy/EquipmentUp.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/unit/ActorName.h"
#include "ui/activities/data/SevenDaysDaily.h"
#include "ui/equipment/smithy/BoxListLayer.h"
#include "ui/equipment/smithy/EqEnchantLayer.h"
#include "ui/equipment/smithy/EqRecastLayer.h"
#include "ui/equipment/smithy/EqStrengLayer.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/Toast.h"
#include "ui/kit/pages/Pager.h"
#include "ui/kit/pages/Tabs.h"

using namespace engine;

namespace {

/// By mode.
constexpr struct SmithyTab {
    // whenEmpty is a text key, shown when the tab is pressed while no item fits it. The rows are
    // picked by the value of Mode, so both must keep the same order.
    const char *caption, *chosenCaption, *whenEmpty;
} kSmithyTabs[] = {
    {"new_ui/img_text/imgtxt1_1.png", "new_ui/img_text/imgtxt1_2.png", "nostrengequip"},
    {"new_ui/img_text/imgtxt1_3.png", "new_ui/img_text/imgtxt1_4.png", "norecastequip"},
    {"new_ui/img_text/imgtxt1_11.png", "new_ui/img_text/imgtxt1_12.png", "noenchantequip"},
};

}  // namespace

EquipmentUp* EquipmentUp::create(const HistoryGoods* item) {
    return makeInit<EquipmentUp>(item);
}

void EquipmentUp::open(const HistoryGoods* item) {
    SceneHandler::getInstance()->addFuncLayer(create(item));
}

bool EquipmentUp::init(const HistoryGoods* item) {
    if (!VxLayer::init()) return false;
    initControl();
    // This skips the refusal in callBackModel(), so the screen also opens when neither list has an
    // item; currentItem() is then null and the action buttons do nothing.
    updateCurModel(history->GetAllTreasure(Strengthen).empty() ? Recast : Strengthen, item);
    return true;
}

// Has to run before the first updateCurModel(), which uses the panels, pager, tabs, boxes and
// buttons made here. The order in panels_ follows Mode, as panel() picks by mode_.
void EquipmentUp::initControl() {
    Sprite* const background = addPanel(this, "new_ui/img_global/global_bg.png");
    background->addChild(sharedPicture("new_ui/img_text/bt3_1.png", {middleOf(*background).x, 362}));
    panels_ = {addTo(this, EqStrengLayer::create()), addTo(this, EqRecastLayer::create()),
               addTo(this, EqEnchantLayer::create())};

    Node* const middle = addMiddle(this);
    boxes_ = addTo(middle, BoxListLayer::create(this));
    boxes_->setPosition(-154, -12);
    // Turning a page also chooses the first item on it, so the choice does not stay behind on a
    // page out of view.
    pager_ = addTo(middle, Pager::create({-153, -160}, [this](int) { updateShow(pager_->first()); }));
    addTabs(middle);
    addActions(middle);
    middle->addChild(closeButton({295, 164}, [this] { callBackClose(); }));
}

void EquipmentUp::addTabs(Node* middle) {
    constexpr int kEnchantSystem = 5;
    tabs_ = addTo(middle, Tabs::create({}));
    for (const Mode mode : {Strengthen, Recast, Enchant}) {
        Button* const tab =
            tabs_->add("new_ui/img_global/global_ban7.png", "new_ui/img_global/global_ban8.png",
                       {301, 60 - 70 * static_cast<float>(mode)}, kSmithyTabs[mode].caption,
                       kSmithyTabs[mode].chosenCaption);
        tab->setPressed([this, mode] { callBackModel(mode); });
        // The tab for enchanting is made in any case and merely hidden while its system is closed,
        // so the tabs still line up with Mode.
        tab->setVisible(mode != Enchant || history->isSystemOpen(kEnchantSystem));
    }
}

void EquipmentUp::addActions(Node* middle) {
    // Static because each button keeps a pointer to its row long after this method has returned.
    static constexpr struct Action {
        Mode mode;
        float x;
        const char *caption, *heldCaption;
        SmithyOrder::Kind order;
        void (EquipmentUp::*check)(SmithyOrder);
    } kActions[] = {
        {Strengthen, 220, "2_1", "2_2", SmithyOrder::Strengthen, &EquipmentUp::callBackStreng},
        {Strengthen, 85, "2_2_1", "2_1_1", SmithyOrder::StrengthenTen, &EquipmentUp::callBackStreng},
        {Recast, 220, "2_3", "2_4", SmithyOrder::Recast, &EquipmentUp::callBackRecast},
        {Recast, 85, "2_3_1", "2_4_1", SmithyOrder::RecastTen, &EquipmentUp::callBackRecast},
        {Enchant, 220, "2_7", "2_8", SmithyOrder::Enchant, &EquipmentUp::callBackEnchant},
        {Enchant, 50, "3_7", "3_8", SmithyOrder::UnloadEnchant, &EquipmentUp::callBackUnLoadEnchant},
    };
    // One parent node for each mode lets updateCurModel() show or hide the buttons of a tab
    // together.
    for (Node*& buttons : actions_) buttons = addTo(middle, Node::create());
    for (const Action& action : kActions) {
        const std::string idle = formatText("new_ui/img_text/imgtxt%s.png", action.caption),
                          held = formatText("new_ui/img_text/imgtxt%s.png", action.heldCaption);
        Button* const button = dialogButton(Caption{idle.c_str(), held.c_str(), true}, {action.x, -160},
                                            [this, pressed = &action] {
                                                // The item is looked up at the press, not when the
                                                // button is made, since the choice changes in
                                                // between. Line, effect and stone start at 0 and are
                                                // filled in by the check where it needs them.
                                                if (const auto item = currentItem())
                                                    (this->*pressed->check)({pressed->order, item});
                                            });
        actions_[action.mode]->addChild(button);
        // Remembered apart from the others because updateEquipBox() shows it only for an item that
        // holds a stone.
        if (action.order == SmithyOrder::UnloadEnchant) unload_ = button;
    }
}

void EquipmentUp::callBackModel(Mode mode) {
    // A refused change leaves mode_, the list and the choice as they were.
    if (history->GetAllTreasure(mode).empty()) return refuseWith(LL(kSmithyTabs[mode].whenEmpty));
    updateCurModel(mode, nullptr);
}

// Switches the tab and reloads its list. The given item becomes the choice if it is listed; with
// null or an item that is not there, the first one does.
void EquipmentUp::updateCurModel(Mode mode, const HistoryGoods* item) {
    mode_ = mode;
    tabs_->choose(mode);
    for (const Mode other : {Strengthen, Recast, Enchant}) {
        panels_[other]->setVisible(other == mode);
        actions_[other]->setVisible(other == mode);
    }

    int chosen = 0;
    items_.clear();
    for (const auto& [index, listed] : history->GetAllTreasure(mode)) {
        items_.push_back(listed);
        // Goods id and net id must both match, so another piece of the same kind is not taken for
        // this one. The index found is later used as a position in items_.
        if (item && listed->getGoodsId() == item->getGoodsId() && listed->getNetID() == item->getNetID())
            chosen = index;
    }
    // The pager needs the new length before it can show the page of the choice. If a page held 4
    // boxes, index 6 would be on page 6 / 4 = 1, the second. updateShow() comes last so that this
    // index, not the first of the page, is the choice.
    pager_->setEntries(items_.size(), BoxListLayer::kBoxes);
    pager_->showPage(chosen / BoxListLayer::kBoxes);
    updateShow(chosen);
}

void EquipmentUp::updateShow(int index) {
    constexpr int kSameItem = 9999999;  // from the gold exchange
    // The special value only asks for a redraw; stored as an index it would lie outside the list
    // and lose the choice.
    if (index != kSameItem) current_ = index;
    panel().updateLayer(currentItem());
    updateEquipBox();
    updateTitleBar();
}

void EquipmentUp::updateMoneyShow() {
    panel().updateLayer();
    updateTitleBar();
}

// Covers an empty list and an index outside it. std::ssize is signed, so the comparison with an
// int also holds for negative values.
std::shared_ptr<HistoryGoods> EquipmentUp::currentItem() const {
    return current_ >= 0 && current_ < std::ssize(items_) ? items_[static_cast<size_t>(current_)] : nullptr;
}

std::vector<boxModel> EquipmentUp::getModels() const {
    std::vector<boxModel> records;
    // Cuts the last page short: with 10 items, a first index of 8 and room for 4, the loop stops
    // at 10 and gives two records.
    const int end = std::min(pager_->first() + BoxListLayer::kBoxes, static_cast<int>(items_.size()));
    for (int index = pager_->first(); index < end; ++index) {
        const HistoryGoods& item = *items_[static_cast<size_t>(index)];
        boxModel& record = records.emplace_back(boxModel::Smithy, item, index);
        // An item whose wearer has no row in the table keeps the record's own HeroName.
        if (ActorAttr* const wearer = qmData->dic_hero.row(item.getWearer()))
            record.HeroName = getActorName(*wearer);
        // Clears the stone on the other two tabs, so the boxes carry it only while enchanting.
        if (mode_ != Enchant) record.StoneID = 0;
        record.IsSelected = index == current_;
    }
    return records;
}

void EquipmentUp::updateEquipBox() {
    boxes_->updateAll(getModels());
    const auto item = currentItem();
    // The button sits under the node of the Enchant tab, so on the other tabs it stays hidden
    // whatever is set here.
    unload_->setVisible(item && item->getStoneID() != 0);
}

void EquipmentUp::callBackClose() {
    SevenDaysDaily::getInstance()->refreshAfterTask();
    removeFromParent();
}
