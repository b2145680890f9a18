// The parameters of one command in a scene file.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>

#include "model/wars/CellRect.h"

/// Reads little-endian numbers and never beyond its bytes: there it gives 0 or an empty text.
class ParamReader {
public:
    explicit ParamReader(std::string_view bytes) : bytes_(bytes) {}

    // Nearly every parameter follows a kind word, which these pass over.
    int16_t value() { return skip(2).int16(); }
    int32_t wide() { return skip(2).int32(); }
    /// The low half of a wide one.
    int16_t low() { return static_cast<int16_t>(wide()); }
    /// A column or row, on the map with its border.
    int16_t cell() { return static_cast<int16_t>(low() + kMapBorder); }
    std::string text() { return std::string(skip(2).bareText()); }

    int16_t int16();
    int32_t int32();
    std::string_view bareText();
    std::string_view take(size_t count);
    ParamReader& skip(size_t count) {
        take(count);
        return *this;
    }

    size_t position() const { return position_; }
    /// True once something was asked for that isn't there.
    bool overrun() const { return overrun_; }

private:
    std::string_view bytes_;
    size_t position_ = 0;
    bool overrun_ = false;
};
