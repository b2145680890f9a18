// Collects what nodes draw and sends it out in few draw calls.
#pragma once
#include <array>
#include <memory>
#include <string>

#include "engine/scene/Geometry.h"
#include "engine/scene/Object.h"

namespace engine {

class Texture;

/// A program of the standard vertex shader and a fragment shader of the caller's.
/// The fragment shader finds `varying vec4 v_color`, `varying vec2 v_uv` and `uniform sampler2D u_texture`
/// declared; colours are premultiplied. Rebuilt by itself after a lost context.
class Shader : public Object {
public:
    static Shader* create(std::string fragmentSource);
    /// 0 when the source is broken; the renderer then takes its own program.
    unsigned program();
    /// False before the first use and after a lost context.
    bool isOnCard() const;

private:
    friend class Renderer;
    explicit Shader(std::string fragmentSource) : source_(std::move(fragmentSource)) {}
    ~Shader() override;
    template <std::derived_from<Object> T, class... Args>
    friend T* make(Args&&... args);
    std::string source_;
    unsigned program_ = 0;
    int context_ = -1, frame_ = -1, threshold_ = -1;  ///< the last two: places of uniforms
};

/// Corners: lower left, lower right, upper left, upper right.
struct Quad {
    std::array<Vec2, 4> corners;
    std::array<Vec2, 4> uv;

    /// `cut` counts from the picture's top left, both in units of `picture`.
    static Quad of(const Rect& place, const Rect& cut, Size picture);
};

/// Nodes call it in their `draw`; it batches quads of the same texture, program and clipping.
class Renderer {
public:
    Renderer();
    ~Renderer();

    /// Starts a frame; `end` clears the window and sends it out, or does nothing and answers false when the
    /// window shows the very same already. The director calls both.
    /// `viewport` is the place of the design area, in pixels of the frame.
    void begin(Size frame, const Rect& viewport, Size design);
    bool end();

    // State of the node being drawn, kept by `Node::visit`.
    struct NodeState {
        Transform world;
        Color tint;  ///< with the colour and opacity that ancestors pass on
        Shader* shader = nullptr;
    };
    void setNode(const NodeState& state) { node_ = state; }
    const NodeState& node() const { return node_; }

    // All draw in the node's own space; colours are multiplied with the node's.
    /// A null texture draws the plain colour.
    void draw(Texture* texture, const Quad& quad, Color color = {});
    void fill(const Rect& rect, Color color = {});
    /// Letters of a text texture, in colours that the node's doesn't touch.
    void drawText(Texture* texture, const Quad& quad, Color letter, Color outline);

    /// Device pixels a design unit.
    float scale() const { return scale_; }
    /// The nearest point of world space that lies on a corner of device pixels.
    Vec2 snapped(Vec2 world) const;

    /// Clips what follows to a rectangle of world space, within the clips already there.
    void pushClip(const Rect& world);
    void popClip();

    // Stencil: draw the shape between `beginShape` and `endShape`, then the content, then `endStencil`.
    /// Alpha at or below the threshold doesn't count as shape; below 0: everything drawn counts, whatever its
    /// colour. Up to 8 within each other.
    void beginShape(float alphaThreshold, bool inverted);
    void endShape();
    void endStencil();

    struct Statistics {
        int drawCalls = 0, quads = 0;
    };
    /// Of the last frame that was sent out.
    Statistics statistics() const { return statistics_; }

    /// After a lost context: textures, programs and buffers are built again on next use.
    void contextLost();
    /// After a window was uncovered, resized or restored: the next frame is sent out whatever it shows.
    void pictureLost();
    /// Counts the contexts there were; what was made for another one is gone.
    static int context();

private:
    struct State;
    void add(Texture* texture, const Quad& quad, uint32_t color, uint32_t second, bool text);
    bool hidesAll(Texture& texture, const std::array<Vec2, 4>& corners) const;

    NodeState node_;
    float scale_ = 1;
    Vec2 origin_;  ///< of the design area, in pixels of the frame
    Statistics statistics_;
    std::unique_ptr<State> state_;
};

}  // namespace engine
