// Collects what nodes draw and sends it out in few draw calls.
#pragma once
#include <array>
#include <memory>
#include <string>

#include "engine/Geometry.h"
#include "engine/Object.h"

namespace engine {

class Texture;

/// A program of the standard vertex shader and a fragment shader of the caller's.
/// The fragment shader gets `varying vec4 v_color`, `varying vec2 v_uv` and `uniform sampler2D u_texture`;
/// colours are premultiplied. Rebuilt by itself after a lost context.
class Shader : public Object {
public:
    static Shader* create(std::string fragmentSource);
    ~Shader() override;
    unsigned program();

private:
    explicit Shader(std::string fragmentSource) : source_(std::move(fragmentSource)) {}
    template <std::derived_from<Object> T, class... Args>
    friend T* make(Args&&... args);
    std::string source_;
    unsigned program_ = 0;
    int generation_ = -1;
};

/// Corners: lower left, lower right, upper left, upper right.
struct Quad {
    std::array<Vec2, 4> corners;
    std::array<Vec2, 4> uv;
};

/// Nodes call it in their `draw`; it batches quads of the same texture, program and clipping.
class Renderer {
public:
    Renderer();
    ~Renderer();

    /// Clears the frame and starts; `end` sends the rest out. The director calls both.
    void begin(Size frame, Rect viewport, Size design);
    void end();

    // State of the node being drawn, kept by `Node::visit`.
    struct NodeState {
        Transform world;
        Color tint;  ///< with the colour and opacity that ancestors pass on
        Shader* shader = nullptr;
    };
    void setNode(const NodeState& state) { node_ = state; }
    const NodeState& node() const { return node_; }

    /// In the node's own space, tinted with its colour. A null texture draws the plain colour.
    void draw(Texture* texture, const Quad& quad);
    void draw(Texture* texture, const Quad& quad, Color color);
    void fill(const Rect& rect, Color color);

    /// Clips what follows to a rectangle of world space, within the clips already there.
    void pushClip(const Rect& world);
    void popClip();

    // Stencil: draw the shape between `beginShape` and `endShape`, then the content, then `endStencil`.
    /// Alpha at or below the threshold doesn't count as shape; below 0: everything drawn counts, whatever its
    /// colour.
    void beginShape(float alphaThreshold, bool inverted);
    void endShape();
    void endStencil();

    struct Statistics {
        int drawCalls = 0, quads = 0;
    };
    Statistics statistics() const;
    /// After a lost context: programs and buffers are built again on next use.
    void contextLost();

private:
    struct State;
    NodeState node_;
    std::unique_ptr<State> state_;
};

}  // namespace engine
