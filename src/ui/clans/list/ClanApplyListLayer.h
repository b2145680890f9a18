// The clans that a player without one can apply to.
#pragma once
#include "app/nodes/VxLayer.h"
#include "ui/clans/list/ClanStore.h"

class ClanListTableView;
namespace engine {
class EditBox;
}

class ClanApplyListLayer : public VxLayer {
public:
    /// From the result with the first page.
    static ClanApplyListLayer* create(const Json::Value& result);
    static void open(const Json::Value& result);

    /// The player has applied to the clan of this number.
    void updateRTDate(int number) override;
    void ChildCloseLayer(int) override { removeFromParent(); }

private:
    bool init(const Json::Value& result);
    using VxLayer::init;
    void UpdataTBShow(int page, bool keepScroll = false);
    void clickNextMenu();
    /// `merged` runs when the page's clans are in the store.
    void SendPageNetData(int page, std::function<void()> merged);
    void SendSelectNetData();
    void showFound(const Json::Value& result);

    ClanStore store_;
    int pageNo_ = 0;
    ClanListTableView* rows_ = nullptr;
    engine::EditBox* search_ = nullptr;
    engine::Node *previous_ = nullptr, *next_ = nullptr;
};
