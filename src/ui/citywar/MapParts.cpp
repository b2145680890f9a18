/*
 * Places maps on the screen, finds cells on battle maps and dresses figures as soldiers or
 * enemies. Moving and centring both go through mapPlaceNear, which keeps the edges in bounds.
 */
#include "ui/citywar/MapParts.h"

#include <algorithm>
#include <utility>

#include "base/Format.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Layer.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "model/unit/Sides.h"
#include "ui/kit/Figure.h"
#include "ui/kit/FullSize.h"

using namespace engine;

Vec2 mapPlaceNear(const Node& map, Vec2 wanted) {
    // The slack is screen minus map. At 800 - 2000 = -1200 a place is held between -1200 and 0, so
    // 50 becomes 0; at 800 - 600 = 200 the map sits at 100.
    const auto along = [](float place, float slack) {
        return slack > 0 ? slack / 2 : std::clamp(place, slack, 0.f);
    };
    return {along(wanted.x, fullSize().width - map.contentSize().width),
            along(wanted.y, fullSize().height - map.contentSize().height)};
}

void moveMapTo(Node& map, Vec2 wanted) {
    map.setPosition(mapPlaceNear(map, wanted));
}

void centreMapOn(Node& map, Vec2 point) {
    moveMapTo(map, screenMiddle() - point);
}

Node* addBattleMap(Node* screen, int mapId) {
    screen->addChild(ColorLayer::create(Colors::Black));
    return addTo(screen, dataPicture(formatText("img/HM/%d.jpg", mapId), {}, Anchors::BottomLeft));
}

// Heights grow upwards, so rows are taken off the top: column 2, row 0 on a map 480 high gives
// 120, 456.
Vec2 cellOnMap(const Node& map, int column, int row) {
    constexpr float kCell = 48;
    return {(static_cast<float>(column) + 0.5f) * kCell,
            map.contentSize().height - (static_cast<float>(row) + 0.5f) * kCell};
}

Figure* showSoldier(Figure* figure, int jobId) {
    constexpr int kEnemyColour = 3;
    return figure->showUnit(jobId, kEnemyColour);
}

Figure* showAsEnemy(Figure* figure, int heroId) {
    HistoryActor* const hero = heroWithId(heroId);
    if (!hero) return figure->show(Outfit{});
    // A hero without a unit image of his own appears as a soldier of his job.
    if (hero->unitImageId == 0 && hero->jobRow()) return showSoldier(figure, hero->jobRow()->imageId);
    // The record may be that of one of the player's heroes.
    const auto side = std::exchange(hero->side, Sides::Enemy);
    figure->show(*hero);
    // Without this the hero would remain an enemy in the shared record.
    hero->side = side;
    return figure;
}
