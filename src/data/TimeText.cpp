/*
 * Formats the current local time, either through a text from the dictionaries or as plain digits.
 */
#include "data/TimeText.h"

#include <array>
#include <ctime>
#include <string>

#include "base/Format.h"
#include "data/TextLookup.h"

static std::tm localTime() {
    const std::time_t now = std::time(nullptr);
    std::tm parts{};
    localtime_r(&now, &parts);
    return parts;
}

const char* getTimeString() {
    static std::string text;
    const std::tm now = localTime();
    // tm_mon counts from 0, so January needs the 1. The dictionary text must take five integers in
    // this order.
    text = formatText(LL("xitongshijian"), now.tm_mon + 1, now.tm_mday, now.tm_hour, now.tm_min);
    return text.c_str();
}

const char* GetNewTimeString() {
    static std::array<char, 32> text;
    const std::tm now = localTime();
    std::strftime(text.data(), text.size(), "%Y%m%d%H%M%S", &now);
    return text.data();
}
