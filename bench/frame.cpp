// A frame until it is drawn to its last pixel: our scene beside SDL's own renderer drawing the same pictures,
// 2000 sprites a screen.
#include <GLES2/gl2.h>
#include <benchmark/benchmark.h>

#include <array>
#include <cmath>
#include <cstdlib>
#include <stdexcept>

#include "engine/draw/Label.h"
#include "engine/draw/Renderer.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Action.h"
#include "engine/scene/Director.h"
#include "engine/services/Files.h"
#include "engine/widgets/TableView.h"
#include "host/Window.h"

using namespace engine;

namespace {

constexpr int kSprites = 2000, kLabels = 50, kRows = 500, kWidth = 1280, kHeight = 720;
constexpr float kSide = 12;

/// Screens on top of one another, each an opaque picture with sprites. Those of the uppermost may move.
struct Show {
    int screens;
    bool moves;
};

/// The same path for both renderers.
Vec2 placeOf(int sprite, int frame) {
    const float angle = static_cast<float>(frame) * 0.02f + static_cast<float>(sprite);
    return {static_cast<float>(sprite % 50) * 25 + 10 * std::cos(angle),
            static_cast<float>(sprite / 50) * 17 + 10 * std::sin(angle)};
}

std::vector<uint8_t> pixels(int width, int height) {
    std::vector<uint8_t> rgba;
    for (int i = 0; i < width * height; ++i) rgba.insert(rgba.end(), {255, static_cast<uint8_t>(i), 80, 255});
    return rgba;
}

class Crowd : public Node {
public:
    static Crowd* create() {
        Crowd* crowd = make<Crowd>();
        Sprite* background = Sprite::create(Texture::create(kWidth, kHeight, pixels(kWidth, kHeight)));
        background->setAnchor({0, 0});
        crowd->addChild(background);
        Texture* texture = Texture::create(16, 16, pixels(16, 16));
        for (int i = 0; i < kSprites; ++i) {
            crowd->sprites_.push_back(Sprite::create(texture));
            crowd->sprites_.back()->setScale(kSide / 16);
            crowd->addChild(crowd->sprites_.back());
        }
        crowd->update(0);
        return crowd;
    }
    void update(float) override {
        ++frame_;
        for (int i = 0; i < kSprites; ++i) sprites_[static_cast<size_t>(i)]->setPosition(placeOf(i, frame_));
    }

private:
    std::vector<Sprite*> sprites_;
    int frame_ = 0;
};

class Rows final : public TableSource {
public:
    int numberOfCellsInTableView(TableView*) override { return kRows; }
    Size tableCellSizeForIndex(TableView*, int) override { return {300, 40}; }
    TableCell* tableCellAtIndex(TableView* table, int index) override {
        TableCell* cell = table->freeCell();
        if (!cell) {
            cell = TableCell::create();
            cell->addChild(Label::create("", 20), 0, 1);
        }
        static_cast<Label*>(cell->childByTag(1))->setText("第" + std::to_string(index) + "行");
        return cell;
    }
};

void addText(Node& scene, Rows& rows) {
    for (int i = 0; i < kLabels; ++i) {
        Label* label = Label::create("烽火连三月 " + std::to_string(i), 18);
        label->setPosition(static_cast<float>(i % 5) * 200 + 100, static_cast<float>(i / 5) * 60 + 50);
        scene.addChild(label);
    }
    TableView* table = TableView::create(&rows, {300, 600});
    table->setPosition(900, 50);
    scene.addChild(table);
    const auto scroll = [table](float) {
        const float next = table->offset().y + 3;
        table->setOffset({0, next > 0 ? 600.f - kRows * 40 : next});
    };
    table->schedule("scroll", scroll);
}

void ourFrame(benchmark::State& state, Show show, bool hasText) {
    files().setPackagedRoot(SAMPLE_DIR);
    Rows rows;
    Director& director = Director::instance();
    director.setView(std::make_unique<host::Window>("frame", kWidth, kHeight, SurfaceAttributes{}));
    director.runScene(Scene::create());
    for (int screen = 1; screen <= show.screens; ++screen) {
        Crowd* crowd = Crowd::create();
        director.scene()->addChild(crowd);
        if (show.moves && screen == show.screens) crowd->scheduleUpdate();
    }
    if (hasText) addText(*director.scene(), rows);
    const auto showFrame = [&director] {
        director.frame();
        glFinish();
    };
    for (int i = 0; i < 30; ++i) showFrame();
    for (auto _ : state) showFrame();
    state.counters["draw calls"] = director.renderer().statistics().drawCalls;
    Director::shutDown();
}

void sdlFrame(benchmark::State& state, Show show) {
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
    SDL_SetHint(SDL_HINT_RENDER_SCALE_QUALITY, "1");  // smooth, as ours
    SDL_Window* window = SDL_CreateWindow("sdl", 0, 0, kWidth, kHeight, SDL_WINDOW_OPENGL);
    SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED);
    if (!renderer) throw std::runtime_error(SDL_GetError());
    const auto textureOf = [&](int width, int height) {
        SDL_Texture* texture =
            SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, width, height);
        SDL_UpdateTexture(texture, nullptr, pixels(width, height).data(), width * 4);
        SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
        return texture;
    };
    SDL_Texture *const background = textureOf(kWidth, kHeight), *const sprite = textureOf(16, 16);
    SDL_SetTextureBlendMode(background, SDL_BLENDMODE_NONE);
    int frame = 0;
    for (auto _ : state) {
        if (show.moves) ++frame;
        SDL_RenderClear(renderer);
        for (int screen = 1; screen <= show.screens; ++screen) {
            SDL_RenderCopy(renderer, background, nullptr, nullptr);
            for (int i = 0; i < kSprites; ++i) {
                const Vec2 place = placeOf(i, screen == show.screens ? frame : 0);
                const SDL_FRect rect{place.x, place.y, kSide, kSide};
                SDL_RenderCopyF(renderer, sprite, nullptr, &rect);
            }
        }
        SDL_RenderPresent(renderer);
        glFinish();
    }
    SDL_DestroyRenderer(renderer);
    SDL_DestroyWindow(window);
}

void compare(const std::string& name, Show show) {
    benchmark::RegisterBenchmark(("engine: " + name).c_str(), ourFrame, show, false)
        ->Unit(benchmark::kMicrosecond);
    benchmark::RegisterBenchmark(("SDL renderer: " + name).c_str(), sdlFrame, show)
        ->Unit(benchmark::kMicrosecond);
}

}  // namespace

int main(int count, char** words) {
    // One thread, as the measured time is the main thread's; or it would show only how frames queue up.
    setenv("LP_NUM_THREADS", "0", 1);
    compare("a still screen", {1, false});
    compare("a moving screen", {1, true});
    compare("a moving screen above three others", {4, true});
    benchmark::RegisterBenchmark("engine: with 50 labels and a list of 500 rows", ourFrame, Show{1, true},
                                 true)
        ->Unit(benchmark::kMicrosecond);
    benchmark::Initialize(&count, words);
    benchmark::RunSpecifiedBenchmarks();
}
