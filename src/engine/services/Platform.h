// What the program that loads the game gives it: a window and the services of the device.
//
// Before the start it sets `Platform::current`, both directories of Files and the key file of Seal. Only the
// thread that draws may call the game. Others hand their calls over with `runOnMainThread`, which waits while
// the director is paused.
#pragma once
#include <functional>
#include <memory>
#include <string>

#include "engine/scene/Geometry.h"

namespace engine {

struct SurfaceAttributes {
    int red = 8, green = 8, blue = 8, alpha = 8, depth = 24, stencil = 8, samples = 0;
};

/// A window with a current OpenGL ES 2 context. The host tells the director's renderer when the window lost
/// its picture (`pictureLost`), and when it has a new context because the device took the old one away
/// (`contextLost`), or the screen stays as it is or black.
class View {
public:
    virtual ~View() = default;
    /// In device pixels.
    virtual Size frameSize() const = 0;
    /// Shows what was drawn. Not called for a frame like the last one, which must go on showing.
    virtual void present() = 0;
    /// Opens or closes text entry; typed text comes back through `EditBox`'s functions.
    virtual void setTextInput(bool on) = 0;
};

class Platform {
public:
    virtual ~Platform() = default;
    /// A landscape view: the shape that it has now decides how all screens are laid out.
    virtual std::unique_ptr<View> openView(const std::string& name, const SurfaceAttributes& attributes) = 0;
    virtual bool openUrl(const std::string& url) = 0;

    /// Set by the host program before the application starts.
    static Platform* current;
};

/// The game's own object; the host calls it when the program starts, hides and comes back.
class Application {
public:
    virtual ~Application() = default;
    virtual SurfaceAttributes surfaceAttributes() const { return {}; }
    /// False ends the program.
    virtual bool didFinishLaunching() = 0;
    virtual void didEnterBackground() = 0;
    virtual void willEnterForeground() = 0;
};

/// The function that the game exports for the host program; null in a library without a game.
[[gnu::weak]] std::unique_ptr<Application> makeApplication();

}  // namespace engine
