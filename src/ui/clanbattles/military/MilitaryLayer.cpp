/*
 * Shows a clan's drill ground, where units of one type are laid out on a field that can be
 * dragged, and lets the player pay to raise them. updateShow() picks the type and
 * updateMilitaryArmy() rebuilds the field from military_, setting the limits that drag() keeps to.
 * A tap goes through the refusals and the price to a question, then to the request. Its reply
 * replaces military_, after which the field is built again and the raised unit glows.
 */
#include "ui/clanbattles/military/MilitaryLayer.h"

#include <algorithm>

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/goods/GoodsIds.h"
#include "model/state/History.h"
#include "net/BlankResult.h"
#include "ui/clanbattles/military/MilitaryAramyBg.h"
#include "ui/clanbattles/military/MilitaryRuleLayer.h"
#include "ui/clanbattles/military/MilitaryTypeLayer.h"
#include "ui/hub/TitleBarLayer.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/FullSize.h"
#include "ui/kit/ScreenEffect.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/Toast.h"
#include "ui/kit/TouchBlock.h"
#include "ui/kit/overlays/PopLayer.h"
#include "ui/payments/GoldExchangeLayer.h"
#include "ui/shops/Prices.h"

using namespace engine;

namespace {

// The order here is both that of drawing in addDrillCost() and that of checking in tapUnit().
constexpr struct {
    int goodsId;
    PayType type;
    Color color;
} kDrillMoney[] = {{GoodsIds::Jade, PayType::Jade, Colors::Green},
                   {GoodsIds::Gold, PayType::Gold, Colors::Yellow}};

void addDrillCost(Sprite* panel, const IntMap& cost) {
    const Vec2 middle = middleOf(*panel);
    panel->addChild(textAt(middle, LL("shifoujz")));
    // Starts further left when there are two prices. With jade and gold the word stands at -80
    // from the middle, jade at -80 + 25 = -55 and gold 70 further, at 15.
    Vec2 place = middle + Vec2{cost.size() < 2 ? -45.f : -80.f, 38};
    panel->addChild(textAt(place, LL("huafei")));
    place.x += 25;
    for (const auto& money : kDrillMoney) {
        if (!cost.contains(money.goodsId)) continue;
        panel->addChild(sharedPicture(currencyIcon(money.type), place, Anchors::Left));
        panel->addChild(textAt(place + Vec2{32, 0}, std::to_string(cost.at(money.goodsId)),
                               {.color = money.color, .anchor = Anchors::Left}));
        place.x += 70;
    }
}

}  // namespace

void MilitaryLayer::open(const Json::Value& result) {
    MilitaryLayer* const screen = make<MilitaryLayer>();
    if (!screen->init()) return;
    // The units are loaded before updateShow() draws them, and initControl() comes between the two
    // because it makes the labels and the field they are drawn on.
    screen->military_.LoadJson(result);
    screen->initControl();
    // Begins with the first type of the table; 0 stands in when the table is empty.
    screen->updateShow(qmData->net_army_tpye.empty() ? 0 : qmData->net_army_tpye.begin()->first);
    SceneHandler::getInstance()->addFuncLayer(screen);
}

void MilitaryLayer::initControl() {
    addBackdrop("new_ui/main/xc_bg4.jpg");
    // Added right after the backdrop, so that the bars and buttons added later lie over the units.
    field_ = addTo(this, Node::create());
    TitleBarLayer::install(this, BarSlot::ClanArmy);
    addBackButton();
    atDayEnd(this);

    const float top = fullSize().height - 25;
    Sprite* const plate =
        addTo(this, sharedPicture("new_ui/img_global/make_bg2.png", {48, top}, Anchors::Left));
    title_ = addTo(plate, textAt({33, 13}, "", {.size = 16, .anchor = Anchors::Left, .outline = {9, 9, 9}}));
    addChild(plateButton(
        11, {38, top}, [this] { MilitaryTypeLayer::open(this); },
        {.caption = "new_ui/img_text/imgtxt7_1.png", .heldCaption = "new_ui/img_text/imgtxt7_2.png"}));
    addChild(pictureButton("new_ui/img_global/icon_ztx.png", {30, 30}, MilitaryRuleLayer::open));

    Sprite* const counter = addTo(this, sharedPicture("new_ui/gh/jjc_bg2.png", {450, top}, Anchors::Left));
    const float y = middleOf(*counter).y;
    const Label* const caption =
        addTo(counter,
              textAt({15, y}, LL("juanzcs"), {.size = 16, .color = Colors::Yellow, .anchor = Anchors::Left}));
    upgrades_ = addTo(
        counter,
        textAt({caption->contentSize().width + 25, y}, "",
               {.size = 16, .color = Colors::Green, .anchor = Anchors::Left, .outline = {155, 116, 40}}));
}

void MilitaryLayer::updateShow(int typeId) {
    // The number is usually a type's id, but the gold exchange reports through the same call with
    // a value of its own, which must not be taken for a type.
    if (typeId == GoldExchangeLayer::kMoneyChanged) return updateMoneyShow();
    typeId_ = typeId;
    const NetArmyType* const type = qmData->net_army_tpye.row(typeId);
    title_->setText(type ? type->name : "");
    updateMilitaryArmy();
    // A newly chosen type starts halfway along its width: if the farthest unit has x = 400,
    // lowest_.x is -400 and the field goes to -200. This has to follow updateMilitaryArmy(), which
    // sets lowest_. After a raise only that method runs, so the player's place on the field stays.
    field_->setPosition(lowest_.x / 2, 0);
}

void MilitaryLayer::updateMoneyShow() {
    updateTitleBar();
}

void MilitaryLayer::updateMilitaryArmy() {
    upgrades_->setText(formatText("%d/%d", military_.upgradesLeft, military_.upgrades));
    field_->removeAllChildren();
    // Starting both at 0 keeps lowest_ at or below highest_, as std::clamp in drag() demands, even
    // when the type has no units.
    lowest_ = highest_ = {};
    for (const auto& [id, unit] : military_.units) {
        if (unit.mArmyId != typeId_) continue;
        // The table's y counts downwards, so it is negated: x = 160 and y = 100 give the offset
        // (160, -120).
        const Vec2 offset{static_cast<float>(unit.row->x), -20 - static_cast<float>(unit.row->y)};
        // The field is empty only before the first unit, so the lines are drawn once, starting
        // from the unit with the lowest id.
        if (field_->children().empty()) AddArmyShouLine(screenMiddle() + offset);
        Node* const view = MilitaryAramyBg::create(unit);
        view->setPosition(screenMiddle() + offset);
        // The id serves as the tag by which onArmySucceed() finds this view again.
        field_->addChild(view, 0, id);
        // The tap keeps a copy of the unit, since LoadJson() clears the map that the loop's
        // reference points into.
        onTap(view, [this, shown = unit, view] { tapUnit(shown, view); }, {2, 2});
        // Every unit can be dragged to the middle.
        lowest_ = {std::min(lowest_.x, -offset.x), std::min(lowest_.y, -offset.y)};
        // The field must move by the opposite of a unit's offset to centre it: for (160, -120)
        // that is (-160, 120), which widens lowest_.x to -160 and highest_.y to 120.
        highest_ = {std::max(highest_.x, -offset.x), std::max(highest_.y, -offset.y)};
    }
}

void MilitaryLayer::AddArmyShouLine(Vec2 firstUnit) {
    const NetArmyType* const type = qmData->net_army_tpye.row(typeId_);
    // A type whose entry 0 is below 1 has no lines.
    if (!type || valueAt(type->lien, 0) < 1) return;
    // The key is the column and the value picks the picture. Column 0 begins 49 right of the first
    // unit and each next one 160 further, so column 2 is at 369. The depth of -1 keeps the lines
    // behind the units.
    for (const auto& [step, picture] : type->lien)
        field_->addChild(
            sharedPicture(formatText("new_ui/gh/process_%d.png", picture),
                          firstUnit + Vec2{49 + 160 * static_cast<float>(step), -20}, Anchors::Left),
            -1);
}

void MilitaryLayer::drag(Vec2 way) {
    const Vec2 wanted = field_->position() + way;
    field_->setPosition(std::clamp(wanted.x, lowest_.x, highest_.x),
                        std::clamp(wanted.y, lowest_.y, highest_.y));
}

void MilitaryLayer::tapUnit(const AramyData& unit, Node* view) {
    playSound(Button::kClick);
    // Unit rules come before money, so nobody is asked to pay for a unit that can't be raised.
    if (const char* const why = military_.refusalFor(unit)) return refuseWith(LL(why));
    const NetArmyList& row = *unit.row;
    // Each currency has to suffice by itself; the first that doesn't ends the tap before the
    // question is asked.
    for (const auto& money : kDrillMoney)
        if (!canPay(money.type, valueAt(row.cost, money.goodsId), this)) return;
    // The reference is to the row of the table, not to the tapped unit's copy, so the question
    // doesn't depend on that copy.
    pressBounce(view, [this, &row] {
        PopLayer::open(PopType::ClanMilitary, this,
                       {.fill = [&row](Sprite* panel) { addDrillCost(panel, row.cost); },
                        .confirmed = [this, id = row.id] { SendUpdateArmyData(id); }});
    });
}

void MilitaryLayer::SendUpdateArmyData(int unitId) {
    Ask(this, "upgradeMilitary", SignedRequest().add("id", unitId).addToken())
        .spends()
        .then(unlessBlank([this, unitId](const Json::Value& result) {
            // The balances are taken over whether or not the screen is still running; only the
            // redraw and the glow depend on that.
            takeMember(history->jade, result, "jade");
            takeMember(history->gold, result, "gold");
            updateTitleBar();
            tellNews(LL("bingzhongsuccess"));
            if (isRunning()) onArmySucceed(result, unitId);
        }));
}

void MilitaryLayer::onArmySucceed(const Json::Value& result, int unitId) {
    military_.LoadJson(result);
    // Has to follow LoadJson(), as the field is drawn from military_. It replaces all views, so
    // the one to glow is looked up only afterwards.
    updateMilitaryArmy();
    ChessPlayNetSound(kRaisedSound);
    Node* const view = field_->childByTag(unitId);
    // There is no view if the raised unit isn't of the type now on show.
    if (!view) return;
    Skeleton* const glow = addTo(view, screenEffect("icon_eff", "jjc_tx", middleOf(*view)));
    blockTouches(glow);
    // The glow removes itself on the first event other than its start, so it plays once and leaves
    // no node behind.
    glow->onMovement = [](Skeleton* effect, MovementEvent event, const std::string&) {
        if (event != MovementEvent::Start) effect->removeFromParent();
    };
}
