/*
 * Keeps an append-only record of what was done to the world, one JSON array a line, from which the
 * world can be made again. Opening it locks the file, reads the entries and cuts off an unfinished
 * last line; then the tables are compared with those last noted and changes are added. During play
 * a Writing object fixes time and chance before a request and queues its line afterwards. Lines
 * that can't be written wait in memory, and callers ask catchUp whether any are left.
 */
#include "standin/Journal.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cstring>
#include <exception>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <random>
#include <regex>
#include <sstream>
#include <utility>

#include "base/JsonRead.h"

namespace {

// entryOf reads these elements by position, so their order must stay as it is. The line break
// marks the entry as complete.
std::string lineOf(const Journal::Entry& entry) {
    Json::Value line(Json::arrayValue);
    line.append(Json::Int64(entry.time));
    line.append(entry.seed);
    line.append(entry.name);
    line.append(entry.markCode);
    line.append(entry.fields);
    line.append(entry.isRefused);
    line.append(static_cast<int>(entry.rules));
    return oneLineJson(line) + '\n';
}

Journal::Entry entryOf(const std::string& line) try {
    Json::Value value;
    if (!readJson(line, value) || !value.isArray()) throw Journal::Outdated("no entry: " + line);
    // Elements missing at the end read as null, which gives 0, false or an empty text. A value of
    // a wrong type throws and is turned into Outdated below.
    return {value[2].asString(), value[3].asInt(),       value[4], value[0].asInt64(), value[1].asUInt(),
            value[5].asBool(),   Rules{value[6].asInt()}};
} catch (const Json::Exception& mistake) {
    throw Journal::Outdated(mistake.what());
}

/// By which a journal is done again that began before tables stood in it. What its players use and sell bears
/// numbers in the order in which they got it, so they must get what was there to be had, and no more.
Tables::Texts formerTables(Tables::Texts today, Rules lastPlayed) {
    // Each pattern takes an entry out along with the bar before it: "7,1|2502,30|8,2" becomes
    // "7,1|8,2". An entry at the very start of a list has no bar and stays.
    std::vector<std::pair<const char*, const char*>> later{{"net_daily_war", R"(\|2502,\d+)"},
                                                           {"net_bbwy_war", R"(\|2501,\d+)"},
                                                           {"net_bbwy_war", R"("number_battle":\d+,)"},
                                                           {"net_glc_war", R"(\|2508,\d+)"},
                                                           {"net_xmt_war", R"(\|2509,\d+)"},
                                                           {"net_tower", R"(\|11839,\d+)"},
                                                           {"net_stalker_reward", R"(\|2503,\d+)"}};
    if (lastPlayed == Rules::Timeless) later.emplace_back("net_daily_war", R"(\|2503,\d+)");
    for (const auto& [table, pattern] : later)
        today[table] = std::regex_replace(today[table], std::regex(pattern), "");
    return today;
}

}  // namespace

Journal::Journal(const std::string& path) {
    const auto failed = [&path](const char* what) {
        return std::runtime_error(std::string(what) + ' ' + path + ": " + std::strerror(errno));
    };
    // Only for its owner, since it tells all that the players did.
    file_ = open(path.c_str(), O_RDWR | O_CREAT | O_APPEND | O_CLOEXEC, S_IRUSR | S_IWUSR);
    if (file_ < 0) throw failed("can't open");
    try {
        // Doesn't wait: if another process holds the lock, this fails at once with EWOULDBLOCK.
        // Closing the file gives the lock back.
        if (flock(file_, LOCK_EX | LOCK_NB) != 0) {
            if (errno == EWOULDBLOCK) throw std::runtime_error("another game is running with " + path);
            throw failed("can't lock");
        }
        std::ostringstream text;
        text << std::ifstream(path, std::ios::binary).rdbuf();
        const std::string all = std::move(text).str();
        // Of a last line that a kill cut short nothing was answered.
        const size_t whole = all.rfind('\n') + 1;
        // For "A\nB" two characters are kept. Without any line break rfind gives npos, which plus
        // 1 wraps to 0, and the file is emptied. New lines then don't get glued to a torn one.
        if (ftruncate(file_, static_cast<off_t>(whole)) != 0) throw failed("can't mend");
        std::istringstream lines(all.substr(0, whole));
        for (std::string line; std::getline(lines, line);) past_.push_back(entryOf(line));
        // A new journal gets a first line that holds only the time it began.
        if (past_.empty()) {
            past_.push_back({.name = "begin", .time = Clock().now()});
            write(past_.front());
        }
        beginning_ = past_.front().time;
        // That line is no deed, so `past_` keeps only what is to be done again.
        past_.erase(past_.begin());
    } catch (...) {
        // The destructor doesn't run when the constructor throws, so the descriptor is closed
        // here.
        close(file_);
        throw;
    }
}

Journal::~Journal() {
    close(file_);
}

std::string Journal::putAside(const std::string& path) {
    std::string aside;
    // Takes the first free number: ".old1", and if that exists, ".old2". The empty name only lets
    // the loop begin.
    for (int number = 1; aside.empty() || std::filesystem::exists(aside); ++number)
        aside = path + ".old" + std::to_string(number);
    std::filesystem::rename(path, aside);
    return aside;
}

Tables::Texts Journal::tablesOf(const Entry& entry) {
    Tables::Texts texts;
    constexpr const char* kFormerName = "tables";
    // Entries with tables share their name with lines of the control channel; they are told apart
    // by their fields, an object here and a text there.
    if ((entry.name != kControl && entry.name != kFormerName) || !entry.fields.isObject()) return texts;
    for (const std::string& name : entry.fields.getMemberNames()) texts[name] = entry.fields[name].asString();
    return texts;
}

// Returns the tables the replay starts with: of each the text that was noted first. Where the last
// noted text differs from today's, an entry is added at the end, so old entries are done with old
// tables and new play goes by today's.
Tables::Texts Journal::noteTables(const Tables::Texts& today) {
    constexpr const char* kServers = "fenfu";  // with their keys; nobody's possessions depend on them
    Tables::Texts first, last;
    const auto remember = [&](const Tables::Texts& texts) {
        // Also what is new among them, since only newer rules ask for it.
        first.insert(texts.begin(), texts.end());
        for (const auto& [name, text] : texts) last[name] = text;
    };
    const auto note = [&](const Tables::Texts& texts) {
        Json::Value changed;
        for (const auto& [name, text] : texts)
            if (name != kServers && last[name] != text) changed[name] = text;
        // A table that is gone is noted as an empty text, and the check for emptiness keeps it
        // from being noted again at each start.
        for (const auto& [name, text] : last)
            if (!text.empty() && !texts.contains(name)) changed[name] = "";
        if (changed.isNull()) return;
        past_.push_back(
            {.name = kControl, .fields = std::move(changed), .time = Clock().now(), .isRefused = true});
        write(past_.back());
        remember(tablesOf(past_.back()));
    };
    for (const Entry& entry : past_) remember(tablesOf(entry));
    // Played entries but no tables: the former ones are noted first and so become the start of the
    // replay. The next call then adds what differs today.
    if (last.empty() && !past_.empty()) note(formerTables(today, past_.back().rules));
    note(today);
    first.insert(today.begin(), today.end());  // the servers
    return first;
}

void Journal::write(const Entry& entry) {
    unwritten_ += lineOf(entry);
    catchUp();
}

bool Journal::catchUp() {
    while (!unwritten_.empty()) {
        // May take only part of the text. The rest stays queued, and the next call goes on in the
        // middle of the line.
        const ssize_t count = ::write(file_, unwritten_.data(), unwritten_.size());
        if (count < 0) {
            // The message comes once for each spell of failure; a full success resets the flag.
            if (!std::exchange(isFull_, true))
                std::cerr << "can't write the journal: " << std::strerror(errno)
                          << "\nThe game can go on once that is mended.\n";
            return false;
        }
        // Of a part no errno tells why; the next try does.
        unwritten_.erase(0, static_cast<size_t>(count));
    }
    isFull_ = false;
    return true;
}

Journal::Writing::Writing(Journal* journal, World& world, Entry entry)
    : journal_(journal), world_(world), entry_(std::move(entry)), exceptions_(std::uncaught_exceptions()) {
    // Without a journal neither clock nor chance is touched.
    if (!journal_) return;
    entry_.time = world_.clock.now();
    entry_.seed = std::random_device()();
    // The clock stands still until the destructor, so all that the request reads of the time is
    // the one moment noted. The chance starts from the noted seed for the same reason.
    world_.clock.hold(entry_.time);
    world_.chance = Chance(entry_.seed);
}

Journal::Writing::~Writing() {
    if (!journal_) return;
    world_.clock.release();
    // More exceptions in flight than at construction mean that this scope is being left by a
    // throw, which counts as a refusal. Comparing with the earlier count keeps this right even
    // inside another unwinding.
    entry_.isRefused = std::uncaught_exceptions() > exceptions_;
    journal_->write(entry_);
}
