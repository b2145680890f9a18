// The country map and its strongholds.
#pragma once
#include "data/rows/RowTables.h"
#include "engine/scene/Geometry.h"

struct CityElem {
    int id = 0;
    int img = 0;
    int shdImg = 0;
    int x = 0, y = 0;
    int open = 0;
    std::string name;
    IntMap link;
    IntMap event;
    static Columns<CityElem> columns();
};

/// The way from one city to another, in walking order.
struct CityPath {
    std::string pathName;  // "3to5"
    int fromCity = 0;
    int toCity = 0;
    std::string explain;
    std::map<int, engine::Vec2> points;
};

struct CityAnimation {
    int id = 0;
    int x = 0, y = 0;
    int type = 0;
    std::string name;
    std::string aniName;
    std::string explain;
    static Columns<CityAnimation> columns();
};

struct CountryMap {
    int id = 0;
    int mapId = 0;
    int width = 0, height = 0;
    std::string name;
    RowMap<CityElem> cities;
    RowMap<CityPath, std::string> paths;
    RowMap<CityAnimation> animations;
    static Columns<CountryMap> columns();
};

/// The stronghold of a city war.
struct CityWarInfo {
    int warId = 0;
    int shdId = 0;
    int worldId = 0;
    int cityId = 0;
    int refWarId = 0;
    int type = 0;
    int general = 0;
    int garrison = 0;
    std::string provocation;
    static Columns<CityWarInfo> columns();
};

/// Where a unit of a stronghold's garrison stands.
struct CityMapPoint {
    int id = 0;
    int sid = 0;
    int mapId = 0;
    int x = 0, y = 0;
    int hid = 0;
    static Columns<CityMapPoint> columns();
};
