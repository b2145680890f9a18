// The processor's share of one frame: our scene beside SDL's own renderer drawing the same sprites.
#include <benchmark/benchmark.h>

#include <array>
#include <cmath>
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

/// The same path for both renderers.
Vec2 placeOf(int sprite, int frame) {
    const float angle = static_cast<float>(frame) * 0.02f + static_cast<float>(sprite);
    return {static_cast<float>(sprite % 50) * 25 + 10 * std::cos(angle),
            static_cast<float>(sprite / 50) * 17 + 10 * std::sin(angle)};
}

std::vector<uint8_t> pixels() {
    std::vector<uint8_t> rgba;
    for (int i = 0; i < 16 * 16; ++i) rgba.insert(rgba.end(), {255, static_cast<uint8_t>(i), 80, 255});
    return rgba;
}

class Crowd : public Node {
public:
    static Crowd* create() {
        Crowd* crowd = make<Crowd>();
        Texture* texture = Texture::create(16, 16, pixels());
        for (int i = 0; i < kSprites; ++i) {
            crowd->sprites_.push_back(Sprite::create(texture));
            crowd->sprites_.back()->setScale(kSide / 16);
            crowd->addChild(crowd->sprites_.back());
        }
        crowd->scheduleUpdate();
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

void ourFrame(benchmark::State& state) {
    files().setPackagedRoot(SAMPLE_DIR);
    Rows rows;
    Director& director = Director::instance();
    director.setView(std::make_unique<host::Window>("frame", kWidth, kHeight, SurfaceAttributes{}));
    director.runScene(Scene::create());
    director.scene()->addChild(Crowd::create());
    if (state.range(0)) addText(*director.scene(), rows);
    for (int i = 0; i < 30; ++i) director.frame();
    for (auto _ : state) director.frame();
    state.counters["draw calls"] = director.renderer().statistics().drawCalls;
    Director::shutDown();
}

void sdlFrame(benchmark::State& state) {
    SDL_SetHint(SDL_HINT_RENDER_DRIVER, "opengles2");
    SDL_Window* window = SDL_CreateWindow("sdl", 0, 0, kWidth, kHeight, SDL_WINDOW_OPENGL);
    SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_ACCELERATED);
    if (!renderer) throw std::runtime_error(SDL_GetError());
    SDL_Texture* texture =
        SDL_CreateTexture(renderer, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, 16, 16);
    SDL_UpdateTexture(texture, nullptr, pixels().data(), 16 * 4);
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    int frame = 0;
    for (auto _ : state) {
        ++frame;
        SDL_RenderClear(renderer);
        for (int i = 0; i < kSprites; ++i) {
            const Vec2 place = placeOf(i, frame);
            const SDL_FRect rect{place.x, place.y, kSide, kSide};
            SDL_RenderCopyF(renderer, texture, nullptr, &rect);
        }
        SDL_RenderPresent(renderer);
    }
    SDL_DestroyRenderer(renderer);
    SDL_DestroyWindow(window);
}

}  // namespace

BENCHMARK(ourFrame)
    ->Name("engine: 2000 sprites, 50 labels, list of 500 rows")
    ->Arg(1)
    ->Unit(benchmark::kMicrosecond);
BENCHMARK(ourFrame)->Name("engine: 2000 sprites")->Arg(0)->Unit(benchmark::kMicrosecond);
BENCHMARK(sdlFrame)->Name("SDL renderer: 2000 sprites")->Unit(benchmark::kMicrosecond);
BENCHMARK_MAIN();
