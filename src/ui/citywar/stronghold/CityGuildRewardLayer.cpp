/*
 * Shows the goods of a clan's gift with the number of shares left, and lets the player claim one.
 * The state picks what stands at the bottom: a claim button, a picture for a gift already taken,
 * or a plain confirm button. After a successful claim the `taken` callback lets the opener update
 * its own copy of the gift, then the dialog closes.
 */
#include "ui/citywar/stronghold/CityGuildRewardLayer.h"

#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "model/state/ReplyLists.h"
#include "ui/citywar/stronghold/StrongholdParts.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Toast.h"

using namespace engine;

// WarId is not part of the record; the opener sets it, and take() needs it to find the city.
void GuildReward::loadJson(const Json::Value& record) {
    takeMember(CurState, record, "status");
    takeMember(ReceiveNum, record, "receiveNum");
    takeMember(TotalNum, record, "peopleNum");
    takeMember(GuildName, record, "guildName");
    rewardGoods = readGoodsMap(memberOf(record, "goods"));
}

CityGuildRewardLayer* CityGuildRewardLayer::create(const GuildReward& gift, std::function<void()> taken) {
    return makeInit<CityGuildRewardLayer>(gift, std::move(taken));
}

bool CityGuildRewardLayer::init(const GuildReward& gift, std::function<void()> taken) {
    if (!VxLayer::init()) return false;
    gift_ = gift;
    taken_ = std::move(taken);
    Node* const panel = addGoodsPanel(this, "img_ui/city/city_war_bg2.png", gift.rewardGoods);
    const float x = middleOf(*panel).x;
    // Widened to 64 bits so that the subtraction cannot overflow. With 12 of 30 taken it gives 18
    // of 30.
    const std::string left =
        formatText(LL("guildrewardreceivetimes"), int64_t{gift.TotalNum} - gift.ReceiveNum, gift.TotalNum);
    panel->addChild(textRun({x, 104}, {{gift.GuildName + "  ", kYellow}, {left}}, cityText()));
    panel->addChild(textAt({x, 83}, LL("cityguildrewardnotice"), cityText()));
    if (gift.CurState == GuildReward::Waiting)
        panel->addChild(dialogButton(kClaimCaption, {x, 47}, [this] { take(); }));
    else if (gift.CurState == GuildReward::Taken)
        panel->addChild(sharedPicture("new_ui/battle/battle_txt1.png", {x, 47}));
    else
        panel->addChild(dialogButton(kConfirmCaption, {x, 47}, [this] { removeFromParent(); }));
    return true;
}

// The request names the city and its world, which come from the table row of the main stronghold.
// An unknown row and a gift with no shares left are refused alike, before anything is sent.
void CityGuildRewardLayer::take() {
    const CityWarInfo* const row = qmData->dic_stronghold_war.row(gift_.WarId);
    if (!row || gift_.ReceiveNum >= gift_.TotalNum) return refuseWith(LL("cityguildrewardhaveno"));
    claimFromCity(this, "receiveCityGuildGift",
                  SignedRequest().add("cityID", row->cityId).add("worldID", row->worldId).addToken(),
                  [this](const Json::Value&) {
                      // Must come before the removal, which may destroy this layer and the
                      // callback with it.
                      taken_();
                      removeFromParent();
                  });
}
