/*
 * Asks the player to confirm an action and passes the answer to the owner. Each type has a row in
 * a static table, and init() draws the panel, the buttons and the message or cost from that row.
 * Every button leads through choose(), which reports the answer and then removes the dialog. What
 * is reported depends on the row and on type_, so type_ has to be set before a button can be
 * pressed. Sweeps also read the ticket count from history, to split the cost between tickets and
 * jade.
 */
#include "ui/hub/ShortcutFunctionLayer.h"

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "data/TextLookup.h"
#include "model/goods/GoodsIds.h"
#include "model/state/History.h"
#include "ui/hub/GuideLayer.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

/// What a sweep is paid with.
struct SweepMeans {
    const char* icon;
    Color color;
    float gap;  // to the amount
};

namespace {

constexpr SweepMeans kSweepTickets{"new_ui/img_global/icon_sdj.png", Colors::Yellow, 0};
constexpr SweepMeans kSweepJade{"new_ui/img_global/icon_gy.png", Colors::Green, -5};
constexpr SweepMeans kSweepPoints{"img_ui/city/gjgk_icon1.png", Colors::Green, -5};
constexpr float kSweepCostHeight = 109;

// The amount starts at x plus the icon's width plus the gap: an icon 40 wide at x 171 with a gap
// of -5 puts the text at 206.
void addSweepAmount(Node* panel, const SweepMeans& means, int amount, float x = 171) {
    const Sprite* const icon = addTo(panel, sharedPicture(means.icon, {x, kSweepCostHeight}));
    panel->addChild(textAt({x + icon->contentSize().width + means.gap, kSweepCostHeight},
                           std::to_string(amount), {.color = means.color, .anchor = Anchors::Left}));
}

}  // namespace

// One row of the table in kindOf(). Most rows fill it by position, so the order of the fields
// matters: the row for DailySweepByJade passes nullptr for means just to reach costText. A sweep
// needs either means or costText, because addCost() dereferences means when costText is null.
struct ShortcutFunctionLayer::Kind {
    enum Buttons { OnceOrAll, Sweep, NoOrYes, Quit, Blank };

    Buttons buttons;
    const char* message = nullptr;      // text keys
    const SweepMeans* means = nullptr;  // of the parameter
    const char* costText = nullptr;     // instead of that
    uint8_t shade = 100;

    bool sweeps() const { return buttons == OnceOrAll || buttons == Sweep; }
};

// The table is built once and lives until the program ends, so the returned reference stays valid.
// A type without a row gets kBareFrame, which has no message and no shade.
const ShortcutFunctionLayer::Kind& ShortcutFunctionLayer::kindOf(ShortcutType type) {
    static const std::map<ShortcutType, Kind> kinds{
        {ShortcutType::DailySweepByTickets, {Kind::OnceOrAll, "syzsgky", &kSweepTickets}},
        {ShortcutType::DailySweepByJade, {Kind::OnceOrAll, "sdjbzsygysdzc", nullptr, "ygysdyc"}},
        {ShortcutType::GreatBattleSweep, {Kind::Sweep, "sygykykssdgq", &kSweepJade}},
        {ShortcutType::StageSweep, {Kind::Sweep, "syzsgky", &kSweepTickets}},
        {ShortcutType::RandomWarSweep, {Kind::Sweep, "syxdlkysdsjb", &kSweepPoints}},
        {ShortcutType::EndTurn, {Kind::NoOrYes, "shifoujiesubenhuihe"}},
        {ShortcutType::LeaveBattle, {Kind::NoOrYes, "cthzccz"}},
        {ShortcutType::ForgedData, {.buttons = Kind::Quit, .message = "feifashuju", .shade = 150}},
    };
    static constexpr Kind kBareFrame{.buttons = Kind::Blank, .shade = 0};
    return kinds.contains(type) ? kinds.at(type) : kBareFrame;
}

ShortcutFunctionLayer* ShortcutFunctionLayer::create(EventDelegate* owner, ShortcutType type, int count,
                                                     int parameter) {
    return makeInit<ShortcutFunctionLayer>(owner, type, count, parameter);
}

bool ShortcutFunctionLayer::init(EventDelegate* owner, ShortcutType type, int count, int parameter) {
    if (!VxLayer::init()) return false;
    owner_ = owner;
    type_ = type;
    const Kind& kind = kindOf(type);
    panel_ = addPanel(this, "new_ui/img_global/pop_bg1.png", kind.shade);
    addButtons(kind, count);
    if (kind.sweeps()) {
        addCost(kind, parameter);
        popIn(panel_);
    } else if (kind.message) {
        panel_->addChild(textAt({middleOf(*panel_).x, 132}, LL(kind.message)));
    }
    if (kind.buttons == Kind::NoOrYes) updateGuide();
    return true;
}

void ShortcutFunctionLayer::addButtons(const Kind& kind, int count) {
    // The inner closure copies choice and this, because it runs on a later tap, when the locals of
    // addButtons() are gone.
    const auto choosing = [this](Choice choice) { return [this, choice] { choose(choice); }; };
    const auto addWorded = [&](const std::string& text, float x, Choice choice) {
        panel_->addChild(dialogButton(text, {}, {.color = Colors::Orange}, {x, 47}, choosing(choice)));
    };
    const auto addCaptioned = [&](const Caption& caption, float x, Choice choice) {
        panel_->addChild(dialogButton(caption, {x, 47}, choosing(choice)));
    };
    constexpr float kLeft = 134, kBetween = 199, kRight = 264;

    // Quit has no close button, so its dialog can't be left without reporting Choice::Right.
    if (kind.buttons != Kind::Quit) panel_->addChild(closeButton({374, 194}, choosing(Choice::Close)));
    switch (kind.buttons) {
        case Kind::OnceOrAll:
            addWorded(LL("zhengshou"), kLeft, Choice::Left);
            return addWorded(formatText(LL("zhengshoudci"), count), kRight, Choice::Right);
        case Kind::Sweep:
            // The single button counts as Left, so report() sends 0, the same as for one attempt
            // in the OnceOrAll dialog.
            return addWorded(LL("saodang"), kBetween, Choice::Left);
        case Kind::NoOrYes:
            addCaptioned(kCancelCaption, kLeft, Choice::Left);
            return addCaptioned(kConfirmCaption, kRight, Choice::Right);
        case Kind::Quit:
            return addCaptioned(kConfirmCaption, middleOf(*panel_).x, Choice::Right);
        case Kind::Blank:
            addWorded("", kLeft, Choice::Left);
            return addWorded("", kRight, Choice::Right);
    }
}

// Only StageSweep mixes two means. At a cost of 10 with 4 tickets it shows 4 tickets and 6 jade,
// with no tickets it shows 10 jade, and with 10 or more it shows 10 tickets. The message changes
// along with the means as soon as jade is needed.
void ShortcutFunctionLayer::addCost(const Kind& kind, int parameter) {
    const int tickets = valueAt(history->consumables, GoodsIds::SweepTicket);
    const bool needsJade = type_ == ShortcutType::StageSweep && parameter > tickets;
    const float middle = middleOf(*panel_).x;
    panel_->addChild(textAt({middle, 144}, LL(needsJade ? "sdjbzsygysdzc" : kind.message)));

    if (kind.costText) {
        panel_->addChild(textAt({middle, kSweepCostHeight}, LL(kind.costText), {.color = kYellow}));
    } else if (needsJade && tickets > 0) {
        // Two amounts share the line here, so both get their own x instead of the default, which
        // suits one.
        addSweepAmount(panel_, kSweepTickets, tickets, 150);
        addSweepAmount(panel_, kSweepJade, parameter - tickets, 230);
    } else {
        addSweepAmount(panel_, needsJade ? kSweepJade : *kind.means, parameter);
    }
}

// The report comes first because it reads type_ and owner_, and the layer may be gone once it has
// left its parent.
void ShortcutFunctionLayer::choose(Choice choice) {
    report(choice);
    removeFromParent();
}

// Closing a sweep dialog tells the owner nothing, while closing the one for EndTurn counts as a
// no. For LeaveBattle only Right has an effect, and the bare frame reports nothing at all.
void ShortcutFunctionLayer::report(Choice choice) {
    const bool right = choice == Choice::Right;
    if (kindOf(type_).sweeps()) {
        if (choice != Choice::Close) owner_->updateRTDate(right ? 1 : 0, static_cast<int>(type_));
    } else if (type_ == ShortcutType::EndTurn) {
        owner_->RunFunction(right ? 1 : 0);
    } else if (type_ == ShortcutType::LeaveBattle && right) {
        // The owner is told before damageTaken is cleared on all three sides, so a handler that
        // reads it during this call still finds the old values.
        owner_->updateRTDate(1);
        for (const History::Units* side : {&history->enemyList, &history->friendList, &history->ownList})
            for (HistoryActor* const unit : *side) unit->damageTaken = 0;
    } else if (type_ == ShortcutType::ForgedData) {
        SceneHandler::getInstance()->exitGames();
    }
}
