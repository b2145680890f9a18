/*
 * Builds the sideways strip from which a hero or a kind of soldier is picked for a guard. create()
 * collects the ids, builds a list over them, then orders and draws them; the list asks for tiles
 * by index, and ids_ turns that index into a hero or army. A tap moves the selection, which the
 * owner reads through getSelectId(). The strip reads the plan and doesn't change it, so whoever
 * changes the plan must call updateElemList() or updateDisplay() afterwards.
 */
#include "ui/citywar/guard/CityActorTableView.h"

#include <algorithm>
#include <cmath>

#include "app/Sound.h"
#include "app/nodes/GreyNode.h"
#include "base/Format.h"
#include "data/TextLookup.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "model/state/History.h"
#include "model/unit/HeroTypes.h"
#include "ui/citywar/CityData.h"
#include "ui/citywar/MapParts.h"
#include "ui/citywar/guard/GuardPlan.h"
#include "ui/heroes/HeroFacts.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Figure.h"
#include "ui/kit/HeroTile.h"
#include "ui/kit/Toast.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

namespace {

constexpr Vec2 kGuardTileMiddle{53, 53};

// An army that isn't open is still shown, but greyed and with a grey name.
void addArmyTile(Node& tile, const CityArmyInfo& army) {
    Node* const ground = addTo(&tile, sharedPicture("new_ui/hero/herobox_bg1.png", kGuardTileMiddle));
    const Vec2 middle = middleOf(*ground);
    ground->addChild(sharedPicture("new_ui/hero/herobox_q1.png", middle));
    showSoldier(addTo(ground, Figure::create({middle.x, HeroTile::kFigureY})), army.JobId);
    addTo(ground, sharedPicture(jobPicture(army.ImgId), {4, 2 * middle.y - 5}, Anchors::TopLeft))
        ->setScale(0.65f);
    if (army.IsOpen == 0) addSpriteGrayAndChild(ground, -1);
    ground->addChild(textAt(
        {middle.x, 21}, army.ArmyName,
        {.size = 16, .color = army.IsOpen != 0 ? Colors::White : Colors::Grey, .outline = Colors::Black}));
}

}  // namespace

void addGuardHeroTile(Node& tile, int heroId, bool placed) {
    // Hero ids count from 1 and the array from 0, so id 1 is heroes[0] and id 0 must not get here.
    HistoryActor& hero = history->heroes[heroId - 1];
    addTo(&tile, HeroTile::create(kGuardTileMiddle))
        ->showPair(hero, hero.heroType == HeroTypes::Main ? hero.getPartnerActor() : nullptr);
    // The badge tells two cases apart: war_cz1 for a hero in the dispatch force, war_cz2 for one
    // who is placed but not in it.
    if (placed)
        tile.addChild(sharedPicture(formatText("new_ui/battle/war_cz%d.png",
                                               CityData::getInstance()->isDispatchForce(heroId) ? 1 : 2),
                                    kGuardTileMiddle));
}

CityActorTableView* CityActorTableView::create(Kind kind, const GuardPlan& plan) {
    CityActorTableView* const strip = make<CityActorTableView>();
    strip->kind_ = kind;
    strip->plan_ = &plan;
    // The order matters: the ids depend on kind_, the list takes its length from the ids, and
    // updateElemList() refreshes that list.
    strip->initMapData();
    strip->initControl();
    strip->updateElemList();
    return strip;
}

void CityActorTableView::initMapData() {
    const CityData& cities = *CityData::getInstance();
    if (kind_ == Armies) {
        for (const auto& [id, army] : cities.armyShop) ids_.push_back(id);
    } else {
        // The army holds indexes from 0 while the strip keeps ids from 1, so entry 4 becomes id 5.
        // A hero is offered when both his own check and that of the cities allow it.
        for (const int hero : history->army)
            if (history->heroes[hero].isDispatchEnable() && cities.isDispatchEnable(hero + 1))
                ids_.push_back(hero + 1);
    }
    // Chosen before the heroes are sorted, so the selected tile need not be the first one on the
    // strip.
    if (!ids_.empty()) selected_ = ids_.front();
}

void CityActorTableView::initControl() {
    Node* const ground =
        addTo(this, sharedPicture("new_ui/pvp/cz_bg1.png", {screenMiddle().x, 0}, Anchors::Bottom));
    constexpr float kScale = 0.75f, kTile = 106, kArrow = 30;
    // The list is scaled, so the room between the arrows is measured in its unscaled units. With
    // the screen's middle at 480 it is 2 * 450 / 0.75 = 1200, enough for 11 tiles, and the cap
    // makes it 8, or 848 wide; at 240 it is 560, which gives 5 whole tiles.
    const float room = 2 * (screenMiddle().x - kArrow) / kScale;
    const float width = kTile * std::min(std::floor(room / kTile), 8.f);
    const Vec2 corner = middleOf(*ground) - Vec2{kScale * width / 2, 45};
    // The tile count is fixed here, but ids_ is read whenever a tile is filled. Reordering ids_
    // and refreshing is therefore enough, as long as its size stays the same.
    list_ = addTo(ground,
                  ListView::create(
                      {.view = {corner.x, corner.y, width, kTile}, .tile = {kTile, kTile}, .sideways = true},
                      static_cast<int>(ids_.size()),
                      [this](Node& tile, int index) { fillTile(tile, ids_[static_cast<size_t>(index)]); }));
    list_->setScale(kScale);
    list_->addArrows();
    list_->onTap = [this](int index) { select(ids_[static_cast<size_t>(index)]); };
    // The bar exists only when an army is selected, and updateDisplay() relies on that when it
    // looks selected_ up in the shop.
    if (kind_ == Armies && !ids_.empty())
        infoBar_ = addTo(ground, sharedPicture("img_ui/city/jd_bg3.png", {70, ground->contentSize().height},
                                               Anchors::BottomLeft));
}

void CityActorTableView::fillTile(Node& tile, int id) const {
    if (kind_ == Heroes)
        addGuardHeroTile(tile, id, std::ranges::count(plan_->generals(), id) > 0);
    else
        addArmyTile(tile, CityData::getInstance()->armyShop.at(id));
    // The scale of 4/3 cancels the list's 0.75, so the frame appears at its picture's own size.
    if (id == selected_)
        addTo(&tile, sharedPicture("new_ui/img_global/select_box1.png", kGuardTileMiddle))->setScale(4.f / 3);
}

void CityActorTableView::select(int id) {
    playSound(Button::kClick);
    // A closed army is refused before selected_ changes, so the former choice stays.
    if (kind_ == Armies && CityData::getInstance()->armyShop.at(id).IsOpen == 0)
        return refuseWith(LL("gbzzjjcmkq"));
    selected_ = id;
    updateDisplay();
}

void CityActorTableView::updateElemList() {
    if (kind_ == Heroes) {
        sortAfterFirst(ids_);
        const std::vector<int> generals = plan_->generals();
        // The partition is stable, so both groups keep the order of the sort: 5, 2, 9 with only 9
        // placed becomes 9, 5, 2.
        std::stable_partition(ids_.begin(), ids_.end(),
                              [&generals](int id) { return std::ranges::count(generals, id) > 0; });
    }
    updateDisplay();
}

void CityActorTableView::updateDisplay() {
    list_->refresh();
    if (!infoBar_) return;
    const std::string use =
        formatText("  %s%s%d/%d    ", CityData::getInstance()->armyShop.at(selected_).ArmyName, LL("maohao"),
                   plan_->used(selected_), plan_->limit(selected_));
    // The line of text is built anew on each update, so the former one has to go first.
    infoBar_->removeAllChildren();
    infoBar_->addChild(textRun(middleOf(*infoBar_),
                               {{LL("maxandused"), kYellow},
                                {use},
                                {LL("cityarmystore"), kYellow},
                                {formatText(" %d", plan_->stockLeft(selected_))}},
                               {.size = 14, .outline = Colors::Black}));
}
