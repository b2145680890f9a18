// Who may go into the chosen war, who does, and what those who stay at home add.
#pragma once
#include <set>
#include <vector>

struct NetRatioBuff;

/// Heroes are hero indexes.
class LineUp {
public:
    enum class Order { Quality = 1, Level, Power, Defence };
    enum class Standing { Free, Chosen, Forced, Excluded };

    /// For the war that the game state has chosen; its forced heroes are in.
    LineUp();

    /// All who are eligible: the chosen first, the excluded last, each group in the current order.
    const std::vector<int>& shown() const { return shown_; }
    /// In the order of choosing.
    const std::vector<int>& chosen() const { return chosen_; }
    Standing standing(int hero) const;
    int minimum() const { return minimum_; }
    int maximum() const { return maximum_; }
    Order order() const { return order_; }

    /// False when the line-up is full.
    bool choose(int hero);
    void release(int hero);
    void nextOrder();
    /// Whether the heroes of the last battle keep to the rules of this war.
    bool allows(const std::vector<int>& heroes) const;
    /// Takes them as they are; the bonus stays as it is.
    void keep(std::vector<int> heroes) { chosen_ = std::move(heroes); }

    /// From 0 to 100: how many heroes the player has, and how good those at home are.
    int ratioScore() const;
    /// The last bonus that the score reached, which a lower score doesn't take away. Null without one.
    const NetRatioBuff* ratioBonus() const { return ratioBonus_; }

private:
    void applyWarRules();
    void changed();
    void sort();

    std::vector<int> eligible_, shown_, chosen_;
    std::set<int> forced_, excluded_;
    int minimum_ = 1, maximum_ = 0;
    Order order_ = Order::Quality;
    const NetRatioBuff* ratioBonus_ = nullptr;
};
