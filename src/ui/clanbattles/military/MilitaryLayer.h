// The drill ground, where members pay to raise their clan's soldiers.
#pragma once
#include "ui/clanbattles/military/AramyData.h"
#include "ui/modes/ModeScreen.h"

class MilitaryLayer : public ModeScreen {
public:
    static void open(const Json::Value& result);

    /// Shows the units of a type, unless it is the gold exchange that reports.
    void updateShow(int typeId) override;
    void updateMoneyShow() override;
    void drag(engine::Vec2 way) override;

private:
    void initControl();
    /// Leaves the field where it is.
    void updateMilitaryArmy();
    void AddArmyShouLine(engine::Vec2 firstUnit);
    void tapUnit(const AramyData& unit, engine::Node* view);
    void SendUpdateArmyData(int unitId);
    void onArmySucceed(const Json::Value& result, int unitId);

    Military military_;
    int typeId_ = 0;
    engine::Node* field_ = nullptr;
    engine::Vec2 lowest_, highest_;  // of the field's position
    engine::Label *title_ = nullptr, *upgrades_ = nullptr;
};
