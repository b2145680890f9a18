// Pictures for the software canvas.
#pragma once
#include <cstdint>
#include <memory>

#include "base/canvas/Pixel.h"

namespace engine {
struct Image;
}

/// Made by the functions below, which return null for a missing or broken file; released with DelImage.
/// Kinds of files are those of ChessReadFile.
class QmImage {
public:
    static constexpr int kMaxSize = INT16_MAX;  // of a side

    const int16_t width, height;
    std::unique_ptr<Pixel[]> pixels;  // rows from the top
    bool hasTransparency = true;
    bool engineDecoded = false;  // transparent by alpha; otherwise by the key colour

    /// Empty; both sides from 1 to kMaxSize.
    QmImage(int columns, int rows);
    Pixel* row(int y) { return &pixels[static_cast<size_t>(y) * width]; }
    const Pixel* row(int y) const { return &pixels[static_cast<size_t>(y) * width]; }

    /// A BMP file; the name comes without ".bmp".
    static QmImage* Create(const char* name, int kind);
    /// PNG, JPEG and whatever else the engine decodes.
    static QmImage* CreateByFileName(const char* path, int kind);
    /// A region of a data file, resampled to dw × dh.
    static QmImage* CreateShrinkImageByFileName(const char* path, int sx, int sy, int sw, int sh, int dw,
                                                int dh);
    /// A data file, smaller by the factor; decoded as BMP unless `engine` is set.
    static QmImage* CreateBMPShrinkImageByFileName(const char* path, float factor, int engine);

    static QmImage* DecodeBMP32(const char* bytes, unsigned long size);
    static QmImage* DecodeCCImage(const engine::Image& image);
    static QmImage* DecodeShrinkCCImage(const engine::Image& image, int sx, int sy, int sw, int sh, int dw,
                                        int dh);
    /// Looks for the key colour.
    void computeBMPAlpha();
};

/// A BMP file of the shared resources; the name comes without ".bmp".
QmImage* CreateLocalImage(const char* name);
/// A data file; the name comes without ".jpg" (with `jpeg` set) or ".bmp".
QmImage* CreateImage(const char* name, int jpeg);
/// A file of the shared resources that the engine decodes.
QmImage* CreateLocalImageFile(const char* path);
/// A file that the engine decodes, resized by the factor.
QmImage* CreateScaleImage(const char* path, float factor, int kind);

/// Returns null, to be written back into the pointer.
std::nullptr_t DelImage(QmImage* image);
