/*
 * Runs the map of the city conquest: it opens a tapped city, marks the conquered ones and fetches
 * the city gift. Whether a city is an arena is read from its war's row, and that decides what a
 * tap does, whether it can be conquered and how far the map is open. While the screen is up, the
 * city arena's data holds a pointer to it, set in init and cleared by the back button before the
 * layer is removed.
 */
#include "ui/campaign/DestroyCityLayer.h"

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/Arithmetic.h"
#include "model/state/History.h"
#include "model/state/ServerRecords.h"
#include "net/BlankResult.h"
#include "ui/campaign/NetLevelInfoLayer.h"
#include "ui/cityarena/CityPVPData.h"
#include "ui/items/GoodsShowLayer.h"
#include "ui/items/NGoodsSprite.h"
#include "ui/kit/FullSize.h"
#include "ui/kit/NoticeBox.h"
#include "ui/kit/Toast.h"

using namespace engine;

namespace {

// A war without a row counts as an ordinary city.
bool isArenaCity(int warId) {
    const NetWarInfo* const war = qmData->cityWarMap.row(warId);
    return war && war->model != 0;
}

// The arena test comes first, so an arena city is never conquered whatever the progress records
// for it.
bool isConquered(int warId) {
    return !isArenaCity(warId) && history->mapProgress->getMapCityDateElem(warId);
}

/// It resumes a fight that was broken off, or shows its own screen.
void enterCityArena(int warId) {
    CityPVPData::getInstance()->onHttpRequest(CityPVPData::kUnfinished, warId);
}

/// In rows of five.
void addGiftTiles(Node& panel, const Json::Value& entries) {
    constexpr int kInRow = 5, kStep = 66, kTop = 238;
    IntMap goods;
    for (const Json::Value& entry : listOf(entries)) {
        ConsumeElem record;
        record.loadJson(entry);
        // Entries for the same goods are merged into one tile. The sum is formed in 64 bits
        // because two int counts could overflow.
        goods[record.GoodID] = saturated(int64_t{goods[record.GoodID]} + record.Count);
    }
    const int count = static_cast<int>(goods.size());
    // Centres the first row: three goods start 66 left of the middle, five or more start 132 left
    // of it. Later rows begin at the same left edge, even when they are shorter.
    const int left = static_cast<int>(middleOf(panel).x) - kStep / 2 * (std::min(count, kInRow) - 1);
    for (int place = 0; const auto& [goodsId, number] : goods) {
        // The seventh tile has place 6, which is column 1 of row 1: 66 right of the left edge and
        // at height 172.
        addTo(&panel, NGoodsSprite::create(goodsId, number))
            ->setPosition(static_cast<float>(left + place % kInRow * kStep),
                          static_cast<float>(kTop - place / kInRow * kStep));
        ++place;
    }
}

}  // namespace

DestroyCityLayer::DestroyCityLayer() : StageMapLayer(BattleModes::CityConquest, qmData->net_map_city_name) {}

DestroyCityLayer* DestroyCityLayer::create(int warId, int difficulty) {
    return makeInit<DestroyCityLayer>(warId, difficulty);
}

bool DestroyCityLayer::init(int warId, int difficulty) {
    if (!VxLayer::init()) return false;
    CityPVPData::getInstance()->ptrDel = this;
    addMap();
    showStages(warId, difficulty);
    addChild(sharedPicture("new_ui/battle/battle_til4.png", {0, fullSize().height}, Anchors::TopLeft));
    addBackButton([this] {
        CityPVPData::getInstance()->ptrDel = nullptr;
        removeFromParent();
    });
    Button* const gift =
        addTo(this, pictureButton("img_ui/city/war_city_icon3.png", {}, [this] {
                  Ask(this, HttpData::create("getCityWarGift"))
                      .spends()
                      .then(unlessBlank([this](const Json::Value& result) { addNoticeLayer(result); }));
              }));
    // Placed only after creation, because the position depends on the size of the button's
    // picture.
    gift->setPosition(middleOf(gift->item()) + Vec2{5, 5});
    // Opening the map for an arena city goes straight on into the arena, once the map and its
    // buttons are in place.
    if (isArenaCity(warId)) enterCityArena(warId);
    return true;
}

int DestroyCityLayer::warAtHand() const {
    const MapDateInfo& progress = *history->mapProgress;
    return progress.getCurCityWarId() > 0 ? progress.getCurCityWarId()
                                          : progress.getNextCityWarId(difficulty());
}

/// An arena is never won for good, so it holds nobody up.
int DestroyCityLayer::lastOpenWar() const {
    const int next = history->mapProgress->getNextCityWarId(difficulty());
    // Relies on war ids running on without a gap: if war 12 is next and is an arena, 13 is
    // returned.
    return isArenaCity(next) ? next + 1 : next;
}

void DestroyCityLayer::markStage(const NetWarInfo& war, const Sprite& picture) {
    if (isConquered(war.warId))
        picture.parent()->addChild(sharedPicture("new_ui/battle/icon_tuguan1.png", picture.position()), 2);
}

void DestroyCityLayer::showGKinfo(const NetWarInfo& war) {
    // Arena cities are sent off before the conquest check, so they can be entered again and again.
    if (isArenaCity(war.warId)) return enterCityArena(war.warId);
    if (isConquered(war.warId)) return refuseWith(LL("chengciyijitongguan"));
    SceneHandler::getInstance()->addFuncLayer(NetLevelInfoLayer::create(war.warId, this));
}

void DestroyCityLayer::addNoticeLayer(const Json::Value& gift) {
    // The reply can arrive when the layer is no longer on stage. The gains are then presented
    // directly, without a notice that nobody would see.
    if (!isRunning()) return presentGains(gift);
    Node* const notice = addCover(this);
    Sprite* const panel = addPanel(notice, "new_ui/sign/accounts_sm.png", 153);
    const float middle = middleOf(*panel).x;
    const int rank = intMember(gift, "myRank"), warId = intMember(gift, "warID");
    if (const NetWarInfo* const war = qmData->warMap.row(warId))
        panel->addChild(textAt({middle, panel->contentSize().height - 40},
                               formatText(LL("wozaiccdghpm"), war->name, rank), {.color = Colors::Yellow}));
    addGiftTiles(*panel, memberOf(gift, "goods"));
    // The gift is captured by value because the button is pressed long after the reply is gone.
    // The notice is removed last, as it owns the button and with it this captured copy.
    panel->addChild(dialogButton(kConfirmCaption, {middle, 47}, [notice, gift] {
        presentGains(gift);
        notice->removeFromParent();
    }));
}
