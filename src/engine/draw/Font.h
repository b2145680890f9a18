// The game's one font: measures and draws its glyphs.
#pragma once
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace engine {

/// Without its file, texts keep their usual sizes but show nothing.
class Font {
public:
    static Font& instance();
    /// Read on first use, through the search paths.
    void setFile(const std::string& path);
    /// Grows with every change of the file.
    int version() const { return version_; }

    // In ems, the same whatever the screen.
    float advance(char32_t character);
    float ascent();
    float descent();

    /// Rows from the top, two bytes a pixel: the letter's share, and that of letter and outline together.
    struct Glyph {
        int width = 0, height = 0;
        int left = 0, top = 0;  ///< of the upper left corner, from the pen on the base line, y up
        std::vector<uint8_t> pixels;
    };
    Glyph draw(char32_t character, float pixelsPerEm, float outlinePixels);

private:
    Font();
    ~Font();
    bool open();

    struct Face;
    std::unique_ptr<Face> face_;
    std::string path_ = "fonts/DroidSansFallback.ttf";
    int version_ = 0;
    bool missed_ = false;  ///< the file, and said so
};

}  // namespace engine
