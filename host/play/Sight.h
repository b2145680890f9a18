// What a person in front of the screen sees at one moment.
#pragma once
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "engine/scene/Node.h"

namespace host {

/// A text that a painted screen drew on the software canvas.
struct CanvasText {
    std::string text;
    engine::Rect box;  ///< origin top left
};

/// Good until the next frame.
class Sight {
public:
    struct Thing {
        const engine::Node* node;
        const engine::Node* screen;  ///< the layer that was added to the scene with it
        engine::Rect box;            ///< in the scene
        std::string_view text = {}, picture = {};
        bool opaque = false;

        /// Its text in quotes, or the file of its picture; empty when it has neither.
        std::string name() const;
    };

    explicit Sight(std::span<const CanvasText> canvas = {});

    /// The nodes that aren't hidden, from back to front.
    const std::vector<Thing>& things() const { return things_; }
    /// The same, a screen at a time, from front to back.
    std::vector<std::span<const Thing>> screens() const;
    /// Where a finger would touch it, origin top left. None when it is off the screen, clipped, or behind
    /// the backdrop of another screen.
    std::optional<engine::Vec2> pointOf(const Thing& thing) const;

    /// The screens from front to back, each with its texts and, if asked for, its pictures.
    std::string describe(bool withPictures) const;

private:
    void add(const engine::Node& node, const engine::Node* screen, const engine::Transform& above,
             uint8_t opacityAbove);
    void addCanvasTexts(const engine::Node& layer);
    bool isCovered(const Thing& thing, engine::Vec2 point) const;

    std::span<const CanvasText> canvas_;
    std::vector<Thing> things_;
};

/// Without its namespace.
std::string classNameOf(const engine::Object& object);

}  // namespace host
