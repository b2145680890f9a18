// A hero's figure with its weapon, as it stands on the map.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/draw/Sprite.h"

class HistoryActor;

/// One frame of the sheets "mov", "atk" or "spc".
struct FigurePose {
    const char* action = "mov";
    int frame = 6;  // stands and looks at the player
    bool mirrored = false;
};

/// What somebody wears of whom only the server tells: goods ids on a body of gender 1 or 2.
struct Outfit {
    int gender = 1;
    int clothes = 0, weapon = 0;
};

/// The position is the middle of the frame. It can be filled again and again; a missing sheet shows nothing.
class Figure : public engine::Node {
public:
    static Figure* create(engine::Vec2 position = {}, FigurePose pose = {});

    /// In its fashion, or without one in its own sheet. These answer the figure.
    Figure* show(const HistoryActor& hero);
    Figure* show(const std::array<int, 5>& fashionSlots);
    Figure* show(const Outfit& outfit);
    /// Whatever the hero wears itself; in its own sheet when the outfit has no clothes.
    Figure* show(const HistoryActor& hero, const Outfit& outfit);
    /// A unit's own figure in a colour or promotion from 1.
    Figure* showUnit(int picture, int variant = 1);
    void clear();

    void setPose(FigurePose pose);
    /// Goes through frames of the pose's action again and again, until another pose is set.
    void play(std::vector<int> frames, float secondsEach);
    void setGrey(bool grey);

private:
    void showPose();

    FigurePose pose_;
    std::string bodySheet_, weaponSheet_;  // paths up to the action; empty for none
    int weaponSkin_ = 0;
    engine::Sprite *body_ = nullptr, *weapon_ = nullptr;
};
