// The tile of a hero who is a reward, a drop or an offer.
#pragma once
#include <functional>

#include "ui/kit/TapSprite.h"

/// A tap goes to the callback, else it opens the hero's details.
class HeroSprite : public TapSprite {
public:
    /// `quality` numbers the frame; 0 takes the hero table's. `scale` is that of the picture; exactly 1 takes
    /// the large frame. A hero who isn't in the hero list leaves the bare frame.
    static HeroSprite* create(int heroId, int quality, float scale);
    bool init(int heroId, int quality, float scale);

    int getHeroId() const { return heroId_; }
    /// For tiles in a list: a finger that moves up or down taps nothing.
    void setSupDrag(bool inList) { setReach({kAnyReach, inList ? 5 : kAnyReach}); }
    void setCallback(std::function<void(HeroSprite*)> callback) { callback_ = std::move(callback); }

private:
    void tapped() override;

    int heroId_ = 0;
    std::function<void(HeroSprite*)> callback_;
};
