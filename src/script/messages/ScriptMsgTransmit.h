// The effects that have no command of their own: a type, and a text whose lines are its arguments.
#pragma once
#include <string>

#include "script/Script.h"
#include "script/messages/MessageLines.h"

class BattleActor;
class HistoryActor;

class ScriptMsgTransmit : public Script {
public:
    int msgType = 0;
    std::string msgText;

    void initPara(ParamReader& in) override;
    int HandleScript() override;

private:
    struct Type;
    static const Type kTypes[];

    struct ShownGoods {
        int goodsId, count;
    };
    /// What a set-up leaves for the frames that follow. Every run starts with a new one.
    struct Work {
        std::vector<int> recruits;  // hero ids, each to be presented
        std::vector<ShownGoods> goodsShowList;
        std::vector<HistoryActor*> units;  // that appear or sink one after the other
        ScriptList subCommands;
        size_t index = 0;    // into the one of these that the type uses
        int entryStart = 0;  // the step in which the present one of the shown goods began
        bool goodsTold = false;
        std::shared_ptr<int> bossBusy;  // the animation layer clears it
    };

    // --- The frames after the set-up (ScriptMsgTransmit.cpp)
    void runSubCommands();
    void presentGrants();
    static BattleActor* goodsBearer();
    void ShowGetGoodsAction();
    void showNextAmbusher();
    void sinkNextUnit();
    void waitForBoss();

    // --- What the player and the units own (ScriptMsgTransmitGrants.cpp)
    void NetAddActorOrGoods(const MessageLines& lines);
    void refreshUnit(const MessageLines& lines);
    void ActorAcquisitionSeid(const MessageLines& lines);
    void GoodsAcquisitionSeid(const MessageLines& lines);
    void setEliteBonuses(const MessageLines& lines);
    void setEquipmentLevels(const MessageLines& lines);
    template <int variant>
    void equipFromTable(const MessageLines& lines) {
        giveTableEquipment(lines, variant);
    }
    static void giveTableEquipment(const MessageLines& lines, int variant);
    void dressAtOnce(const MessageLines& lines);
    void dressInSight(const MessageLines& lines);

    // --- Units and animations (ScriptMsgTransmitUnits.cpp)
    void RunSkillAction(const MessageLines& lines);
    void RunSkillBossAction(const MessageLines& lines);
    void limitMovement(const MessageLines& lines);
    void findAmbushers(const MessageLines& lines);
    void findSinkingUnits(const MessageLines& lines);
    void changeHpInArea(const MessageLines& lines);
    void drawBuffs(const MessageLines& lines);
    void putBuffsOn(const MessageLines& lines);
    void raiseAbilities(const MessageLines& lines);
    void withdrawOwnUnits(const MessageLines& lines);
    void DispatchRandEnemy(const MessageLines& lines);  // ScriptMsgTransmitRandomEnemies.cpp

    // --- Records of the battle (ScriptMsgTransmitRecords.cpp)
    void setWeatherByRound(const MessageLines& lines);
    void setWeatherFromNow(const MessageLines& lines);
    void countEquipment(const MessageLines& lines);
    void countQualities(const MessageLines& lines);
    void setMirrorImages(const MessageLines& lines);
    void setFailReason(const MessageLines& lines);

    const Type* type_ = nullptr;
    Work work_;
};
