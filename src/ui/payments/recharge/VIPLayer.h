// The VIP levels, one a page: its privileges and its daily gift.
#pragma once
#include <array>

#include "app/nodes/VxLayer.h"

class Pager;
class StrInfoTableView;
namespace engine {
class Label;
}

/// Its origin is the middle of the shop.
class VIPLayer : public VxLayer {
public:
    /// The owner hears updateMoneyShow() after a claim.
    static VIPLayer* create(EventDelegate* owner);
    VIPLayer() : VxLayer(false) {}

    /// Shows the player's standing, and turns to the player's level.
    void updateGoodsView();

private:
    void initControl();
    int shownLevel() const;
    void showPage();
    void UpdateShow();
    void callBackReceive();
    void askStanding();

    DelegateRef owner_;
    Pager* pager_ = nullptr;
    engine::Node *header_ = nullptr, *gifts_ = nullptr;
    engine::Label *privilegesTitle_ = nullptr, *giftTitle_ = nullptr;
    StrInfoTableView* privileges_ = nullptr;
    std::array<engine::Node*, 3> statusViews_{};  // by the gift's status
};
