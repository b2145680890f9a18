/*
 * Reads numbers and texts through take, which alone checks the end and moves the position.
 */
#include "script/ParamReader.h"

std::string_view ParamReader::take(size_t count) {
    // The position never exceeds the size, so the subtraction can't wrap.
    if (count > bytes_.size() - position_) {
        overrun_ = true;
        position_ = bytes_.size();
        return {};
    }
    position_ += count;
    return bytes_.substr(position_ - count, count);
}

static uint32_t littleEndian(std::string_view bytes) {
    uint32_t number = 0;
    for (size_t i = 0; i < bytes.size(); ++i) number |= uint32_t{static_cast<uint8_t>(bytes[i])} << (8 * i);
    return number;
}

int16_t ParamReader::int16() {
    return static_cast<int16_t>(littleEndian(take(2)));
}

int32_t ParamReader::int32() {
    return static_cast<int32_t>(littleEndian(take(4)));
}

std::string_view ParamReader::bareText() {
    const size_t end = bytes_.find('\0', position_);
    // Without a closing zero the count is npos, which makes take fail and mark the overrun.
    const std::string_view text = take(end == std::string_view::npos ? end : end - position_);
    skip(1);
    return text;
}
