/*
 * Ends the shared line-up editor in one of two ways, chosen by kind_. finish() sends a defence to
 * the server and stores it in PVPData once that is accepted; an attack is put into PVPData at
 * once, and the server is then asked whether the fight may start. The draft is the working copy,
 * and PVPData holds what the rest of the arena reads.
 */
#include "ui/arena/PVPArrayLayer.h"

#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/Ask.h"
#include "net/screens/PVPData.h"
#include "ui/arena/PVPActorTableView.h"
#include "ui/kit/Toast.h"

using namespace engine;

PVPArrayLayer* PVPArrayLayer::create(int kind, bool closeOnly) {
    PVPArrayLayer* const editor = make<PVPArrayLayer>(kind, closeOnly);
    return editor->init() ? editor : nullptr;
}

PVPArrayLayer::PVPArrayLayer(int kind, bool closeOnly)
    : LineUpEditor({PVPData::getInstance()->lineups[kind], heroesFitToFight(), qmData->net_group.size()}),
      kind_(kind),
      closeOnly_(closeOnly) {}

bool PVPArrayLayer::init() {
    if (!VxLayer::init()) return false;
    build({.mapId = PVPData::getInstance()->MapID, .attacks = kind_ == PVPData::kAttack}, heroesFitToFight());
    return true;
}

void PVPArrayLayer::finish() {
    kind_ == PVPData::kAttack ? fight() : saveDefence();
}

void PVPArrayLayer::saveDefence() {
    const PVPArrayInfo defence = draft().lineUp();
    // The reply handler holds its own copy of the line-up, so what is stored is what was sent,
    // even if the draft changes meanwhile.
    Ask(this, "saveDefLineup", SignedRequest().addUnsignedJson("defLineup", defence.text()).addToken())
        .then([this, defence](const Json::Value& result) {
            // On a 0 the editor stays open and PVPData keeps its former defence.
            if (intMember(result, "isTrue") == 0) return;
            tellNews(LL("savedefsucceed"));
            PVPData::getInstance()->lineups[PVPData::kDefence] = defence;
            if (!closeOnly_) PVPData::getInstance()->startPVP();
            removeFromParent();
        });
}

void PVPArrayLayer::fight() {
    PVPData& arena = *PVPData::getInstance();
    arena.updateAtcJson(draft().lineUp());
    // The attack has been handed over by now, so it isn't lost when there is no war to enter.
    if (arena.getPVPWarId() == 0) return;
    Ask(this, "validateOnOff", SignedRequest().add("num", arena.SelectRank).addToken())
        .spends()
        .then([this, &arena](const Json::Value& result) {
            // JsonCpp compares types as well as values, so only a real true opens the fight, not a
            // 1.
            if (!isRunning() || memberOf(result, "isOpen") != Json::Value(true)) return;
            arena.MarkID.clear();
            takeMember(arena.MarkID, result, "tid");
            enterBattle(BattleModes::Arena, arena.getPVPWarId(), arena.lineups[PVPData::kAttack]);
        });
}
