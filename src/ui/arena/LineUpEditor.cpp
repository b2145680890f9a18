/*
 * Builds the line-up screen and keeps it in step with the draft. Buttons change the draft
 * directly, while the hero list and the position tiles report through updateShow; either way
 * showDraft follows and redraws everything that depends on it. Derived editors call build once and
 * supply finish for the last button. The static enterBattle turns a finished line-up into the list
 * of own fighters and starts the battle.
 */
#include "ui/arena/LineUpEditor.h"

#include <algorithm>

#include "base/Format.h"
#include "data/ChessData.h"
#include "model/DoneAbove.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "net/ThinkingAnalyTool.h"
#include "ui/arena/ArraySprite.h"
#include "ui/arena/LineUpReport.h"
#include "ui/arena/PVPActorTableView.h"
#include "ui/kit/overlays/Overlays.h"

using namespace engine;

namespace {

/// The middle of a formation's cell, from the map's upper left corner.
Vec2 formationSpot(int x, int y) {
    // The field's origin is the upper left corner and y grows upwards, hence the minus: cell 3, 2
    // lies at 239, -216.
    return {static_cast<float>(48 * x + 95), -static_cast<float>(48 * y + 120)};
}

// A position without traits yields the id -1, and an id without a row yields an empty name.
std::string firstTraitName(const PVPArray& formation, int position) {
    const Seid* const trait = qmData->dic_seid.row(valueAt(valueAt(formation.seidGroups, position), 0, -1));
    return trait ? trait->name : "";
}

// Captions come in pairs, the held one right after the normal one: caption 3 uses picture 4 while
// pressed.
Button* editorButton(int plate, int caption, Vec2 position, Pressed pressed) {
    constexpr const char* kCaptions = "new_ui/img_text/pvp_txt1_%d.png";
    return plateButton(plate, position, std::move(pressed),
                       {.caption = formatText(kCaptions, caption),
                        .heldCaption = formatText(kCaptions, caption + 1),
                        .grey = true});
}

}  // namespace

// The order matters: showDraft at the end uses the formation's name, the hero list, the tiles and
// the buttons, so all of them must exist by then. Later children also lie over earlier ones.
void LineUpEditor::build(const Look& look, const std::vector<int>& heroes, const std::set<int>& busy) {
    look_ = look;
    removeLoading();
    const Vec2 middle = screenMiddle();
    addField();
    Sprite* const plate = addTo(this, sharedPicture("new_ui/pvp/px_bg4.png", middle + Vec2{-195, 184}));
    formationName_ = addTo(plate, textAt(middleOf(*plate), "", {.color = kYellow, .outline = Colors::Black}));
    addChild(sharedPicture("new_ui/pvp/pvp_bg6.png", middle + Vec2{160, 0}));
    heroList_ = addTo(this, PVPActorTableView::create(heroes, draft_.heroes(), busy, this));
    addButtons();
    showDraft();
}

void LineUpEditor::addField() {
    constexpr Size kUsualMap{1008, 720};
    addShade(this, 255);
    const Sprite* const map =
        addTo(this, dataPicture(formatText("img/HM/%d.jpg", look_.mapId), screenMiddle()));
    // A map picture without a width falls back to the usual size, so the field's corner still
    // lands in a sensible place.
    const Size size = map->contentSize().width > 0 ? map->contentSize() : kUsualMap;
    addShade(this, look_.mapShade);
    field_ = addTo(this, Node::create());
    field_->setPosition(screenMiddle() + Vec2{-size.width / 2, size.height / 2});
    // Marks the 28 cells of columns 3 to 6 and rows 2 to 8. The tiles are added afterwards so that
    // they lie over these plates.
    for (int x = 3; x <= 6; ++x)
        for (int y = 2; y <= 8; ++y)
            field_->addChild(sharedPicture("new_ui/pvp/px_bg3.png", formationSpot(x, y)));
    for (ArraySprite*& tile : tiles_) tile = addTo(field_, ArraySprite::create(this));
}

void LineUpEditor::addButtons() {
    constexpr int kOrderCaption = 1, kSaveCaption = 3, kSavePlate = 1;
    const Vec2 middle = screenMiddle();
    // Makes a button's action from a draft method and its arguments. They are captured by value
    // because the action runs long after addButtons has returned, and each change is followed by a
    // redraw.
    const auto editing = [this](auto change, auto... arguments) {
        return [=, this] {
            (draft_.*change)(arguments...);
            showDraft();
        };
    };
    constexpr const char* kArrow = "new_ui/img_global/switch1.png";
    Button* const last =
        addTo(this, pictureButton(kArrow, middle + Vec2{-330, 0}, editing(&LineUpDraft::turnFormation, -1)));
    // On a narrow screen the field makes room for it.
    if (const float least = last->item().contentSize().width / 2; last->position().x < least) {
        last->setPositionX(least);
        field_->setPositionX(field_->position().x + 8);
    }
    addChild(pictureButton(kArrow, middle + Vec2{-60, 0}, editing(&LineUpDraft::turnFormation, 1),
                           {.mirrored = true}));

    const bool attacks = look_.attacks;
    order_ =
        addTo(this, editorButton(look_.orderPlate, kOrderCaption, middle + Vec2{-31, attacks ? -52.f : -92.f},
                                 editing(&LineUpDraft::beginOrdering)));
    confirm_ = addTo(this, pictureButton("new_ui/battle/battle_confirm.png", middle + Vec2{-59, 54},
                                         editing(&LineUpDraft::confirmOrder), {.grey = true}));
    cancel_ = addTo(this, pictureButton("new_ui/battle/battle_down.png", middle + Vec2{-3, 54},
                                        editing(&LineUpDraft::cancelOrder)));
    if (attacks)
        finish_ = pictureButton("new_ui/zmzy/zmzy_ban1.png", middle + Vec2{-31, -136}, [this] { finish(); },
                                {.grey = true});
    else
        finish_ = editorButton(kSavePlate, kSaveCaption, middle + Vec2{-31, -148}, [this] { finish(); });
    addChild(finish_);
    addChild(backArrow([this] { removeFromParent(); }, TouchListener::Cover::Screen));
}

// The list reports a hero's index from 0, while hero ids start at 1, hence the addition. A picked
// position is passed on as it is.
void LineUpEditor::updateShow(int index, int report) {
    if (report == LineUpReport::PutOn) draft_.putOn(index + 1);
    if (report == LineUpReport::TakeOff) draft_.takeOff(index + 1);
    if (report == LineUpReport::Picked) draft_.pick(index);
    showDraft();
}

// The one place that derives the state of the controls from the draft. Call it after each change,
// or buttons stay enabled for steps that the draft no longer allows.
void LineUpEditor::showDraft() {
    showFormation();
    heroList_->setIsOrder(draft_.isOrdering());
    order_->setEnabled(draft_.canOrder());
    for (Button* const button : {confirm_, cancel_}) button->setVisible(draft_.isOrdering());
    confirm_->setEnabled(draft_.canConfirmOrder());
    finish_->setEnabled(draft_.isReady());
}

void LineUpEditor::showFormation() {
    const PVPArray* const formation = qmData->net_group.row(draft_.formation());
    formationName_->setText(formation ? formatText(look_.formationFormat, formation->name) : "");
    for (int position = 0; position < LineUpDraft::kPositions; ++position) {
        ArraySprite& tile = *tiles_[static_cast<size_t>(position)];
        const PVPPoint* const point =
            formation ? qmData->net_group_xy.row(valueAt(formation->combine, position, -1)) : nullptr;
        // A position that the formation doesn't place on the map is hidden. If the formation has
        // no row, this hides all six.
        tile.setVisible(point);
        if (!point) continue;
        tile.setPosition(formationSpot(point->x, point->y));
        tile.updateSprite({position, draft_.orderAt(position), draft_.heroAt(position)},
                          firstTraitName(*formation, position));
    }
}

void LineUpEditor::enterBattle(int battleMode, int warId, const PVPArrayInfo& attack) {
    history->BattleMode = battleMode;
    history->battleWarId = warId;
    history->battleSubStage = 0;
    // The map sorts the heroes by their order, whatever their positions. Items for which no hero
    // is found are left out, so empty positions add no fighter.
    std::map<int, HistoryActor*> byOrder;
    for (const auto& [position, item] : attack.items)
        if (HistoryActor* const hero = heroWithId(item.ActorID)) byOrder[item.OrderID] = hero;
    history->ownList.clear();
    for (const auto& [order, hero] : byOrder) history->ownList.push_back(hero);
    // Comes after the mode, the war and the list of fighters have been set.
    history->prepareBattle(false);
    ThinkingAnalyTool::getInstance()->clearThinkingAnaly();
    ::enterBattle();
}
