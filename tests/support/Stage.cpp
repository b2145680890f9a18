#include "support/Stage.h"

#include "host/Window.h"

using namespace engine;

namespace {

host::Window* window = nullptr;

}  // namespace

Stage::Stage(Size design) {
    auto view = std::make_unique<host::Window>("test", static_cast<int>(design.width),
                                               static_cast<int>(design.height), SurfaceAttributes{});
    window = view.get();
    Director::instance().setView(std::move(view));
    Director::instance().setDesignSize(design);
    Director::instance().runScene(Scene::create());
}

Stage::~Stage() {
    Director::shutDown();
    window = nullptr;
}

void Stage::frames(int count) {
    for (int i = 0; i < count; ++i) Director::instance().frame();
}

Image Stage::picture() {
    return window->picture();
}

Color Stage::pixel(Vec2 point) {
    const Image image = picture();
    const size_t index =
        static_cast<size_t>(point.y) * static_cast<size_t>(image.width) + static_cast<size_t>(point.x);
    return {image.pixels.at(index * 3), image.pixels.at(index * 3 + 1), image.pixels.at(index * 3 + 2), 255};
}

void Stage::save(const std::string& path) {
    picture().savePng(path);
}
