/*
 * Builds the bar for a screen from its slot and keeps its labels in step with the game state.
 * install() turns the slot into a type, and initControl() creates the parts which that type has.
 * The other parts stay null, so the redraw methods test for null before they use them. Gold, jade,
 * name and entries are read from shared state in updateShow(), while stamina arrives through
 * updateStrengh() and is then counted on by a timer that ticks once a second.
 */
#include "ui/hub/TitleBarLayer.h"
#include "model/state/HeroById.h"
#include "ui/account/PlayerInfoLayer.h"

#include "app/SceneHandler.h"
#include "app/nodes/UnitFigure.h"
#include "base/Format.h"
#include "base/NumberText.h"
#include "data/ChineseNumbers.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "net/screens/NetPromptTool.h"
#include "ui/citywar/CityData.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/FitText.h"
#include "ui/kit/TitleBars.h"
#include "ui/payments/GoldExchangeLayer.h"
#include "ui/payments/recharge/BuyJadeLayer.h"

using namespace engine;

namespace {

struct BarOfSlot {
    TitleBarLayer::Type type = TitleBarLayer::Usual;
    int z = 0;
    bool hasNews = true;  // there is room below it, also when a dialog is open
};

// A slot that isn't named here, such as Hub or Daily, gets the defaults: the usual bar at z 0 with
// news below it.
BarOfSlot barOf(BarSlot slot) {
    if (slot == BarSlot::Scenarios) return {TitleBarLayer::JadeOnly, 1};
    if (slot == BarSlot::CountryMap) return {TitleBarLayer::Counters, 2};
    if (slot == BarSlot::BattleTower) return {TitleBarLayer::MoneyOnly, 0, false};
    if (slot == BarSlot::Tavern || slot == BarSlot::Regions) return {.hasNews = false};
    if (slot == BarSlot::ClanArmy) return {.type = TitleBarLayer::MoneyInMiddle, .hasNews = false};
    return {};
}

constexpr const char* kStaminaTimer = "updateCountTime";
constexpr float kNameSize = 16;

Vec2 onBarLine(const Node& bar, float x) {
    return {x, bar.contentSize().height - 25};
}

/// It looks the same under the finger.
Button* addBarButton(Node* bar, const char* picture, float x, Pressed pressed) {
    return addTo(bar, pictureButton(picture, onBarLine(*bar, x), std::move(pressed), {.held = picture}));
}

// The offsets count from the middle of the plate. Gold at x 235 has its icon at 285, and its
// number ends at 271 and grows to the left. The label starts empty and gets its text in
// updateShow().
Label* addCurrency(Node* bar, float x, float numberEnd, const char* icon, Color color, Pressed pressed) {
    addBarButton(bar, "new_ui/main/main_bg2.png", x, std::move(pressed));
    bar->addChild(sharedPicture(icon, onBarLine(*bar, x + 50)));
    return addTo(bar, textAt(onBarLine(*bar, x + numberEnd), "",
                             {.size = 16, .color = color, .anchor = Anchors::Right}));
}

Label* addCounterText(Node& counter, float x) {
    return addTo(&counter, textAt({x, middleOf(counter).y - 2}, "",
                                  {.size = 16, .anchor = Anchors::Left, .outline = Colors::Black}));
}

}  // namespace

TitleBarLayer* TitleBarLayer::install(Node* screen, BarSlot slot) {
    const auto [type, z, hasNews] = barOf(slot);
    TitleBarLayer* const bar = addTo(screen, create(type), z);
    if (hasNews) NetPromptTool::getInstance()->showNewsOver(*screen);
    addTitleBar(static_cast<int>(slot), bar);
    return bar;
}

// The cast gives null both for an empty slot and for a bar of another class, so callers have to
// test the result.
TitleBarLayer* TitleBarLayer::inSlot(BarSlot slot) {
    return dynamic_cast<TitleBarLayer*>(getTitleBar(static_cast<int>(slot)));
}

TitleBarLayer* TitleBarLayer::create(int type) {
    return makeInit<TitleBarLayer>(type);
}

// The parts have to exist before the two redraws, which skip whatever is null at that moment.
bool TitleBarLayer::init(int type) {
    if (!VxLayer::init()) return false;
    initControl(type);
    UpdataFashionShow();
    updateShow(0);
    return true;
}

// The two money types leave out the player's plate, figure and name. MoneyInMiddle otherwise has
// the same places as Usual, whereas MoneyOnly counts from the right edge, so it follows the width
// of the layer.
void TitleBarLayer::initControl(int type) {
    if (type != MoneyOnly && type != MoneyInMiddle) addPlayer();
    switch (type) {
        case Usual:
        case MoneyInMiddle:
            addGold(235);
            return addJade(375, 36);
        case JadeOnly:
            return addJade(235, 30);
        case Counters:
            return addCounters();
        case MoneyOnly:
            addGold(contentSize().width - 300);
            return addJade(contentSize().width - 170, 36);
    }
}

void TitleBarLayer::addPlayer() {
    const float top = contentSize().height;
    Button* const plate = addBarButton(this, "new_ui/main/main_bg1.png", 0, [this] { callBackHero(); });
    // The place depends on the size of the picture, which is known only after the button is made:
    // half its size in from the left and the top puts it into the corner.
    const Vec2 half = middleOf(plate->item());
    plate->setPosition(half.x, top - half.y);
    figure_ = addTo(this, Node::create());
    vip_ = addTo(this, Sprite::create());
    vip_->setPosition(32, top - 55);
    name_ = addTo(this, textAt(onBarLine(*this, 62), "", {.size = kNameSize, .anchor = Anchors::Left}));
}

void TitleBarLayer::addGold(float x) {
    gold_ =
        addCurrency(this, x, 36, "new_ui/img_global/icon_gb.png", Colors::Yellow, [this] { callBackGold(); });
}

void TitleBarLayer::addJade(float x, float numberEnd) {
    jade_ = addCurrency(this, x, numberEnd, "new_ui/img_global/icon_gy.png", Colors::Green,
                        [this] { callBackJade(); });
}

void TitleBarLayer::addCounters() {
    // The counters are plates without an action. Their texts are children of the plate, so
    // showStamina() can hide the whole counter through the parent of staminaCount_.
    Node& stamina = addBarButton(this, "img_ui/city/map_icon1.png", 230, {})->item();
    staminaCount_ = addCounterText(stamina, 28);
    countdown_ = addTo(
        &stamina,
        textAt({36, stamina.contentSize().height + 2}, "",
               {.size = 12, .color = Colors::Yellow, .anchor = Anchors::Left, .outline = Colors::Black}));
    entries_ = addCounterText(addBarButton(this, "img_ui/city/map_icon2.png", 355, {})->item(), 42);
}

void TitleBarLayer::updateShow(int) {
    if (gold_) gold_->setText(IntToStringEx(history->gold));
    if (jade_) jade_->setText(IntToString(history->jade));
    if (name_) {
        name_->setText(history->playerInfo->Name);
        // The size is set back before each fit, so that a short name after a long one doesn't keep
        // a reduced size.
        name_->setFontSize(kNameSize);
        fitText(name_, {98, 0});
    }
    if (vip_) showPicture(vip_, formatText("new_ui/main/vip1_%d.png", history->vipLevel));
    // Only the Counters type has entries_, and addCounters() creates it along with the stamina
    // labels, so this one test covers all that follows.
    if (!entries_) return;
    const CityData& cities = *CityData::getInstance();
    entries_->setText(formatText("%d/%d", cities.EnterTimes, cities.MaxEnter));
    showStamina();
    // The time is written at once, because the timer would show it only at its next tick.
    if (stamina_.secondsLeft > 0) showCountdown(stamina_.secondsLeft);
}

// Does nothing on a bar without a figure. If the hero isn't found, the figure drawn before stays,
// since the old children are removed only after that test.
void TitleBarLayer::UpdataFashionShow() {
    constexpr int kMainHeroId = 1, kStanding = 6;
    const HistoryActor* const hero = heroWithId(kMainHeroId);
    if (!figure_ || !hero) return;
    std::map<int, int> fashions;
    // The position in fashionSlots becomes the key: slots holding 5, 0 and 7 give 0→5, 1→0 and
    // 2→7.
    for (int slot = 0; const int worn : hero->fashionSlots) fashions[slot++] = worn;
    figure_->removeAllChildren();
    Vec2 corner{-6, contentSize().height + 16};
    BgAddFashionSImg(kMainHeroId, fashions, corner, kStanding, figure_, nullptr, nullptr, "mov", 2, -2);
}

// The new seconds are taken only where a new wait begins. With a maximum of 20, a fall from 20 to
// 15 takes them, and so does a rise from 0 to 15. A fall from 15 to 10 keeps the seconds that are
// left, as spending doesn't put off the next point. Bars without the counter ignore the call.
void TitleBarLayer::updateStrengh(int current, int maximum, int secondsLeft, int interval) {
    if (!staminaCount_) return;
    const bool rose = stamina_.current < current;
    const bool wasFull = stamina_.current == maximum && stamina_.current > current;
    stamina_ = {current, maximum, rose || wasFull ? secondsLeft : stamina_.secondsLeft, interval};
    showStamina();
}

// Also decides whether the timer runs: it is scheduled while seconds are left, and otherwise
// stopped with its label hidden. The counter itself stays hidden until a maximum above 0 is known.
void TitleBarLayer::showStamina() {
    staminaCount_->setText(formatText("%d/%d", stamina_.current, stamina_.maximum));
    staminaCount_->parent()->setVisible(stamina_.maximum > 0);
    if (stamina_.secondsLeft > 0)
        return schedule(
            kStaminaTimer, [this](float) { updateCountTime(); }, 1, Clock::Real);
    countdown_->setVisible(false);
    unschedule(kStaminaTimer);
}

void TitleBarLayer::showCountdown(int seconds) {
    // The seconds are padded to two digits: 125 becomes 2:05.
    countdown_->setText(formatText("%d:%02d", seconds / 60, seconds % 60));
    countdown_->setVisible(true);
}

// At zero a point is added, and a new interval starts only if the maximum isn't reached. With 18
// of 20 and an interval of 300, the last second leads to 19 of 20 with 300 seconds left. From 19
// it leads to 20 with none left, and showStamina() then stops the timer.
void TitleBarLayer::updateCountTime() {
    showCountdown(--stamina_.secondsLeft);
    if (stamina_.secondsLeft > 0) return;
    if (stamina_.current < stamina_.maximum) ++stamina_.current;
    if (stamina_.current < stamina_.maximum) stamina_.secondsLeft = stamina_.interval;
    showStamina();
}

void TitleBarLayer::callBackHero() {
    SceneHandler::getInstance()->addFuncLayer(PlayerInfoLayer::create(this));
}

void TitleBarLayer::callBackGold() {
    GoldExchangeLayer::open(this);
}

void TitleBarLayer::callBackJade() {
    BuyJadeLayer::open(this);
}
