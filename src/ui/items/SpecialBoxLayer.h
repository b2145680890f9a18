// Opens boxes whose reward the player chooses.
#pragma once
#include "app/nodes/VxLayer.h"
#include "model/goods/HistoryGoods.h"

class CountStepper;
class SpecialBoxTableView;
struct SpecialBox;

/// The owner hears updateShow(0) after a use.
class SpecialBoxLayer : public VxLayer {
public:
    /// Null for goods that have no choices in the table.
    static SpecialBoxLayer* create(EventDelegate* owner, const HistoryGoods& box);
    bool init(EventDelegate* owner, const HistoryGoods& box);

private:
    enum BoxType { ManyAtOnce = 0, AsksFirst = 1 };

    using VxLayer::init;
    void initControl(const SpecialBox& row);
    /// The use button.
    void callBackSell();
    void SendUpdateSpecialBox(int goodsId);

    DelegateRef owner_;
    HistoryGoods box_;
    int type_ = ManyAtOnce;
    SpecialBoxTableView* choices_ = nullptr;
    CountStepper* count_ = nullptr;  // null where boxes are opened singly
};
