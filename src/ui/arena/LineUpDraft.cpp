/*
 * Holds the formation, the heroes and their orders while a line-up is edited. A new ordering is
 * collected apart from the confirmed one, so cancelling just drops it.
 */
#include "ui/arena/LineUpDraft.h"

#include <algorithm>
#include <utility>

LineUpDraft::LineUpDraft(const PVPArrayInfo& stored, const std::vector<int>& heroes, int formations,
                         LineUpRules rules)
    : rules_(rules), formations_(formations), formation_(stored.IsInit ? stored.ArrayID : 1) {
    // A step of 0 only wraps a stored formation that is out of range.
    turnFormation(0);
    orders_.fill(kNoOrder);
    for (const auto& [position, item] : stored.items) {
        if (position < 0 || position >= kPositions) continue;
        const auto at = static_cast<size_t>(position);
        orders_[at] = item.OrderID;
        // A hero stored twice keeps just the first position.
        if (std::ranges::count(heroes, item.ActorID) > 0 && std::ranges::count(heroes_, item.ActorID) == 0)
            heroes_[at] = item.ActorID;
    }
    if (rules_.closesRanks) fillUp(orders_);
    // Orders with a gap, a repeat or a value outside 0 to 5 are replaced as a whole.
    if (!std::ranges::is_permutation(orders_, kPlainOrder)) orders_ = kPlainOrder;
}

void LineUpDraft::fillUp(ByPosition& orders) {
    for (const int order : kPlainOrder)
        if (const auto open = std::ranges::find(orders, kNoOrder);
            open != orders.end() && std::ranges::count(orders, order) == 0)
            *open = order;
}

std::vector<int> LineUpDraft::heroes() const {
    std::vector<int> standing(heroes_.begin(), heroes_.end());
    std::erase(standing, kNobody);
    return standing;
}

bool LineUpDraft::isFull() const {
    // The index of the first empty position is the number taken without a gap: with 3 needed, an
    // empty position 1 fails even if four others are taken.
    return std::ranges::find(heroes_, kNobody) - heroes_.begin() >= rules_.needed.value_or(0);
}

bool LineUpDraft::canConfirmOrder() const {
    return newOrders_ && picked_ == std::ssize(heroes());
}

PVPArrayInfo LineUpDraft::lineUp() const {
    PVPArrayInfo lineUp;
    lineUp.IsInit = true;
    lineUp.ArrayID = formation_;
    for (int position = 0; position < kPositions; ++position)
        lineUp.items[position] = {position, orders_[static_cast<size_t>(position)], heroAt(position)};
    return lineUp;
}

void LineUpDraft::turnFormation(int step) {
    formation_ += step;
    if (formation_ < 1) formation_ = formations_;
    if (formation_ > formations_) formation_ = 1;
}

void LineUpDraft::putOn(int heroId) {
    if (std::ranges::count(heroes_, heroId) == 0) replace(kNobody, heroId);
}

void LineUpDraft::takeOff(int heroId) {
    replace(heroId, kNobody);
    if (rules_.closesRanks) closeRanks();
}

// Each hero's order becomes the number of heroes acting before him. With plain orders and heroes
// on positions 0, 2 and 3, these get 0, 1 and 2; the empty 1, 4 and 5 then get 3, 4 and 5.
void LineUpDraft::closeRanks() {
    ByPosition closed;
    for (size_t at = 0; at < closed.size(); ++at) {
        const auto actsBefore = [&](int other) {
            return heroAt(other) != kNobody && orderAt(other) < orders_[at];
        };
        closed[at] = heroes_[at] == kNobody
                         ? kNoOrder
                         : static_cast<int>(std::ranges::count_if(kPlainOrder, actsBefore));
    }
    fillUp(closed);
    orders_ = closed;
}

void LineUpDraft::replace(int heroId, int other) {
    if (const auto found = std::ranges::find(heroes_, heroId); found != heroes_.end()) *found = other;
}

void LineUpDraft::beginOrdering() {
    newOrders_.emplace().fill(kNoOrder);
    picked_ = 0;
}

void LineUpDraft::pick(int position) {
    // Must run while ordering: otherwise orderAt gives a confirmed order and nothing happens.
    if (heroAt(position) != kNobody && orderAt(position) == kNoOrder)
        (*newOrders_)[static_cast<size_t>(position)] = picked_++;
}

void LineUpDraft::confirmOrder() {
    if (!canConfirmOrder()) return;
    orders_ = *std::exchange(newOrders_, {});
    fillUp(orders_);
}
