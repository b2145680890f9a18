/*
 * Sends the smithy's orders and applies the replies to the player's state. A table indexed by the
 * kind of order gives the request name, a function that adds the fields and one that applies the
 * reply. send() fills in the item's id and the fields, and when the reply comes it updates money,
 * then the item through the table, then the title bar, and lets the screen show the result last.
 * Screens therefore see the new item in their callback and must remember old values themselves.
 */
#include "ui/equipment/smithy/SmithyOrder.h"

#include <algorithm>

#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "engine/scene/Node.h"
#include "model/state/History.h"
#include "model/state/ServerRecords.h"
#include "net/Ask.h"
#include "ui/kit/Gains.h"
#include "ui/kit/TitleBars.h"

using namespace engine;

namespace {

/// Empty when the reply has no item.
HistoryGoods itemOfReply(const Json::Value& result) {
    // A reply without this object gives an empty item, which takeItem() recognises by isGoods()
    // and ignores.
    const Json::Value& good = memberOf(result, "good");
    if (!good.isObject()) return {};
    GoodsElem record;
    record.loadJson(good);
    return HistoryGoods(record);
}

// --- The fields after the item's id

void strengthenFields(SignedRequest& fields, const SmithyOrder& order) {
    fields.add("seid", order.item->getSeSeid()).addToken();
}

void recastFields(SignedRequest& fields, const SmithyOrder& order) {
    strengthenFields(fields, order);
    fields.add("starLV", order.line + 1).add("oldPropert", order.oldEffect());
}

void keepRecastFields(SignedRequest& fields, const SmithyOrder& order) {
    recastFields(fields, order);
    fields.add("newOldPropert", order.effect);
}

void enchantFields(SignedRequest& fields, const SmithyOrder& order) {
    // The order holds the stone's goods id, while the request needs the net id of that stack.
    fields.add("suitID", valueAt(history->consumableNetIds, order.stone)).addToken();
}

void unloadFields(SignedRequest& fields, const SmithyOrder&) {
    fields.addToken();
}

// --- What a reply changes besides the money

void keepItem(const SmithyOrder&, const Json::Value&) {}

// Writes into the shared object instead of replacing the pointer, so every holder of the item sees
// the change, the smithy's list included.
void takeItem(const SmithyOrder& order, const Json::Value& result) {
    const HistoryGoods forged = itemOfReply(result);
    if (!forged.isGoods()) return;
    *order.item = forged;
    // The wearer's values build on the item and have to be worked out again after it has changed;
    // an item nobody wears skips this.
    if (HistoryActor* const wearer = history->heroes.find(forged.getWearer())) wearer->UpdataGoodEffect();
}

void takeRaisedItem(const SmithyOrder& order, const Json::Value& result) {
    // The item still has its old star here, which is what the reply is compared with. Without a
    // raise it is left untouched.
    if (order.raisesStar(result, order.item->starLevel())) takeItem(order, result);
}

void takeItemAndOldStone(const SmithyOrder& order, const Json::Value& result) {
    takeItem(order, result);
    // Setting a stone uses up one from the pack; taking one out uses none. Gains in the reply are
    // booked in both cases.
    if (order.kind == SmithyOrder::Enchant)
        history->packGoodsReduce(order.stone, valueAt(history->consumableNetIds, order.stone), 1);
    takeGains(result);
}

/// By SmithyOrder::Kind.
constexpr struct SmithyRequest {
    // Rows must stand in the order of SmithyOrder::Kind, since send() picks them by its value.
    const char* name;
    void (*addFields)(SignedRequest&, const SmithyOrder&);
    void (*apply)(const SmithyOrder&, const Json::Value& result);
} kSmithyRequests[] = {
    {"strengthen", strengthenFields, takeRaisedItem},
    {"strengthenTen", strengthenFields, takeRaisedItem},
    {"reSetStrengthen", recastFields, takeItem},
    {"reSetStrengthenTen", recastFields, keepItem},
    {"saveReSetStrengthenTen", keepRecastFields, takeItem},
    {"suitGood", enchantFields, takeItemAndOldStone},
    {"removeGood", unloadFields, takeItemAndOldStone},
};

}  // namespace

int SmithyOrder::oldEffect() const {
    return valueAt(item->GetStrengEffect(), line);
}

bool SmithyOrder::raisesStar(const Json::Value& result, int oldStar) const {
    // Ten attempts are judged by the star in the reply: from 3, a returned 5 is a raise and a
    // returned 3 is not. A single attempt has its own flag.
    if (kind == StrengthenTen) return itemOfReply(result).starLevel() > oldStar;
    const int isSuccess = intMember(result, "isSuccess");
    return isSuccess != 0;
}

// The reply handler keeps a copy of the order, as the one this was called on may be gone by then;
// the copy also keeps the item alive.
void SmithyOrder::send(Node* screen, std::function<void(const Json::Value&)> show) const {
    SignedRequest fields;
    kSmithyRequests[kind].addFields(fields.add("id", item->getNetID()), *this);
    Ask(screen, kSmithyRequests[kind].name, fields)
        .tag("smithy")
        .spends()
        .then([order = *this, screen, show = std::move(show)](const Json::Value& result) {
            takeMember(history->gold, result, "gold");
            takeMember(history->improvedStone, result, "improvedStone");
            takeMember(history->jade, result, "jade");
            // Comes before show, which reads the changed item, and runs even if the screen has
            // closed meanwhile.
            kSmithyRequests[order.kind].apply(order, result);
            updateTitleBar();
            if (screen->isRunning()) show(result);
        });
}
