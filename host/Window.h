// The window that shows the game, with its OpenGL ES 2 context.
#pragma once
#include <SDL.h>

#include <memory>
#include <string>

#include "engine/draw/Image.h"
#include "engine/services/Platform.h"

namespace host {

class Window : public engine::View {
public:
    /// Works without a display too. Throws std::runtime_error when the device has no OpenGL ES 2.
    Window(const std::string& title, int width, int height, const engine::SurfaceAttributes& attributes);
    ~Window() override;

    engine::Size frameSize() const override;
    void present() override;
    void setTextInput(bool on) override;

    void makeCurrent();
    /// False without a display.
    bool isSeen() const;
    /// From mouse coordinates to device pixels.
    engine::Vec2 toPixels(engine::Vec2 point) const;
    /// What the director draws now, without letting time pass.
    engine::Image picture();

private:
    SDL_Window* window_;
    SDL_GLContext context_;
    engine::Image* captured_ = nullptr;
};

}  // namespace host
