// How many hero souls and equipment fragments the player holds.
#pragma once
#include <map>
#include <memory>

struct ChipSoulDateElem {
    int goodsId = 0;
    int ownerId = 0;  // hero id of a soul, crafting entry of a fragment
    int count = 0;
    int netId = 0;
};

/// Adding stops at 99,999, removing may go below 0.
class ChipSoulDate {
public:
    using Elem = std::shared_ptr<ChipSoulDateElem>;  // stays readable after the record was refilled

    // Souls by hero id
    int GetActorChipNumByActorId(int heroId) const;
    void ReduceActorSoulNumByActorId(int heroId, int count);
    Elem GetSoulElemByActorId(int heroId) const;

    // Souls by goods id
    int GetActorSoulNumByGoodsId(int goodsId) const;
    void AddActorSoulNumByGoodsId(int goodsId, int count, int netId);
    void ReduceActorSoulNumByGoodsId(int goodsId, int count);

    // Fragments by goods id
    void AddEqSoulNumByGoodsId(int goodsId, int count, int netId);
    void ReduceEqSoulNumByGoodsId(int goodsId, int count);

    void ClearChipList();
    /// Everything held, by goods id.
    std::map<int, Elem> getChipSoulMap() const;
    /// The server's id of a holding, −1 when there is none.
    int getNetIdByGoodsId(int goodsId) const;

private:
    struct Holdings {
        std::map<int, Elem> byOwner, byGoods;
        void create(int goodsId, int ownerId, int count, int netId);
    };
    Holdings souls_, fragments_;
};
