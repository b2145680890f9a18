/*
 * Wraps an SDL window and its OpenGL ES context as the view that the director draws to. The
 * constructor works in a fixed order: video driver, attributes, GL library, window, context. Each
 * frame ends in present(), and picture() takes the same path: it sets captured_, has the director
 * draw, and present() copies the pixels before it swaps.
 */
#include "host/Window.h"

#include <GLES2/gl2.h>

#include <algorithm>
#include <cstdlib>
#include <stdexcept>

#include "engine/scene/Director.h"

namespace host {
namespace {

void startVideo() {
    // The hints below must be set before the video starts, so later windows skip them all.
    if (SDL_WasInit(SDL_INIT_VIDEO)) return;
    SDL_SetHint(SDL_HINT_VIDEO_X11_FORCE_EGL, "1");
    SDL_SetHint(SDL_HINT_NO_SIGNAL_HANDLERS, "1");
    // With these two off, one press doesn't arrive both as mouse and as finger.
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    const bool hasDisplay = std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY");
    if (!std::getenv("SDL_VIDEODRIVER") && !hasDisplay) SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0) return;
    // Second try, for a display that is named in the environment but can't be opened.
    SDL_SetHint(SDL_HINT_VIDEODRIVER, "offscreen");
    if (SDL_InitSubSystem(SDL_INIT_VIDEO) != 0) throw std::runtime_error(SDL_GetError());
}

}  // namespace

Window::Window(const std::string& title, int width, int height, const engine::SurfaceAttributes& attributes) {
    startVideo();
    const std::pair<SDL_GLattr, int> wanted[] = {
        {SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES},
        {SDL_GL_CONTEXT_MAJOR_VERSION, 2},
        {SDL_GL_CONTEXT_MINOR_VERSION, 0},
        {SDL_GL_RED_SIZE, attributes.red},
        {SDL_GL_GREEN_SIZE, attributes.green},
        {SDL_GL_BLUE_SIZE, attributes.blue},
        {SDL_GL_ALPHA_SIZE, attributes.alpha},
        {SDL_GL_DEPTH_SIZE, attributes.depth},
        {SDL_GL_STENCIL_SIZE, attributes.stencil},
        {SDL_GL_MULTISAMPLEBUFFERS, attributes.samples > 0 ? 1 : 0},
        {SDL_GL_MULTISAMPLESAMPLES, attributes.samples},
    };
    // SDL reads these when it creates the window and the context, so they must be set before both.
    for (const auto& [attribute, value] : wanted) SDL_GL_SetAttribute(attribute, value);
    // Kept for the whole run: the driver doesn't bear being loaded again and again.
    static const bool loaded = SDL_GL_LoadLibrary(nullptr) == 0;
    if (!loaded) throw std::runtime_error(SDL_GetError());
    window_ = SDL_CreateWindow(title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, width, height,
                               SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
    if (!window_) throw std::runtime_error(SDL_GetError());
    context_ = SDL_GL_CreateContext(window_);
    if (!context_) {
        // Copied first, as destroying the window may change SDL's error. The destructor doesn't
        // run when a constructor throws, so the window is freed by hand.
        const std::string reason = SDL_GetError();
        SDL_DestroyWindow(window_);
        throw std::runtime_error(reason);
    }
    // The game keeps its own pace, whatever the display's.
    SDL_GL_SetSwapInterval(0);
    // On desktops SDL 2 starts with text input on; it stays off until setTextInput(true).
    SDL_StopTextInput();
}

Window::~Window() {
    SDL_GL_DeleteContext(context_);
    SDL_DestroyWindow(window_);
}

engine::Size Window::frameSize() const {
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(window_, &width, &height);
    return {static_cast<float>(width), static_cast<float>(height)};
}

void Window::present() {
    // Must come before the swap, after which the back buffer's content is undefined.
    if (captured_) {
        const auto [width, height] = frameSize();
        engine::Image& image = *captured_;
        image.width = static_cast<int>(width);
        image.height = static_cast<int>(height);
        const size_t pixels = static_cast<size_t>(image.width) * static_cast<size_t>(image.height);
        // RGBA bytes are the one format that OpenGL ES 2 always lets one read, so alpha is dropped
        // while copying.
        std::vector<uint8_t> rgba(pixels * 4);
        glPixelStorei(GL_PACK_ALIGNMENT, 1);
        glReadPixels(0, 0, image.width, image.height, GL_RGBA, GL_UNSIGNED_BYTE, rgba.data());
        image.pixels.resize(pixels * 3);
        const size_t rowLength = static_cast<size_t>(image.width);
        for (size_t row = 0; row < static_cast<size_t>(image.height); ++row) {
            // OpenGL's first row is the lowest, the image's the highest. At 2 x 3 there are 6
            // pixels: row 0 comes from pixel 4 on, row 2 from pixel 0.
            const uint8_t* from = &rgba[(pixels - (row + 1) * rowLength) * 4];
            uint8_t* to = &image.pixels[row * rowLength * 3];
            for (size_t i = 0; i < rowLength; ++i) std::copy_n(from + i * 4, 3, to + i * 3);
        }
    }
    SDL_GL_SwapWindow(window_);
}

void Window::setTextInput(bool on) {
    if (on)
        SDL_StartTextInput();
    else
        SDL_StopTextInput();
}

void Window::makeCurrent() {
    SDL_GL_MakeCurrent(window_, context_);
}

bool Window::isSeen() const {
    return std::string_view(SDL_GetCurrentVideoDriver()) != "offscreen";
}

// The two differ on dense displays: in a window 800 wide with 1600 pixels, x 100 becomes 200.
engine::Vec2 Window::toPixels(engine::Vec2 point) const {
    int width = 1, height = 1;
    SDL_GetWindowSize(window_, &width, &height);
    const auto [pixelWidth, pixelHeight] = frameSize();
    return {point.x * pixelWidth / static_cast<float>(width),
            point.y * pixelHeight / static_cast<float>(height)};
}

engine::Image Window::picture() {
    engine::Image image;
    // Points to a local image, so it is cleared right after drawing; ordinary frames find null and
    // copy nothing.
    captured_ = &image;
    engine::Director::instance().draw();
    captured_ = nullptr;
    return image;
}

}  // namespace host
