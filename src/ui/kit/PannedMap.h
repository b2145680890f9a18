// A wide map with stages on it, before two far layers that drift as it moves.
#pragma once
#include <functional>
#include <string>

#include "ui/kit/DialogParts.h"

class PannedMap : public engine::Node {
public:
    static PannedMap* create();

    /// Shows the left end of another map, without stages.
    void show(int picture);
    /// A stage's picture under its name; (x, y) is its top left corner, from that of the map.
    engine::Sprite* addStage(int picture, int x, int y, const std::string& name);
    /// What the stages stand on.
    engine::Node* front() const { return front_; }

    /// A move that would pass an edge does nothing.
    void pan(float distance);
    /// Brings a stage as near to the middle of the screen as the edges allow.
    void centreOn(const engine::Node& stage);

private:
    void shift(float distance);
    float leftmost() const;

    engine::Sprite *front_ = nullptr, *middle_ = nullptr, *back_ = nullptr;
};

/// The name of a map between the buttons that turn to its neighbours, in the lower right corner.
class MapPageBar : public engine::Node {
public:
    /// `turn` gets −1 or 1.
    static MapPageBar* create(std::function<void(int step)> turn);

    void show(const std::string& name, int page, int pages);
    Button& previous() const { return *previous_; }
    Button& next() const { return *next_; }

private:
    Button *previous_ = nullptr, *next_ = nullptr;
    engine::Label* name_ = nullptr;
};
