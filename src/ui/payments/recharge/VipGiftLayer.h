// The dialog about VIP time: what it brings, and when it ends.
#pragma once
#include "app/nodes/VxLayer.h"

struct VipInfo;

class VipGiftLayer : public VxLayer {
public:
    /// The owner hears updateState() whenever the server has told an end date.
    static VipGiftLayer* create(EventDelegate* owner);
    /// Asks for the date again.
    void updateMoneyShow() override;

private:
    static void addPrivileges(engine::Node* middle, const VipInfo& info);
    void updateVipLayer(const std::string& endDate);

    DelegateRef owner_;
    engine::Node* standing_ = nullptr;
};
