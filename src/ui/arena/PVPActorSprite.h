// An opponent's figure with name, rank and VIP badge.
#pragma once
#include <memory>

#include "ui/kit/DialogParts.h"

class PVPActorData;

/// A tap on a clickable one opens the opponent's detail in the tile's parent.
class PVPActorSprite : public engine::Node {
public:
    /// Without an opponent it shows an empty seat.
    static PVPActorSprite* create(engine::Vec2 position, std::shared_ptr<const PVPActorData> opponent,
                                  bool clickable);

private:
    void addRank(int rank);
    void callBackClick();

    std::shared_ptr<const PVPActorData> opponent_;
};
