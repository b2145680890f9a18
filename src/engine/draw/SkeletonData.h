// The content of skeletal-animation files.
#pragma once
#include <array>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Geometry.h"

namespace engine {

/// A file is JSON; places count from the middle of the skeleton's box, y up:
///
///     {"skeletons": [{
///         "name": "icon_eff",
///         "size": [160, 120],               // of the box; left out: as large as the movement needs
///         "movements": [{
///             "name": "glow", "duration": 0.8, "loop": true,          // seconds
///             "parts": [{                                             // the first one lies behind the
///             others
///                 "picture": "glow.png",                              // beside the file
///                 "anchor": [0.5, 0.5],
///                 "keys": [
///                     {"time": 0, "at": [0, 0], "scale": [1, 1], "rotation": 0, "skew": [0, 0],
///                      "opacity": 255, "tint": [255, 255, 255]},
///                     {"time": 0.4, "opacity": 90}]}]}]}]}
///
/// Between two keys all values change evenly. What a key leaves out stays as in the key before; the first one
/// starts with the values above. Angles are those of nodes.
struct SkeletonData {
    struct Pose {
        Vec2 at, scale{1, 1}, skew;
        float rotation = 0;
        std::array<float, 4> color{255, 255, 255, 255};  ///< red, green, blue, opacity

        Transform transform() const;
    };
    struct Key {
        float time = 0;
        Pose pose;
    };
    struct Part {
        std::string picture;  ///< with its folder
        Vec2 anchor{0.5f, 0.5f};
        std::vector<Key> keys;  ///< by time, at least one

        Pose poseAt(float time) const;
    };
    struct Movement {
        std::string name;
        float duration = 0;
        bool loops = false;
        std::vector<Part> parts;
    };

    std::string name;
    Size size;
    std::vector<Movement> movements;

    /// None for a missing or broken file.
    static std::optional<std::vector<SkeletonData>> read(const std::string& path);
};

}  // namespace engine
