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
#include <sstream>
#include <utility>

#include "base/JsonRead.h"

namespace {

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
    return {value[2].asString(), value[3].asInt(),       value[4], value[0].asInt64(), value[1].asUInt(),
            value[5].asBool(),   Rules{value[6].asInt()}};
} catch (const Json::Exception& mistake) {
    throw Journal::Outdated(mistake.what());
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
        if (flock(file_, LOCK_EX | LOCK_NB) != 0) {
            if (errno == EWOULDBLOCK) throw std::runtime_error("another game is running with " + path);
            throw failed("can't lock");
        }
        std::ostringstream text;
        text << std::ifstream(path, std::ios::binary).rdbuf();
        const std::string all = std::move(text).str();
        // Of a last line that a kill cut short nothing was answered.
        const size_t whole = all.rfind('\n') + 1;
        if (ftruncate(file_, static_cast<off_t>(whole)) != 0) throw failed("can't mend");
        std::istringstream lines(all.substr(0, whole));
        for (std::string line; std::getline(lines, line);) past_.push_back(entryOf(line));
        if (past_.empty()) {
            past_.push_back({.name = "begin", .time = Clock().now()});
            write(past_.front());
        }
        beginning_ = past_.front().time;
        past_.erase(past_.begin());
    } catch (...) {
        close(file_);
        throw;
    }
}

Journal::~Journal() {
    if (file_ >= 0) close(file_);
}

std::string Journal::putAside(const std::string& path) {
    std::string aside;
    for (int number = 1; aside.empty() || std::filesystem::exists(aside); ++number)
        aside = path + ".old" + std::to_string(number);
    std::filesystem::rename(path, aside);
    return aside;
}

void Journal::write(const Entry& entry) {
    if (file_ < 0) return;
    const std::string line = lineOf(entry);
    const off_t end = lseek(file_, 0, SEEK_END);
    if (::write(file_, line.data(), line.size()) == static_cast<ssize_t>(line.size())) return;
    // With a gap nothing after it could be done again.
    std::cerr << "can't write the journal: " << std::strerror(errno)
              << "\nWhat is played from now on will be lost.\n";
    if (ftruncate(file_, end) != 0) std::cerr << "nor mend it\n";
    close(std::exchange(file_, -1));
}

Journal::Writing::Writing(Journal* journal, World& world, Entry entry)
    : journal_(journal), world_(world), entry_(std::move(entry)), exceptions_(std::uncaught_exceptions()) {
    if (!journal_) return;
    entry_.time = world_.clock.now();
    entry_.seed = std::random_device()();
    world_.clock.hold(entry_.time);
    world_.chance = Chance(entry_.seed);
}

Journal::Writing::~Writing() {
    if (!journal_) return;
    world_.clock.release();
    entry_.isRefused = std::uncaught_exceptions() > exceptions_;
    journal_->write(entry_);
}
