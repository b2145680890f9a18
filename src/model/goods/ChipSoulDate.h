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

/// Each holding is found by its goods id and by the hero or equipment it belongs to. Adding stops at 99,999;
/// removing may go below 0, and lists leave out what isn't above 0.
class ChipSoulDate {
public:
    using Elem = std::shared_ptr<ChipSoulDateElem>;  // stays readable after the record was refilled
    using Counts = std::map<int, int>;

    // Souls by hero id
    int GetActorChipNumByActorId(int heroId) const;
    void AddActorSoulNumByActorId(int heroId, int count, int netId);
    void ReduceActorSoulNumByActorId(int heroId, int count);
    Elem GetSoulElemByActorId(int heroId) const;
    Counts getActorSoulListByActorId() const;

    // Souls by goods id
    int GetActorSoulNumByGoodsId(int goodsId) const;
    void AddActorSoulNumByGoodsId(int goodsId, int count, int netId);
    void ReduceActorSoulNumByGoodsId(int goodsId, int count);
    Elem GetSoulElemByGoodsId(int goodsId) const;
    Counts getActorSoulListByGoodsId() const;

    // Fragments by equipment
    int GetEqChipNumByEqId(int equipId) const;
    /// Adds to a holding that there is already.
    void AddEqSoulNumByEqId(int equipId, int count, int netId);
    void ReduceEqSoulNumByEqId(int equipId, int count);
    Counts getEqSoulListByEqId() const;

    // Fragments by goods id
    int GetEqSoulNumByGoodsId(int goodsId) const;
    void AddEqSoulNumByGoodsId(int goodsId, int count, int netId);
    void ReduceEqSoulNumByGoodsId(int goodsId, int count);
    Counts getEqSoulListByGoodsId() const;

    void ClearChipList();
    /// Everything held, by goods id.
    std::map<int, Elem> getChipSoulMap() const;
    /// The server's id of a holding, −1 when there is none.
    int getNetIdByGoodsId(int goodsId) const;
    void ReduceTotalChipNum(int goodsId, int count);

private:
    struct Holdings {
        std::map<int, Elem> byOwner, byGoods;
        void create(int goodsId, int ownerId, int count, int netId);
    };
    Holdings souls_, fragments_;
};
