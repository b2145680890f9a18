/*
 * Shows the outcome of a series of smithy attempts in one of two forms. The strengthening report
 * lists the attempts and their cost and can only be closed. The recast batch keeps its order and
 * lets the player tick one result to keep, or pay for another batch. There results_ maps the
 * attempt's number to its effect and chosen_ names the ticked number; showBatch replaces both, and
 * the owner gets the replies to later requests.
 */
#include "ui/equipment/smithy/EquipmentInfoLayer.h"

#include "app/Pictures.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/goods/StrengthenProperties.h"
#include "model/state/History.h"
#include "ui/equipment/smithy/EquipLayer.h"
#include "ui/hub/CheckBoxSprite.h"
#include "ui/kit/Toast.h"
#include "ui/kit/overlays/PopLayer.h"
#include "ui/kit/pages/TextPage.h"
#include "ui/payments/recharge/BuyJadeLayer.h"

using namespace engine;

namespace {

constexpr TextLook kReportCaption{.size = 16, .anchor = Anchors::Left, .outline = {158, 116, 48}};
constexpr Caption kKeepCaption{"new_ui/img_text/imgtxt2_3_2.png", "new_ui/img_text/imgtxt2_4_2.png", true};
constexpr Caption kAgainCaption{"new_ui/img_text/imgtxt2_3_3.png", "new_ui/img_text/imgtxt2_4_3.png", true};

// A currency with the member of the reply that tells how much of it was spent.
struct SpentMoney {
    SmithyMoney money;
    const char* member;
};

/// One line: how many attempts there were and what they cost.
Node* billOfAttempts(Vec2 position, const char* countKey, const Json::Value& result,
                     std::initializer_list<SpentMoney> spent) {
    Node* const line = Node::create();
    line->setPosition(position);
    // The lambda keeps x between calls and so sets the parts side by side, 5 apart: after parts 60
    // and 20 wide, the third starts at 90. The parts need a left anchor for this.
    auto add = [line, x = 0.f](Node* part) mutable {
        addTo(line, part)->setPositionX(x);
        x += part->contentSize().width + 5;
    };
    add(textAt({}, formatText(LL(countKey), intMember(result, "chishu")), kReportCaption));
    add(textAt({}, LL("xiaohaodx"), kReportCaption));
    for (const auto& [money, member] : spent) {
        add(sharedPicture(money.icon, {}, Anchors::Left));
        add(textAt({}, std::to_string(intMember(result, member)),
                   {.size = 16, .color = money.color, .anchor = Anchors::Left}));
    }
    return line;
}

Color colorOfAttempt(int status) {
    return status == 0 || status == 3 ? Colors::LightRed : status == 2 ? Colors::Yellow : Colors::White;
}

// The map puts the attempts in numeric order, whatever order the reply has; as text, "10" would
// come before "2".
Node* listOfAttempts(Vec2 corner, const Json::Value& result) {
    std::map<int, TextPiece> attempts;
    eachNumbered(memberOf(result, "tenInfo"), [&attempts](int number, const Json::Value& attempt) {
        // Must come before attempts[number], which would add an empty line for a null attempt.
        if (attempt.isNull()) return;
        takeMember(attempts[number].text, attempt, "text");
        attempts[number].color = colorOfAttempt(intMember(attempt, "status"));
    });
    TextPage* const page = TextPage::create({corner.x, corner.y, 330, 300});
    float depth = 5;
    for (const auto& [number, attempt] : attempts) {
        const TextLook look{.size = 16, .color = attempt.color, .anchor = Anchors::TopLeft, .box = {305, 0}};
        Label* const line = addTo(page->column(), textAt({25, -depth}, attempt.text, look));
        line->setLineHeight(24);
        depth += line->contentSize().height + 5;
    }
    page->setDepth(depth);
    return page;
}

}  // namespace

EquipmentInfoLayer* EquipmentInfoLayer::create(const Json::Value& result) {
    EquipmentInfoLayer* const report = makeInit<EquipmentInfoLayer>();
    report->addFrame("new_ui/img_global/icon_fm4.png", [report] { report->removeFromParent(); });
    Node* const panel = report->panel_;
    panel->addChild(billOfAttempts({26, 20}, "qianghuajici", result,
                                   {{kSmithyStones, "consumeImprovedStone"}, {kSmithyGold, "consumeGold"}}));
    // The list is 330 wide, so moving its corner 165 left of the middle centres it across the
    // panel.
    panel->addChild(listOfAttempts(middleOf(*panel) - Vec2{165, 160}, result));
    return report;
}

// Keeps a copy of the order, as drawAgain and keepChosen need it after the caller is done. Closing
// asks for confirmation first and then sends nothing, so none of the results is kept.
EquipmentInfoLayer* EquipmentInfoLayer::create(const Json::Value& result, const SmithyOrder& order,
                                               EventDelegate* owner) {
    EquipmentInfoLayer* const batch = makeInit<EquipmentInfoLayer>();
    batch->order_ = order;
    batch->owner_ = owner;
    batch->addFrame("new_ui/img_global/icon_fm5.png", [batch] {
        PopLayer::open(PopType::RecastHint, batch, {.confirmed = [batch] { batch->removeFromParent(); }});
    });
    Node* const panel = batch->panel_;
    const auto [width, height] = panel->contentSize();
    panel->addChild(textAt({40, height - 60}, LL("recastsucceedtishi"), kReportCaption));
    panel->addChild(dialogButton(kKeepCaption, {width / 2 - 100, 30}, [batch] { batch->keepChosen(); }));
    // Has to exist before showBatch, which empties and refills it through updateCheckBox.
    batch->choices_ = addTo(panel, Node::create());
    batch->showBatch(result);
    return batch;
}

// Sets panel_, on which everything else is placed, so both create methods call it first.
void EquipmentInfoLayer::addFrame(const char* picture, std::function<void()> close) {
    panel_ = addPanel(this, picture, 153);
    Button* const button =
        addTo(panel_, pictureButton("img_ui/img_global/close_ban1.png", {}, std::move(close)), 2);
    const auto [width, height] = panel_->contentSize();
    // The button is placed only now because the offset from the panel's corner is half of its own
    // size.
    button->setPosition(Vec2{width - 2, height} - middleOf(button->item()));
}

void EquipmentInfoLayer::showBatch(const Json::Value& result) {
    constexpr int kAttempts = 10;
    // A tick must not carry over to the new results. Tags start at 1, so 0 matches no box, and
    // keepChosen refuses until the player ticks one.
    chosen_ = 0;
    results_.clear();
    eachNumbered(memberOf(result, "tenInfo"), [this](int number, const Json::Value& effect) {
        // Entries that are not integers or are numbered outside 1 to 10 are dropped.
        if (effect.isInt() && number >= 1 && number <= kAttempts) results_[number] = effect.asInt();
    });
    // There is no bill yet when the first batch is shown.
    if (bill_) bill_->removeFromParent();
    bill_ =
        addTo(panel_, billOfAttempts({40, 70}, "recastsucceedcishu", result, {{kSmithyJade, "consumeJade"}}));
    updateCheckBox();
    // A double tap on the old button must not pay for the next batch, which would replace this one unseen.
    if (again_) again_->removeFromParent();
    again_ =
        addTo(panel_, dialogButton(kAgainCaption, {middleOf(*panel_).x + 100, 30}, [this] { drawAgain(); }));
}

void EquipmentInfoLayer::updateCheckBox() {
    choices_->removeAllChildren();
    for (const auto& [tag, effect] : results_) {
        // Odd tags go left and even ones right, two to a row and 40 apart. Tags 1 and 2 are 100
        // below the top, tag 3 is 140 below it on the left, and tag 10 is 260 below it on the
        // right.
        const Vec2 place{tag % 2 != 0 ? 50.f : 320.f,
                         panel_->contentSize().height - static_cast<float>(100 + (tag - 1) / 2 * 40)};
        CheckBoxSprite* const box =
            addTo(choices_, CheckBoxSprite::create(
                                nullptr, [this, number = tag](CheckBoxSprite*) { callBackCheck(number); }));
        box->setPosition(place);
        box->setChecked(tag == chosen_);
        // An effect without a known property still gets its box, but no name.
        if (const StrengthenProperty* const row = strengthenProperty(effect))
            choices_->addChild(
                textAt(place + Vec2{15, 0}, row->name,
                       {.size = 16, .color = itemGradeColor(row->quality), .anchor = Anchors::Left}));
    }
}

// Rebuilding all the boxes takes the tick from the earlier one, so at most one is ticked.
void EquipmentInfoLayer::callBackCheck(int tag) {
    playSound(Button::kClick);
    chosen_ = tag;
    updateCheckBox();
}

void EquipmentInfoLayer::keepChosen() {
    // This check also protects the lookup below, which would add an entry for a number that is not
    // there.
    if (!results_.contains(chosen_)) return refuseWith(LL("recastconfirmxuanze"));
    // Works on a copy, so order_ remains a recast order and drawAgain can still send it if this
    // request fails.
    SmithyOrder keep = order_;
    keep.kind = SmithyOrder::KeepRecast;
    keep.effect = results_[chosen_];
    keep.send(this, [this](const Json::Value& result) {
        // The owner is told first, since removing the layer may destroy it together with owner_.
        owner_->onHttpReqSucceed(kKept, result);
        removeFromParent();
    });
}

// Without enough jade for the order's price, the purchase layer opens and nothing is sent. The
// current results and the tick stay until a reply arrives, and only then does showBatch replace
// them.
void EquipmentInfoLayer::drawAgain() {
    if (history->jade < order_.recastJade()) return BuyJadeLayer::open(owner_);
    order_.send(this, [this](const Json::Value& result) {
        showBatch(result);
        owner_->onHttpReqSucceed(kDrawnAgain, result);
    });
}
