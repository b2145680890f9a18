// Scene files: 10 unread bytes, the offsets of the sections, and in each section its events.
#include <algorithm>

#include "app/StatConfig.h"
#include "app/canvas/Chess.h"
#include "base/ChessFile.h"
#include "engine/services/Log.h"
#include "model/state/History.h"
#include "script/CommandTable.h"
#include "script/ScriptHandler.h"
#include "script/ScriptValues.h"
#include "script/commands/ValueCommands.h"
#include "script/dispatch/ScriptDispatchOwn.h"
#include "ui/DoneAbove.h"

namespace {

constexpr int kSectionTable = 10;
constexpr std::string_view kSceneEnding = ".eex_new";

// Decodes a whole file in one pass: sections follows the table, section reads its events, and
// event turns bytes into commands through readCommand. The running number, the command count and
// the last offset go on across all sections, so a decoder serves for one call of sections. It only
// views the bytes, which must outlive it.
class SceneDecoder {
public:
    using Lists = std::vector<std::shared_ptr<ScriptList>>;

    explicit SceneDecoder(std::string_view file) : file_(file) {}

    /// None when anything passes the end of the file, or sections overlap so that it holds more than it can.
    Lists sections() {
        ParamReader table(file_);
        // The table has no count of its own. It ends where the first section begins, so a first
        // offset of 22 means (22 - 10) / 4 = 3 sections. An offset below 14 gives none.
        const int64_t first = ParamReader(file_).skip(kSectionTable).int32();
        table.skip(kSectionTable);
        Lists read;
        for (int64_t left = (first - kSectionTable) / 4; left > 0; --left) {
            at_ = table.position();
            // A negative offset turns into at least 2^31, which skip answers with an overrun in
            // any smaller file.
            const auto offset = static_cast<uint32_t>(table.int32());
            ParamReader in(file_);
            in.skip(offset);
            read.push_back(section(in));
            if (table.overrun() || in.overrun() || isTooMuch()) return {};
        }
        return read;
    }
    /// Of the command or table entry that was read last.
    size_t offset() const { return at_; }

private:
    std::shared_ptr<ScriptList> section(ParamReader& in) {
        auto commands = std::make_shared<ScriptList>();
        // Jumps name these numbers, so sections, events and swallowed closes must count as well.
        // Starting from -1, the first section is 0, its first event 1 and that event's first
        // command 2.
        ++number_;
        for (int events = in.int16(); events > 0 && !in.overrun() && !isTooMuch(); --events)
            event(in, *commands);
        return commands;
    }

    // An event is a block without an opening command, hence the depth of 1 at the start. The close
    // that ends it is stored like any other command, because ScriptHandler::skipBlock stops there
    // after a failed test; without it the skip would run on into the next event.
    void event(ParamReader& in, ScriptList& commands) {
        in.skip(2);
        ++number_;
        bool afterOpen = false;      // two bytes follow the first command of a block
        bool swallowsClose = false;  // and the close that ends an extension header is none
        for (int depth = 1; depth > 0 && !in.overrun() && !isTooMuch();) {
            at_ = in.position();
            const int16_t code = in.int16();
            ++number_;
            const bool opens = code == ScriptCode::BlockOpen, closes = code == ScriptCode::BlockClose;
            // This close takes a number and two more bytes, but it neither enters the list nor
            // changes the depth.
            if (closes && std::exchange(swallowsClose, false)) {
                in.skip(2);
                continue;
            }
            depth += opens - closes;
            // A block that opens first has a close of its own, which must count.
            if (opens) swallowsClose = false;
            if (code == ScriptCode::ChildInfo && !afterOpen) swallowsClose = true;
            ++commands_;
            commands.push_back(readCommand(code, in));
            commands.back()->subScript = number_;
            // After several opens in a row the two bytes come once, behind the first command that
            // isn't an open.
            if (afterOpen && !opens) in.skip(2);
            afterOpen = opens;
        }
    }

    /// The shortest command has two bytes.
    bool isTooMuch() const { return commands_ > file_.size() / 2; }

    std::string_view file_;
    int number_ = -1;
    size_t commands_ = 0;
    size_t at_ = 0;
};

/// Follows the values that shift the slots as the battle will set them. None when two share a slot.
std::vector<std::unique_ptr<ScriptDispatchOwn>> ownPlacesOf(const SceneDecoder::Lists& sections) {
    constexpr int kLastPage = 2;
    // Starts from the values the game holds now, then takes over assignments in file order,
    // whether or not tests guard them.
    int page = history->scriptVars[ScriptValues::OwnPage],
        paged = history->scriptVars[ScriptValues::LargeForce];
    std::vector<std::unique_ptr<ScriptDispatchOwn>> places;
    for (const auto& section : sections)
        for (const std::unique_ptr<Script>& command : *section) {
            if (const auto* operation = dynamic_cast<const ScriptValueOperation*>(command.get())) {
                if (operation->assigns(ScriptValues::OwnPage)) page = operation->getNum2();
                if (operation->assigns(ScriptValues::LargeForce)) paged = operation->getNum2();
            } else if (const auto* found = dynamic_cast<const ScriptDispatchOwn*>(command.get())) {
                // A copy, since the slot may be changed and the place outlives the decoded
                // sections.
                auto place = std::make_unique<ScriptDispatchOwn>(*found);
                // Page 5 is treated as 2; page 0 or a switch other than 1 leaves the slot as the
                // file gives it.
                if (page > 0 && paged == 1) place->turnToPage(std::min(page, kLastPage));
                if (std::ranges::count(places, place->ownSlot, &ScriptDispatchOwn::ownSlot) > 0) return {};
                places.push_back(std::move(place));
            }
        }
    return places;
}

// Acts only while curSceneNo is -1 and stops at the first section that has the command. Without
// such a section it stays -1.
void markBattleSection(const SceneDecoder::Lists& sections) {
    for (size_t i = 0; i < sections.size() && history->curSceneNo == -1; ++i)
        if (std::ranges::count(*sections[i], ScriptCode::TestStartBattle, &Script::code) > 0)
            history->curSceneNo = static_cast<int>(i);
}

/// A name can come from the server.
bool staysInScenes(std::string_view name) {
    // The length of 3 is needed to make the zero part of the set. A zero in a name would cut the
    // path short at c_str().
    return name.find("..") == name.npos && name.find_first_of(std::string_view("/\\\0", 3)) == name.npos;
}

}  // namespace

bool ScriptHandler::DecodeScenes(std::string_view file, bool full) {
    SceneDecoder decoder(file);
    SceneDecoder::Lists read = decoder.sections();
    const bool sound = !read.empty();
    if (!sound && !file.empty()) engine::log("scene is damaged at byte %zu", decoder.offset());
    if (full) {
        // Must come before the move, which leaves nothing to search.
        markBattleSection(read);
        sections = std::move(read);
    } else {
        dispatchList = ownPlacesOf(read);
    }
    return sound;
}

bool ScriptHandler::loadFile(std::string_view name, bool full) {
    const std::string path = "Scenes/" + std::string(name).append(kSceneEnding);
    // A refused name is decoded as an empty file, so the earlier sections or places are cleared
    // and the answer is false.
    if (DecodeScenes(staysInScenes(name) ? ChessFile::read(path.c_str(), 0, 0) : "", full)) return true;
    engine::log("can't load %s", path.c_str());
    return false;
}

bool ScriptHandler::LoadRFile(int number) {
    // 7 gives R_07 and 12 gives R_12.
    return LoadRFileName((number <= 9 ? "R_0" : "R_") + std::to_string(number));
}

bool ScriptHandler::LoadRFileName(std::string_view name) {
    const bool loaded = loadFile(name, true);
    // Also needed after a failure: with no sections it sets the current list to null, so the
    // earlier story can't run on.
    SetScriptList(0);
    return loaded;
}

bool ScriptHandler::LoadSFileName(std::string_view name) {
    Chess::getInstance()->getStatConfig()->onBeginMission(std::string(name).append(kSceneEnding).c_str());
    return loadFile(name, true);
}

bool ScriptHandler::GetDispatchInfo(std::string_view name) {
    // The result is not enough, since a sound file may have no places or two that share a slot.
    loadFile(name, false);
    return !dispatchList.empty();
}

// Uses a handler of its own, so that the sections and places of a running one stay as they are.
std::vector<DPoint> ownCellsOfScene(const std::string& scene) {
    ScriptHandler reader;
    reader.GetDispatchInfo(scene);
    std::vector<DPoint> cells;
    for (const auto& place : reader.dispatchList) cells.push_back({place->cellX, place->cellY});
    return cells;
}
