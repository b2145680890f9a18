/*
 * Turns what a shot shows into rows of text, and either writes them to the script's list file or
 * compares them with those kept there. `compare` leads through it all: `rowsIn` reads the sight,
 * then the rows go into `lists_` and out through `write`, or `difference` tells `report_` what
 * changed. `read` has to understand what `write` puts out, and `thingsIn` what `rowText` does, so
 * such a pair changes together. An empty `file_` turns the comparing and writing off.
 */
#include "host/play/ShownLists.h"

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <sstream>

#include "engine/input/Event.h"
#include "engine/scene/Director.h"
#include "host/play/Aligned.h"
#include "host/play/Sight.h"
#include "net/screens/NetPromptLayer.h"

namespace host {
namespace {

constexpr std::string_view kTitle = "# ";
constexpr std::string_view kTimes = " x";
constexpr char kBetween = '\t';
using Lines = std::vector<std::string>;

struct Item {
    std::string name;
    engine::Vec2 point;
};

/// Three equal ones in a row are "star.png x3".
std::string rowText(std::span<const Item> row) {
    std::string text;
    for (auto first = row.begin(); first != row.end();) {
        const auto last =
            std::find_if(first, row.end(), [&](const Item& item) { return item.name != first->name; });
        if (!text.empty()) text += kBetween;
        text += first->name;
        if (last - first > 1) text += std::string(kTimes) + std::to_string(last - first);
        first = last;
    }
    // A label may hold line breaks, but a row has to stay one line, or `read` would make two of it
    // and the comparison would fail.
    std::ranges::replace(text, '\n', ' ');
    return text;
}

/// Then what lies behind it waits, and is the matter of other pictures.
bool takesAllTouches(std::span<const Sight::Thing> screen) {
    engine::Director& director = engine::Director::instance();
    return std::ranges::any_of(screen, [&](const Sight::Thing& thing) {
        return thing.node == thing.screen && thing.box.size() == director.designSize() &&
               director.events().hasTouchListener(thing.node);
    });
}

/// As a person reads them, screen by screen, with an empty line between. The news run over any of them.
Lines rowsIn(const Sight& sight) {
    Lines rows;
    for (const std::span<const Sight::Thing> screen : sight.screens()) {
        if (dynamic_cast<const NetPromptLayer*>(screen[0].screen)) continue;
        std::vector<Item> items;
        for (const Sight::Thing& thing : screen)
            if (const std::string name = thing.name(); !name.empty())
                if (const auto point = sight.pointOf(thing)) items.push_back({name, *point});
        if (!items.empty() && !rows.empty()) rows.emplace_back();
        for (const std::span<Item> row :
             aligned(std::span(items), [](const Item& item) { return item.point.y; })) {
            // What lies on one another has no order that a person could see.
            for (const std::span<Item> pile : aligned(row, [](const Item& item) { return item.point.x; }))
                std::ranges::sort(pile, {}, &Item::name);
            rows.push_back(rowText(row));
        }
        // Asked only after the rows are added, so the screen that takes the touches is still
        // listed itself.
        if (takesAllTouches(screen)) break;
    }
    return rows;
}

// Undoes `rowText`: "star.png x3" adds 3 to star.png, in whichever row it stands. A part that ends
// with a quote has no count behind it, so an x3 inside the quotes belongs to the text, which
// counts once.
std::map<std::string, int> thingsIn(const Lines& rows) {
    std::map<std::string, int> things;
    for (const std::string& row : rows) {
        std::istringstream words(row);
        for (std::string thing; std::getline(words, thing, kBetween);) {
            const size_t times = thing.rfind(kTimes);
            const bool isOne = times == thing.npos || thing.ends_with('"');
            things[thing.substr(0, isOne ? thing.npos : times)] +=
                isOne ? 1 : std::atoi(thing.c_str() + times + kTimes.size());
        }
    }
    return things;
}

// `others` is a copy because looking up a missing thing adds it with 0. Three against one gives
// "star.png x2"; without a surplus the title is left out too.
std::string surplus(const std::map<std::string, int>& things, std::map<std::string, int> others,
                    const char* title) {
    std::string text;
    for (const auto& [thing, count] : things)
        if (const int more = count - others[thing]; more > 0)
            text += "  " + thing + (more > 1 ? std::string(kTimes) + std::to_string(more) : "");
    return text.empty() ? "" : title + text;
}

std::string joined(const Lines& lines, const char* before) {
    std::string text;
    for (const std::string& line : lines) text += before + line;
    return text;
}

/// What one has and the other lacks; or, when both have the same, where their order differs.
std::string difference(const Lines& kept, const Lines& shown) {
    const auto before = thingsIn(kept), now = thingsIn(shown);
    const std::string text = surplus(before, now, "\n  missing:") + surplus(now, before, "\n  new:");
    if (!text.empty()) return text;
    // The equal rows at the start are cut off first, then those at the end, but no further back
    // than the first difference. A B C D against A C B D leaves B C and C B.
    const auto [first, firstNow] = std::ranges::mismatch(kept, shown);
    const auto [last, lastNow] = std::mismatch(kept.rbegin(), std::make_reverse_iterator(first),
                                               shown.rbegin(), std::make_reverse_iterator(firstNow));
    return "\n  other order; before:" + joined({first, last.base()}, "\n    ") +
           "\n  now:" + joined({firstNow, lastNow.base()}, "\n    ");
}

}  // namespace

// play/shop.play has its lists in play/shown/shop.txt. When they are written anew, the old ones
// aren't read, so shots that the script no longer takes drop out of the file.
ShownLists::ShownLists(const std::string& script, bool writes, bool continues) : writes_(writes) {
    const std::filesystem::path path(script), folder = path.parent_path() / "shown";
    if (!std::filesystem::is_directory(folder)) return;
    file_ = std::filesystem::absolute(folder / path.stem()).string() + ".txt";
    if (!writes || continues) read();
}

// Lines before the first title are dropped. A file that can't be opened leaves no lists, and
// `compare` then reports each shot as having none.
void ShownLists::read() {
    std::ifstream file(file_);
    for (std::string line; std::getline(file, line);)
        if (line.starts_with(kTitle))
            lists_.push_back({line.substr(kTitle.size()), {}});
        else if (!lists_.empty())
            lists_.back().second.push_back(line);
}

void ShownLists::write() const {
    std::ofstream file(file_);
    // Each row brings the line break in front of it. An empty row becomes an empty line, which
    // `read` takes back as the gap between two screens.
    for (const auto& [shot, rows] : lists_) file << kTitle << shot << joined(rows, "\n") << '\n';
}

void ShownLists::compare(const std::string& shot, const std::string& place, const Sight& sight) {
    if (file_.empty()) return;
    Lines rows = rowsIn(sight);
    const auto kept = std::ranges::find(lists_, shot, &std::pair<std::string, Lines>::first);
    if (writes_) {
        if (kept == lists_.end())
            lists_.emplace_back(shot, std::move(rows));
        else
            kept->second = std::move(rows);
        // The whole file is written after each shot, so a script that breaks off later still
        // leaves its lists up to there.
        return write();
    }
    if (kept == lists_.end())
        report_ += place + ": " + shot + " has no list in " + file_ + "; --relist writes it\n";
    else if (kept->second != rows)
        report_ += place + ": " + shot + " shows something else:" + difference(kept->second, rows) + '\n';
}

}  // namespace host
