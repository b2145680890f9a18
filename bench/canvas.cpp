// Full-screen pictures on the software canvas, each beside what SDL takes for the same.
#include <SDL.h>
#include <benchmark/benchmark.h>

#include <functional>

#include "base/canvas/DBufferGraphics.h"
#include "base/canvas/QmImage.h"

namespace {

constexpr int kWidth = 888, kHeight = 400;
const SDL_Rect kScreen{0, 0, kWidth, kHeight};

/// A battle picture: mostly ground, with transparent holes of a few pixels.
const QmImage& picture() {
    static const QmImage made = [] {
        QmImage image(kWidth, kHeight);
        uint32_t random = 1;
        for (int i = 0; i < kWidth * kHeight;) {
            const bool hole = (random = random * 1664525 + 1013904223) >> 30 == 0;
            for (int end = std::min(i + static_cast<int>(random >> 20 & 63) + 1, kWidth * kHeight); i < end;
                 ++i)
                image.pixels[i] = hole ? makePixel(255, 0, 255) : makePixel(i & 0xff, 128, i >> 8 & 0xff);
        }
        return image;
    }();
    return made;
}

SDL_Surface* surfaceOf(const QmImage& image) {
    return SDL_CreateRGBSurfaceWithFormatFrom(image.pixels.get(), image.width, image.height, 32,
                                              image.width * 4, SDL_PIXELFORMAT_RGBA32);
}

void canvas(benchmark::State& state, int transform) {
    DBufferGraphics target(kWidth, kHeight);
    for (auto _ : state) {
        target.drawImage(&picture(), 0, 0, transform);
        benchmark::DoNotOptimize(target.pixels().data());
        benchmark::ClobberMemory();
    }
}

void surface(benchmark::State& state, bool keyed) {
    SDL_Surface* const source = surfaceOf(picture());
    SDL_Surface* const target =
        SDL_CreateRGBSurfaceWithFormat(0, kWidth, kHeight, 32, SDL_PIXELFORMAT_RGBA32);
    SDL_SetSurfaceBlendMode(source, SDL_BLENDMODE_NONE);
    if (keyed) SDL_SetColorKey(source, SDL_TRUE, SDL_MapRGBA(source->format, 255, 0, 255, 255));
    for (auto _ : state) {
        if (SDL_BlitSurface(source, nullptr, target, nullptr) != 0) state.SkipWithError(SDL_GetError());
        benchmark::ClobberMemory();
    }
    SDL_FreeSurface(source);
    SDL_FreeSurface(target);
}

void flipped(benchmark::State& state) {
    SDL_Surface* const source = surfaceOf(picture());
    SDL_Surface* const target =
        SDL_CreateRGBSurfaceWithFormat(0, kWidth, kHeight, 32, SDL_PIXELFORMAT_RGBA32);
    SDL_Renderer* const renderer = SDL_CreateSoftwareRenderer(target);
    SDL_SetColorKey(source, SDL_TRUE, SDL_MapRGBA(source->format, 255, 0, 255, 255));
    SDL_Texture* const texture = SDL_CreateTextureFromSurface(renderer, source);
    for (auto _ : state) {
        if (SDL_RenderCopyEx(renderer, texture, nullptr, &kScreen, 0, nullptr, SDL_FLIP_HORIZONTAL) != 0)
            state.SkipWithError(SDL_GetError());
        SDL_RenderFlush(renderer);
        benchmark::ClobberMemory();
    }
    SDL_DestroyTexture(texture);
    SDL_DestroyRenderer(renderer);
    SDL_FreeSurface(source);
    SDL_FreeSurface(target);
}

}  // namespace

BENCHMARK_CAPTURE(canvas, plain, DBufferGraphics::kPlain)->Name("Plain, ours");
BENCHMARK_CAPTURE(surface, plain, false)->Name("Plain, SDL surface");
BENCHMARK_CAPTURE(canvas, keyed, DBufferGraphics::kKeyed)->Name("Keyed, ours");
BENCHMARK_CAPTURE(surface, keyed, true)->Name("Keyed, SDL surface");
BENCHMARK_CAPTURE(canvas, mirrored, DBufferGraphics::kMirrored)->Name("Mirrored, ours");
BENCHMARK(flipped)->Name("Mirrored, SDL software renderer");
BENCHMARK_MAIN();
