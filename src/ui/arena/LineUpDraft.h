// A line-up while it is edited.
#pragma once
#include <array>
#include <optional>
#include <vector>

#include "net/PVPArrayInfo.h"

struct LineUpRules {
    /// So many of the first positions must be taken; without it one hero anywhere will do.
    std::optional<int> needed = 6;
    /// Those who act after a hero that is taken off move up. Otherwise an order stays with its position.
    bool closesRanks = false;
};

/// Always six positions whose orders are 0 to 5, once each.
class LineUpDraft {
public:
    static constexpr int kPositions = 6, kNobody = 0, kNoOrder = -1;

    /// Takes what is sound of a stored line-up. `heroes` are the ids that may stand in it; formations count
    /// from 1.
    LineUpDraft(const PVPArrayInfo& stored, const std::vector<int>& heroes, int formations,
                LineUpRules rules = {});

    int formation() const { return formation_; }
    int heroAt(int position) const { return heroes_[static_cast<size_t>(position)]; }
    /// While ordering, the new one; kNoOrder until the position is picked.
    int orderAt(int position) const { return newOrders_.value_or(orders_)[static_cast<size_t>(position)]; }
    std::vector<int> heroes() const;
    /// The needed positions are taken.
    bool isFull() const;
    bool canOrder() const { return rules_.needed ? isFull() : heroes().size() > 1; }
    bool isOrdering() const { return newOrders_.has_value(); }
    bool canConfirmOrder() const;
    /// It can be saved or sent into a fight.
    bool isReady() const { return rules_.needed ? isFull() && !isOrdering() : !heroes().empty(); }
    /// With the confirmed orders.
    PVPArrayInfo lineUp() const;

    /// Past the last formation comes the first.
    void turnFormation(int step);
    /// On the first empty position, if there is one.
    void putOn(int heroId);
    void takeOff(int heroId);

    void beginOrdering();
    /// Gives the hero on the position the next order, unless he has one.
    void pick(int position);
    /// Does nothing before all heroes are picked. Empty positions act after them.
    void confirmOrder();
    void cancelOrder() { newOrders_.reset(); }

private:
    using ByPosition = std::array<int, kPositions>;
    static constexpr ByPosition kPlainOrder{0, 1, 2, 3, 4, 5};

    /// Hands the orders that nobody has to the positions without one, ascending.
    static void fillUp(ByPosition& orders);
    void replace(int heroId, int other);
    void closeRanks();

    LineUpRules rules_;
    int formations_, formation_;
    ByPosition heroes_{}, orders_{};
    std::optional<ByPosition> newOrders_;
    int picked_ = 0;  // positions that have their new order
};
