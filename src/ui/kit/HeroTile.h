// What all tiles of heroes show: quality, figure, name, level and job.
#pragma once
#include "ui/kit/DialogParts.h"

class Figure;
class HistoryActor;

/// As large as its ground, with the position in its middle. It can be filled again and again, and takes no
/// taps by itself.
class HeroTile : public engine::Node {
public:
    static constexpr float kFigureY = 57;

    static HeroTile* create(engine::Vec2 position);

    /// These answer the tile. A hero who isn't owned is grey and has the quality of its row and no level.
    HeroTile* show(const HistoryActor& hero);
    HeroTile* showUnowned(const HistoryActor& hero);
    /// Two who fight as one stand back to back, under both names; without a partner it is the usual tile.
    HeroTile* showPair(const HistoryActor& hero, const HistoryActor* partner);

    // For the tiles that change a part after `show`.
    Figure* figure() const { return figure_; }
    engine::Label* levelLabel() const { return level_; }

private:
    HeroTile* fill(const HistoryActor& hero, int quality, bool owned);
    void showName(const std::string& name);

    engine::Sprite *ground_ = nullptr, *quality_ = nullptr, *job_ = nullptr;
    Figure *figure_ = nullptr, *partner_ = nullptr;
    engine::Label *name_ = nullptr, *level_ = nullptr;
};

std::string jobPicture(int number);
