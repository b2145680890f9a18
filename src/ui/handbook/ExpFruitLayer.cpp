/*
 * Lets the player hand out experience fruit hero by hero and sends the whole distribution in one
 * request on closing. Each feed raises the hero's count and assigned_ together, and tile and title
 * are drawn from those numbers, while the heroes and the stock stay unchanged. callBackClose()
 * sends the counts; the reply then updates stock and heroes, and the layer goes. If the request
 * fails, the counts return to zero and the layer stays open.
 */
#include "ui/handbook/ExpFruitLayer.h"

#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "model/state/ServerRecords.h"
#include "model/unit/Vitals.h"
#include "net/Ask.h"
#include "net/RoleReport.h"
#include "ui/activities/data/SevenDaysDaily.h"
#include "ui/handbook/ExpFruitSprite.h"
#include "ui/heroes/HeroFacts.h"
#include "ui/heroes/HeroParts.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/items/ItemUse.h"
#include "ui/kit/Toast.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

namespace {

// Picks the text for a hero at the level limit by whether a higher quality exists. With 5 entries
// in the growth row, quality 4 is the last and gets the second notice, quality 3 the first.
const char* capNoticeFor(const HistoryActor& hero) {
    const auto* const growth = qmData->net_hero_grown.row(hero.actorId + 1);
    return hero.quality >= (growth ? growth->size() : 0) - 1 ? "expfruitnotice2" : "expfruitnotice1";
}

// Experience is taken over in any case; attributes and skills are worked out anew only if the
// level rose. A record for a hero the player does not have is skipped.
void takeFedHero(const HeroElem& record) {
    HistoryActor* const hero = heroWithId(record.HeroID);
    if (!hero) return;
    hero->experience = record.EXP;
    if (record.LV <= levelOf(*hero)) return;
    hero->setActorIdAttribute("ACTOR_LEVEL", record.LV);
    hero->UpdataGoodEffect();
    hero->UpdateSkills(0);
    // Only hero 1 reports a new level to the channel.
    if (record.HeroID == 1) updateChannelData("levelup");
}

void takeFeeding(int fruitId, const Json::Value& result) {
    const int eaten = intMember(result, "minus");
    // The reply says how many fruits were eaten. Clamping at 0 keeps a negative number from adding
    // to the stack.
    takeFromStack(fruitId, std::max(eaten, 0));
    for (const Json::Value& json : listOf(memberOf(result, "heros"))) {
        HeroElem record;
        record.loadJson(json);
        takeFedHero(record);
    }
}

}  // namespace

ExpFruitLayer* ExpFruitLayer::create(int goodsId, EventDelegate* opener) {
    return makeInit<ExpFruitLayer>(goodsId, opener);
}

bool ExpFruitLayer::init(int goodsId, EventDelegate* opener) {
    if (!VxLayer::init()) return false;
    fruit_.setGoods(goodsId);
    opener_ = opener;
    // Places in the army without a hero are left out. The tiles keep references to elements of
    // heroes_, so the vector must not grow or shrink once the grid exists.
    for (const int index : history->army)
        if (HistoryActor* const hero = history->heroes.find(index)) heroes_.push_back({hero});

    Node* const middle = addMiddle(addPanel(this, "new_ui/hero/hero_exp_bg.png"));
    title_ = addTo(middle, textAt({0, 130}, "", {.color = {153, 51, 0}}));
    middle->addChild(closeButton({290, 160}, [this] { callBackClose(); }));
    grid_ = addTo(middle, ListView::create({.view = {-265, -120, 530, 220}, .tile = {106, 110}, .across = 5},
                                           static_cast<int>(heroes_.size()), [this](Node& cell, int index) {
                                               fillCell(cell, heroes_[static_cast<size_t>(index)]);
                                           }));
    showTitle();
    return true;
}

// What is left to hand out: with 10 in stock and 3 assigned it is 7. The stock itself does not
// change before the reply.
int ExpFruitLayer::unassigned() const {
    return valueAt(history->consumables, fruit_.getGoodsId()) - assigned_;
}

LevelPreview ExpFruitLayer::previewOf(const AddExpHero& eater) const {
    // Widened before multiplying, so a large count times the fruit's power can't overflow an int.
    return getAddLv(*eater.hero, int64_t{eater.count} * fruit_.GetGoodsPower());
}

void ExpFruitLayer::showTitle() {
    title_->setText(formatText(LL("expfruittitle"), fruit_.GetGoodsName(0), unassigned()));
}

// The preview is drawn from the stored count, so a cell that is filled again shows the fruit
// already assigned to its hero.
void ExpFruitLayer::fillCell(Node& cell, AddExpHero& eater) {
    const auto feed = [this, &eater](ExpFruitSprite& tile) { return updateExpBar(eater, tile); };
    addTo(&cell, ExpFruitSprite::create(middleOf(cell), *eater.hero, feed))->updateLvState(previewOf(eater));
}

// Feeds one fruit, in the preview only. False tells the tile to stop repeating while it is held.
bool ExpFruitLayer::updateExpBar(AddExpHero& eater, ExpFruitSprite& tile) {
    const LevelPreview before = previewOf(eater);
    // The level limit goes first, so a hero who can't eat more gets that notice even when the
    // fruit has run out too.
    if (before.atCap || unassigned() <= 0) {
        refuseWith(before.atCap ? LL(capNoticeFor(*eater.hero))
                                : formatText(LL("shuliangbuzu"), fruit_.GetGoodsName(0)));
        return false;
    }
    // Both numbers must move together: assigned_ is the sum of the counts, and unassigned() relies
    // on it.
    ++eater.count;
    ++assigned_;
    const LevelPreview now = previewOf(eater);
    tile.updateLvState(now);
    // Compares the previews before and after this fruit, so the effect plays only when this one
    // crosses a level.
    if (now.level > before.level) tile.playLevelUp();
    showTitle();
    return true;
}

void ExpFruitLayer::callBackClose() {
    // With nothing assigned there is nothing to send, and the opener isn't told either.
    if (assigned_ == 0) return removeFromParent();
    Ask(this, "addEXP",
        SignedRequest()
            .add("id", valueAt(history->consumableNetIds, fruit_.getGoodsId()))
            .addJson("arr", getActorListData())
            .addToken())
        .spends()
        .orElse([this] { dropAssignments(); })
        .then([this](const Json::Value& result) {
            // Stock and heroes are updated even if the layer is no longer running; only the
            // closing steps depend on that.
            takeFeeding(fruit_.getGoodsId(), result);
            if (isRunning()) onExpAddSucceed();
        });
}

// Heroes without fruit are left out. The id sent is actorId plus 1, so actor 4 with 3 fruits
// becomes {"hid":5,"num":3}.
std::string ExpFruitLayer::getActorListData() const {
    std::string entries;
    for (const auto& [hero, count] : heroes_)
        if (count > 0)
            entries +=
                formatText(R"(%s{"hid":%d,"num":%d})", entries.empty() ? "" : ",", hero->actorId + 1, count);
    return '[' + entries + ']';
}

/// Closing is the only way out, so that a server which keeps refusing would hold the player here.
void ExpFruitLayer::dropAssignments() {
    // The counts go to zero before the refresh, because the cells work out their previews from
    // them.
    for (AddExpHero& eater : heroes_) eater.count = 0;
    assigned_ = 0;
    showTitle();
    grid_->refresh();
}

void ExpFruitLayer::onExpAddSucceed() {
    // The opener and the home page are refreshed while the layer still exists; removing it comes
    // last.
    opener_->updateShow(0);
    Net_HomePage::delegate()->previousItem();
    SevenDaysDaily::getInstance()->refreshAfterTask();
    removeFromParent();
}
