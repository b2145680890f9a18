/*
 * Feeds hand-made SDL events to the desktop host and checks what the game, its text fields and its
 * lists make of them. The helpers fill just the fields that matter for their event type and leave
 * the rest zero. Where a scene is needed, the view is opened through the director before events
 * are sent. The director is shared by the whole process, so each test shuts it down at the end.
 */
#include "host/Desktop.h"

#include <gtest/gtest.h>

#include <sstream>

#include "engine/draw/Renderer.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"
#include "engine/widgets/EditBox.h"
#include "engine/widgets/ScrollView.h"

using namespace engine;

namespace {

struct Game : Application {
    bool didFinishLaunching() override { return true; }
    void didEnterBackground() override { log << "hide "; }
    void willEnterForeground() override { log << "show "; }
    std::ostringstream log;
};

SDL_Event mouse(SDL_EventType type, int x, int y) {
    SDL_Event event{};
    event.type = type;
    if (type == SDL_MOUSEMOTION) {
        // A motion event carries the held buttons as a mask, while a press or release names a
        // single button, so the two kinds fill different members of the union.
        event.motion.state = SDL_BUTTON_LMASK;
        event.motion.x = x;
        event.motion.y = y;
    } else {
        event.button.button = SDL_BUTTON_LEFT;
        event.button.x = x;
        event.button.y = y;
    }
    return event;
}

SDL_Event wheel(int notches) {
    SDL_Event event{};
    event.type = SDL_MOUSEWHEEL;
    event.wheel.y = notches;
    return event;
}

SDL_Event key(SDL_EventType type, SDL_Keycode code) {
    SDL_Event event{};
    event.type = type;
    event.key.keysym.sym = code;
    return event;
}

SDL_Event window(SDL_WindowEventID id) {
    SDL_Event event{};
    event.type = SDL_WINDOWEVENT;
    event.window.event = static_cast<uint8_t>(id);
    return event;
}

SDL_Event text(const char* utf8) {
    SDL_Event event{};
    event.type = SDL_TEXTINPUT;
    // The event has a fixed buffer; the copy is cut to its size and ends in a zero byte.
    SDL_strlcpy(event.text.text, utf8, sizeof event.text.text);
    return event;
}

Director& runEmptyScene(host::Desktop& desktop) {
    Director& director = Director::instance();
    director.setView(desktop.openView("test", {}));
    // Twice the 320 × 200 window of the tests, so a mouse position doubles on its way into the
    // game: (10, 20) arrives as (20, 40).
    director.setDesignSize({640, 400});
    director.runScene(Scene::create());
    return director;
}

}  // namespace

TEST(Desktop, WhatThePersonDoesReachesTheGame) {
    host::Desktop desktop(320, 200);
    Game game;
    Director& director = runEmptyScene(desktop);

    TouchListener* touches = make<TouchListener>();
    const auto note = [&](const char* what) {
        // The label is copied because it is a parameter of the outer function, which has returned
        // by the time this one runs.
        return [&, what](const Touch& touch) {
            game.log << what << touch.inView.x << ',' << touch.inView.y << ' ';
        };
    };
    touches->onBegan = [&](const Touch& touch) {
        note("down")(touch);
        return true;
    };
    touches->onMoved = note("move");
    touches->onEnded = note("up");
    touches->onCancelled = note("lost");
    director.events().add(touches, director.scene());
    KeyListener* keys = make<KeyListener>();
    keys->onReleased = [&](Key released) { game.log << "key" << static_cast<int>(released) << ' '; };
    director.events().add(keys, 1);
    EditBox *box = EditBox::create({100, 30}), *second = EditBox::create({100, 30});
    for (EditBox* const field : {box, second}) director.scene()->addChild(field);
    // Typed text goes to the field being edited, so one must be editing before the first event.
    box->beginEditing();

    // Backspace removes a whole character, here three bytes, and Tab moves on to the second field.
    // The press at (10, 20) ends editing, so the later text and backspace change neither field.
    // Minimizing cancels the held touch before it hides the game, the hidden event after it adds
    // no second hide, and the early shown event reports nothing. Escape counts when it is
    // released, not when it goes down.
    const SDL_Event events[] = {
        text("石勉"),
        key(SDL_KEYDOWN, SDLK_BACKSPACE),
        key(SDL_KEYDOWN, SDLK_TAB),
        text("花辞"),
        mouse(SDL_MOUSEBUTTONDOWN, 10, 20),
        mouse(SDL_MOUSEMOTION, 11, 22),
        mouse(SDL_MOUSEBUTTONUP, 11, 22),
        text("石勉"),
        key(SDL_KEYDOWN, SDLK_BACKSPACE),
        wheel(-1),
        window(SDL_WINDOWEVENT_SHOWN),
        mouse(SDL_MOUSEBUTTONDOWN, 10, 20),
        window(SDL_WINDOWEVENT_MINIMIZED),
        window(SDL_WINDOWEVENT_HIDDEN),
        window(SDL_WINDOWEVENT_RESTORED),
        key(SDL_KEYDOWN, SDLK_ESCAPE),
        key(SDL_KEYUP, SDLK_ESCAPE),
        key(SDL_KEYUP, SDLK_AC_BACK),
    };
    for (const SDL_Event& event : events) desktop.handle(event, game);
    EXPECT_EQ(game.log.str(), "down20,40 move22,44 up22,44 down20,40 lost20,40 hide show key6 key6 ");
    EXPECT_EQ(box->text(), "石");
    EXPECT_EQ(second->text(), "花辞");
    Director::shutDown();
}

TEST(Desktop, TheWheelMovesTheListBelowTheMouse) {
    host::Desktop desktop(320, 200);
    Game game;
    Director& director = runEmptyScene(desktop);
    ScrollView* const list = ScrollView::create({640, 400});
    list->setContainerSize({640, 1000});
    director.scene()->addChild(list);
    list->setOffset(list->leastOffset());
    // The least offset is 400 - 1000 = -600. A notch is worth 50, so two down lead to -500 and one
    // up goes back to -550.
    desktop.handle(wheel(-2), game);
    EXPECT_EQ(list->offset(), (Vec2{0, -500}));
    desktop.handle(wheel(1), game);
    EXPECT_EQ(list->offset(), (Vec2{0, -550}));
    Director::shutDown();
}

TEST(Desktop, AContextThatTheDeviceTookAwayIsSetUpAgain) {
    host::Desktop desktop(320, 200);
    Game game;
    const int before = Renderer::context();
    SDL_Event reset{};
    reset.type = SDL_RENDER_DEVICE_RESET;
    desktop.handle(reset, game);
    EXPECT_EQ(Renderer::context(), before + 1);
    Director::shutDown();
}
