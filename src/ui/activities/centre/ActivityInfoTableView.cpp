/*
 * Fills a scrolling pane from one activity: rewards, exchanges, or a code field where the type has
 * no rows. A press sends a request, and an answer let through by unlessBlank updates the row or
 * the bag before receive shows the gains. receive is the common end of the three requests: it
 * brings the exchanges up to date, redraws this pane and tells the owner. The rows are shared with
 * the activity, so a state set here is also the one its red dot is judged by.
 */
#include "ui/activities/centre/ActivityInfoTableView.h"

#include <algorithm>

#include "base/Format.h"
#include "data/ChessData.h"
#include "data/FunctionConst.h"
#include "data/TextLookup.h"
#include "engine/widgets/EditBox.h"
#include "model/state/History.h"
#include "net/BlankResult.h"
#include "ui/activities/centre/ActBaseSprite.h"
#include "ui/activities/data/VxActivity.h"
#include "ui/items/GoodsShowLayer.h"
#include "ui/kit/Toast.h"
#include "ui/kit/pages/TextPage.h"

using namespace engine;

namespace {

bool countsCents(const ActivityType& type) {
    return type.wording == ActivityType::Wording::Price && funConst->isGoogleChannel();
}

std::string conditionText(const ActivityElem& activity, const ActGiftElem& row) {
    using enum ActivityType::Wording;
    const char* const text = LL(formatText("actcondition%d", activity.typeId).c_str());
    const int condition = row.condition.whole;
    // Here the text is a plain prefix and not a format, and the price keeps two decimals, such as
    // 4.99.
    if (countsCents(activity.type())) return formatText("%s%0.2f%s", text, row.condition.exact, row.name);
    // The looked-up text is itself the format, so the arguments must match its placeholders in
    // order and type; the wording says which order that is.
    switch (activity.type().wording) {
        case ConditionGrade:
            return formatText(text, condition, activity.grade);
        case GradeCondition:
            return formatText(text, activity.grade, condition);
        case WarName: {
            // A condition that names no war gives an empty line.
            const NetWarInfo* const war = qmData->warMap.row(condition);
            return war ? formatText(text, war->name) : "";
        }
        default:
            return formatText(text, condition, row.name);
    }
}

/// Equipment goes piece by piece, from the front of the bag.
void takeMaterial(int goodsId, int count) {
    if (!HistoryGoods(goodsId).isEquip()) return history->packGoodsReduce(goodsId, 0, count);
    // count falls only at a matching piece, as && stops before it at the others. With count 2 and
    // three matching pieces the test sees 2, 1 and 0, so the first two go and the third stays.
    std::erase_if(history->bag, [&](const History::GoodsRef& item) {
        return item->getGoodsId() == goodsId && count-- > 0;
    });
}

}  // namespace

ActivityInfoTableView* ActivityInfoTableView::create(ActivityElem* activity, EventDelegate* owner) {
    ActivityInfoTableView* const pane = makeInit<ActivityInfoTableView>();
    // Both are set before anything is added, since addReward and addCodeForm read the activity.
    pane->activity_ = activity;
    pane->owner_ = owner;
    if (!activity->type().hasRows()) {
        pane->addCodeForm();
        return pane;
    }
    pane->addHeadings(activity->timeTxt, activity->content);
    for (const auto& entry : activity->rows)
        if (activity->typeId == ActivityType::kExchange)
            pane->addRow(ActExchSprite::create(entry.second, heldInBag,
                                               [pane, row = entry.second] { pane->exchange(row); }));
        else
            pane->addReward(entry.second);
    pane->page_->addGap(2);
    return pane;
}

void ActivityInfoTableView::addReward(const std::shared_ptr<ActGiftElem>& row) {
    const ActivityType& type = activity_->type();
    ActRewardSprite::Texts texts{.condition = conditionText(*activity_, *row),
                                 .withCents = countsCents(type)};
    // Given as a function, so that a later redraw can read the progress of that moment.
    if (type.showsNumbers) texts.progress = [this, row] { return activity_->progressOf(*row); };
    addRow(ActRewardSprite::create(row, std::move(texts), [this, row] { claim(row); }));
}

void ActivityInfoTableView::addCodeForm() {
    constexpr int kLongestCode = 12;
    const auto hang = [this](const char* name, float x, float gap) {
        // The column grows downwards, so depths become negative heights. At depth 100 with a gap
        // of 50, a picture 30 high hangs from -150 and the depth becomes 180.
        Sprite* const picture =
            addTo(page_->column(), sharedPicture(name, {x, -page_->depth() - gap}, Anchors::TopLeft));
        page_->addGap(gap + picture->contentSize().height);
        return picture;
    };
    addContent(activity_->content, 16, 5);
    hang("img_ui/activity/activity_exch1.png", 32, 50);
    Sprite* const field = hang("img_ui/activity/activity_exch2.png", 50, 10);
    EditBox* const box = addTo(field, EditBox::create(field->contentSize()));
    box->setPosition(middleOf(*field));
    box->setFontSize(16);
    box->setTextColor(Colors::Yellow);
    box->setMaxLength(kLongestCode);
    page_->addGap(30);
    page_->column()->addChild(captionedButton("img_ui/img_global/ban4_1.png", {190, -page_->depth()},
                                              LL("lingqu"), {.outline = {190, 19, 0}},
                                              [this, box] { redeem(box->text()); }));
}

void ActivityInfoTableView::claim(const std::shared_ptr<ActGiftElem>& row) {
    Ask(this, HttpData::create("activitiesItem", activity_->actId, row->elemId))
        .spends()
        .then(unlessBlank([this, row](const Json::Value& result) {
            // Set before receive, which redraws the pane and the red dots from this state.
            row->state = RewardState::Claimed;
            receive(result);
        }));
}

void ActivityInfoTableView::exchange(const std::shared_ptr<ActGiftElem>& row) {
    Ask(this, HttpData::create("activitiesItem2", activity_->actId, row->elemId))
        .spends()
        .then(unlessBlank([this, row](const Json::Value& result) {
            // The bag and the count are brought in line first, because receive then has the
            // exchanges judged again by them.
            for (const auto& [goodsId, count] : row->original) takeMaterial(goodsId, count);
            ++row->completion;
            receive(result);
        }));
}

void ActivityInfoTableView::redeem(const std::string& code) {
    // An empty code is refused without a request.
    if (code.empty()) return refuseWith(LL("exchcodeisnull"));
    Ask(this, HttpData::create("duihuan", code)).spends().then(unlessBlank([this](const Json::Value& result) {
        receive(result);
    }));
}

void ActivityInfoTableView::receive(const Json::Value& result) {
    presentGains(result);
    VxActivity::getInstance()->updateActByType(ActivityType::kExchange, nullptr);
    updateDisplay();
    // The id is 0 because Claimed concerns no single pane: the activity centre redraws its
    // exchanges, and the tabs their red dots.
    owner_->updateShow(0, ActivityNews::Claimed);
}
