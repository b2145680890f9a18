/*
 * Checks that a transform can be undone, also where no inverse exists.
 */
#include "engine/scene/Geometry.h"

namespace engine {

TEST(Geometry, InverseUndoesATransform) {
    const Transform t{2, 1, -1, 3, 10, 20};
    const Vec2 p = t.inverse().apply(t.apply(Vec2{5, -7}));
    EXPECT_NEAR(p.x, 5, 1e-4);
    EXPECT_NEAR(p.y, -7, 1e-4);
}

TEST(Geometry, AFlattenedNodeIsNowhereNearATouch) {
    // All points collapse onto (50, 50), yet even a touch there must miss.
    EXPECT_FALSE(
        (Rect{0, 0, 100, 100}.contains(Transform{0, 0, 0, 0, 50, 50}.inverse().apply(Vec2{50, 50}))));
}

}  // namespace engine
