/*
 * Shows the battle map of a stronghold with nine cells around each free point, either to look at
 * its guard or to set it. For viewing, the figures come straight from the server's formation. For
 * editing, a tap takes the selected id from the current strip to GuardPlan, and the figures and
 * strips are then redrawn from the plan. The save button and the end of the countdown both send
 * the plan through saveCityArray(). The plan must exist before the strips, which keep a pointer to
 * it.
 */
#include "ui/citywar/guard/CityArrayLayer.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "data/TextLookup.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "model/wars/CellRect.h"
#include "net/Ask.h"
#include "ui/citywar/CityData.h"
#include "ui/citywar/GuardCountdown.h"
#include "ui/citywar/MapParts.h"
#include "ui/citywar/guard/CityActorTableView.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Figure.h"
#include "ui/kit/FullSize.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/Toast.h"
#include "ui/kit/pages/Tabs.h"

using namespace engine;

static void warnOfGuard(GuardPlan::Refusal refusal) {
    refuseWith(LL(formatText("cityarraywarning%d", refusal).c_str()));
}

void CityArrayLayer::open(int warId, VxLayer* owner, bool viewOnly) {
    // Without a free point there would be no post to show or fill, so no screen opens.
    if (GuardPlan::freePoints(warId).empty()) return;
    const auto show = [=] {
        SceneHandler::getInstance()->addFuncLayer(makeInit<CityArrayLayer>(warId, owner, viewOnly));
    };
    if (viewOnly) return show();
    CityData::getInstance()->initCityArmy(owner, [=](bool known) {
        if (known || CityData::getInstance()->NeedGurad == warId) show();
    });
}

bool CityArrayLayer::init(int warId, EventDelegate* owner, bool viewOnly) {
    if (!VxLayer::init()) return false;
    warId_ = warId;
    owner_ = owner;
    // The plan comes first and the points second, because showPosts() needs both the posts and
    // their figures.
    plan_.emplace(warId);
    addPoints(qmData->warMap.row(warId)->mapNumber, viewOnly);
    viewOnly ? showGuard() : showPosts();
    if (!viewOnly) addEditing();
    addChild(backArrow([this] { close(); }, TouchListener::Cover::Screen));
    return true;
}

void CityArrayLayer::onExit() {
    // Takes back the war id that addCountdown() set for the time this screen is up.
    CityData::getInstance()->RemainWarId = 0;
    VxLayer::onExit();
}

void CityArrayLayer::drag(Vec2 way) {
    moveMapTo(*map_, map_->position() + way);
}

// --- The map

void CityArrayLayer::addPoints(int mapId, bool viewOnly) {
    map_ = addBattleMap(this, mapId);
    for (const auto& [id, point] : qmData->dic_stronghold_xy) {
        if (point.mapId != mapId) continue;
        const Vec2 place = cellOnMap(*map_, point.x + kMapBorder, point.y + kMapBorder);
        // A point with a fixed figure gets no post. GuardPlan::freePoints() picks by the same
        // test, so figures_ and the plan's posts have the same point ids.
        if (point.hid != 0) {
            showAsEnemy(addTo(map_, Figure::create(place)), point.hid);
            continue;
        }
        // No post has been added yet at the first free point, so the map is centred on that one.
        if (figures_.empty()) centreMapOn(*map_, place);
        addPost(id, place, viewOnly);
    }
}

// Looking the point up in figures_ creates its nine empty entries, which the loop then fills
// through the reference.
void CityArrayLayer::addPost(int point, Vec2 place, bool viewOnly) {
    for (int cell = 0; Figure * &figure : figures_[point]) {
        Sprite* const ground =
            addTo(map_, sharedPicture(cell == CityWarData::kCentre ? "ui/langezi.png" : "ui/lvgezi.png"));
        const auto [width, height] = ground->contentSize();
        // Cells run row by row from the top left, and y grows upwards. Cell 0 gets column -1 and
        // row 1, cell 4 is the middle, and cell 5 gets column 1 and row 0, just right of it.
        const int column = cell % 3 - 1, row = 1 - cell / 3;
        ground->setPosition(place +
                            Vec2{width * static_cast<float>(column), height * static_cast<float>(row)});
        figure = addTo(ground, Figure::create(middleOf(*ground)));
        // For viewing, the cells take no taps; tapCell() needs the tabs and strips, which exist
        // only when editing.
        if (!viewOnly) onTap(ground, [this, point, cell] { tapCell(point, cell); }, {5, 5});
        ++cell;
    }
}

/// A hero id in the centre, and soldiers' jobs around it.
static void showInCell(Figure* figure, size_t cell, int who) {
    // Cells beside the centre take a job, not an army id. A hero who can't be found leaves the
    // centre without a figure.
    if (cell != CityWarData::kCentre)
        showSoldier(figure, who);
    else if (const HistoryActor* const hero = heroWithId(who))
        figure->show(*hero);
}

/// As the server has it, which names soldiers by their jobs.
void CityArrayLayer::showGuard() {
    // Reads the formation and not the plan, so soldiers whose job matches no army in the shop are
    // shown too. A negative cell number turns into a huge size_t and fails the size check.
    for (auto& [point, figures] : figures_)
        for (const auto& [number, who] : valueAt(CityData::getInstance()->CurWarData.formation, point))
            if (const auto cell = static_cast<size_t>(number); cell < figures.size() && who > 0)
                showInCell(figures[cell], cell, who);
}

void CityArrayLayer::showPosts() {
    for (const auto& [point, post] : plan_->posts())
        for (size_t cell = 0; cell < post.size(); ++cell) {
            Figure* const figure = figures_[point][cell];
            // Cleared before the emptiness check, so that a cell which has just lost its hero or
            // soldiers loses the figure as well.
            figure->clear();
            if (post[cell] < 1) continue;
            // The plan keeps army ids, while showInCell() wants jobs, hence the lookup for cells
            // other than the centre.
            const bool isGeneral = cell == CityWarData::kCentre;
            showInCell(figure, cell,
                       isGeneral ? post[cell] : CityData::getInstance()->armyShop.at(post[cell]).JobId);
        }
}

// --- Editing

void CityArrayLayer::addEditing() {
    // The values of Kind serve as index into strips_ and as tab number, so the tabs below must be
    // added in the same order, heroes first.
    for (const auto kind : {CityActorTableView::Heroes, CityActorTableView::Armies})
        strips_[kind] = addTo(this, CityActorTableView::create(kind, *plan_));
    tabs_ = addTo(this, Tabs::create([this](int tab) {
                      for (int kind = 0; CityActorTableView* const strip : strips_)
                          strip->setVisible(kind++ == tab);
                  }));
    const float x = screenMiddle().x;
    const char *const idle = "img_ui/city/cz_ban1_1.png", *const chosen = "img_ui/city/cz_ban1_2.png";
    tabs_->add(idle, chosen, {x + 200, 102}, "img_ui/city/cz_txt1_1.png", "img_ui/city/cz_txt1_2.png");
    tabs_->add(idle, chosen, {x + 278, 102}, "img_ui/city/cz_txt1_3.png", "img_ui/city/cz_txt1_4.png");
    tabs_->choose(CityActorTableView::Heroes);
    // On a narrow screen it stands above the soldiers' info bar, not beside it.
    const Vec2 save = x < 344 ? Vec2{34, 146} : Vec2{x - 310, 130};
    addChild(pictureButton("img_ui/city/map_icon97.png", save, [this] { saveCityArray(); }));
    addCountdown();
}

void CityArrayLayer::addCountdown() {
    Node* const bar = addTo(this, sharedPicture("img_ui/city/war_sz_bg1.png",
                                                {screenMiddle().x, fullSize().height - 5}, Anchors::Top));
    // The caption ends at the joint and the time starts 5 to its right, so a time of changing
    // width doesn't move the caption.
    const Vec2 joint = middleOf(*bar) + Vec2{10, 0};
    bar->addChild(textAt(joint, LL("remaintime"),
                         {.size = 16, .color = kYellow, .anchor = Anchors::Right, .outline = Colors::Black}));
    Label* const time = addTo(
        bar, textAt(joint + Vec2{5, 0}, "",
                    {.size = 16, .color = Colors::Green, .anchor = Anchors::Left, .outline = Colors::Black}));
    CityData& cities = *CityData::getInstance();
    cities.RemainWarId = warId_;
    runGuardCountdown(this, {.deadline = &cities.RemainTime,
                             .label = time,
                             .notice = "savecityarraytimeout",
                             .save =
                                 [this] {
                                     // Must be set before the save: the reply checks it and would
                                     // otherwise run callBackConfirm() in addition to the notice.
                                     timeIsUp_ = true;
                                     saveCityArray();
                                 },
                             .confirmed = [this] { callBackConfirm(); }});
}

void CityArrayLayer::tapCell(int point, int cell) {
    CityActorTableView& strip = *strips_[static_cast<size_t>(tabs_->current())];
    const int id = strip.getSelectId();
    // An empty strip has nothing to place.
    if (id == 0) return;
    const GuardPlan::Refusal refusal = tabs_->current() == CityActorTableView::Heroes
                                           ? plan_->placeHero(point, cell, id)
                                           : plan_->placeArmy(point, cell, id);
    // A refused move leaves the plan as it was, so nothing needs redrawing.
    if (refusal != GuardPlan::Refusal::None) {
        playSound(Button::kClick);
        return warnOfGuard(refusal);
    }
    // The plan has already changed here: a cell that is now 0 was emptied by this tap, and any
    // other value was put in.
    playSound(plan_->posts().at(point)[static_cast<size_t>(cell)] == 0 ? kTakeOffSound : kPutOnSound);
    // All posts are drawn again, since moving a hero can also change the post he came from.
    showPosts();
    strip.updateElemList();
    // The soldiers' counts can change after a hero's move too, because a post that loses its hero
    // gives up its soldiers.
    strips_[CityActorTableView::Armies]->updateDisplay();
}

// --- Leaving

void CityArrayLayer::saveCityArray() {
    // At least one hero must stand. An empty guard isn't sent, even when the countdown asks for
    // the save.
    if (plan_->generals().empty()) return warnOfGuard(GuardPlan::Refusal::Empty);
    Ask(this, "putFormation",
        SignedRequest().add("warID", warId_).addJson("formation", plan_->getGuardData()).addToken())
        .spends()
        .thenAny([this, sent = *plan_](const Json::Value&) {
            // The reply works on a copy of the plan taken when it was sent, so taps made while
            // waiting aren't booked. Booking comes before the check, because it is due even if the
            // screen has gone.
            sent.book();
            if (!isRunning() || timeIsUp_) return;
            tellNews(LL("savedefsucceed"));
            callBackConfirm();
        });
}

void CityArrayLayer::callBackConfirm() {
    // The owner is told before the layer leaves its parent, as nothing of the layer should be
    // needed after that.
    owner_->updateState();
    removeFromParent();
}

// Reached by the back arrow and not after a save, so a new guard counts here as still unset.
void CityArrayLayer::close() {
    // The map can't be used while a stronghold waits for its guard.
    EventDelegate* const owner = owner_;
    if (plan_->isNew() && owner == CityData::getInstance()->CurLayCountry) owner_->ChildCloseLayer(0);
    removeFromParent();
}
