// What the screens of one hero share.
#pragma once
#include "ui/kit/DialogParts.h"

class Figure;
class HistoryActor;

/// The outline of texts on golden plates.
constexpr engine::Color kBronzeOutline{158, 116, 46};

/// A trough with its fill.
engine::Sprite* filledBar(engine::Vec2 position, const char* trough, const char* fill, float share,
                          float inset = 0);

/// Adds a stand with the hero's figure on it, and answers the figure.
Figure* addStand(engine::Node* parent, engine::Vec2 position, const HistoryActor& hero,
                 engine::Vec2 anchor = Anchors::Middle);
/// The top of a pop-up: figure, name, job and attack area. Answers the figure.
Figure* addHeroHeader(engine::Node* box, const HistoryActor& hero);
/// A plate that begins with the hero's figure and name.
engine::Sprite* heroTitlePlate(const char* picture, engine::Vec2 position, const HistoryActor& hero);
engine::Sprite* heroNamePlate(engine::Vec2 position, int quality, const std::string& text);
/// Of a job's row in the range table.
engine::Sprite* attackAreaPicture(int row, engine::Vec2 position, engine::Vec2 anchor = Anchors::Middle);

/// Where the parts of a hero's presentation stand.
struct StagePlaces {
    engine::Vec2 portrait, portraitAnchor, namePlate, shine, standTop, levelBadge, job;
};
/// The large portrait with name, quality, figure, highest level and job.
void addHeroStage(engine::Node* parent, const HistoryActor& hero, int quality, int badgeQuality,
                  const StagePlaces& places);
