// The game state: the player's heroes and goods, the script's memory and the battle at hand.
#pragma once
#include <json/json.h>

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "model/state/AccountState.h"
#include "model/state/BattleField.h"
#include "model/state/BattleUnits.h"
#include "model/state/Belongings.h"
#include "model/state/BorrowedHeroes.h"
#include "model/state/ChosenBattle.h"
#include "model/state/LoadedPictures.h"
#include "model/state/PlayerStanding.h"
#include "model/state/SceneState.h"
#include "model/state/ScriptState.h"

struct ActorJoinOwnDate;
struct HeroElem;

/// Which row of the equipment tables a unit gets. Scene files name the first two.
struct EquipWays {
    enum : int { ById, ByEliteId, ByJob };
};

/// Its fields are those of the records. What needs one record only can take that.
class History : public AccountState,
                public Belongings,
                public PlayerStanding,
                public ChosenBattle,
                public ScriptState,
                public SceneState,
                public BattleUnits,
                public BorrowedHeroes,
                public BattleField,
                public LoadedPictures {
public:
    int recruitTotal = 0;  // heroes that can be recruited

    int getRecruitTotle() const { return recruitTotal; }
    void setRecruitTotle(int total) { recruitTotal = total; }

    // --- Resets (History.cpp)
    /// Sets up what lives for the whole run, once the tables are loaded.
    void loadInitialData();
    /// Forgets pictures, lists and counts of an account.
    void InitNoHisData();
    /// Starts an account from the tables, before its snapshot is applied.
    void loadUserData();
    /// Forgets the last scene or battle; the own list stays.
    void clearSceneData();
    void clearAllData();
    /// Sets up the chosen war for the own list: levels, conditions and script flags. Without a window.
    void prepareBattle(bool withWarFlags);

    // --- Army and unit lists (HistoryUnits.cpp)
    bool inArmy(int heroIndex) const;
    int AddBattleOwn(int heroIndex);
    int AddBrushEnemy(int heroIndex);
    /// The unit of the story, of the battle or of all heroes, as the scene asks; null when there is none.
    HistoryActor* FindActor(int id) const;
    HistoryActor* FindBattleActor(int id) const;
    HistoryActor* FindRedeActor(int id) const;
    /// The first unit that stands on a cell.
    HistoryActor* FindActorPosition(int x, int y) const;
    HistoryActor* FindOppoActorPosition(const HistoryActor* unit, int x, int y) const;
    HistoryActor* FindOwnActorPosition(const HistoryActor* unit, int x, int y) const;
    HistoryActor* FindBattleRelationActor(const HistoryActor* unit, int id) const;

    int getActiveOwnNum() const;
    /// Units on the field, with `inRect` only those between two corners.
    int getBattleOwnNum(int inRect = 0, int x1 = 0, int y1 = 0, int x2 = 0, int y2 = 0) const;
    int getBattleFriendNum(int inRect = 0, int x1 = 0, int y1 = 0, int x2 = 0, int y2 = 0) const;
    int getBattleEnemyNum(int inRect = 0, int x1 = 0, int y1 = 0, int x2 = 0, int y2 = 0) const;
    int getBattleAssistNum(int inRect = 0, int x1 = 0, int y1 = 0, int x2 = 0, int y2 = 0) const;
    int getActorOwnIndex(int heroIndex) const;
    int getActorFriendIndex(int heroIndex) const;
    int getActorEnemyIndex(int heroIndex) const;

    HistoryActor* getNextOwn(const HistoryActor* unit) const;
    HistoryActor* getNextFriend(const HistoryActor* unit) const;
    HistoryActor* getNextEnemy(const HistoryActor* unit) const;
    HistoryActor* getPreOwn(const HistoryActor* unit) const;
    HistoryActor* getPreFriend(const HistoryActor* unit) const;
    HistoryActor* getPreEnemy(const HistoryActor* unit) const;
    HistoryActor* getNextActiveOwn() const;
    HistoryActor* getNextActiveFriend() const;
    HistoryActor* getNextActiveEnemy() const;
    /// A unit that has just fallen and is still shown.
    HistoryActor* getNextDeadActor() const;
    HistoryActor* getNextTauntActor() const;

    void DealActorJoin(int heroIndex, int level, bool keepJob);
    void ArmyCome(int heroIndex, int levelOffset, bool keepJob);
    void ArmyComeReturnToLeave(int heroIndex);
    /// Takes a hero out of the army; with `unequip` its items go into the bag.
    void ArmyLeave(int heroIndex, int unequip);
    int GetArmyAveLevelDq() const;
    int getBaseLevel(int count) const;
    int getBaseLevelSpecial() const;
    void CalcBaseLevel();

    /// Move (x, y) to the nearest cell that is free for the unit.
    void FindNearestBlackPos(const HistoryActor* unit, uint16_t& x, uint16_t& y) const;
    void FindNearestBlackPosInit(const HistoryActor* unit, uint16_t& x, uint16_t& y) const;

    // --- Goods (HistoryGoodsBag.cpp)
    /// Adds goods and answers the text that tells so.
    std::string packGoodsAdd(int goodsId, int netId, int count, bool addConsumables);
    void packGoodsReduce(int goodsId, int netId, int count);
    /// Pays a price of goods id → count whole or not at all.
    bool ReduceNetGoods(const std::map<int, int>& price, bool checkOnly);
    /// Apply a reply's currencies and goods; the first answers the texts of what came, the second the counts.
    std::map<int, std::string> onHttpGoodsAdd(const Json::Value& reply, bool showGains, bool nested);
    std::map<int, int> onHttpAddGoods(const Json::Value& reply);
    int getGoodsNum(int goodsId) const;
    /// The equipment that a page of the smithy offers, numbered from 0.
    std::map<int, GoodsRef> GetAllTreasure(int kind) const;

    // --- Pictures (HistoryImages.cpp)
    /// The first slot of a unit's sheets. Read them with unitImage, since slots of soldiers and heroes
    /// collide.
    int getBattleActorImageId(int heroIndex) const;
    /// A unit's sheet of one of the three sets, in a colour from 0 on; null when there is none.
    QmImage* unitImage(const UnitImages& images, int heroIndex, int colour) const;
    void LoadBattleActorImage(int heroIndex);
    Image GetActorScaleImage(int heroIndex, const std::string& action, float scale) const;
    int GetFashionImgIndex(HistoryActor* unit);
    void LoadFashionSImg(const HistoryActor* unit);
    QmImage* GetGoodImage(int goodsId);
    std::string GetGoodsImagePath(int goodsId) const;
    std::string GetFashionGoodsPath(int goodsId, const HistoryActor* unit) const;

    // --- The server's snapshot (HistorySnapshot.cpp)
    void initNetDate();
    void initNetHeroList();
    void initNetHeroElem(const HeroElem& hero, bool joinArmy);
    void initNetGoodsList();
    void initNetConsumeList();
    void initNetChipList();
    void updateHeroGoodsConsumeChip();
    void NewActorJoinOwn(const ActorJoinOwnDate& record, bool joinArmy);
    /// Equips a unit of the battle from the equipment tables, by one of EquipWays.
    void SetNetExternalEquip(int heroIndex, int key, int way);

    // --- Notices and gates (HistoryNotices.cpp)
    void popOpenNotice(int id);
    std::string getRestoreNotice(const Json::Value& reply) const;
    bool isSystemOpen(int id) const;
};

/// The one game state, created with the first use of Chess.
extern History* history;
