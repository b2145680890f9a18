// Victory and star conditions of the battle at hand, and what its result request reports.
#pragma once
#include <map>
#include <memory>

class ActionGain;
class HistoryActor;
class WinCondition;

class WinConditionTool {
public:
    static WinConditionTool* getInstance();

    /// Makes a war's conditions the game state's current ones.
    static void findConditions(int warId);
    /// Forgets the last battle and reads the conditions of the chosen war.
    void InitBattleCondition();
    /// Judges the line-up when the battle is entered.
    void StartBattleSetCondition();
    /// Books what an action did.
    void BattleSetCondition(const ActionGain* action, const HistoryActor* actor);
    /// Books that a unit left the battle alive.
    void ActorRetreatCondition(int heroIndex);
    void BattleRoundEndSetCon();
    void BattleEndSetCondition();
    /// Row of the condition table → 1 when it is reached.
    std::map<int, int> ReachConditionResult(bool victory) const;
    /// Gives back used items and sends joined heroes away. Runs once for a battle.
    void BattleFailedSetDate();

    void AddBattleConsumes(int goodsId, int count) { consumes_[goodsId] += count; }
    const std::map<int, int>& GetConsumesList() const { return consumes_; }
    void AddScriptCodeElem(int code) { scriptCodes_[code] = 1; }
    const std::map<int, int>& GetScriptCodeList() const { return scriptCodes_; }
    void AddScriptActorElem(int heroId, int armyIndex) { scriptActors_[heroId] = armyIndex; }
    const std::map<int, int>& GetScriptActorList() const { return scriptActors_; }
    /// Enemies killed from full health in one blow: hero id → 1.
    const std::map<int, int>& GetSeckillEnemy() const { return oneBlowKills_; }
    void addKOActor(int heroIndex) { koActors_[heroIndex] = 1; }
    const std::map<int, int>& getKOActorList() const { return koActors_; }
    void setOwnArmyHurt(int heroIndex, int damage) { ownHurt_[heroIndex] += damage; }
    int getTotalOwnHurt() const;

private:
    std::map<int, std::shared_ptr<WinCondition>> conditions_;  // by family
    bool failureBooked_ = false;
    std::map<int, int> consumes_;      // goods id → count
    std::map<int, int> scriptCodes_;   // script flags set in the battle
    std::map<int, int> scriptActors_;  // heroes who joined → place in the army
    std::map<int, int> oneBlowKills_;
    std::map<int, int> koActors_;
    std::map<int, int> ownHurt_;
};
