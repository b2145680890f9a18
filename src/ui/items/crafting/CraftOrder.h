// One craft: what its recipe needs, what the player holds and has chosen, and what it costs in the end.
#pragma once
#include <optional>
#include <string>
#include <vector>

#include "model/goods/HistoryGoods.h"

struct CraftMaterial {
    int slot = 0;
    int goodsId = 0;
    int needed = 0;
    /// For equipment, which takes one chosen piece whatever `needed` says.
    std::optional<HistoryGoods> chosen = {};

    bool isEquipment() const { return HistoryGoods(goodsId).isEquip(); }
    int held() const;
    bool isFinished() const { return chosen || held() >= needed; }
    /// Of the chosen piece or of the stack; 0 for a currency.
    int getNetId() const;
    bool ishadStone() const { return chosen && chosen->getStoneID() > 0; }
    /// The strengthening stones that come back.
    int getStoneNum() const;
    void removeMaterial() const;
};

struct CraftOrder {
    static constexpr int kSlots = 5;
    enum class Obstacle { None, Materials, Gold, OwnedAlready, Gem };

    /// With nothing chosen yet; empty for goods without a recipe.
    static std::optional<CraftOrder> of(int goodsId);

    /// The first thing that keeps it from being sent.
    Obstacle obstacle() const;
    /// The pieces in the bag that no slot has taken yet.
    std::vector<HistoryGoods> freePieces(int materialId) const;
    /// Nothing happens unless the piece is free and is what the slot needs.
    void choose(int slot, int netId);
    int returnedStones() const;
    /// The materials as the request names them: "[88,95]".
    std::string getNetIdData() const;
    /// Takes gold and materials from the player.
    void takeOff() const;

    int goodsId = 0;
    int count = 0;  // that it yields
    int gold = 0;
    bool isBroadcast = false;
    std::vector<CraftMaterial> materials = {};
};
