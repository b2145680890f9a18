// The definition of one kind of item: a row of the item table.
#pragma once
#include <map>
#include <string>

/// Which equipment slot an item fits; slots take exactly one type.
enum GoodsType {
    kGoodsWeapon = 1,
    kGoodsArmour = 2,
    kGoodsAccessory = 4,
    kGoodsStackable = 16,
    kGoodsFragment = 32,  // hero souls and equipment fragments
    kGoodsFashion = 64,
    kGoodsWeaponSkin = 128,
    kGoodsFullFashion = 144,
};

/// What an item category raises: bits of its "itfun".
enum GoodsAbilityBit { kRaisesPower = 1, kRaisesIntelligence = 2, kRaisesDefence = 4 };

/// GoodsItem::ueid, of items that units use in battle.
struct ItemUses {
    enum : int { RestoresHp = 1, RestoresMp = 2, RestoresAll = 25 };
    /// Whether it raises one ability.
    static constexpr bool raises(int use) { return use >= 8 && use <= 12; }
    static constexpr bool raisesStrongly(int use) { return use >= 44 && use <= 48; }
};

inline constexpr int kMostHeld = 99999;          // of a stackable kind
inline constexpr int kAnyCategory = 9999;        // in GoodsItem::itidXz
inline constexpr const char* kNoEffect = "---";  // in place of an effect's text

class GoodsItem {
public:
    int goodId = 0;
    int imageId = 0;
    int itid = 0;    // item category
    int typeId = 0;  // highest star
    int seSeid = 0;
    int power = 0;
    int price = 0;
    int upVal = 0;  // bonus per star
    int ueid = 0;   // use kind
    int isOnlyOne = 0;
    int isOnInlay = 0;
    int isSell = 0;
    int goodsType = 0;  // a GoodsType, set by InitGoodsType
    std::string name;
    std::string info;
    std::string ueidTxt;
    std::map<int, int> seid;       // position → trait id
    std::map<int, int> suitIds;    // suit id → position
    std::map<int, int> heroIds;    // heroes the item is meant for → position
    std::map<int, int> itidXz;     // categories an enchant stone fits → position
    std::map<int, int> noHeroIds;  // heroes the item is barred for → position
    bool isStackable = false;      // held as a count, not piece by piece

    /// Sets the goods type and the stackable mark from the position of the item's category.
    void InitGoodsType();
    bool isFashion() const {
        return goodsType == kGoodsFashion || goodsType == kGoodsWeaponSkin || goodsType == kGoodsFullFashion;
    }

    /// The GoodsAbilityBit set of the item's category.
    int GetGoodsAbilityType() const;
    /// The name of the item's category.
    std::string GetAttributeInfo() const;
    /// Name and description of the first trait, "---" when there is none.
    std::string GetSpecialEffectName() const;
    std::string GetSpecialEffectInfo() const;
    /// The line that tells which ability the item raises; empty for stackable items.
    std::string GetGoodsAbilityInfo() const;
};
