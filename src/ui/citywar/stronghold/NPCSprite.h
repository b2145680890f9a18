// The holder of a stronghold, standing in the city.
#pragma once
#include "engine/scene/Node.h"
#include "ui/citywar/CityWarData.h"
#include "ui/kit/Button.h"

class Figure;
struct CityWarInfo;
namespace engine {
class Label;
class Sprite;
}  // namespace engine

class NPCSprite : public engine::Node {
public:
    /// Adds it to the city's picture, and its speech bubble above all figures.
    static NPCSprite* add(engine::Node* city, engine::Vec2 place, const CityWarInfo& row, Pressed tapped);

    /// Shows it unselected.
    void updateSprite(const CityWarData& stronghold);
    void setSelected(bool selected);
    /// Speaks for some seconds, within the next ten.
    void showDialog();

    int heroId() const { return heroId_; }
    const CityWarInfo& row() const { return *row_; }

private:
    void dressHolder(const CityWarData& stronghold);

    const CityWarInfo* row_ = nullptr;
    int heroId_ = 0;
    bool own_ = false;
    engine::Sprite *ringBack_ = nullptr, *ringFront_ = nullptr;
    Figure* figure_ = nullptr;
    engine::Label *name_ = nullptr, *bubble_ = nullptr;
};
