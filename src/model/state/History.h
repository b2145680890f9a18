// The game state: the player's heroes and goods, the script's memory and the battle at hand.
#pragma once
#include <json/json.h>

#include <array>
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "base/DPoint.h"
#include "engine/scene/Object.h"
#include "model/goods/ChipSoulDate.h"
#include "model/state/HeroRecords.h"
#include "model/state/MapElem.h"
#include "model/state/ScriptMemory.h"
#include "model/state/UnitImages.h"
#include "model/wars/ArmyFuBenBattle.h"
#include "model/wars/BattleMode.h"
#include "model/wars/MapDateInfo.h"

struct ActorJoinOwnDate;
struct HeroElem;
class LoginInfo;
class PlayerInfo;
class QmImage;
class VxLayer;
namespace engine {
class Node;
class Sprite;
class Texture;
}  // namespace engine

/// What somebody else's hero is called while the player fights it.
struct OpponentName {
    std::string unit, player;
};

class History {
public:
    using Units = std::vector<HistoryActor*>;
    using Image = std::shared_ptr<QmImage>;
    using GoodsRef = std::shared_ptr<HistoryGoods>;  // stays valid after the bag was rebuilt

    History() { settingFlags.fill(1); }

    // --- Pictures
    UnitImages unitMoveImages, unitAttackImages, unitSpecialImages;
    std::map<int, Image> goodsIconCache;                 // by goods id
    std::map<int, std::map<int, Image>> fashionImagesA;  // dress id → slot
    std::map<int, std::map<int, Image>> fashionImagesB;  // weapon skin id → slot
    std::array<Image, 16> markImages;                    // 4 land masks, then state marks
    std::array<Image, 8> bloodShieldImages;
    std::array<Image, 14> coopEffectImages;
    Image backgroundImage;

    // --- Account
    std::array<int8_t, 9> settingFlags;  // 0 music, 1 sounds, 2 HP bars, 6 walking pace, 8 battle speed
    std::shared_ptr<LoginInfo> loginInfo;
    std::shared_ptr<PlayerInfo> playerInfo;
    std::shared_ptr<MapDateInfo> mapProgress;
    std::shared_ptr<ChipSoulDate> chipSouls;
    std::shared_ptr<ArmyFuBenBattle> armyBossBattle;
    std::string serverName;
    int serverId = 0;
    int patchVersion = 0;
    engine::WeakRef<engine::Node> homePage;

    // --- Heroes, goods and currencies
    HeroRecords heroes;                   // by hero index
    std::vector<int> army;                // hero indexes in the order of joining
    std::vector<GoodsRef> bag;            // what isn't counted, piece by piece
    std::map<int, int> consumables;       // goods id → count
    std::map<int, int> consumableNetIds;  // goods id → the server's id
    int gold = 0, improvedStone = 0, jade = 0, jadeSeal = 0, longCoin = 0, glory = 0;

    // --- Standing of the player
    bool guideRunning = false;
    int pendingOpenNotice = 0;
    int vipFlag = 0;
    int vipLevel = 0;
    int mailCount = 0;  // unread
    int drawPoints = 0;
    Json::Value drawInfo;
    bool actPrizeFlag = false;
    bool firstHeartbeat = true;    // until the first notice was handled
    bool seasonBattle = false;     // in the season war, which bans traits and skills
    int recruitTotal = 0;          // heroes that can be recruited, counted when the tables load
    std::map<int, int> ratioList;  // hero id → score-race bonus
    std::map<int, std::map<int, int>> scenarioProgress;  // of the story scenarios
    std::map<int, int> dispatchMap;                      // of the deployment screen

    // --- The battle that was chosen
    int BattleMode = BattleModes::None;
    int battleSubStage = 0;
    int battleWarId = 0;
    std::map<int, int> winConditions;            // 0, 1, 2 … → row of the condition table
    std::map<int, std::map<int, int>> warFlags;  // war id → script flag → value; 99999 for every war
    engine::WeakRef<engine::Node> battleTitleLayer;

    // --- Script memory
    ScriptMemory<uint8_t, 10000> scriptFlags;
    ScriptMemory<int16_t, 10000> scriptVars;
    ScriptMemory<int64_t, 4096> scriptSlots;
    int scriptSceneKind = 0;
    int curSceneNo = -1;
    int scriptMoney = 0;
    std::string scriptInfoA, scriptInfoB, sceneTitle;
    std::array<int, 4> scriptActorAction{-1, -1, 0, 0};
    int scriptActorActionState = 0;
    std::map<int, int> scriptRewards;  // choice → 1 when it can be paid
    uint8_t choiceResult = 0;
    int msgTransmitState = -1;
    int freeMoveMode = 0;
    int forceLimitCount = 0;
    std::vector<int> forceLimitA, forceLimitB;  // heroes that the deployment must and must not take

    // --- Scene
    int sceneMode = SceneModes::None;
    int curMusic = -1;
    int miniMapShown = 0;  // the last press was beside the minimap
    int battleWindowState = 0;
    int mapIndex = -1;         // picture of the map
    int viewX = 0, viewY = 0;  // map pixel at the screen's top left
    int skillAnimRunning = 0;
    Units storyActors;

    // --- Units of the battle; they live in `heroes`
    Units ownList, friendList, enemyList;
    HistoryActor* curActor = nullptr;  // the unit whose turn it is
    int actionSide = 0;
    std::map<int, int> bossUnits;                                  // hero id → boss mark
    std::map<int, int> eliteTypeCounts;                            // soldier type → count
    std::map<int, std::map<int, HistoryActor*>> eliteUnitsByType;  // a key per row of the soldier table
    std::map<int, HistoryActor*> eliteUnits;
    std::map<int, int> battleMapA;                 // lead units of copied line-ups → 1
    std::map<int, int> battleMapB;                 // units with table equipment → 1
    std::map<int, std::map<int, int>> eliteBonus;  // hero id, 0 all enemies → 1 to 7 → value
    std::map<int, int> externalEquipLevels;
    std::map<int, OpponentName> opponentNames;  // of the expedition, by hero id
    std::map<int, DPoint> unitPositions;        // marked cells
    int victoryValue = -1, battleValue2 = -1, battleValue3 = 0;
    std::array<int16_t, 5> highlightArea{};  // on, then two corners
    int baseLevel = 0;                       // that scales the enemies
    bool autoBattle = false;
    bool autoBattleAll = false;  // one unit of each side acts in turn
    bool battleEndFlag = false;
    bool playerInputReady = false;  // the battle waits for the player to choose a unit

    // --- Map, rounds and weather
    std::vector<int8_t> mapGrid;  // terrain codes row by row
    int mapWidth = 0, mapHeight = 0;
    int loadedMapIndex = -1;
    std::vector<MapElem> mapElems;
    int curRound = 0, maxRound = 0;
    int extraRounds = 0;
    int curWeather = 0, climate = 0;
    std::map<int, int> weatherByRound;   // first round → weather
    std::map<int, int> weatherSchedule;  // 0 → start, else length → weather
    /// What a climate starts with.
    static constexpr int weatherTable[5][6] = {
        {0, 0, 1, 1, 3, 3}, {0, 0, 0, 0, 1, 3}, {0, 2, 2, 1, 1, 3}, {0, 3, 3, 2, 1, 1}, {4, 4, 2, 2, 4, 3}};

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
    /// Closes the account's screens and stops its requests. Fields stay for the next login to rebuild.
    void clearUserData();
    /// Ends the session on every path that throws the player out, and answers the login screen that it opens.
    VxLayer* returnToLogin();

    // --- Into a battle (History.cpp)
    /// Sets up the chosen war for the own list: levels, conditions and script flags. Without a window.
    void prepareBattle(bool withWarFlags);
    /// Closes all screens and opens the war's story or the battle itself.
    void enterBattle();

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
    HistoryActor* FindNearestOppoActor(const HistoryActor* unit) const;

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
    int GetArmyAveLevel() const;
    int GetArmyAveLevelDq() const;
    int GetArmyMaxLevel() const;
    int getBaseLevel(int count) const;
    int getBaseLevelSpecial() const;
    void CalcBaseLevel();
    void SpecialCalcBaseLevel();

    // --- Map, view, rounds and weather (HistoryMap.cpp)
    /// The terrain code of a cell; 255, which nobody can enter, outside the map.
    int terrainAt(int x, int y) const {
        return x >= 0 && y >= 0 && x < mapWidth && y < mapHeight
                   ? static_cast<uint8_t>(mapGrid[static_cast<size_t>(y * mapWidth + x)])
                   : 255;
    }
    /// Whether something on the cell blocks a job.
    bool HasElem(int x, int y, int job) const;
    /// What crossing the first passable thing on the cell costs a job, 0 when there is none.
    int getBarrierMoveSpend(int job, int x, int y) const;
    void GenerateMapArray(int index);
    void FreeMapArray();
    void CenterPos(int x, int y);
    void CenterActor(const HistoryActor* unit) { CenterPos(unit->cell_x, unit->cell_y); }
    /// Scrolls just enough to show a cell with a margin.
    void CheckPos(int x, int y);
    void CheckPosActor(const HistoryActor* unit) { CheckPos(unit->cell_x, unit->cell_y); }
    /// Move (x, y) to the nearest cell that is free for the unit.
    void FindNearestBlackPos(const HistoryActor* unit, uint16_t& x, uint16_t& y) const;
    void FindNearestBlackPosInit(const HistoryActor* unit, uint16_t& x, uint16_t& y) const;
    /// Set the round, or change it by `delta` when `value` is negative.
    void SetCurRound(int value, int delta) { curRound = value < 0 ? curRound + delta : value; }
    void SetMaxRound(int value, int delta) { maxRound = value < 0 ? maxRound + delta : value; }
    int GetCurRound() const { return curRound; }
    int GetMaxRound() const { return maxRound; }
    void updateWeather(int weather) { curWeather = weather; }
    /// The scripted weather of the current round, 0 when there is none.
    int GetCurWeather();
    /// Chooses the weather of a new round; −1 draws it, 0 to 4 is what a unit forces.
    void changeAir(int forced);

    // --- Goods (HistoryGoodsBag.cpp)
    /// Adds goods and answers the text that tells so.
    std::string packGoodsAdd(int goodsId, int netId, int count, bool addConsumables);
    void packGoodsReduce(int goodsId, int netId, int count);
    /// Pays a price of goods id → count whole or not at all.
    bool ReduceNetGoods(const std::map<int, int>& price, bool checkOnly);
    /// Apply a reply's currencies and goods; the first answers the texts of what came, the second the counts.
    std::map<int, std::string> onHttpGoodsAdd(const Json::Value& reply, bool showGains, bool nested);
    std::map<int, int> onHttpAddGoods(const Json::Value& reply, bool currencyFlag, bool showGoods);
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
    engine::Sprite* getGoodsSprite(int goodsId) const;
    engine::Texture* getGoodsTexture(int goodsId) const;
    int getBustHImg(int heroIndex, int kind) const;

    // --- The server's snapshot (HistorySnapshot.cpp)
    void initNetDate();
    void initNetHeroList();
    void initNetHeroElem(const HeroElem& hero, bool joinArmy);
    void initNetGoodsList();
    void initNetConsumeList();
    void initNetChipList();
    void updateHeroGoodsConsumeChip();
    void NewActorJoinOwn(const ActorJoinOwnDate& record, bool joinArmy);
    int CalculateActorLv(int exp) const;
    int CalculateLvUpExp(int exp) const;
    /// Equips a unit of the battle from the equipment tables.
    void SetNetExternalEquip(int heroIndex, int key, int way);

    // --- Errors, notices and gates (HistoryNotices.cpp)
    void parseErrorMsg(const Json::Value& reply, const std::string& tag);
    void popSysNotice(const std::string& message, bool toLogin);
    void popOpenNotice(int id);
    std::string getRestoreNotice(const Json::Value& reply) const;
    bool isReachCondition(int count, int level, bool warn) const;
    bool isSystemOpen(int id) const;
    void updateGuide();
    void updateChannelData(const std::string& kind);
    int getRecruitTotle() const { return recruitTotal; }
    void setRecruitTotle(int total) { recruitTotal = total; }
    void setRatioList(int heroId, int ratio) { ratioList[heroId] = ratio; }
    int getRatioList(int heroId) const { return valueAt(ratioList, heroId); }
    void clearRatioList() { ratioList.clear(); }
    const std::map<int, int>& getRatioListMap() const { return ratioList; }
};

/// The one game state, created with the first use of Chess.
extern History* history;
