/*
 * Sends two requests that change what the player owns, each under four faults of the server, and
 * compares the game's possessions with the server's after every one. A refused or late answer must
 * settle by itself; a lost or broken one leaves the game in doubt and brings up a button that is
 * tapped here. In each case the server may have received the request just once, so doubt must not
 * be resolved by sending it again.
 */
#include <gtest/gtest.h>

#include "app/nodes/VxLayer.h"
#include "base/JsonRead.h"
#include "host/play/Possessions.h"
#include "model/state/History.h"
#include "net/screens/GetNetDateTool.h"
#include "support/SampleSession.h"
#include "ui/hub/HubRequests.h"

namespace {

// Stands for the screen that asked to refresh the war count and takes over the jade told in the
// reply. The gift request is given no such receiver.
struct Buyer : VxLayer {
    void SendNetDateResult(bool, Json::Value result, int) override {
        takeMember(history->jade, result, "jade");
    }
};

/// The game has no button for these. What it has one for is played in tests/play/paid-once-*.play.
TEST(PaidOnce, WhatNoButtonSendsIsBookedOnceWhateverBecomesOfTheReply) {
    SampleSession session;
    session.server.handle("receiveVip", {"gameToken", [](const Call& call) {
                                             return objectWith("goods", call.player().grant({{2001, 2}}));
                                         }});
    session.server.handle("refreshWarCount", {"warID gameToken", [](const Call& call) {
                                                  call.player().pay({{kJade, 50}});
                                                  Json::Value result;
                                                  call.player().tellCurrencies(result);
                                                  return result;
                                              }});
    // Held for the whole test, because a late answer still has to find its receiver.
    const engine::Ref<Buyer> buyer = engine::make<Buyer>();
    const std::pair<const char*, std::function<void()>> payments[] = {
        {"receiveVip", [] { HubRequests::getInstance()->onHttpRequest(HubRequest::VipGift); }},
        {"refreshWarCount", [&] { GetNetDateTool::getInstance()->SendRefWarCount(500, buyer.get()); }}};
    for (const auto& [name, send] : payments)
        for (const Fault::Kind fault :
             {Fault::Refuse, Fault::AnswerLate, Fault::LoseAnswer, Fault::BreakJson}) {
            const int before = session.server.received(name);
            session.server.misbehave(name, fault);
            send();
            session.settle();
            const bool isInDoubt = fault == Fault::LoseAnswer || fault == Fault::BreakJson;
            ASSERT_EQ(session.shows("imgtxt4_1.png"), isInDoubt) << name << fault;
            // Left open, the button would still be there in the next round, where a refusal must
            // show none.
            if (isInDoubt) session.tap("imgtxt4_1.png");

            Json::Value info;
            readJson(session.server.control("player 10001"), info);
            // An empty text means that both sides agree, whether or not the request was booked.
            EXPECT_EQ(host::differences(host::possessionsInGame(), host::possessionsIn(info)), "")
                << name << fault;
            EXPECT_EQ(session.server.received(name), before + 1) << fault;
        }
}

}  // namespace
