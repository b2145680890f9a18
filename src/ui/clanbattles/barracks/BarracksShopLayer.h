// Where a clan's members buy the soldiers for their guards.
#pragma once
#include <vector>

#include "ui/clanbattles/barracks/BarracksGoods.h"
#include "ui/modes/ModeScreen.h"

class ListView;

class BarracksShopLayer : public ModeScreen {
public:
    static void open(const Json::Value& result);

    /// Shows them from the start, and what the player has left to pay with.
    void showGoods(std::vector<BarracksGoods> goods);
    void updateShow(int) override;

private:
    void initControl();
    void callBackClick(int index);
    void showGoodsDeal(const BarracksGoods& goods);

    std::vector<BarracksGoods> goods_;
    ListView* list_ = nullptr;
    engine::Label* material_ = nullptr;
};
