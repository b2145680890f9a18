// A world as it is drawn: water, land, cities, roads and clouds.
#pragma once
#include <array>
#include <functional>

#include "ui/citywar/map/CityActor.h"

struct CityElem;
struct CountryMap;

/// As large as the land.
class CountryScenery : public engine::Node {
public:
    static constexpr int kFigureZ = 5;

    static CountryScenery* create(const CountryMap& world,
                                  const std::function<void(const CityElem&)>& tapped);

    /// Where a figure stands in one of the world's cities.
    engine::Vec2 getActorPosition(int cityId) const;
    /// Along the roads through the cities of a path.
    Waypoints waypoints(int start, const std::vector<int>& path) const;

private:
    engine::Vec2 placeOf(int x, int y) const;
    void addTiles();
    void addStream();
    void addCity(const CityElem& city, const std::function<void(const CityElem&)>& tapped);
    void drawCityLink(const CityElem& from, const CityElem& to);
    void addRoads();
    void addAnimations();
    void addCloud();
    void launchCloud(size_t lane, int picture);

    const CountryMap* world_ = nullptr;
    std::array<int, 6> cloudLanes_{};  // the number of the picture that drifts in each; 0 when it is free
};
