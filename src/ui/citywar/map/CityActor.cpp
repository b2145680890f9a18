/*
 * Moves named figures over the city map and turns them to face their way. addMoveAction() makes
 * one sequence of turns and moves out of a list of points, and march() sets its speed so that the
 * way takes a given time. RandActor adds a badge and overrides face() to keep name and badge in
 * place, so turning also lays these out again. updateGroupPosition() spreads officers who share a
 * spot and leaves one name visible for them.
 */
#include "ui/citywar/map/CityActor.h"

#include <algorithm>

#include "base/Format.h"
#include "engine/draw/Label.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Action.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Figure.h"

using namespace engine;

CityActor* CityActor::create(const std::string& name) {
    CityActor* const actor = make<CityActor>();
    actor->build(name, Colors::Cyan);
    return actor;
}

void CityActor::build(const std::string& name, Color color) {
    figure_ = addTo(this, Figure::create());
    name_ = addTo(this,
                  textAt({0, 20}, name,
                         {.size = 16, .color = color, .anchor = Anchors::Bottom, .outline = Colors::Black}));
    face(Down, false);
}

// Splits the circle into quarters around the axes: a step of (3, 4) is at about 53 degrees and
// goes Up, and (4, -3) at about -37 goes Right.
CityActor::Direction CityActor::directionOf(Vec2 step) {
    const float degrees = std::atan2(step.y, step.x) * 57.29578f;
    if (degrees >= 135 || degrees < -135) return Left;
    if (degrees >= 45) return Up;
    return degrees >= -45 ? Right : Down;
}

void CityActor::face(Direction direction, bool walking) {
    // Indexed by Direction, so the entries must follow its order. Each value starts a pair of
    // frames, and Right is drawn mirrored.
    constexpr int kFirstFrames[] = {2, 4, 0, 4};
    const int first = kFirstFrames[direction];
    walking_ = walking;
    figure_->setPose({.frame = first, .mirrored = direction == Right});
    figure_->play({first, first + 1}, 0.2f);
}

void CityActor::addMoveAction(const Waypoints& points, Arrived arrived, float unitsPerSecond) {
    std::vector<Action*> steps;
    Vec2 from = position();
    for (const Vec2 to : points) {
        // A step of no length has no direction and takes no time. For the others, 100 units at 50
        // per second take 2 seconds.
        if (to == from) continue;
        steps.push_back(call([this, direction = directionOf(to - from)] { face(direction, true); }));
        steps.push_back(moveTo((to - from).length() / unitsPerSecond, to));
        from = to;
    }
    // Added even when there are no points, so arrived is still called.
    steps.push_back(call([this, arrived = std::move(arrived)] {
        face(Down, false);
        if (arrived) arrived();
    }));
    // Whatever ran before is dropped, including the arrival of an earlier move.
    stopAllActions();
    runAction(sequence(std::move(steps)));
}

RandActor* RandActor::create(const std::string& name, int badge) {
    RandActor* const officer = make<RandActor>();
    // The badge must exist before build(), which ends by calling face(), and that moves the badge.
    officer->badge_ = addTo(officer, sharedPicture(formatText("img_ui/city/officer_icon%d.png", badge)));
    officer->build(name, Colors::Red);
    return officer;
}

void RandActor::face(Direction direction, bool walking) {
    CityActor::face(direction, walking);
    name_->setPosition(0, walking ? 62 : 20);
    // The badge stands 20 left of the name's edge: a name 60 wide puts it at -50.
    badge_->setPosition(-name_->contentSize().width / 2 - 20, walking ? 72 : 55);
}

void RandActor::march(float seconds, const Waypoints& points, Arrived arrived) {
    // With fewer than two points there is no way to go, and arrived isn't called.
    if (points.size() < 2) return stopAllActions();
    float length = 0;
    // The length is measured from the first point, though the move starts where the officer
    // stands, so the time fits when he stands on that point. A way of 300 in 60 seconds gives a
    // speed of 5; the lower bounds below avoid a zero speed and a division by zero.
    for (size_t i = 1; i < points.size(); ++i) length += (points[i] - points[i - 1]).length();
    addMoveAction({points.begin() + 1, points.end()}, std::move(arrived),
                  std::max(length, 1.f) / std::max(seconds, 0.01f));
}

void RandActor::updateGroupPosition(const std::vector<RandActor*>& group, Vec2 centre) {
    // One row for each group size from 1 to 7; named is the index of the member whose name and
    // badge stay visible.
    static const struct {
        size_t named;
        Vec2 offsets[7];
    } kGroups[] = {
        {0, {{0, 0}}},
        {1, {{-20, 0}, {20, 0}}},
        {2, {{-20, 0}, {20, 0}, {0, -15}}},
        {3, {{0, 15}, {-20, 0}, {20, 0}, {0, -15}}},
        {3, {{0, 15}, {-20, 0}, {0, 0}, {20, 0}, {0, -15}}},
        {4, {{-20, 15}, {0, 15}, {20, 15}, {-20, -15}, {0, -15}, {20, -15}}},
        {3, {{0, 30}, {-20, 15}, {20, 15}, {0, 0}, {-20, -15}, {20, -15}, {0, -30}}},
    };
    // Other sizes have no row, and their officers are left as they are.
    if (group.empty() || group.size() > std::size(kGroups)) return;
    const auto& [named, offsets] = kGroups[group.size() - 1];
    for (size_t i = 0; i < group.size(); ++i) {
        group[i]->setPosition(centre + offsets[i]);
        group[i]->name_->setVisible(i == named);
        group[i]->badge_->setVisible(i == named);
    }
    // Subtracting the member's own offset puts the name 40 above the group's centre: in a group of
    // two it is (-20, 40) from an officer at (20, 0). A later face() sets the name's place again.
    group[named]->name_->setPosition(Vec2{0, 40} - offsets[named]);
}
