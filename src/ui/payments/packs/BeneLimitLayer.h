// The screen of the time-limited packs.
#pragma once
#include <vector>

#include "app/nodes/VxLayer.h"
#include "ui/activities/data/BenefitRecords.h"

class ListView;
namespace engine {
class Label;
}

class BeneLimitLayer : public VxLayer {
public:
    /// With the packs that the store holds now.
    static void open();
    bool init() override;

    /// Takes one purchase off the pack that was opened last.
    void paymentResult(bool ok) override;

private:
    struct Shown {
        std::shared_ptr<BeneGift> pack;
        engine::WeakRef<engine::Label> countdown = {};
    };

    void fillTile(engine::Node& tile, Shown& shown);
    void updateRetime();

    std::vector<Shown> packs_;
    std::shared_ptr<BeneGift> opened_;
    ListView* grid_ = nullptr;
};
