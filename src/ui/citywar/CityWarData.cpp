/*
 * Reads a stronghold's state, its holder's figure and, from a full record, the guard by posts and
 * cells. When another player holds it, the hero records become battle units and heroSlots ties
 * each hero id to its unit. The later questions about leaders and real heroes depend on that link,
 * and isOwn depends on PlayerName having been read.
 */
#include "ui/citywar/CityWarData.h"

#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "net/OpposingArmy.h"

/// 0 when the war's map has no point of that number.
static int strongholdPointOf(int warId, int sid) {
    // The war gives the map number; the first point with that map and sid gives the id.
    if (const NetWarInfo* const war = qmData->warMap.row(warId))
        for (const auto& [id, point] : qmData->dic_stronghold_xy)
            if (point.mapId == war->mapNumber && point.sid == sid) return id;
    return 0;
}

void CityWarData::loadJson(const Json::Value& record, bool full) {
    *this = {};
    // Set before the members are taken, so that a guild name in the record can replace it.
    GuildName = LL("wu");
    takeMember(WarId, record, "warID");
    takeMember(IsPlayer, record, "isPlayer");
    takeMember(CurState, record, "status");
    takeMember(GuildName, record, "guildName");
    loadFigure(memberOf(record, "heroInfo"));
    if (full) loadGuard(record);

    // Must follow loadFigure and loadGuard: isOwn compares the name that the figure brought, and
    // the units are raised from the hero and goods records. Where no player holds the stronghold,
    // the war's name replaces the figure's.
    if (IsPlayer == 0) {
        if (const NetWarInfo* const war = qmData->warMap.row(WarId)) PlayerName = war->name;
    } else if (!isOwn()) {
        heroSlots = raiseOpposingArmy(heroRecords, goodsRecords, PlayerName);
    }
}

void CityWarData::loadFigure(const Json::Value& figure) {
    takeMember(HeroId, figure, "hid");
    takeMember(Gender, figure, "gender");
    takeMember(Fashion1, figure, "fashion1");
    takeMember(Fashion2, figure, "fashion2");
    takeMember(Fashion3, figure, "fashion3");
    takeMember(PlayerName, figure, "name");
    // For the lord a sent 0 becomes 1 and anything else 2. Other heroes take the gender of their
    // table row, which sits at id - 1; without a row the sent one stays.
    if (HeroId == kLordId)
        Gender = Gender == 0 ? 1 : 2;
    else if (const ActorAttr* const row = HeroId > 0 ? qmData->dic_hero.row(HeroId - 1) : nullptr)
        Gender = row->gender;
}

void CityWarData::loadGuard(const Json::Value& record) {
    for (const Json::Value& entry : listOf(memberOf(record, "heroes"))) {
        HeroElem hero;
        hero.loadJson(entry);
        heroRecords[hero.HeroID] = hero;
    }
    for (const Json::Value& entry : listOf(memberOf(record, "goods")))
        goodsRecords.emplace_back().loadJson(entry);
    eachNumbered(memberOf(record, "formation"), [this](int sid, const Json::Value& cells) {
        const int point = strongholdPointOf(WarId, sid);
        // The cell counts on past entries that aren't stored, so the others keep their places: 7,
        // null, 9 fills cells 0 and 2.
        for (int cell = 0; const Json::Value& content : listOf(cells)) {
            if (point != 0 && content.isInt()) formation[point][cell] = content.asInt();
            ++cell;
        }
    });
    for (const Json::Value& entry : listOf(memberOf(record, "military"))) {
        const int army = intMember(entry, "id"), level = intMember(entry, "lv");
        if (level != 0) military[army] = level;
    }
}

bool CityWarData::isOwn() const {
    return IsPlayer != 0 && PlayerName == history->playerInfo->Name;
}

// The lord, and a hero without a row, speak under the holder's name.
std::string CityWarData::speakerName() const {
    const ActorAttr* const row = HeroId > kLordId ? qmData->dic_hero.row(HeroId - 1) : nullptr;
    return row ? row->name : PlayerName;
}

// In the player's own stronghold the centre cell holds the id itself. In another one it is looked
// up in heroSlots, whose index is one below the id: slot 41 gives 42. A hero without a unit gives
// -1 + 1 = 0 and is left out, as is an id without a record.
std::vector<int> CityWarData::getArrayHeroId() const {
    std::vector<int> generals;
    for (const auto& [point, cells] : formation) {
        const int heroId = valueAt(cells, kCentre);
        const int id = isOwn() ? heroId : valueAt(heroSlots, heroId, -1) + 1;
        if (id > 0 && heroWithId(id)) generals.push_back(id);
    }
    return generals;
}

// heroSlots is keyed the other way round, so it is searched by value: with hero 7 in slot 41,
// index 41 gives 6.
int CityWarData::getActorRealId(int battleIndex) const {
    for (const auto& [heroId, slot] : heroSlots)
        if (slot == battleIndex) return heroId - 1;
    return 0;
}

// Soldier n takes slot 100 + n in both the hero table and the history, so n = 3 uses 103. Though
// const, this overwrites that shared row and actor, and a second call with the same n replaces the
// first soldier. The values come from the hero row that the job's cityWar names, counted from 1.
// All three pointers are checked before anything is written, so a null answer leaves the tables as
// they were.
HistoryActor* CityWarData::initArmyActor(int jobId, int n) const {
    constexpr int kFirstSoldier = 100;
    const int slot = kFirstSoldier + n;
    const JobAttr* const job = jobId > 0 ? qmData->dic_job.row(jobId - 1) : nullptr;
    ActorAttr* const source = job ? qmData->dic_hero.row(job->cityWar - 1) : nullptr;
    ActorAttr* const copy = qmData->dic_hero.row(slot);
    HistoryActor* const soldier = history->heroes.find(slot);
    if (!source || !copy || !soldier) return nullptr;
    qmData->CopyActor2toActor1(copy, source);
    copy->name = source->name;
    soldier->init(slot);
    return soldier;
}
