// The map of the entered season. It is built once: a battle's return opens a new one.
#pragma once
#include "app/nodes/VxLayer.h"
#include "ui/season/map/SeasonCities.h"

class StandDetailsLayer : public VxLayer {
public:
    /// Centred on a city; with 0 on the last one cleared.
    static void open(int focusWarId);
    bool init(int focusWarId);

    void drag(engine::Vec2 way) override;

private:
    using VxLayer::init;

    void addTile(int index);
    void drawCityLink(const StandDetailsElem& from, const StandDetailsElem& to);
    void addCity(const StandDetailsElem& city);
    void addHeading();
    void addBottomBar();
    engine::Vec2 placeOf(const StandDetailsElem& city) const;
    /// As near as the edges allow.
    void setLayerPosition(engine::Vec2 position);

    engine::Size tile_, extent_;
    engine::Node* map_ = nullptr;
};
