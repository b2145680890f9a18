// Stands where the phone's activity stands: gives the game its window and tells it what the person does.
#pragma once
#include <SDL.h>

#include <memory>
#include <string>

#include "engine/input/Event.h"
#include "engine/services/Platform.h"
#include "host/Window.h"

namespace host {

class Desktop : public engine::Platform {
public:
    /// A play script must not start the person's browser.
    bool opensPages = true;

    Desktop(int width, int height);
    ~Desktop() override;

    /// The director owns the view; the game opens one for the whole run.
    std::unique_ptr<engine::View> openView(const std::string& name,
                                           const engine::SurfaceAttributes& attributes) override;
    bool openUrl(const std::string& url) override;
    Window* window() const { return window_; }

    /// Passes one event of the window on to the game.
    void handle(const SDL_Event& event, engine::Application& application);
    /// Tells the game that it was away, when no event did.
    void wakeUp(engine::Application& application);

private:
    void handleMouse(const SDL_Event& event);
    void handleWheel(const SDL_MouseWheelEvent& wheel);
    void handleFinger(const SDL_TouchFingerEvent& finger);
    void handleKey(const SDL_KeyboardEvent& event);
    void setInBackground(bool inBackground, engine::Application& application);

    int width_, height_;
    bool inBackground_ = false;
    Window* window_ = nullptr;
};

}  // namespace host
