// A picture of the canvas with its owner.
#pragma once
#include <memory>
#include <string>

#include "base/canvas/QmImage.h"

/// Null when the file is missing; drawing that leaves a gap.
using CanvasPicture = std::unique_ptr<QmImage>;

/// From the shared resources.
inline CanvasPicture canvasPicture(const std::string& path) {
    return CanvasPicture(CreateLocalImageFile(path.c_str()));
}
inline CanvasPicture canvasBitmap(const char* name) {
    return CanvasPicture(CreateLocalImage(name));
}
