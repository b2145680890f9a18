// The row of boss stages, and what a tap on one does.
#pragma once
#include <string>
#include <vector>

#include "app/nodes/EventDelegate.h"
#include "engine/scene/Node.h"
#include "ui/clanbattles/boss/ClanArmyBattleElem.h"
#include "ui/clans/ClanRights.h"

class ListView;

class ClanArmyBattleTableView : public engine::Node {
public:
    /// The owner hears by updateShow(0) that a stage was opened.
    static ClanArmyBattleTableView* create(const ClanRights& rights, std::vector<ClanArmyBattleElem> stages,
                                           EventDelegate* owner, std::string clanId);

private:
    void tapStage(int index);
    void choose(size_t index);
    void SendOpenWarNetData(size_t index);
    void SendGainHpLogNetData(int warId);

    std::vector<ClanArmyBattleElem> stages_;
    bool mayOpen_ = false;
    DelegateRef owner_;
    std::string clanId_;
    ListView* list_ = nullptr;
};
