// Decoded pictures.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace engine {

/// Rows from the top, 3 or 4 bytes a pixel. Pixels of alpha 0 are four zero bytes.
struct Image {
    int width = 0, height = 0;
    bool hasAlpha = false;
    bool premultiplied = false;  ///< never set by `decode`
    std::vector<uint8_t> pixels;

    int channels() const { return hasAlpha ? 4 : 3; }

    /// PNG, JPEG, BMP, WebP … as the bytes tell; none for broken bytes.
    static std::optional<Image> decode(std::string_view bytes);
    static std::optional<Image> load(const std::string& path);
    /// Width and height as the first bytes of a PNG or JPEG tell; none for others.
    static std::optional<std::pair<int, int>> sizeOf(std::string_view bytes);
    bool savePng(const std::string& path) const;
};

}  // namespace engine
