#include "ui/arena/LineUpDraft.h"

#include <algorithm>

LineUpDraft::LineUpDraft(const PVPArrayInfo& stored, const std::vector<int>& heroes, int formations)
    : formations_(formations), formation_(stored.IsInit ? stored.ArrayID : 1) {
    turnFormation(0);
    orders_.fill(kNoOrder);
    for (const auto& [position, item] : stored.items) {
        if (position < 0 || position >= kPositions) continue;
        const auto at = static_cast<size_t>(position);
        orders_[at] = item.OrderID;
        if (std::ranges::count(heroes, item.ActorID) > 0 && std::ranges::count(heroes_, item.ActorID) == 0)
            heroes_[at] = item.ActorID;
    }
    if (!std::ranges::is_permutation(orders_, kPlainOrder)) orders_ = kPlainOrder;
}

std::vector<int> LineUpDraft::heroes() const {
    std::vector<int> standing(heroes_.begin(), heroes_.end());
    std::erase(standing, kNobody);
    return standing;
}

bool LineUpDraft::isFull() const {
    return std::ranges::count(heroes_, kNobody) == 0;
}

bool LineUpDraft::canConfirmOrder() const {
    return newOrders_ && std::ranges::count(*newOrders_, kNoOrder) == 0;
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
}

void LineUpDraft::replace(int heroId, int other) {
    if (const auto found = std::ranges::find(heroes_, heroId); found != heroes_.end()) *found = other;
}

void LineUpDraft::beginOrdering() {
    newOrders_.emplace(ByPosition{}).fill(kNoOrder);
}

void LineUpDraft::pick(int position) {
    if (orderAt(position) == kNoOrder)
        (*newOrders_)[static_cast<size_t>(position)] = std::ranges::max(*newOrders_) + 1;
}

void LineUpDraft::confirmOrder() {
    if (!canConfirmOrder()) return;
    orders_ = *newOrders_;
    newOrders_.reset();
}
