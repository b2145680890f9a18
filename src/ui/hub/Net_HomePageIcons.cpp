// The icons along the edges of the city.
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "engine/scene/Action.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "ui/activities/DailySignLayer.h"
#include "ui/activities/centre/ActivityLayer.h"
#include "ui/activities/data/BeneLimitDaily.h"
#include "ui/activities/data/SevenDaysDaily.h"
#include "ui/activities/data/VxActivity.h"
#include "ui/activities/wars/ActSceneLayer.h"
#include "ui/draws/PrizeDrawLayer.h"
#include "ui/heroes/ArmorListLayer.h"
#include "ui/hub/GuideLayer.h"
#include "ui/hub/HubRequests.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/items/BackpackLayer.h"
#include "ui/items/crafting/MergeLayer.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/RedDot.h"
#include "ui/kit/Toast.h"
#include "ui/payments/benefits/BenefitLayer.h"
#include "ui/scenarios/race/ScoreRaceLayer.h"

using namespace engine;

namespace {

constexpr float kIconGap = 8, kFoldedAway = 100, kWarIconStep = 60;
constexpr float kSlideSeconds = 0.1f;
// Both the tick of each second and the wait after the countdown's end run under this name, so one
// unschedule() serves either.
constexpr const char* kPackTimer = "LimitRemainTime";

// --- What the icons do

void tapActivities() {
    VxActivity::getInstance()->m_mActivity.empty() ? refuseWith(LL("activitylistisnull"))
                                                   : ActivityLayer::open();
}

void tapBenefits() {
    VxActivity::getInstance()->m_mBenefit.empty() ? refuseWith(LL("activitylistisnull"))
                                                  : BenefitLayer::open(BenefitTypes::Packs);
}

// The icon table holds plain functions without arguments. With the request as a template argument,
// each request gets such a function.
template <HubRequest request>
void tapToAsk() {
    HubRequests::getInstance()->onHttpRequest(request);
}

// Does nothing for an id without a row, or for a war of neither type.
void tapActivityWar(int warId) {
    enum { kActivityWar = 1, kScoreRace };
    const ActSceneInfo* const war = qmData->actSceneMap.row(warId);
    if (war && war->type == kActivityWar) ActSceneLayer::open(warId);
    if (war && war->type == kScoreRace) ScoreRaceLayer::open(warId);
}

// --- Where they stand

/// What the place of an icon's middle may depend on.
struct IconRoom {
    // `own` is the size of the icon that is being placed, not of its neighbour.
    Size screen, own;
    // Refers to the hub's own map, so it holds just the icons that were added before this one.
    // of() throws for an icon that isn't in it yet.
    const std::map<HubIcon, Button*>& earlier;

    Rect of(HubIcon icon) const {
        const Button& button = *earlier.at(icon);
        // The item's box is relative to its button. Carried into the button's parent, it has the
        // coordinates in which the new icon is placed.
        return button.toParent().apply(button.item().boundingBox());
    }
    // Turns an upper edge into a middle: an icon 80 high that hangs from 600 has its middle at
    // 560.
    Vec2 hangingFrom(float x, float top) const { return {x, top - own.height / 2}; }
};

// Half the height is taken off twice, here and in hangingFrom(). On a screen 640 high, an icon 80
// high hangs from 618 and has its middle at 578.
Vec2 topRightCorner(const IconRoom& room) {
    return room.hangingFrom(room.screen.width - room.own.width / 2 - kIconGap,
                            room.screen.height - room.own.height / 2 + 18);
}
Vec2 belowActivities(const IconRoom& room) {
    const Rect above = room.of(HubIcon::Activities);
    return room.hangingFrom(above.center().x, above.top() - 56);
}
// Steps left by the neighbour's width, so the gap is exact for icons of equal width. From a
// neighbour 60 wide with its middle at 900, the new middle is 832. The upper edges are level.
template <HubIcon neighbour>
Vec2 hangingLeftOf(const IconRoom& room) {
    const Rect right = room.of(neighbour);
    return room.hangingFrom(right.center().x - right.width - kIconGap, right.top());
}
Vec2 bottomRightCorner(const IconRoom& room) {
    return {room.screen.width - room.own.width / 2 - kIconGap, room.own.height / 2 + 5};
}
// Waits 100 below the toggle's height. With the toggle's middle at 40 the icon's is at -60, and
// kSlidesUp brings it to 40, level with the toggle.
template <HubIcon neighbour>
Vec2 foldedLeftOf(const IconRoom& room) {
    return {room.of(neighbour).center().x - room.own.width - kIconGap,
            room.of(HubIcon::Toggle).center().y - kFoldedAway};
}
// Waits 100 to the right of its final place. With the toggle at (920, 40) and a bag icon 70 high
// it starts at (1020, 118), and kSlidesIn brings it to (920, 118).
Vec2 foldedAboveToggle(const IconRoom& room) {
    return room.of(HubIcon::Toggle).center() + Vec2{kFoldedAway, room.of(HubIcon::Bag).height + kIconGap};
}
// The depth is measured from the screen's top edge to the icon's middle. The table uses 92, 149
// and 206, which are 57 apart.
template <int depth>
Vec2 atLeftEdge(const IconRoom& room) {
    return {room.own.width / 2 + 5, room.screen.height - depth};
}
Vec2 bottomLeftCorner(const IconRoom& room) {
    return {room.own.width / 2 + 5, room.own.height / 2 + 4};
}

struct HubIconKind {
    HubIcon id;
    const char* picture;
    Vec2 (*place)(const IconRoom&);
    // Null for the toggle, whose action needs the hub and is therefore set in addIcons().
    void (*tapped)();
    Vec2 unfolds = {};  // its move when the menu opens
};
// These undo the offsets of foldedLeftOf() and foldedAboveToggle(), so all three must use the same
// distance.
constexpr Vec2 kSlidesUp{0, kFoldedAway}, kSlidesIn{-kFoldedAway, 0};

// The order of the rows matters, since addIcons() places them one by one. A row must come after
// each icon that its place refers to: Crafting, for example, needs both Toggle and Bag before it.
constexpr HubIconKind kHubIcons[] = {
    {HubIcon::Activities, "new_ui/icon_ui/icon20_1.png", topRightCorner, tapActivities},
    {HubIcon::LimitedPacks, "new_ui/icon_ui/icon20_4.png", belowActivities,
     [] { BeneLimitDaily::getInstance()->init(true); }},
    {HubIcon::Benefits, "new_ui/icon_ui/icon20_3.png", hangingLeftOf<HubIcon::Activities>, tapBenefits},

    {HubIcon::Toggle, "new_ui/main/tb_icon2.png", bottomRightCorner, nullptr},
    {HubIcon::Roster, "new_ui/icon_ui/icon1_1.png", foldedLeftOf<HubIcon::Toggle>, ArmorListLayer::open,
     kSlidesUp},
    {HubIcon::Bag, "new_ui/icon_ui/icon1_2.png", foldedLeftOf<HubIcon::Roster>, BackpackLayer::open,
     kSlidesUp},
    {HubIcon::Smithy, "new_ui/icon_ui/icon1_3.png", foldedLeftOf<HubIcon::Bag>, [] { enterSmithy(); },
     kSlidesUp},
    {HubIcon::Clan, "new_ui/icon_ui/icon1_4.png", foldedLeftOf<HubIcon::Smithy>, [] { enterClan(); },
     kSlidesUp},
    {HubIcon::Handbook, "new_ui/icon_ui/icon1_5.png", foldedLeftOf<HubIcon::Clan>,
     tapToAsk<HubRequest::Handbook>, kSlidesUp},
    {HubIcon::Crafting, "new_ui/icon_ui/icon1_10.png", foldedAboveToggle,
     [] { MergeLayer::open(CraftKind::Ordinary); }, kSlidesIn},

    {HubIcon::SignIn, "new_ui/icon_ui/icon20_2.png", atLeftEdge<92>, DailySignLayer::open},
    {HubIcon::SevenDays, "img_ui/tower/7r.png", atLeftEdge<149>,
     [] { SevenDaysDaily::getInstance()->initOnHttp(); }},
    {HubIcon::FirstRecharge, "new_ui/icon_ui/icon21.png", atLeftEdge<206>, tapToAsk<HubRequest::FirstPacks>},
    {HubIcon::Season, "img_ui/season/season_icon1.png", bottomLeftCorner, tapToAsk<HubRequest::Seasons>},
};

}  // namespace

void Net_HomePage::addIcons() {
    menu_ = addTo(this, Node::create());
    for (const HubIconKind& kind : kHubIcons) {
        Button* const button = addTo(menu_, pictureButton(kind.picture, {}, kind.tapped));
        // The place depends on the size of the icon's picture, so the button is created first and
        // moved afterwards.
        button->setPosition(kind.place({contentSize(), button->item().contentSize(), icons_}));
        icons_[kind.id] = button;
    }
    // updateActState() uses these three dots without a check, so they must exist before
    // showSevenDays() is called below.
    for (const HubIcon marked : {HubIcon::Activities, HubIcon::Benefits, HubIcon::SevenDays}) {
        MenuItem& item = icon(marked).item();
        iconDots_[marked] = addTo(&item, redDot({item.content().right() - 2, item.content().top() - 8}));
    }

    MenuItem& toggle = icon(HubIcon::Toggle).item();
    toggle.setPressed(sharedPicture("new_ui/main/tb_icon1.png", middleOf(toggle)));
    icon(HubIcon::Toggle).setPressed([this] {
        updateMenu(!unfolded_);
        // It marks the place of an icon that is on its way there.
        scheduleOnce(
            "updateGuide", [](float) { updateGuide(); }, kSlideSeconds);
    });

    MenuItem& packs = icon(HubIcon::LimitedPacks).item();
    // Stays empty until nextItem() starts the countdown.
    packCountdown_ = addTo(&packs, textAt(middleOf(packs) - Vec2{0, 30}, "",
                                          {.size = 12, .color = Colors::Red, .outline = Colors::White}));
    icon(HubIcon::Season).setVisible(history->playerInfo->bIsOpenSeasonEnter);
    updateRemind();
    showSevenDays();
    showFirstRecharge(HubRequests::offersFirstPacks());
}

void Net_HomePage::updateMenu(bool unfold) {
    // Moves are relative, so unfolding twice would push the icons 100 too far. A call that changes
    // nothing ends here, which also lets onTouchMoved() ask for folding on every move.
    if (std::exchange(unfolded_, unfold) == unfold) return;
    icon(HubIcon::Toggle).item().setSelected(unfold);
    for (const HubIconKind& kind : kHubIcons)
        if (kind.unfolds != Vec2{})
            icon(kind.id).runAction(moveBy(kSlideSeconds, kind.unfolds * (unfold ? 1 : -1)));
}

void Net_HomePage::updateActState() {
    const VxActivity& store = *VxActivity::getInstance();
    iconDots_[HubIcon::Activities]->setVisible(!store.m_mNewActivity.empty());
    iconDots_[HubIcon::Benefits]->setVisible(!store.m_mNewBenefit.empty());
    iconDots_[HubIcon::SevenDays]->setVisible(SevenDaysDaily::getInstance()->getbISRedDotShow());
}

void Net_HomePage::showSevenDays() {
    // The icon may be hidden, but its dot is brought up to date in either case.
    icon(HubIcon::SevenDays).setVisible(SevenDaysDaily::getInstance()->getBtnShow() == 1);
    updateActState();
}

void Net_HomePage::showFirstRecharge(bool shown) {
    icon(HubIcon::FirstRecharge).setVisible(shown);
}

// --- Limited packs

void Net_HomePage::updateRemind() {
    const bool packsShown = BeneLimitDaily::getInstance()->isLimitOpen();
    icon(HubIcon::LimitedPacks).setVisible(packsShown);
    // The war icons close up when the packs' icon is hidden. On a screen 640 high they start at
    // 480 with it and at 537 without it, each 60 below the last.
    Vec2 place{std::floor(contentSize().width) - 35,
               std::floor(contentSize().height) - (packsShown ? 160 : 103)};
    for (Button* const war : warIcons_) {
        war->setPosition(place);
        place.y -= kWarIconStep;
    }
}

void Net_HomePage::nextItem() {
    // The timer has to be set before the first step: if no time remains, updateRetime() sets its
    // own wait under the same name, which must be the one that stays.
    schedule(
        kPackTimer, [this](float) { updateRetime(); }, 1, Clock::Real);
    updateRetime();
}

void Net_HomePage::updateRetime() {
    BeneLimitDaily& packs = *BeneLimitDaily::getInstance();
    packs.updateRetime();
    packCountdown_->setText(packs.getTimeString());
    if (packs.getRemainTime() > 0) return;
    // The first step took a second off at once, and the server may have left out a part of one.
    constexpr float kSecondsUntilGone = 2;
    // Takes the place of the tick of each second. It repeats every two seconds until the hub is in
    // front, and then ends itself and asks for the packs once.
    schedule(
        kPackTimer,
        [this, &packs](float) {
            if (!isInFront()) return;
            unschedule(kPackTimer);
            packs.init(false);
        },
        kSecondsUntilGone, Clock::Real);
}

// --- Icons that replies bring

void Net_HomePage::addActSceneMenu() {
    // The list is emptied first, so it never holds a button that has been removed.
    for (Button* const old : std::exchange(warIcons_, {})) old->removeFromParent();
    // The upper edge of the first icon. On a screen 640 high it is 515 below a visible packs icon,
    // else 572.
    float top = std::floor(contentSize().height) - (icon(HubIcon::LimitedPacks).isVisible() ? 125 : 68);
    for (const auto& [warId, scene] : qmData->actSceneMap) {
        const NetWarInfo* const war = qmData->warMap.row(warId);
        // A war that is closed or has no NetWarInfo is passed over before `top` is lowered, so it
        // leaves no gap in the column.
        if (!scene.open || !war) continue;
        Button* const button = addTo(menu_, pictureButton(formatText("img_ui/heroz/icon_fbs%d.png", war->img),
                                                          {}, [id = warId] { tapActivityWar(id); }));
        // (width - 8, top) is the icon's upper right corner; taking off half its size gives the
        // position of its middle.
        button->setPosition(Vec2{std::floor(contentSize().width) - kIconGap, top} - middleOf(button->item()));
        warIcons_.push_back(button);
        top -= kWarIconStep;
    }
}

void Net_HomePage::addPrizeDrawMenu() {
    // Clears the pointer along with the button, since the method may return below without making a
    // new one.
    if (drawIcon_) std::exchange(drawIcon_, nullptr)->removeFromParent();
    if (!history->actPrizeFlag) return;
    drawIcon_ =
        addTo(menu_, pictureButton("new_ui/img_global/xydb_icon.png", {}, [this] { menuPrizeDraw(); }));
    // The button isn't part of kHubIcons, so it gets its place here by the same rules, left of the
    // benefits.
    const IconRoom room{contentSize(), drawIcon_->item().contentSize(), icons_};
    drawIcon_->setPosition(hangingLeftOf<HubIcon::Benefits>(room) - Vec2{0, 1});
}

void Net_HomePage::menuPrizeDraw() {
    PrizeDrawLayer::open(history->drawInfo);
}
