/*
 * Keeps the rules and the state of a hero selection: who may go, who must, who is chosen, and in
 * which order they are shown. The constructor gathers the eligible heroes, applies the war's rules
 * and sorts. Later each choice or release runs through changed(), which sorts again and looks up
 * the bonus for the heroes left at home. Heroes are handled by index, whereas the war's rules name
 * them by id, which is one more.
 */
#include "ui/battle/deployment/LineUp.h"

#include <algorithm>
#include <array>

#include "data/ChessData.h"
#include "model/Arithmetic.h"
#include "model/state/History.h"
#include "model/unit/Vitals.h"
#include "model/wars/CurrentWar.h"
#include "ui/battle/ModeRules.h"
#include "ui/heroes/HeroFacts.h"

namespace {

int levelOfHero(int hero) {
    return levelOf(history->heroes[hero]);
}

std::vector<int> eligibleHeroes() {
    std::vector<int> heroes = history->army;
    // A score race brings its own units, which replace the army entirely; the filter below applies
    // to them as well.
    if (const ActSceneInfo* race = currentScoreRace()) {
        heroes.clear();
        for (const auto& [heroId, unit] : race->heroUnits) heroes.push_back(unit);
    }
    std::erase_if(heroes, [isOnDuty = ModeRules::current().isOnDuty](int hero) {
        const HistoryActor* const record = history->heroes.find(hero);
        return !record || !record->isDispatchEnable() || (isOnDuty && isOnDuty(hero));
    });
    return heroes;
}

bool isBarred(int hero, const NetWarHero& rules) {
    constexpr int kEveryHero = 99999;
    const int id = hero + 1;
    // Being named in avoidHid outweighs allowHid, and too low a level bars even an allowed hero.
    // With avoidHid {99999} and allowHid {5}, index 4 may go if its level suffices, while index 5,
    // id 6, is barred.
    return rules.avoidHid.contains(id) ||
           (rules.avoidHid.contains(kEveryHero) && !rules.allowHid.contains(id)) ||
           levelOfHero(hero) < rules.allowLevel;
}

/// The greater comes first.
std::array<int, 3> rankOf(int hero, LineUp::Order order) {
    HistoryActor& record = history->heroes[hero];
    const auto ability = [&](int which) { return record.getRealAbility(which, false, -1, -1, true); };
    switch (order) {
        case LineUp::Order::Quality:
            return {record.quality, levelOfHero(hero), hero};
        case LineUp::Order::Level:
            // The places left out are 0, so heroes of equal level tie and the stable sort keeps
            // their former order.
            return {levelOfHero(hero)};
        case LineUp::Order::Power:
            return {ability(Ability::Power)};
        case LineUp::Order::Defence:
            return {ability(Ability::Defence), ability(Ability::Power)};
    }
    return {};
}

}  // namespace

LineUp::LineUp() : eligible_(eligibleHeroes()) {
    // Never more than there are heroes: a limit of 8 with 5 eligible gives 5.
    maximum_ = std::min(currentHeroLimit(), static_cast<int>(eligible_.size()));
    applyWarRules();
    changed();
}

void LineUp::applyWarRules() {
    const NetWarHero* const rules = qmData->net_war_hero.row(history->battleWarId);
    // Without a row for this war nobody is forced or excluded.
    if (!rules) return;
    minimum_ = std::max(rules->number, 1);
    for (const int hero : eligible_) {
        // Tested first, so a fixed hero goes along even if the other rules would bar him.
        if (rules->fixHid.contains(hero + 1)) {
            forced_.insert(hero);
            chosen_.push_back(hero);
        } else if (isBarred(hero, *rules)) {
            excluded_.insert(hero);
        }
    }
}

LineUp::Standing LineUp::standing(int hero) const {
    // Comes before the look into chosen_, which holds the forced heroes too; otherwise they could
    // be released by a tap.
    if (forced_.contains(hero)) return Standing::Forced;
    if (excluded_.contains(hero)) return Standing::Excluded;
    return std::ranges::count(chosen_, hero) > 0 ? Standing::Chosen : Standing::Free;
}

// Expects a free hero, as it tests only the number and not whether he is already chosen.
bool LineUp::choose(int hero) {
    if (static_cast<int>(chosen_.size()) >= maximum_) return false;
    chosen_.push_back(hero);
    changed();
    return true;
}

void LineUp::release(int hero) {
    std::erase(chosen_, hero);
    changed();
}

// Checks a whole line-up from outside, which hasn't gone through choose(): its size, that each
// hero is eligible and not excluded, and that no forced one is missing.
bool LineUp::allows(const std::vector<int>& heroes) const {
    const int count = static_cast<int>(heroes.size());
    return count >= minimum_ && count <= maximum_ &&
           std::ranges::all_of(heroes,
                               [this](int hero) {
                                   return std::ranges::count(eligible_, hero) > 0 &&
                                          !excluded_.contains(hero);
                               }) &&
           std::ranges::all_of(forced_, [&heroes](int hero) { return std::ranges::count(heroes, hero) > 0; });
}

void LineUp::nextOrder() {
    // Goes round by the enumerators' values, so Defence has to remain the last and Quality the
    // first.
    order_ = order_ == Order::Defence ? Order::Quality : static_cast<Order>(static_cast<int>(order_) + 1);
    sort();
}

void LineUp::changed() {
    sort();
    if (currentScoreRace()) return;
    const int score = ratioScore();
    for (const auto& [ratio, row] : qmData->dic_ratio_buff)
        if (ratio > 0 && ratio <= score) ratioBonus_ = &row;
}

void LineUp::sort() {
    shown_ = eligible_;
    const bool lordLeads = order_ == Order::Quality && ModeRules::current().lordLeads && !shown_.empty();
    // With lordLeads the first eligible hero is left out of the sorting and keeps his place; the
    // test for an empty list protects the step past him.
    std::ranges::stable_sort(shown_.begin() + (lordLeads ? 1 : 0), shown_.end(), std::greater(),
                             [this](int hero) { return rankOf(hero, order_); });
    // Groups by standing and, being stable, keeps the rank within each group. If A is free, B
    // chosen, C excluded and D free, the list becomes B, A, D, C.
    std::ranges::stable_sort(shown_, {}, [this](int hero) {
        const Standing place = standing(hero);
        return place == Standing::Excluded ? 2 : place == Standing::Free ? 1 : 0;
    });
}

int LineUp::ratioScore() const {
    const auto armySize = static_cast<int>(history->army.size());
    const int atHome = armySize - static_cast<int>(chosen_.size()), recruitable = history->getRecruitTotle();
    // Both numbers are divisors below, so an empty home or nothing to recruit gives 0.
    if (atHome <= 0 || recruitable <= 0) return 0;
    int quality = 0;
    for (const int hero : history->army)
        if (std::ranges::count(chosen_, hero) == 0) quality += history->heroes[hero].quality;
    const auto share = [](int part, int whole) {
        return static_cast<float>(part) / static_cast<float>(whole);
    };
    // The share of recruitable heroes owned, times the quality at home measured against all
    // golden. Owning 30 of 60, with 80 percent of golden quality at home, gives 0.5 * 0.8 * 100 =
    // 40.
    const float score = share(armySize, recruitable) * share(quality, atHome * kGoldenQuality) * 100;
    return std::min(truncated(std::round(score)), 100);
}
