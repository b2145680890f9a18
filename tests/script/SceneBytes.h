// Commands and scene files written by hand, apart from the sample's assembler.
#pragma once
#include <string>
#include <vector>

#include "script/CommandTable.h"

/// Bytes, with a kind word before each parameter.
struct Bytes {
    std::string data;

    Bytes& word(int value) { return raw(value, 2); }
    Bytes& raw(int value, int width) {
        for (int i = 0; i < width; ++i) data += static_cast<char>(value >> (8 * i));
        return *this;
    }
    Bytes& shorts(std::initializer_list<int> values) {
        for (const int value : values) word(0x7777).word(value);
        return *this;
    }
    Bytes& wides(std::initializer_list<int> values) {
        for (const int value : values) word(0x7777).raw(value, 4);
        return *this;
    }
    Bytes& text(std::string_view characters) {
        word(0x7777).data.append(characters) += '\0';
        return *this;
    }
    Bytes& append(const Bytes& more) {
        data += more.data;
        return *this;
    }
};

/// The command of a code, which must take exactly these bytes.
inline std::unique_ptr<Script> commandOf(int code, const Bytes& parameters = {}) {
    ParamReader in(parameters.data);
    std::unique_ptr<Script> command = readCommand(static_cast<int16_t>(code), in);
    EXPECT_FALSE(in.overrun()) << "code " << code;
    EXPECT_EQ(in.position(), parameters.data.size()) << "code " << code;
    return command;
}

/// Each section is a list of events; an event's bytes end with its close.
inline std::string sceneOf(const std::vector<std::vector<Bytes>>& sections) {
    Bytes table{std::string(10, '?')}, body;
    for (const std::vector<Bytes>& events : sections) {
        table.raw(static_cast<int>(10 + 4 * sections.size() + body.data.size()), 4);
        body.word(static_cast<int>(events.size()));
        for (const Bytes& event : events) body.word(0x7777).append(event);
    }
    return table.data + body.data;
}
