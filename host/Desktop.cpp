#include "host/Desktop.h"

#include "engine/draw/Renderer.h"
#include "engine/scene/Director.h"
#include "engine/widgets/EditBox.h"

namespace host {
namespace {

constexpr const char* kTitle = "烽原策";  // of the sample game; the view's name is none to show
constexpr int kMouseTouch = 0;

engine::Key keyOf(SDL_Keycode code) {
    switch (code) {
        case SDLK_ESCAPE:
        case SDLK_AC_BACK:
            return engine::Key::Back;
        case SDLK_BACKSPACE:
            return engine::Key::Backspace;
        case SDLK_RETURN:
        case SDLK_KP_ENTER:
            return engine::Key::Enter;
        default:
            return engine::Key::None;
    }
}

}  // namespace

Desktop::Desktop(int width, int height) : width_(width), height_(height) {
    current = this;
}

Desktop::~Desktop() {
    current = nullptr;
}

std::unique_ptr<engine::View> Desktop::openView(const std::string&,
                                                const engine::SurfaceAttributes& attributes) {
    auto window = std::make_unique<Window>(kTitle, width_, height_, attributes);
    window_ = window.get();
    return window;
}

bool Desktop::openUrl(const std::string& url) {
    if (!opensPages) return true;
    return SDL_OpenURL(url.c_str()) == 0;
}

void Desktop::handle(const SDL_Event& event, engine::Application& application) {
    switch (event.type) {
        case SDL_QUIT:
            return engine::Director::instance().end();
        case SDL_APP_DIDENTERBACKGROUND:
            return setInBackground(true, application);
        case SDL_APP_WILLENTERFOREGROUND:
            return setInBackground(false, application);
        case SDL_RENDER_DEVICE_RESET:
            return engine::Director::instance().renderer().contextLost();
        case SDL_WINDOWEVENT:
            if (event.window.event != SDL_WINDOWEVENT_MOVED)
                engine::Director::instance().renderer().pictureLost();
            if (event.window.event == SDL_WINDOWEVENT_MINIMIZED ||
                event.window.event == SDL_WINDOWEVENT_HIDDEN)
                setInBackground(true, application);
            if (event.window.event == SDL_WINDOWEVENT_RESTORED || event.window.event == SDL_WINDOWEVENT_SHOWN)
                setInBackground(false, application);
            return;
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
        case SDL_MOUSEMOTION:
            return handleMouse(event);
        case SDL_MOUSEWHEEL:
            return handleWheel(event.wheel);
        case SDL_FINGERDOWN:
        case SDL_FINGERUP:
        case SDL_FINGERMOTION:
            return handleFinger(event.tfinger);
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            return handleKey(event.key);
        case SDL_TEXTINPUT:
            return engine::EditBox::typeText(event.text.text);
        default:
            return;
    }
}

void Desktop::wakeUp(engine::Application& application) {
    setInBackground(true, application);
    setInBackground(false, application);
}

void Desktop::handleMouse(const SDL_Event& event) {
    engine::Director& director = engine::Director::instance();
    const auto toView = [&](int x, int y) {
        return director.frameToView(window_->toPixels({static_cast<float>(x), static_cast<float>(y)}));
    };
    if (event.type == SDL_MOUSEMOTION) {
        if (event.motion.state & SDL_BUTTON_LMASK)
            director.events().touchMoved(kMouseTouch, toView(event.motion.x, event.motion.y));
    } else if (event.button.button == SDL_BUTTON_LEFT) {
        const engine::Vec2 point = toView(event.button.x, event.button.y);
        if (event.type == SDL_MOUSEBUTTONDOWN)
            director.events().touchBegan(kMouseTouch, point);
        else
            director.events().touchEnded(kMouseTouch, point);
    }
}

void Desktop::handleWheel(const SDL_MouseWheelEvent& wheel) {
    constexpr float kNotch = 50;
    int x = 0, y = 0;
    if (SDL_GetMouseState(&x, &y) != 0) return;  // it drags something already
    engine::Director& director = engine::Director::instance();
    const engine::Vec2 turned{static_cast<float>(-wheel.x), static_cast<float>(wheel.y)};
    director.events().wheelTurned(
        director.frameToView(window_->toPixels({static_cast<float>(x), static_cast<float>(y)})),
        turned * kNotch);
}

void Desktop::handleFinger(const SDL_TouchFingerEvent& finger) {
    engine::Director& director = engine::Director::instance();
    const auto [width, height] = director.frameSize();
    const engine::Vec2 point = director.frameToView({finger.x * width, finger.y * height});
    const int id = static_cast<int>(finger.fingerId) + 1;
    if (finger.type == SDL_FINGERDOWN)
        director.events().touchBegan(id, point);
    else if (finger.type == SDL_FINGERMOTION)
        director.events().touchMoved(id, point);
    else
        director.events().touchEnded(id, point);
}

void Desktop::handleKey(const SDL_KeyboardEvent& event) {
    if (event.type == SDL_KEYDOWN && event.keysym.sym == SDLK_TAB) return engine::EditBox::editNext();
    const engine::Key key = keyOf(event.keysym.sym);
    if (key == engine::Key::None) return;
    if (event.type == SDL_KEYUP) return engine::Director::instance().events().keyReleased(key);
    if (key == engine::Key::Backspace) engine::EditBox::typeBackspace();
    if (!event.repeat) engine::Director::instance().events().keyPressed(key);
}

void Desktop::setInBackground(bool inBackground, engine::Application& application) {
    if (inBackground_ == inBackground) return;
    inBackground_ = inBackground;
    // A finger that is lifted over another window is never heard of.
    if (inBackground) engine::Director::instance().events().cancelTouch();
    if (inBackground)
        application.didEnterBackground();
    else
        application.willEnterForeground();
}

}  // namespace host
