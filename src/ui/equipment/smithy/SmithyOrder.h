// What the smithy asks of the server, what that costs, and what the replies change.
#pragma once
#include <json/json.h>

#include <array>
#include <functional>
#include <memory>

namespace engine {
class Node;
}
class HistoryGoods;

constexpr int kEffectLines = 3;
constexpr std::array<int, kEffectLines> kRecastJade = {10, 50, 100};  // by line
constexpr int kEnchantStones = 500;  // strengthening stones, to set a stone or to take it out

struct SmithyOrder {
    enum Kind { Strengthen, StrengthenTen, Recast, RecastTen, KeepRecast, Enchant, UnloadEnchant };

    Kind kind;
    std::shared_ptr<HistoryGoods> item;
    int line = 0;    // the one to recast
    int effect = 0;  // to keep, of ten results
    int stone = 0;   // to set; a goods id

    /// What the line holds now, 0 nothing.
    int oldEffect() const;
    /// Of one attempt.
    int recastJade() const { return kRecastJade.at(static_cast<size_t>(line)); }
    /// Whether the reply to a strengthening raises the item from a star.
    bool raisesStar(const Json::Value& result, int oldStar) const;

    /// Sends nothing while another order is under way. The reply always changes money, item and wearer;
    /// `show` runs after that if the screen is still open.
    void send(engine::Node* screen, std::function<void(const Json::Value& result)> show) const;
};
