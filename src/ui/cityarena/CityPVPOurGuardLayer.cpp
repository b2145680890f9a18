/*
 * One editor serves attacks, won seats and stored defences, and its mode decides which heroes it
 * offers, what it starts from and where the result goes. The constructor makes the draft from the
 * shared data, and init then settles the seat and builds the view. finish() sends an attack, whose
 * reply leads into battle, or a defence, whose reply closes the editor. For a won seat a countdown
 * runs alongside and saves the winners when time is up.
 */
#include "ui/cityarena/CityPVPOurGuardLayer.h"

#include <algorithm>

#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "net/Ask.h"
#include "ui/arena/PVPActorTableView.h"
#include "ui/cityarena/CityPVPArrayData.h"
#include "ui/cityarena/CityPVPData.h"
#include "ui/citywar/GuardCountdown.h"
#include "ui/kit/Toast.h"

using namespace engine;

namespace {

// Named once, because the countdown looks for a running save by the same name under which
// saveDefence sends it.
constexpr const char* kSaveDefence = "saveCityPVPWarDefLineup";

/// Those of the unfinished fight, as far as they can stand in a line-up.
std::vector<int> seatWinners() {
    // Keeps the order, drops repeats and heroes outside of the army, and stops at kPositions: 4,
    // 4, 9 becomes 4, 9. Ids count from 1 but the army from 0, hence the id - 1.
    std::vector<int> heroes;
    for (const int id : heroesOf(CityPVPData::getInstance()->lineups[CityPVPData::kWinners]))
        if (history->inArmy(id - 1) && std::ranges::count(heroes, id) == 0 &&
            std::ssize(heroes) < LineUpDraft::kPositions)
            heroes.push_back(id);
    return heroes;
}

std::vector<int> heroesOffered(GuardMode mode) {
    // The winners are taken as they are, without the filter of heroesFitToFight.
    if (mode == GuardMode::DefendWon) return seatWinners();
    std::vector<int> heroes = heroesFitToFight();
    // Only an attack drops the used heroes here. For a stored defence, init hands the heroes of
    // the other defences to build() instead.
    if (mode == GuardMode::Attack)
        std::erase_if(heroes, [](int id) { return !CityPVPData::getInstance()->isDispatchEnable(id); });
    return heroes;
}

LineUpDraft firstDraft(GuardMode mode) {
    const std::vector<int> heroes = heroesOffered(mode);
    LineUpRules rules{.needed = std::nullopt, .closesRanks = true};
    // Asks for as many heroes as there are winners to offer, so three winners make it 3. The other
    // modes set no number.
    if (mode == GuardMode::DefendWon) rules.needed = static_cast<int>(heroes.size());
    CityPVPAttackDefense stored;
    // The other modes start from an empty line-up.
    if (mode == GuardMode::EditStored) stored = CityPVPArrayData::getInstance()->chosen().mDefLineup;
    return {stored, heroes, qmData->net_group.size(), rules};
}

}  // namespace

// The shared data must be ready before this call: mOrder for EditStored, the winners for DefendWon
// and usedHeroes for Attack are read while the draft is made.
CityPVPOurGuardLayer* CityPVPOurGuardLayer::create(GuardMode mode, EventDelegate* owner) {
    CityPVPOurGuardLayer* const editor = make<CityPVPOurGuardLayer>(mode, owner);
    return editor->init() ? editor : nullptr;
}

CityPVPOurGuardLayer::CityPVPOurGuardLayer(GuardMode mode, EventDelegate* owner)
    : LineUpEditor(firstDraft(mode)), mode_(mode), owner_(owner) {}

bool CityPVPOurGuardLayer::init() {
    if (!VxLayer::init()) return false;
    constexpr int kPlainMap = 51000;
    const CityPVPData& arena = *CityPVPData::getInstance();
    const CityPVPArrayData& seats = *CityPVPArrayData::getInstance();
    const bool isStored = mode_ == GuardMode::EditStored;
    // The seat is read once and kept. A later reply puts mOrder back to 0 or changes WarId, and a
    // save must still go to the seat that was opened.
    warId_ = isStored ? seats.chosen().mWarID : arena.WarId;
    location_ = isStored ? seats.chosen().mLocation : arena.mLocation;

    // A war without a row falls back to kPlainMap, so the editor opens all the same.
    const NetCityPVPWar* const war = qmData->cityPVPWarMap.row(warId_);
    build({.mapId = war ? war->mapNumber : kPlainMap,
           .attacks = mode_ == GuardMode::Attack,
           .formationFormat = LL("wofangzhenxing"),
           .orderPlate = 21,
           .mapShade = 100},
          heroesOffered(mode_), isStored ? seats.getHeroData(seats.mOrder) : std::set<int>{});
    addChild(textAt(screenMiddle() + Vec2{-195, -184}, LL("dianjikzqyxzczwj"),
                    {.size = 16, .outline = Colors::Black}));
    if (mode_ == GuardMode::DefendWon) addCountdown();
    return true;
}

void CityPVPOurGuardLayer::addCountdown() {
    const TextLook look{
        .size = 16, .color = Colors::LightRed, .anchor = Anchors::BottomLeft, .outline = Colors::Black};
    Label* const caption = addTo(this, textAt(screenMiddle() + Vec2{-80, 176}, LL("shouzhendaojis"), look));
    Label* const time = addTo(caption, textAt({caption->contentSize().width, 0}, "00:00", look));
    const auto saveInTime = [this] {
        // Set before the save goes out, so that its reply doesn't close the editor through
        // defenceSaved(). The notice's confirmation calls returnToArena(), and both together would
        // leave twice.
        timedOut_ = true;
        // The winners mustn't overwrite what the player has just saved. It goes again, or a refusal leaves
        // none.
        if (Ask::isUnderWay(this, kSaveDefence)) return finish();
        saveDefence(cityLineUpText(CityPVPData::getInstance()->lineups[CityPVPData::kWinners]));
    };
    // Passes the address of the shared deadline, the same object that
    // CityPVPData::updateRemainTime has refreshed by its reply.
    runGuardCountdown(this, {.deadline = &CityPVPData::getInstance()->RemainTime,
                             .label = time,
                             .notice = "savecpvparraytout",
                             .save = saveInTime,
                             .confirmed = [this] { returnToArena(); }});
}

void CityPVPOurGuardLayer::finish() {
    mode_ == GuardMode::Attack ? fight() : saveDefence(cityLineUpText(draft().lineUp()));
}

void CityPVPOurGuardLayer::fight() {
    CityPVPData& arena = *CityPVPData::getInstance();
    // Stored before the request, because the reply's handler hands this line-up from the shared
    // data to enterBattle.
    arena.updateAtcJson(draft().lineUp());
    Ask(this, "cityPVPAtkWar", SignedRequest().add("warID", warId_).addToken())
        .spends()
        .then([this, &arena](const Json::Value& result) {
            if (!isRunning() || intMember(result, "isTrue") == 0) return;
            arena.player.loadJson(result);
            // No battle starts when the reply names the player as the opponent.
            if (arena.player.Name != history->playerInfo->Name)
                enterBattle(BattleModes::CityConquest, arena.WarId, arena.lineups[CityPVPData::kAttack]);
        });
}

void CityPVPOurGuardLayer::saveDefence(const std::string& lineUp) {
    SignedRequest fields;
    fields.add("warID", warId_).add("location", location_).addJson("defLineup", lineUp);
    Ask(this, kSaveDefence, fields.addToken()).then([this](const Json::Value& result) {
        // After the countdown its notice closes the editor.
        if (intMember(result, "isTrue") != 0 && !timedOut_) defenceSaved();
    });
}

void CityPVPOurGuardLayer::defenceSaved() {
    tellNews(LL("savedefsucceed"));
    // A won seat has no list to refresh, so this leaves before owner_ is used.
    if (mode_ == GuardMode::DefendWon) return returnToArena();
    // The fresh list opens only when the reply arrives; until then updateState() has already had
    // the old one remove itself.
    CityPVPArrayData::getInstance()->onHttpRequest(true);
    owner_->updateState();
    removeFromParent();
}

void CityPVPOurGuardLayer::returnToArena() {
    // CityPVPData makes this request in its own name and not in the layer's, so the layer can go
    // at once while the arena is still being fetched.
    CityPVPData::getInstance()->onHttpRequest(CityPVPData::kRanking, warId_);
    removeFromParent();
}
