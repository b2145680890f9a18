// The smithy: strengthens, recasts and enchants one piece of equipment at a time.
#pragma once
#include <array>
#include <functional>
#include <memory>
#include <vector>

#include "app/nodes/VxLayer.h"
#include "ui/equipment/BoxSprite.h"
#include "ui/equipment/smithy/SmithyOrder.h"

class BoxListLayer;
class EquipLayer;
class Pager;
class Tabs;

class EquipmentUp : public VxLayer {
public:
    /// On the item, if it can be strengthened; else on the first one that can be strengthened or recast.
    static EquipmentUp* create(const HistoryGoods* item);
    static void open(const HistoryGoods* item = nullptr);
    bool init(const HistoryGoods* item);

    /// Chooses the item at an index of the list.
    void updateShow(int index) override;
    void updateMoneyShow() override;
    /// The screen of ten recasts has drawn again, or has kept one.
    void onHttpReqSucceed(std::string tag, Json::Value result) override;

private:
    /// Also the kinds of History::GetAllTreasure().
    enum Mode { Strengthen, Recast, Enchant, Modes };

    using VxLayer::init;
    // --- The screen (EquipmentUp.cpp)
    void initControl();
    void addTabs(engine::Node* middle);
    void addActions(engine::Node* middle);
    void callBackModel(Mode mode);
    void updateCurModel(Mode mode, const HistoryGoods* item);
    std::vector<boxModel> getModels() const;
    /// Redraws the boxes and the button that depends on the chosen item.
    void updateEquipBox();
    void callBackClose();
    /// Null when the list is empty.
    std::shared_ptr<HistoryGoods> currentItem() const;
    EquipLayer& panel() const { return *panels_[mode_]; }

    // --- The action buttons, which all need a chosen item (EquipmentUpActions.cpp)
    void callBackStreng(SmithyOrder order);
    void callBackRecast(SmithyOrder order);
    void callBackEnchant(SmithyOrder order);
    void callBackUnLoadEnchant(SmithyOrder order);
    void onHttpRequest(const SmithyOrder& order);

    // --- Showing what a reply has changed (EquipmentUpResults.cpp)
    void showResult(const SmithyOrder& order, const Json::Value& result, int oldStar);
    void onStrengSucceed(const SmithyOrder& order, const Json::Value& result, int oldStar);
    void onRecastSucceed(const HistoryGoods& item);
    void onEnchantSucceed(const HistoryGoods& item);
    void onUnLoadEnchantSucceed();
    /// On the panel. No touch counts until it has ended.
    void playEffect(const char* movement, engine::Vec2 position, std::function<void()> ended = {});

    Mode mode_ = Strengthen;
    std::vector<std::shared_ptr<HistoryGoods>> items_;  // as they were when the tab was chosen
    int current_ = 0;
    std::array<EquipLayer*, Modes> panels_{};
    std::array<engine::Node*, Modes> actions_{};
    engine::Node* unload_ = nullptr;
    BoxListLayer* boxes_ = nullptr;
    Pager* pager_ = nullptr;
    Tabs* tabs_ = nullptr;
};
