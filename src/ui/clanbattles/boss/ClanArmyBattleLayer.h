// The bosses that a clan opens and its members wear down together.
#pragma once
#include <string>

#include "app/nodes/VxLayer.h"
#include "ui/clans/ClanRights.h"

class ClanArmyBattleLayer : public VxLayer {
public:
    /// The opener hears by updateShow(0), when the screen closes, that a stage was opened.
    static void open(const ClanRights& rights, const Json::Value& result, EventDelegate* opener,
                     const std::string& clanId);
    /// Takes the rewards that came with the stages and shows them.
    static void takeRewards(const Json::Value& result);

    void updateShow(int) override { changed_ = true; }

private:
    void callBackClose();

    DelegateRef opener_;
    bool changed_ = false;
};
