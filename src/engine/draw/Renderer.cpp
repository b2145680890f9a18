/*
 * Turns the quads that nodes draw into one list of vertices in frame pixels and a list of batches,
 * and sends both to OpenGL at the end of a frame. begin sets the scale, the outermost clip and an
 * empty stencil; add transforms, culls and batches each quad; end compares the result with the
 * frame last sent and skips an identical one. Objects on the card remember the number of the
 * context they were made in, and a mismatch makes them build themselves again on next use. Clips
 * and stencils are stacks, so their calls must be paired.
 */
#include "engine/draw/Renderer.h"

#include <GLES2/gl2.h>

#include <algorithm>
#include <cstddef>
#include <vector>

#include "engine/draw/GlyphAtlas.h"
#include "engine/draw/Texture.h"
#include "engine/services/Log.h"

namespace engine {

namespace {

// Goes up when a context ends. Holders start at -1, which matches no context, so their first use
// builds them.
int contextCount = 0;

// Compared to find out whether a frame has changed. `second` is the outline's colour for text and
// 0 for pictures.
struct Vertex {
    Vec2 position, uv;
    uint32_t color, second;
    bool operator==(const Vertex&) const = default;
};

// The values are the attribute places that Shader::program binds before linking, which lets all
// programs share one vertex setup.
enum Attribute : GLuint { kPosition, kUv, kColor, kSecond };

/// Quads that 16-bit indices reach.
constexpr uint32_t kIndexedQuads = 65536 / 4;

// u_frame is 2 divided by the frame's size, which maps pixels to the range -1 to 1: in a frame 800
// wide, x = 400 gives 400 * 2 / 800 - 1 = 0.
constexpr const char* kVertexSource = R"(
attribute vec2 a_position;
attribute vec2 a_uv;
attribute vec4 a_color;
attribute vec4 a_second;
uniform vec2 u_frame;
varying vec4 v_color;
varying vec4 v_second;
varying vec2 v_uv;
void main() {
    gl_Position = vec4(a_position * u_frame - 1.0, 0.0, 1.0);
    v_color = a_color;
    v_second = a_second;
    v_uv = a_uv;
})";

// Places in a wide picture need more than the 10 bits of `mediump`.
const std::string kFragmentInputs = R"(
precision mediump float;
uniform sampler2D u_texture;
varying vec4 v_color;
#ifdef GL_FRAGMENT_PRECISION_HIGH
varying highp vec2 v_uv;
#else
varying vec2 v_uv;
#endif
)";

constexpr const char* kPictureSource = R"(
void main() { gl_FragColor = texture2D(u_texture, v_uv) * v_color; })";

// The outline gets what the letter leaves of their common share, so half-transparent text stays clean.
constexpr const char* kTextSource = R"(
varying vec4 v_second;
void main() {
    vec4 share = texture2D(u_texture, v_uv);
    gl_FragColor = v_color * share.r + v_second * (share.a - share.r);
})";

// Writes the stencil only where a pixel isn't discarded. Alpha is at least 0, so a threshold of -1
// discards nothing.
constexpr const char* kShapeSource = R"(
uniform float u_threshold;
void main() {
    if (texture2D(u_texture, v_uv).a * v_color.a <= u_threshold) discard;
    gl_FragColor = v_color;
})";

// Errors aren't looked at here; a shader that didn't compile makes linking fail, which program()
// reports.
GLuint compile(GLenum kind, const std::string& source) {
    const GLuint shader = glCreateShader(kind);
    const char* const text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    return shader;
}

/// As the four bytes of a vertex, premultiplied.
uint32_t packed(Color color) {
    // The last factor of 255 leaves alpha itself unchanged. Alpha ends up in the top byte, where
    // add looks for it with a shift by 24.
    const auto [r, g, b, a] = color * Color{color.a, color.a, color.a, 255};
    return r | uint32_t{g} << 8 | uint32_t{b} << 16 | uint32_t{a} << 24;
}

// Each nested shape owns one bit. For a second shape within a first, `inside` is 1 and `shape` is
// 2; its content then has `inside` 3 and `shape` 0.
struct Stencil {
    uint8_t inside = 0;  ///< bits that a pixel needs to be drawn
    uint8_t shape = 0;   ///< bit that is being drawn instead of colours
    bool inverted = false;
    float threshold = -1;
    bool operator==(const Stencil&) const = default;
};

/// Quads that go out in one draw call; without any, it clears the stencil for a new shape.
struct Batch {
    Texture* texture;
    Shader* shader;
    Rect clip;  ///< in pixels
    Stencil stencil;
    // Both count quads, not vertices; `first` is the place in the frame's whole list.
    uint32_t first = 0, count = 0;
    bool operator==(const Batch&) const = default;

    /// Whether the quads of the other one can go out with these.
    bool takes(const Batch& o) const {
        // Compares all but the range. A clearing batch has no count and takes nothing, so the
        // quads of a shape stay behind the clearing.
        return count > 0 && texture == o.texture && shader == o.shader && clip == o.clip &&
               stencil == o.stencil;
    }
    // The count is asked first because a clearing batch has neither texture nor shader.
    bool isOnCard() const { return count == 0 || (texture->isOnCard() && shader->isOnCard()); }
};

struct Frame {
    Size size;
    std::vector<Vertex> vertices;
    std::vector<Batch> batches;
    bool operator==(const Frame&) const = default;

    void clear() {
        vertices.clear();
        batches.clear();
    }
};

}  // namespace

// Programs

Shader* Shader::create(std::string fragmentSource) {
    return make<Shader>(std::move(fragmentSource));
}

Shader::~Shader() {
    // A program's number means something only in its own context; in a later one it could belong
    // to another program.
    if (program_ && context_ == Renderer::context()) glDeleteProgram(program_);
}

bool Shader::isOnCard() const {
    return context_ == Renderer::context();
}

unsigned Shader::program() {
    if (isOnCard()) return program_;
    // Set before building, so a broken source is compiled and logged once a context and answers 0
    // from then on.
    context_ = Renderer::context();
    program_ = glCreateProgram();
    const std::array shaders{compile(GL_VERTEX_SHADER, kVertexSource),
                             compile(GL_FRAGMENT_SHADER, kFragmentInputs + source_)};
    for (const GLuint shader : shaders) glAttachShader(program_, shader);
    // Binding takes effect at linking, so it has to come first.
    glBindAttribLocation(program_, kPosition, "a_position");
    glBindAttribLocation(program_, kUv, "a_uv");
    glBindAttribLocation(program_, kColor, "a_color");
    glBindAttribLocation(program_, kSecond, "a_second");
    glLinkProgram(program_);
    // The program keeps attached shaders alive; they go when it is deleted.
    for (const GLuint shader : shaders) glDeleteShader(shader);

    GLint linked = 0;
    glGetProgramiv(program_, GL_LINK_STATUS, &linked);
    if (!linked) {
        std::array<char, 512> message{};
        glGetProgramInfoLog(program_, message.size(), nullptr, message.data());
        log("broken shader: %s", message.data());
        glDeleteProgram(program_);
        return program_ = 0;
    }
    frame_ = glGetUniformLocation(program_, "u_frame");
    // -1 in programs that don't use it, which useProgram checks.
    threshold_ = glGetUniformLocation(program_, "u_threshold");
    return program_;
}

// Collecting

Quad Quad::of(const Rect& place, const Rect& cut, Size picture) {
    const float left = cut.x / picture.width, right = cut.right() / picture.width;
    // In the picture y runs downwards, so the cut's top() is its lower edge: y 10 and height 20 in
    // a picture 100 high give 0.1 and 0.3.
    const float top = cut.y / picture.height, bottom = cut.top() / picture.height;
    return {{{{place.x, place.y},
              {place.right(), place.y},
              {place.x, place.top()},
              {place.right(), place.top()}}},
            {{{left, bottom}, {right, bottom}, {left, top}, {right, top}}}};
}

struct Renderer::State {
    Frame frame;
    /// What the window shows. Its textures may be gone; one made since in the same place isn't on the card
    /// yet.
    Frame shown;
    std::vector<Ref<Object>> used;  ///< keeps the frame's textures and programs until it is sent
    std::vector<Rect> clips;
    std::vector<Stencil> stencils;  ///< those around the current one
    Stencil stencil;
    Transform toPixels;

    Ref<Shader> picture{Shader::create(kPictureSource)}, text{Shader::create(kTextSource)},
        shape{Shader::create(kShapeSource)};
    // Stands in for a missing texture, so plain rectangles go through the same program and batches
    // as pictures.
    Ref<Texture> white;
    GLuint vertexBuffer = 0, indexBuffer = 0;
    int context = -1;

    void makeBuffers();
    void prepareFrame() const;
    void useStencil(const Stencil& wanted) const;
    void useProgram(const Batch& batch) const;
    int send(const Batch& batch) const;
};

Renderer::Renderer() : state_(std::make_unique<State>()) {
    constexpr std::array<uint8_t, 4> kWhite{255, 255, 255, 255};
    state_->white = Texture::create(1, 1, kWhite);
}

Renderer::~Renderer() {
    TextureCache::instance().clear();
    GlyphAtlas::instance().clear();
    if (state_->context == context()) {
        glDeleteBuffers(1, &state_->vertexBuffer);
        glDeleteBuffers(1, &state_->indexBuffer);
    }
    // Before the count goes up: the standard programs see their own context in their destructors
    // and delete themselves from the card.
    state_.reset();
    ++contextCount;
}

void Renderer::contextLost() {
    // Makes textures, programs and buffers of the old context count as gone without touching any
    // of them.
    ++contextCount;
    pictureLost();
}

void Renderer::pictureLost() {
    // An empty size equals that of no real frame, so the comparison in end fails.
    state_->shown.size = {};
}

int Renderer::context() {
    return contextCount;
}

void Renderer::begin(Size frame, const Rect& viewport, Size design) {
    State& s = *state_;
    s.frame.size = frame;
    // Taken from the widths alone and used for both axes: a viewport 1080 wide for a design of 360
    // gives 3.
    scale_ = design.width > 0 ? viewport.width / design.width : 1;
    origin_ = viewport.origin();
    s.toPixels = {scale_, 0, 0, scale_, origin_.x, origin_.y};
    // The viewport stays at the bottom of the stack, where hidesAll reads it as the display.
    s.clips.assign(1, viewport);
    s.stencil = {};
    node_ = {};
    GlyphAtlas::instance().nextFrame();
}

Vec2 Renderer::snapped(Vec2 world) const {
    const auto snap = [this](float value, float origin) {
        // With scale 3 and origin 10, a value of 5.1 lies at pixel 25.3, rounds to 25 and comes
        // back as 5.
        return (std::round(value * scale_ + origin) - origin) / scale_;
    };
    return {snap(world.x, origin_.x), snap(world.y, origin_.y)};
}

void Renderer::pushClip(const Rect& world) {
    std::vector<Rect>& clips = state_->clips;
    // Cut with the clip around it, so a nested one can't show more than its parent.
    clips.push_back(clips.back().intersection(state_->toPixels.apply(world)));
}

void Renderer::popClip() {
    state_->clips.pop_back();
}

void Renderer::beginShape(float alphaThreshold, bool inverted) {
    State& s = *state_;
    s.stencils.push_back(s.stencil);
    // The depth picks the bit: 1 for the outermost shape, 2 for the next, 4 for the third. A byte
    // has room for eight.
    s.stencil.shape = static_cast<uint8_t>(1u << (s.stencils.size() - 1));
    s.stencil.inverted = inverted;
    s.stencil.threshold = alphaThreshold;
    // With a count of 0 it becomes a clearing of this bit, kept in order with the quads around it.
    s.frame.batches.push_back({nullptr, nullptr, s.clips.back(), s.stencil, 0, 0});
}

void Renderer::endShape() {
    Stencil& stencil = state_->stencil;
    const uint8_t shape = stencil.shape;
    // Goes back to the surrounding state but leaves it on the stack for endStencil; the content
    // needs the new bit on top of the outer ones.
    stencil = state_->stencils.back();
    stencil.inside |= shape;
}

void Renderer::endStencil() {
    state_->stencil = state_->stencils.back();
    state_->stencils.pop_back();
}

void Renderer::draw(Texture* texture, const Quad& quad, Color color) {
    add(texture, quad, packed(color == Color{} ? node_.tint : color * node_.tint), 0, false);
}

void Renderer::fill(const Rect& rect, Color color) {
    draw(nullptr, Quad::of(rect, {0, 0, 1, 1}, {1, 1}), color);
}

void Renderer::drawText(Texture* texture, const Quad& quad, Color letter, Color outline) {
    // Both colours go out as given; the caller has already worked in the node's tint.
    add(texture, quad, packed(letter), packed(outline), true);
}

void Renderer::add(Texture* texture, const Quad& quad, uint32_t color, uint32_t second, bool text) {
    State& s = *state_;
    const bool drawsShape = s.stencil.shape != 0;
    // Invisible quads are dropped, except in a shape, where a threshold below 0 counts them too.
    if (!drawsShape && color >> 24 == 0 && second >> 24 == 0) return;

    // Corners are transformed here rather than in the shader, so quads of different nodes can
    // share a draw call.
    const Transform toPixels = s.toPixels * node_.world;
    std::array<Vec2, 4> corners;
    for (size_t i = 0; i < 4; ++i) corners[i] = toPixels.apply(quad.corners[i]);
    // The box around the corners also serves rotated quads; it may keep one that just misses the
    // clip, which the scissor then cuts.
    const auto [left, right] = std::minmax({corners[0].x, corners[1].x, corners[2].x, corners[3].x});
    const auto [bottom, top] = std::minmax({corners[0].y, corners[1].y, corners[2].y, corners[3].y});
    const Rect& clip = s.clips.back();
    if (right <= clip.x || left >= clip.right() || top <= clip.y || bottom >= clip.top()) return;

    if (!texture) texture = s.white;
    const Ref<Shader>& standard = drawsShape ? s.shape : text ? s.text : s.picture;
    // A node's own shader applies to its pictures, not to text or shapes, which depend on what
    // their programs do.
    Shader* shader = node_.shader && !drawsShape && !text ? node_.shader : standard.get();
    auto& [size, vertices, batches] = s.frame;
    // Runs before `first` is taken, since it may empty the list. Limited to the standard program,
    // as another could leave pixels transparent.
    if (shader == s.picture && color >> 24 == 255 && hidesAll(*texture, corners)) s.frame.clear();
    const auto first = static_cast<uint32_t>(vertices.size() / 4);
    const Batch batch{texture, shader, clip, s.stencil, first, 0};
    if (batches.empty() || !batches.back().takes(batch)) {
        batches.push_back(batch);
        // One reference for each new batch is enough: quads that join it have the same texture and
        // shader.
        s.used.insert(s.used.end(), {texture, shader});
    }
    ++batches.back().count;
    for (size_t i = 0; i < 4; ++i) vertices.push_back({corners[i], quad.uv[i], color, second});
}

/// True for an opaque picture over the whole display: what was drawn before it doesn't show.
bool Renderer::hidesAll(Texture& texture, const std::array<Vec2, 4>& corners) const {
    const State& s = *state_;
    const Rect& display = s.clips.front();
    const auto& [a, b, c, d] = corners;
    const bool isUpright = a.x == c.x && b.x == d.x && a.y == b.y && c.y == d.y;
    // Within a smaller clip or a stencil the picture would cover only part of the display.
    if (!isUpright || s.clips.back() != display || s.stencil != Stencil{}) return false;
    // It shows where it reaches the middle of a pixel.
    const auto covers = [](float from, float to, float start, float end) {
        // For a display from 0 to 100 the quad must start before 0.5 and end after 99.5, so edges
        // slightly off through rounding still count.
        return std::min(from, to) < std::round(start) + 0.5f && std::max(from, to) > std::round(end) - 0.5f;
    };
    return covers(a.x, d.x, display.x, display.right()) && covers(a.y, d.y, display.y, display.top()) &&
           texture.isOpaque();
}

// Sending

bool Renderer::end() {
    State& s = *state_;
    // Equal pointers don't prove equal content: a new texture may have the address of an old one.
    // The check touches this frame's batches, which `used` keeps alive.
    const bool isShown = s.frame == s.shown && std::ranges::all_of(s.frame.batches, &Batch::isOnCard);
    if (!isShown) {
        if (s.context != context()) s.makeBuffers();
        s.prepareFrame();
        statistics_ = {0, static_cast<int>(s.frame.vertices.size() / 4)};
        for (const Batch& batch : s.frame.batches) statistics_.drawCalls += s.send(batch);
        // The sent frame is kept for the next comparison, and the old one's storage is reused
        // after clearing.
        std::swap(s.frame, s.shown);
    }
    s.frame.clear();
    s.used.clear();
    return !isShown;
}

void Renderer::State::makeBuffers() {
    context = Renderer::context();
    glGenBuffers(1, &vertexBuffer);
    glGenBuffers(1, &indexBuffer);
    std::vector<uint16_t> indices;
    for (uint32_t corner = 0; corner < kIndexedQuads * 4; corner += 4) {
        // Two triangles a quad with a shared diagonal; the second quad gets 4, 5, 6, 6, 5, 7. The
        // highest index is 65535, the last that 16 bits hold.
        for (const uint32_t i : {0, 1, 2, 2, 1, 3}) indices.push_back(static_cast<uint16_t>(corner + i));
    }
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indices.size() * sizeof(uint16_t)),
                 indices.data(), GL_STATIC_DRAW);
}

void Renderer::State::prepareFrame() const {
    glViewport(0, 0, static_cast<GLsizei>(frame.size.width), static_cast<GLsizei>(frame.size.height));
    // Scissor and masks also limit glClear, and the last frame may have left them narrowed;
    // without this, parts of the window would keep old pixels.
    glDisable(GL_SCISSOR_TEST);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glColorMask(GL_TRUE, GL_TRUE, GL_TRUE, GL_TRUE);
    glStencilMask(0xff);
    glClearColor(0, 0, 0, 1);
    glClearStencil(0);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);

    glEnable(GL_SCISSOR_TEST);
    glEnable(GL_BLEND);
    // Fits premultiplied colours, whose alpha is already worked into the other channels.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glActiveTexture(GL_TEXTURE0);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indexBuffer);
    glBindBuffer(GL_ARRAY_BUFFER, vertexBuffer);
    glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(frame.vertices.size() * sizeof(Vertex)),
                 frame.vertices.data(), GL_STREAM_DRAW);
    for (const GLuint attribute : {kPosition, kUv, kColor, kSecond}) glEnableVertexAttribArray(attribute);
}

/// Sends a batch out; returns the draw calls it took.
int Renderer::State::send(const Batch& batch) const {
    const auto pixel = [](float value) { return static_cast<GLint>(std::lround(value)); };
    const GLint x = pixel(batch.clip.x), y = pixel(batch.clip.y);
    // Both edges are rounded and the width is their difference, so clips that share an edge leave
    // no gap: 10.4 to 20.6 becomes 10 and a width of 11.
    glScissor(x, y, pixel(batch.clip.right()) - x, pixel(batch.clip.top()) - y);
    // Before the clearing below, because its write mask confines that to the shape's own bit and
    // spares those of outer shapes.
    useStencil(batch.stencil);
    if (batch.count == 0) {
        // An inverted shape starts with its bit set everywhere and removes it where it draws; a
        // normal one starts at 0 and sets it.
        glClearStencil(batch.stencil.inverted ? batch.stencil.shape : 0);
        glClear(GL_STENCIL_BUFFER_BIT);
        return 0;
    }
    glBindTexture(GL_TEXTURE_2D, batch.texture->name());
    useProgram(batch);

    int calls = 0;
    // Larger batches are split by moving the start of the vertices while the indices begin at 0
    // again: 40000 quads take 16384, 16384 and 7232.
    for (uint32_t first = batch.first, end = first + batch.count; first < end;
         first += kIndexedQuads, ++calls) {
        const size_t start = size_t{first} * 4 * sizeof(Vertex);
        const auto attribute = [start](GLuint index, GLint size, GLenum type, size_t offset) {
            // Bytes are normalised, so 255 arrives in the shader as 1.
            glVertexAttribPointer(index, size, type, type == GL_UNSIGNED_BYTE, sizeof(Vertex),
                                  reinterpret_cast<const void*>(start + offset));
        };
        attribute(kPosition, 2, GL_FLOAT, offsetof(Vertex, position));
        attribute(kUv, 2, GL_FLOAT, offsetof(Vertex, uv));
        attribute(kColor, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, color));
        attribute(kSecond, 4, GL_UNSIGNED_BYTE, offsetof(Vertex, second));
        const uint32_t quads = std::min(end - first, kIndexedQuads);
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(quads * 6), GL_UNSIGNED_SHORT, nullptr);
    }
    return calls;
}

void Renderer::State::useStencil(const Stencil& wanted) const {
    const bool drawsShape = wanted.shape != 0;
    const auto shows = static_cast<GLboolean>(!drawsShape);
    glColorMask(shows, shows, shows, shows);
    if (!drawsShape && wanted.inside == 0) return glDisable(GL_STENCIL_TEST);
    glEnable(GL_STENCIL_TEST);
    // For content the mask is 0, so it tests the stencil but can't change it.
    glStencilMask(wanted.shape);
    // The last argument limits the test to the outer bits; the shape's bit in the reference is
    // just what gets written. With `inside` 1 and `shape` 2 the reference is 3: pixels with bit 1
    // pass and gain bit 2.
    glStencilFunc(GL_EQUAL, wanted.inside | (wanted.inverted ? 0 : wanted.shape), wanted.inside);
    glStencilOp(GL_KEEP, GL_KEEP, drawsShape ? GL_REPLACE : GL_KEEP);
}

void Renderer::State::useProgram(const Batch& batch) const {
    // program() may build at this point. If it answers 0, the quads are drawn with the picture
    // program instead.
    const bool broken = batch.shader->program() == 0;
    Shader& shader = broken ? *picture : *batch.shader;
    glUseProgram(shader.program());
    glUniform2f(shader.frame_, 2 / frame.size.width, 2 / frame.size.height);
    if (shader.threshold_ >= 0) glUniform1f(shader.threshold_, batch.stencil.threshold);
}

}  // namespace engine
