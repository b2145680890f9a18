/*
 * Lists the log of stronghold fights and lets the player claim the reward of an entry. `init`
 * reads the reply into `entries_`, and the list fills each tile from there by index. A claim
 * changes the entry once the server has answered and then refreshes the list, so `entries_` is the
 * one state that the rows and the claims share.
 */
#include "ui/citywar/map/CityNoticeLayer.h"

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "engine/draw/Label.h"
#include "model/state/ReplyLists.h"
#include "ui/citywar/stronghold/StrongholdParts.h"
#include "ui/items/GoodsSprite.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

void CityNoticeData::loadJson(const Json::Value& entry) {
    takeMember(WarId, entry, "warID");
    takeMember(LogType, entry, "type");
    takeMember(BoxState, entry, "status");
    takeMember(LogId, entry, "id");
    takeMember(EnemyName, entry, "otherSideName");
    goods = readGoodsMap(memberOf(entry, "goods"));
}

// Builds the sentence from texts with the names in yellow between them. `Lost`, for instance,
// gives the enemy, "citywarnotice4", the city and "citywarnotice3". A stronghold without a city
// row leaves the name empty, and an unknown type gives no sentence.
static std::vector<TextPiece> logSentence(const CityNoticeData& entry) {
    const CityElem* const row = cityOfStronghold(entry.WarId);
    const TextPiece city{row ? row->name : "", kYellow}, enemy{entry.EnemyName, kYellow};
    switch (entry.LogType) {
        case CityNoticeData::Repelled:
            return {{LL("citywarnotice1")}, enemy, {LL("citywarnotice2")}, city, {LL("citywarnotice3")}};
        case CityNoticeData::Lost:
            return {enemy, {LL("citywarnotice4")}, city, {LL("citywarnotice3")}};
        case CityNoticeData::Taken:
            return {{LL("citywarnotice6")}, city, {LL("citywarnotice7")}};
        default:
            return {};
    }
}

void CityNoticeLayer::open(const Json::Value& log) {
    SceneHandler::getInstance()->addFuncLayer(makeInit<CityNoticeLayer>(log));
}

bool CityNoticeLayer::init(const Json::Value& log) {
    if (!VxLayer::init()) return false;
    // The entries must be complete before the list is made, since it takes their count at once and
    // calls `fillRow` with indexes into them.
    for (const Json::Value& entry : log) entries_.emplace_back().loadJson(entry);
    Node* const panel = addPanel(this, "img_ui/city/cz_war_bg1.png");
    const float middle = middleOf(*panel).x;
    list_ = addTo(panel, ListView::create({.view = {middle - 225, 54, 450, 265}, .tile = {450, 98}},
                                          static_cast<int>(entries_.size()), [this](Node& tile, int index) {
                                              fillRow(tile, static_cast<size_t>(index));
                                          }));
    panel->addChild(textAt({middle, 36}, LL("citynoticewarning"), cityText()));
    panel->addChild(closeButton({553, 364}, this));
    return true;
}

void CityNoticeLayer::fillRow(Node& tile, size_t index) {
    const CityNoticeData& entry = entries_[index];
    // The type also picks the background, so an entry of type 2 lies on cz_jl_bg2.png.
    Node* const row =
        addTo(&tile, sharedPicture(formatText("img_ui/city/cz_jl_bg%d.png", entry.LogType), {225, 37}));
    const float y = middleOf(*row).y;
    // The goods stand in a line at x = 58, 118, 178 and so on, in the order of their ids.
    for (float x = 58; const auto& [goodsId, count] : entry.goods) {
        GoodsSprite* const goods = addTo(row, GoodsSprite::create(goodsId, count, 0.8f));
        goods->setSupDrag(true);
        goods->setPosition(x, y);
        x += 60;
    }
    // The button and the picture for a claimed reward share one place. A state that is neither,
    // such as the initial 0, shows nothing there.
    if (entry.BoxState == CityNoticeData::Waiting)
        row->addChild(dialogButton(kClaimCaption, {374, y}, [this, index] { claim(index); }));
    if (entry.BoxState == CityNoticeData::Claimed)
        row->addChild(sharedPicture("new_ui/battle/battle_txt1.png", {374, y}));
    row->addChild(textRun({3, 2 * y + 3}, logSentence(entry), cityText(Anchors::BottomLeft)));
}

// The index stays good until the reply comes, because `entries_` keeps its size after `init`. The
// state is set before the refresh, so that the refilled row shows the picture in place of the
// button.
void CityNoticeLayer::claim(size_t index) {
    claimFromCity(this, "receiveLogReward", SignedRequest().add("id", entries_[index].LogId).addToken(),
                  [this, index](const Json::Value&) {
                      entries_[index].BoxState = CityNoticeData::Claimed;
                      list_->refresh();
                  });
}
