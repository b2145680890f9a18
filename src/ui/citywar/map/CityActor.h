// Somebody who stands or walks on the country map.
#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/scene/Node.h"

class Figure;
namespace engine {
class Label;
}

using Waypoints = std::vector<engine::Vec2>;

class CityActor : public engine::Node {
public:
    enum Direction { Up, Right, Down, Left };
    using Arrived = std::function<void()>;

    /// The caller dresses its figure.
    static CityActor* create(const std::string& name);
    static Direction directionOf(engine::Vec2 step);

    Figure& figure() const { return *figure_; }
    bool isWalking() const { return walking_; }
    /// Walks through the points, and then stands and faces the player.
    void addMoveAction(const Waypoints& points, Arrived arrived, float unitsPerSecond = 100);

protected:
    void build(const std::string& name, engine::Color color);
    virtual void face(Direction direction, bool walking);

    engine::Label* name_ = nullptr;

private:
    Figure* figure_ = nullptr;
    bool walking_ = false;
};

/// An officer who marches for a war, with a badge beside the name.
class RandActor : public CityActor {
public:
    static RandActor* create(const std::string& name, int badge);
    /// Takes so long from the first point to the last. With fewer than two it only halts.
    void march(float seconds, const Waypoints& points, Arrived arrived);
    /// Stands one to seven officers around a place under one name; leaves other groups as they are.
    static void updateGroupPosition(const std::vector<RandActor*>& group, engine::Vec2 centre);

private:
    void face(Direction direction, bool walking) override;

    engine::Node* badge_ = nullptr;
};
