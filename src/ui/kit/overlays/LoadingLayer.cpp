/*
 * Builds a full-screen picture from the first row of the net_load table: a random background, and
 * a random figure with the advice that belongs to it. The figure walks by moving a cut-out down
 * its strip of frames on a timer.
 */
#include "ui/kit/overlays/LoadingLayer.h"

#include <cstdlib>

#include "data/ChessData.h"
#include "engine/draw/Label.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/FullSize.h"

using namespace engine;

namespace {

int anyOf(const IntMap& numbers) {
    // Gives a number from 0 to size - 1, so the maps are expected to be numbered from 0. The check
    // for empty keeps the remainder from dividing by zero.
    return numbers.empty() ? 0 : std::rand() % static_cast<int>(numbers.size());
}

std::string numbered(const char* name, int number, const char* ending) {
    return "new_ui/load/" + (name + std::to_string(number)) + ending;
}

/// A strip of square frames, the first on top.
Sprite* walkingFigure(int number) {
    Sprite* const figure = sharedPicture(numbered("load_rw", number, ".png").c_str());
    const float side = figure->contentSize().width;
    // A strip of 80 by 320 holds 4 frames. One lower than it is wide gives 0 and stays a still
    // picture, as the timer's remainder needs at least one frame.
    const int frames = side > 0 ? static_cast<int>(figure->contentSize().height / side) : 0;
    if (frames == 0) return figure;
    figure->setCut({0, 0, side, side});
    figure->schedule(
        "walk",
        [figure, side, frames, frame = 0](float) mutable {
            frame = (frame + 1) % frames;
            figure->setCut({0, side * static_cast<float>(frame), side, side});
        },
        0.167f);
    return figure;
}

}  // namespace

bool LoadingLayer::init() {
    if (!VxLayer::init()) return false;
    const auto [width, height] = fullSize();
    const Net_load* const row = qmData->net_load.row(1);
    // Without the row the layer still covers the game, in plain black.
    if (!row) {
        addChild(ColorLayer::create(Color::black()));
        return true;
    }
    const int scene = valueAt(row->imgBg, anyOf(row->imgBg));
    addChild(sharedPicture(numbered("load_bg", scene, ".jpg").c_str(), {width / 2, height / 2}));

    // One choice serves both figure and advice, so `info` must be numbered like `imgHero`.
    const int choice = anyOf(row->imgHero);
    Label* const advice = Label::create(valueAt(row->info, choice), 14);
    advice->setOutline(Color::black(), 1);
    const auto [textWidth, textHeight] = advice->contentSize();
    advice->setPosition(width - textWidth / 2 - 5, textHeight / 2 + 5);
    addChild(advice);
    Sprite* const figure = walkingFigure(valueAt(row->imgHero, choice));
    figure->setPosition(width - textWidth / 2 - 7, figure->contentSize().height / 2 + 10);
    addChild(figure);
    return true;
}
