// Lists of commands written by hand, and what shows while they run.
#pragma once
#include <gmock/gmock.h>

#include "engine/draw/Label.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"
#include "script/SceneBytes.h"
#include "script/ScriptHandler.h"

struct Line {
    int code;
    Bytes parameters{};
};

/// Makes the lines the only section, at its start.
inline void loadLines(ScriptHandler& scripts, const std::vector<Line>& lines) {
    const auto list = std::make_shared<ScriptList>();
    for (const auto& [code, parameters] : lines) list->push_back(commandOf(code, parameters));
    list->push_back(commandOf(ScriptCode::BlockClose));
    scripts.sections = {list};
    scripts.SetScriptList(0);
}

inline Line textLine(int code, std::string_view text) {
    return {code, Bytes().text(text)};
}
inline Line setsFlag(int flag) {
    return {11, Bytes().wides({flag}).shorts({1})};
}
inline Line walksTo(int hero, int column, int row, int facing) {
    return {50, Bytes().shorts({0, hero}).wides({0, column, row}).shorts({facing})};
}
/// Holds a list for longer than any test.
inline Line rests() {
    return {9, Bytes().wides({5000})};
}

/// The first label that shows with this text; null when there is none.
inline engine::Label* shownLabel(std::string_view text, engine::Node* below = nullptr) {
    if (!below) below = engine::Director::instance().scene();
    if (!below->isVisible()) return nullptr;
    if (auto* const label = dynamic_cast<engine::Label*>(below); label && label->text() == text) return label;
    for (const auto& child : below->children())
        if (engine::Label* const found = shownLabel(text, child)) return found;
    return nullptr;
}
