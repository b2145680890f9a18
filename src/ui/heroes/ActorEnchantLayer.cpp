/*
 * Raises a hero's enchant level one step at a time in exchange for materials. The level lives in
 * the hero's ACTOR_ENCHANT attribute, and the chain of nodes, the stage text and the offer are
 * rebuilt from it and from the net_hero_plus table. A tap checks the materials and sends the
 * request; the answer first books the cost and the level on the local data, then lets the nodes
 * play, and the redraw waits for the callback of the reached node.
 */
#include "ui/heroes/ActorEnchantLayer.h"

#include "app/Pictures.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/Arithmetic.h"
#include "model/state/History.h"
#include "net/Ask.h"
#include "ui/equipment/EnchantTableView.h"
#include "ui/heroes/EnchantSprite.h"
#include "ui/heroes/HeroParts.h"
#include "ui/kit/Toast.h"

using namespace engine;

ActorEnchantLayer* ActorEnchantLayer::create(HistoryActor* hero, EventDelegate* opener) {
    return makeInit<ActorEnchantLayer>(hero, opener);
}

bool ActorEnchantLayer::init(HistoryActor* hero, EventDelegate* opener) {
    if (!VxLayer::init()) return false;
    hero_ = hero;
    opener_ = opener;
    Sprite* const board = addPanel(this, "new_ui/hero/plus_bg1.png");
    Sprite* const plate = addTo(board, heroTitlePlate("new_ui/hero/hero_xl_txt2.png", {430, 305}, *hero));
    stage_ = addTo(plate, textAt({130, 18}, "", {.anchor = Anchors::Left, .outline = kBronzeOutline}));
    bonuses_ = addTo(board, EnchantTableView::create(hero));
    chain_ = addTo(board, Node::create());
    offer_ = addTo(board, Node::create());
    // It stays the same one, so that several quick taps buy several levels.
    enchant_ = addTo(
        board, dialogButton(Caption{"new_ui/img_text/imgtxt2_11.png", "new_ui/img_text/imgtxt2_12.png", true},
                            {380, 33}, [this] { callBackEnch(); }));
    board->addChild(closeButton({590, 360}, this));
    updateEnchData();
    updateDisplay();
    return true;
}

int ActorEnchantLayer::reachedLevel() const {
    return hero_->getActorIdAttributeValue("ACTOR_ENCHANT");
}

// The table takes actorId as it stands, while the request in callBackEnch() sends actorId + 1 as
// "hid". Mixing the two up would show or buy another hero's level.
const NetHeroEnchant* ActorEnchantLayer::rowOf(int level) const {
    return qmData->net_hero_plus.row(hero_->actorId, level);
}

void ActorEnchantLayer::updateEnchData() {
    chain_->removeAllChildren();
    nodes_.clear();
    const int reached = reachedLevel();
    // The next level decides which stage is drawn, so a hero who has filled a stage already sees
    // the following one. At the highest level there is no next row, and the reached level decides
    // instead.
    const NetHeroEnchant* const current = nextRow() ? nextRow() : rowOf(reached);
    if (!current) return;
    for (const auto& [level, row] : *qmData->net_hero_plus.row(hero_->actorId)) {
        if (row.order != current->order) continue;
        // With level 4 reached, levels up to 4 are Reached, 5 is Next because 5 - 1 == 4, and 6
        // onwards are Locked.
        const auto state = level <= reached       ? EnchantSprite::Reached
                           : level - 1 == reached ? EnchantSprite::Next
                                                  : EnchantSprite::Locked;
        if (EnchantSprite* const node = EnchantSprite::create(row, state))
            nodes_[level] = addTo(chain_, node);
    }
}

const NetHeroEnchant* ActorEnchantLayer::nextRow() const {
    return rowOf(wrappingAdd(reachedLevel(), 1));
}

void ActorEnchantLayer::updateDisplay() {
    // Level 0 has no row, so a hero without enchantment reads as stage 1, step 0.
    const NetHeroEnchant* const reached = rowOf(reachedLevel());
    stage_->setText(formatText(LL("jijiejiji"), reached ? reached->order : 1, reached ? reached->level : 0));
    offer_->removeAllChildren();
    enchant_->setVisible(nextRow());
    if (!nextRow())
        return offer_->addChild(
            textAt({300, 33}, LL("enchantmaxlevel"), {.size = 16, .outline = kBronzeOutline}));
    updateMaterial(*nextRow());
}

void ActorEnchantLayer::updateMaterial(const NetHeroEnchant& next) {
    Sprite* const panel = addTo(offer_, sharedPicture("new_ui/hero/plus_bg2.png", {215, 33}));
    // Each material takes a slot 80 wide, so starting 40 further left per material keeps the row
    // centred on 180: two materials start at 100 and 180 and fill 100 to 260.
    Vec2 place{180 - 40 * static_cast<float>(next.plusUse.size()), 23};
    for (const auto& [goodsId, count] : next.plusUse) {
        Sprite* const picture = addTo(panel, Sprite::create(getGoodsTexture(goodsId)));
        picture->setPosition(place);
        picture->setScale(0.5f);
        panel->addChild(textAt(place + Vec2{15, 0}, std::to_string(count),
                               {.size = 16, .anchor = Anchors::Left, .outline = Colors::Black}));
        place.x += 80;
    }
}

// The level is written as the row's plusLevel, not counted up by one, so it matches what was asked
// for. UpdataGoodEffect() comes last because it has to see the new level.
static void takeEnchantLevel(HistoryActor& hero, const NetHeroEnchant& bought) {
    for (const auto& [goodsId, count] : bought.plusUse)
        history->packGoodsReduce(goodsId, valueAt(history->consumableNetIds, goodsId), count);
    hero.setActorIdAttribute("ACTOR_ENCHANT", bought.plusLevel);
    hero.UpdataGoodEffect();
}

// The first material that falls short refuses the tap before anything is sent. The row is captured
// with the request, so the booking uses the price and level that were asked for.
void ActorEnchantLayer::callBackEnch() {
    const NetHeroEnchant* const next = nextRow();
    if (!next) return;
    for (const auto& [goodsId, count] : next->plusUse)
        if (HistoryGoods(goodsId).getStoreNum() < count) return refuseWith(LL("materlessenchent"));
    Ask(this, "enchant", SignedRequest().add("lv", next->plusLevel).add("hid", hero_->actorId + 1).addToken())
        .tag("SendEnchantData")
        .spends()
        .then([this, next](const Json::Value&) {
            takeEnchantLevel(*hero_, *next);
            // The purchase is booked in either case; only the drawing depends on the layer still
            // running.
            if (isRunning()) enchanted(*next);
        });
}

void ActorEnchantLayer::enchanted(const NetHeroEnchant& bought) {
    // nodes_ still holds the chain drawn before the purchase. Without a node for the bought level
    // there is no animation to wait for, so the redraw follows at once. After the last step of a
    // stage the lookup of the next level finds nothing, since one stage is drawn at a time.
    EnchantSprite* const reached = valueAt(nodes_, bought.plusLevel);
    if (!reached) return updateState();
    reached->playReached([this] { updateState(); });
    if (EnchantSprite* const next = valueAt(nodes_, bought.plusLevel + 1)) next->playBecomesNext();
}

void ActorEnchantLayer::updateState() {
    tellNews(LL("fumosucceed"));
    updateEnchData();
    updateDisplay();
    bonuses_->updateTableView();
    opener_->updateShow(0);
}
