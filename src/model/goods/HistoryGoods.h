// One item that the player owns or that a screen shows.
#pragma once
#include <array>
#include <map>
#include <string>
#include <vector>

#include "model/unit/Abilities.h"

class GoodsItem;
struct GoodsElem;
struct Seid;
struct StrengthenConsume;

class HistoryGoods {
public:
    HistoryGoods() = default;
    explicit HistoryGoods(int goodsId) { setGoods(goodsId); }
    explicit HistoryGoods(const GoodsElem& record) { setGoods(record); }

    void setGoods(int goodsId);
    void setGoods(const GoodsElem& record);
    /// Takes over another item; nobody wears the copy.
    void setGoods(const HistoryGoods& other);
    void setNull() { *this = HistoryGoods(); }

    int getGoodsId() const { return goodsId_; }
    /// The server's id of this piece, −1 when it has none.
    int getNetID() const { return netId_; }
    void setNetID(int netId) { netId_ = netId; }
    /// The gem stone set into the item, 0 none.
    int getStoneID() const { return stoneId_; }
    void setStoneID(int stoneId) { stoneId_ = stoneId; }
    /// Index of the hero who wears it, −1 nobody.
    int getWearer() const { return wearer_; }
    void setWearer(int heroIndex) { wearer_ = heroIndex; }
    int GetGoodsPower() const { return power_; }
    /// With `get` the star level, else adds `delta` to it and answers 0.
    int GetOrSetQuality(int delta, bool get);
    int starLevel() const { return starLevel_; }

    // Strengthening
    using AbilityAmounts = std::array<int, StrengthAbility::Count>;
    using PropertyIndexes = std::array<int, 10>;

    void AddStrengEffect(int propertyId);
    void UpdateStrengEffect(int position, int propertyId);
    /// Position → strengthening property id.
    const std::map<int, int>& GetStrengEffect() const { return strengthEffects_; }
    const AbilityAmounts& getStrAddAbility() const { return strengthening().bonus; }
    /// Rows of the property table, from 1; the first 0 ends the list.
    const PropertyIndexes& getStrengEffectIndex() const { return strengthening().indexes; }
    /// What a star level adds; −1 asks for the item's own.
    int getStarAddVal(int level) const;
    int getStrengNeedMoney(int level) const;
    int getStrengNeedStore(int level) const;
    /// How many star levels need special goods.
    int getSpeAttrNum() const;
    int getMaxStar() const;

    // The item's definition. Without a row numbers are 0 and texts empty.
    /// Null when the item table lacks the goods id.
    const GoodsItem* getGoodAttr() const;
    int GetGoodsType() const;
    int GetGoodsAbilityType() const;
    int getUeId() const;
    int getPrice() const;
    int getItId() const;
    int getSeSeid() const;
    int getImageId() const;
    std::map<int, int> getSeid() const;

    // Texts
    std::string GetGoodsName(int count) const;
    std::string GetAttributeInfo() const;
    std::string GetGoodsAbilityInfo() const;
    std::string GetSpecialEffectInfo() const;
    std::string getSpecialEffectName() const;
    std::string getSpecialEffectInfo() const;
    std::string getInfo() const;
    std::string getAttributeText() const;

    // What it is; all false without a definition.
    bool isGoods() const { return getGoodAttr() != nullptr; }
    bool isSpecial() const;
    bool isEquip() const;
    bool isAssist() const;
    bool isFashion() const;
    bool isSuit() const;
    bool isSoul() const;
    bool isPiece() const;
    bool isHero() const;
    bool isPlotGoods() const;
    bool isPreWarConsume() const;
    bool isConsume() const;
    bool isExpFruit() const;
    bool isGift() const;
    bool isSpecialBox() const;
    bool isAddAbilityGoods() const;
    bool isForgeEnable() const;
    bool isSellEnable() const;
    bool isOnly() const;
    bool isInlay() const;
    bool isFmEnable() const;
    /// Whether the player may get one more.
    bool isGetEnable() const;
    bool isNeedUnloadWeapon() const;

    /// Whether the traits that name heroes or jobs let a hero wear it.
    bool isEquipEnable(int heroIndex) const;
    /// Whether the item isn't barred for a hero.
    bool EnableEquip(int heroIndex) const;

    // Holdings
    /// How many the player holds; equipment counts once however many there are.
    int getStoreNum() const;
    /// The pieces in the bag for equipment, else getStoreNum().
    int getGoodsCount() const;
    /// The enchant stones that fit: position → goods id.
    std::map<int, int> getFmGoodsMap() const;

private:
    struct Strengthening {
        bool isComputed = false;
        AbilityAmounts bonus{};
        PropertyIndexes indexes{};
    };

    const Strengthening& strengthening() const;
    const StrengthenConsume* nextStar(int level) const;
    int field(int GoodsItem::*member) const;
    std::vector<const Seid*> traitsOfType(int type) const;
    int bagCount() const;

    int starLevel_ = 0;
    int wearer_ = -1;
    int goodsId_ = -1;
    int power_ = 0;
    int netId_ = -1;
    int stoneId_ = 0;
    std::map<int, int> strengthEffects_;
    mutable Strengthening strengthening_;
};
