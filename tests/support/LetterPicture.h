// Small pictures written as text, to compare what was drawn at a glance.
#pragma once
#include <memory>
#include <string>
#include <vector>

#include "base/canvas/DBufferGraphics.h"
#include "base/canvas/QmImage.h"

using LetterRows = std::vector<std::string>;

/// "." is an empty pixel, "#" the key colour, any other letter a grey of its own.
constexpr Pixel letterPixel(char letter) {
    if (letter == '.') return 0;
    return letter == '#' ? makePixel(250, 0, 250) : makePixel(letter, letter, letter);
}

/// A picture as a BMP file gives it.
inline std::unique_ptr<QmImage> letterPicture(const LetterRows& rows) {
    auto image = std::make_unique<QmImage>(static_cast<int>(rows[0].size()), static_cast<int>(rows.size()));
    Pixel* pixel = image->pixels.get();
    for (const std::string& row : rows)
        for (const char letter : row) *pixel++ = letterPixel(letter);
    image->computeBMPAlpha();
    return image;
}

inline LetterRows letters(const DBufferGraphics& canvas) {
    LetterRows rows(static_cast<size_t>(canvas.height));
    for (size_t i = 0; i < canvas.pixels().size(); ++i) {
        const Pixel pixel = canvas.pixels()[i];
        const char letter = pixel == 0 ? '.' : isKeyColor(pixel) ? '#' : static_cast<char>(red(pixel));
        rows[i / static_cast<size_t>(canvas.width)] += letter;
    }
    return rows;
}
