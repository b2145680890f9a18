// One position of a line-up on the arena's map.
#pragma once
#include <string>

#include "app/nodes/EventDelegate.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/TapSprite.h"

class Figure;
struct PVPArrayItem;

/// An empty one shows its number, a taken one its hero and order. It takes a tap while it has a hero and no
/// order.
class ArraySprite : public TapSprite {
public:
    static ArraySprite* create(EventDelegate* owner);

    /// An order below 0 is none.
    void updateSprite(const PVPArrayItem& position, const std::string& effectName);

private:
    void tapped() override;

    DelegateRef owner_;
    int position_ = 0;
    bool awaitsOrder_ = false;
    engine::Sprite *empty_ = nullptr, *number_ = nullptr, *order_ = nullptr;
    Figure* figure_ = nullptr;
    engine::Label* effect_ = nullptr;
};
