/*
 * Holds the guard of a stronghold while it is edited and decides which moves are allowed. The
 * posts are filled by the constructor, either with the pending winners or from the stored
 * formation, and then changed by placeHero() and placeArmy(). Counts of soldiers are worked out
 * from the posts on demand, so no totals need to be kept in step. The plan works with army ids,
 * while the server's formation names jobs; restore() and getGuardData() translate between them.
 */
#include "ui/citywar/guard/GuardPlan.h"

#include <algorithm>

#include "base/JsonText.h"
#include "data/ChessData.h"
#include "model/Arithmetic.h"
#include "ui/citywar/CityData.h"

namespace {

constexpr int kGeneralCell = CityWarData::kCentre;

int battleMapOfWar(int warId) {
    const NetWarInfo* const war = qmData->warMap.row(warId);
    return war ? war->mapNumber : 0;
}

// An id that the shop lacks yields a default CityArmyInfo and no failure.
CityArmyInfo armyInShop(int armyId) {
    return valueAt(CityData::getInstance()->armyShop, armyId);
}

int armyOfJob(int jobId) {
    for (const auto& [id, army] : CityData::getInstance()->armyShop)
        if (army.JobId == jobId) return id;
    return 0;
}

}  // namespace

std::vector<int> GuardPlan::freePoints(int warId) {
    std::vector<int> points;
    for (const auto& [id, point] : qmData->dic_stronghold_xy)
        if (point.mapId == battleMapOfWar(warId) && point.hid == 0) points.push_back(id);
    return points;
}

GuardPlan::GuardPlan(int warId)
    : mapId_(battleMapOfWar(warId)), isNew_(CityData::getInstance()->NeedGurad == warId) {
    const std::set<int>& winners = CityData::getInstance()->pendingGuards;
    auto next = winners.begin();
    // Each free point gets a post, even an empty one, because restore() and the placing methods
    // look for existing posts. Winners 4 and 9 on three points give 4, 9 and 0; winners beyond the
    // number of points are left out.
    for (const int point : freePoints(warId))
        posts_[point][kGeneralCell] = isNew_ && next != winners.end() ? *next++ : 0;
    if (!isNew_) restore();
    // Taken after the posts are filled, so book() can compare the guard at the start with the one
    // that was set.
    former_ = generals();
}

void GuardPlan::restore() {
    for (auto& [point, post] : posts_) {
        const std::map<int, int>& cells = valueAt(CityData::getInstance()->CurWarData.formation, point);
        post[kGeneralCell] = valueAt(cells, kGeneralCell);
        // Without a hero the post stays empty, and its soldiers aren't restored either.
        if (post[kGeneralCell] == 0) continue;
        for (const auto& [cell, jobId] : cells) {
            const int armyId = armyOfJob(jobId);
            // A job that no army in the shop has is dropped, which is why the shop should be known
            // before a standing guard is edited.
            if (cell == kGeneralCell || cell >= std::ssize(post) || jobId == 0 || armyId == 0) continue;
            post[static_cast<size_t>(cell)] = armyId;
            ++stored_[armyId];
        }
    }
}

GuardPlan::Refusal GuardPlan::placeHero(int point, int cell, int heroId) {
    if (cell != kGeneralCell) return Refusal::HeroOffCentre;
    Post& here = posts_.at(point);
    const int before = here[kGeneralCell];
    for (auto& [id, other] : posts_) {
        if (id == point || other[kGeneralCell] != heroId) continue;
        // Nobody comes back in exchange, so the post he leaves loses its soldiers as well.
        // Otherwise the two heroes change places and the soldiers of both posts stay: with 7 here
        // and 3 there, placing 3 here puts 7 there.
        if (before == 0) other = {};
        other[kGeneralCell] = before;
        here[kGeneralCell] = heroId;
        return Refusal::None;
    }
    // Checked after the swap, which keeps both heroes in the guard; from here on the hero in the
    // centre would leave it.
    if (before != 0 && CityData::getInstance()->isDispatchForce(before)) return Refusal::HeroMustStay;
    // Taking the hero off empties the whole post, while replacing him keeps the soldiers around
    // him.
    if (before == heroId)
        here = {};
    else
        here[kGeneralCell] = heroId;
    return Refusal::None;
}

GuardPlan::Refusal GuardPlan::placeArmy(int point, int cell, int armyId) {
    if (cell == kGeneralCell) return Refusal::ArmyInCentre;
    Post& post = posts_.at(point);
    if (post[kGeneralCell] == 0) return Refusal::NoGeneral;
    int& content = post.at(static_cast<size_t>(cell));
    // Stock and limit are checked only when something new is put in, so soldiers can be taken off
    // at any count.
    if (content != armyId && stockLeft(armyId) < 1) return Refusal::NoStock;
    if (content != armyId && used(armyId) >= limit(armyId)) return Refusal::AtLimit;
    content = content == armyId ? 0 : armyId;
    return Refusal::None;
}

std::vector<int> GuardPlan::generals() const {
    std::vector<int> heroIds;
    for (const auto& [point, post] : posts_)
        if (post[kGeneralCell] != 0) heroIds.push_back(post[kGeneralCell]);
    return heroIds;
}

int GuardPlan::used(int armyId) const {
    int count = 0;
    // The centre holds a hero id that may equal the army id, so it is taken out of the count: hero
    // 3 with army 3 in two cells counts 3 - 1 = 2.
    for (const auto& [point, post] : posts_)
        count += static_cast<int>(std::ranges::count(post, armyId)) - (post[kGeneralCell] == armyId ? 1 : 0);
    return count;
}

int GuardPlan::limit(int armyId) const {
    // Applies when the table has no row for this map and job.
    constexpr int kWithoutRow = 99;
    return valueAt(valueAt(qmData->dic_stronghold_xz, mapId_), armyInShop(armyId).JobId, kWithoutRow);
}

int GuardPlan::stockLeft(int armyId) const {
    // With 10 in store, 3 in the stored guard and 5 placed, 8 are left. The sum is made in 64 bits
    // and then brought into the range of int.
    return saturated(int64_t{armyInShop(armyId).StoreNum} + valueAt(stored_, armyId) - used(armyId));
}

std::string GuardPlan::getGuardData() const {
    std::map<std::string, std::string> lists;  // the server signs the members in the order of their texts
    for (const auto& [point, post] : posts_) {
        if (post[kGeneralCell] == 0) continue;
        std::string list;
        // Each entry is written with a comma before it, and the first comma is cut off below.
        for (int cell = 0; const int content : post)
            list += ',' + std::to_string(cell++ == kGeneralCell ? content : armyInShop(content).JobId);
        lists[std::to_string(qmData->dic_stronghold_xy.row(point)->sid)] = '[' + list.substr(1) + ']';
    }
    JsonText text;
    // The keys are texts, so "10" comes before "9".
    for (const auto& [sid, list] : lists) text.addJson(sid, list);
    return text.text();
}

void GuardPlan::book() const {
    std::map<int, int> more;
    // The difference is negative when soldiers come back: 3 stored and 1 placed give -2.
    for (const auto& [id, army] : CityData::getInstance()->armyShop)
        more[id] = used(id) - valueAt(stored_, id);
    CityData::getInstance()->setGuardSucceed(former_, generals(), more);
}
