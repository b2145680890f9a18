/*
 * Runs the engine on an offscreen window and reads back what was drawn. Stages of equal pixel size
 * share a cached window, but view, design size and scene are set in the one global Director, so
 * stages must follow one another and not overlap. A stage's end shuts the Director down and leaves
 * the window open for the next.
 */
#include "support/Stage.h"

#include <map>

#include "host/Window.h"

using namespace engine;

namespace {

/// Opening a window is slow, so that tests of the same size share one.
host::Window& sharedWindow(Size size) {
    static std::map<std::pair<int, int>, std::unique_ptr<host::Window>> windows;
    // Sizes are cut to whole pixels: 640 × 400 at scale 1.5 is kept under 960 × 600.
    const std::pair key{static_cast<int>(size.width), static_cast<int>(size.height)};
    auto& shared = windows[key];
    if (!shared) shared = std::make_unique<host::Window>("test", key.first, key.second, SurfaceAttributes{});
    shared->makeCurrent();
    return *shared;
}

struct SharedView : View {
    explicit SharedView(host::Window& shared) : window(shared) {}
    Size frameSize() const override { return window.frameSize(); }
    void present() override { window.present(); }
    void setTextInput(bool on) override { window.setTextInput(on); }
    host::Window& window;
};

}  // namespace

Stage::Stage(Size design, float scale) : scale_(scale), window_(sharedWindow(design * scale)) {
    Director::instance().setView(std::make_unique<SharedView>(window_));
    Director::instance().setDesignSize(design);
    Director::instance().runScene(Scene::create());
}

Stage::~Stage() {
    Director::shutDown();
}

void Stage::frames(int count) {
    for (int i = 0; i < count; ++i) Director::instance().frame();
}

Image Stage::picture() {
    return window_.picture();
}

Color Stage::pixel(Vec2 point) {
    const Image image = picture();
    // At scale 2 and width 1280, point (10, 5) is pixel 10 * 1280 + 20 = 12820, whose three bytes
    // start at 38460.
    const size_t index = static_cast<size_t>(point.y * scale_) * static_cast<size_t>(image.width) +
                         static_cast<size_t>(point.x * scale_);
    return {image.pixels.at(index * 3), image.pixels.at(index * 3 + 1), image.pixels.at(index * 3 + 2), 255};
}

void Stage::save(const std::string& path) {
    picture().savePng(path);
}
