/*
 * Draws a city's arena once, from what CityPVPData holds, and keeps the war id for its later
 * requests. The buttons open the rewards, the ranking and the news, or start an attack. An attack
 * passes attackRefusal, then a question if the player has seats in another city, then the request
 * that clears them, and at last the line-up editor. The local records of those seats are wiped
 * before the editor opens, because it leaves out the heroes in usedHeroes.
 */
#include "ui/cityarena/CityPVPMainLayer.h"

#include "app/Sound.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/Ask.h"
#include "ui/cityarena/CityPVPArrayData.h"
#include "ui/cityarena/CityPVPData.h"
#include "ui/cityarena/CityPVPNewsLayer.h"
#include "ui/cityarena/CityPVPOurGuardLayer.h"
#include "ui/cityarena/CityPVPRankLayer.h"
#include "ui/cityarena/CityPVPRewardLayer.h"
#include "ui/items/NGoodsSprite.h"
#include "ui/items/RulesPage.h"
#include "ui/kit/DayEnd.h"
#include "ui/kit/Figure.h"
#include "ui/kit/FullSize.h"
#include "ui/kit/NoticeBox.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/Toast.h"

using namespace engine;

namespace {

TextLook arenaText(Color outline) {
    return {.size = 16, .color = kYellow, .outline = outline};
}

/// The text of why nobody can attack here; null when nothing is in the way.
const char* attackRefusal(const CityPVPData& arena) {
    // The first reason wins: a closed arena is reported as closed even when no attacks are left
    // either.
    if (!arena.mIsOpen) return "chengzhanwkq";
    if (!arena.mIsGuid) return "bushighcybntz";
    return arena.EntryTimes < 1 ? "pvptimesnotenough" : nullptr;
}

SignedRequest namingArena(int warId) {
    return SignedRequest().add("warID", warId).addToken();
}

}  // namespace

CityPVPMainLayer* CityPVPMainLayer::create() {
    return makeInit<CityPVPMainLayer>();
}

bool CityPVPMainLayer::init() {
    if (!VxLayer::init()) return false;
    const CityPVPData& arena = *CityPVPData::getInstance();
    // Kept apart, because WarId in the shared data changes with the next reply, while this layer's
    // requests must go on naming the arena that it shows.
    warId_ = arena.WarId;
    const Vec2 middle = screenMiddle();
    addPanel(this, "img_ui/city/war_city_bg1.jpg");
    addChild(sharedPicture(formatText("img_ui/city/war_city_txt_%d.png", warId_), {0, fullSize().height - 2},
                           Anchors::TopLeft));
    addChild(textAt(middle + Vec2{0, 160}, formatText(LL("bencczwei"), arena.CityNumber),
                    arenaText(Colors::Brown)));
    addRewardStrip();
    addChampions();
    addButtons();
    // On the stage's foot, whatever the height of the screen.
    addChild(textAt({middle.x, 75}, formatText(LL("pvpentertimes"), arena.EntryTimes, arena.MaxTimes),
                    arenaText(RulesPage::kOutline)));
    atDayEnd(this);
    return true;
}

void CityPVPMainLayer::addRewardStrip() {
    constexpr int kInSight = 7;
    Sprite* const panel =
        addTo(this, sharedPicture("img_ui/city/war_city_bg1.png", screenMiddle() + Vec2{0, 90}));
    const NetWarInfo* const war = qmData->cityWarMap.row(warId_);
    if (!war) return;
    // Tiles stand 58 apart, from x = 56 for the first to 56 + 58 * 6 = 404 for the seventh. The
    // loop stops before an eighth.
    for (int place = 0; const auto& [goodsId, count] : war->dropGoods) {
        if (place == kInSight) break;
        NGoodsSprite* const tile = addTo(panel, NGoodsSprite::create(goodsId, count));
        tile->setPosition(static_cast<float>(56 + 58 * place++), 42);
        tile->setMaxOffsetY(5);
    }
}

void CityPVPMainLayer::addChampions() {
    static constexpr Vec2 kStands[] = {{235, 172}, {105, 140}, {370, 140}};
    Sprite* const stage =
        addTo(this, sharedPicture("img_ui/city/war_city_bg2.png", {screenMiddle().x, 0}, Anchors::Bottom));
    const std::vector<CityPVPRank>& ranks = CityPVPData::getInstance()->ranks;
    for (size_t row = 0; row < std::size(kStands) && row < ranks.size(); ++row) {
        const CityPVPRank& clan = ranks[row];
        // The stand goes by the clan's rank and not by its row: rank 2 takes {105, 140} even as
        // the first row. The check keeps RANK - 1 inside of kStands, so a rank of 0 or 4 is
        // skipped.
        if (clan.RANK < 1 || clan.RANK > std::ssize(kStands)) continue;
        const Vec2 stand = kStands[clan.RANK - 1];
        Sprite* const area = addTo(stage, sharedPicture("new_ui/battle/battle_48.png", stand));
        area->addChild(
            Figure::create(middleOf(*area))->show(Outfit{clan.Gender, clan.Fashion1, clan.Fashion2}));
        onTap(area, [] { playSound(Button::kClick); });
        stage->addChild(textAt(stand - Vec2{0, 35}, LL(formatText("destoryelite%d", clan.RANK).c_str()),
                               arenaText(Colors::Black)));
        stage->addChild(textAt(stand + Vec2{0, 35}, clan.GuildName, arenaText(Colors::Black)));
    }
}

void CityPVPMainLayer::addButtons() {
    const Size screen = fullSize();
    // `corner` of the picture lies on the point.
    const auto place = [this](Button* button, Vec2 point, Vec2 corner) {
        addChild(button);
        // Turns the corner into the middle, which is what the position sets. A picture of 60 x 40
        // with its corner (1, 1) on {800, 480} moves by -0.5 of its size, to {770, 460}.
        const Size size = button->item().contentSize();
        button->setPosition(point + Vec2{(0.5f - corner.x) * size.width, (0.5f - corner.y) * size.height});
    };
    const auto add = [&](const char* picture, Vec2 point, Vec2 corner, Pressed pressed) {
        place(pictureButton(picture, {}, std::move(pressed)), point, corner);
    };
    place(backArrow([this] { removeFromParent(); }), {screen.width, screen.height}, Anchors::TopRight);
    add("img_ui/city/war_city_icon1.png", {4, 4}, Anchors::BottomLeft,
        [this] { addChild(CityPVPRewardLayer::create(warId_)); });
    add("img_ui/city/war_city_icon2.png", {screen.width - 4, 4}, Anchors::BottomRight,
        [this] { addChild(CityPVPRankLayer::create(CityPVPData::getInstance()->ranks)); });
    add("img_ui/city/cz_ban1.png", {screen.width - 4, 74}, Anchors::BottomRight, [this] { showNews(); });
    add("img_ui/city/battle_zd.png", {screen.width / 2, 4}, Anchors::Bottom, [this] { attack(); });
}

void CityPVPMainLayer::showNews() {
    // The request names warId_, so the news belong to the arena on screen whatever CityPVPData has
    // loaded since.
    Ask(this, "getCityPVPWarLogs", namingArena(warId_)).then([this](const Json::Value& result) {
        addChild(CityPVPNewsLayer::create(memberOf(result, "log")));
    });
}

void CityPVPMainLayer::attack() {
    // The seats elsewhere are only given up for an attack that can take place.
    if (const char* const refusal = attackRefusal(*CityPVPData::getInstance()))
        return refuseWith(LL(refusal));
    // Only seats in another city need the player's consent. Without any, the same request is sent
    // at once, so both ways reach the editor through clearSeats.
    otherCityHeld() != 0 ? addNoticeLayer() : clearSeats();
}

// Occupy can name this very arena, so the defences are searched as well: in war 2, with Occupy 2
// and defences in 2 and 5, the result is 5.
int CityPVPMainLayer::otherCityHeld() const {
    if (const int held = CityPVPData::getInstance()->Occupy; held != 0 && held != warId_) return held;
    for (const CityPlayerDefense& defence : CityPVPArrayData::getInstance()->defences)
        if (defence.mWarID != warId_) return defence.mWarID;
    return 0;
}

void CityPVPMainLayer::addNoticeLayer() {
    Node* const notice = addCover(this);
    // A weak reference, since Cancel removes the notice on its own and clearSeats also runs when
    // there was no notice; it checks for null before the removal.
    notice_ = notice;
    Sprite* const panel = addPanel(notice, "new_ui/img_global/pop_bg1.png", 153);
    const float middle = middleOf(*panel).x;
    // A city without a row still gets its question, with an empty name in it.
    const NetWarInfo* const held = qmData->warMap.row(otherCityHeld());
    panel->addChild(textAt({middle, 140}, formatText(LL("shifoucxcczl"), held ? held->name : "")));
    panel->addChild(textAt({middle, 116}, LL("zhinengzhanlingyigecc"), {.size = 16, .color = kYellow}));
    panel->addChild(
        dialogButton(kCancelCaption, {middle - 70, 47}, [notice] { notice->removeFromParent(); }));
    panel->addChild(dialogButton(kConfirmCaption, {middle + 70, 47}, [this] { clearSeats(); }));
}

// Runs from attack() or from the notice's confirm button. The content of the reply isn't read;
// what to wipe follows from the local records alone.
void CityPVPMainLayer::clearSeats() {
    Ask(this, "clearCityWarArena", namingArena(warId_)).spends().thenAny([this](const Json::Value&) {
        // Has to be asked before the lines below, which make it 0. When the player has seats only
        // in this arena, nothing is wiped and their heroes stay in usedHeroes, so the editor won't
        // offer them.
        if (otherCityHeld() != 0) {
            if (Node* const notice = notice_.get()) notice->removeFromParent();
            CityPVPData::getInstance()->usedHeroes.clear();
            CityPVPData::getInstance()->Occupy = 0;
            CityPVPArrayData::getInstance()->clearData();
            // Fetches the defences again after the local wipe; `false` keeps the list from opening
            // over the editor.
            CityPVPArrayData::getInstance()->onHttpRequest(false);
        }
        // The reply may come after the player has left the arena. The records are brought up to
        // date all the same, but the editor opens only on a running layer.
        if (isRunning()) addBatlleLayer();
    });
}

void CityPVPMainLayer::addBatlleLayer() {
    // Compares counts only: with 12 heroes in the army and 12 used, nobody is left to send, and
    // the editor would have none to offer.
    if (CityPVPData::getInstance()->usedHeroes.size() >= history->army.size())
        return refuseWith(LL("yijinmeiykczwj"));
    addChild(CityPVPOurGuardLayer::create(GuardMode::Attack, this));
}
