// Leads one battle, a tick a frame: rounds, choices, actions and its end.
#pragma once
#include <memory>
#include <vector>

#include "battle/flow/ControlerState.h"
#include "battle/rules/AutoRun.h"
#include "battle/rules/BattleAI.h"
#include "script/ScriptHandler.h"

class BattleActor;
class BattleScreen;

/// The buttons of the action menu.
enum class ActionChoice { Attack, Skill, Goods, Stand, Cancel, SkillKeepingMarks };

class BattleControler : public AutoRun {
public:
    explicit BattleControler(BattleScreen* owner);
    ~BattleControler();

    BattleScreen* const screen;
    ControlerState state = ControlerState::StartSection;
    int counter = 0;  // of the state's ticks
    BattleAI ai;
    ScriptHandler scripts;
    const SkillAttr* selectedSkill = nullptr;
    const GoodsItem* selectedGoods = nullptr;
    bool entering = false;
    std::vector<std::unique_ptr<BattleActor>> actors;  // it only grows

    // --- Life and figures
    /// Makes it the controller of the static functions, and takes that back.
    void onInit();
    void onDestroy();
    /// Leaves nothing of the battle in the game state, however it ended. Safe to run twice.
    void cleanUp();
    /// Null without a battle, or for a unit that has no figure.
    static BattleActor* getBattleActor(int unitId);
    /// Gives a unit its figure, unless it has one or the figures are yet to be made.
    void addBattleActor(HistoryActor* unit);
    /// Forgets the previews on all figures.
    static void ClearGain();

    void Ontimer();

    // --- Choices of the player and the computer
    void ShowMoveRegion();
    void CancelMoveRegion();
    void setActorLastXAndY(int x, int y);
    /// Start the walk along a path of the move list.
    void MoveActor(int path);
    void MoveActorAddAtack(int path);
    void DispatchActorMove(int path);
    void CancelMoveActor();
    void SelectAction(ActionChoice choice);
    /// Null when the chooser was closed.
    void SelectSkill(const SkillAttr* skill);
    void SelectGood(const GoodsItem* goods);
    /// The first entry of the candidate that aims at a cell; with `take` that becomes the chosen action.
    ActionSingleGain* getSingleGain(int x, int y, bool take);
    /// The candidate with the best path among those that aim at a cell.
    ActionGain* getActionGain(int x, int y);
    void RoundStartFriend();
    static void changeActionSide();

    // --- The action
    void ActorDoAction();
    void SetActionfinish();
};
