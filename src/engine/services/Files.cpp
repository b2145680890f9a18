/*
 * Resolves names against the search directories in order, then the packaged root, and reads,
 * writes and manages files. One mutex guards the directories, the remembered hits and the decoder;
 * it isn't held while contents are read or decoded. Changing where to search, removing and
 * renaming clear the remembered hits, as these could name the wrong file.
 */
#include "engine/services/Files.h"

#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>

#include "engine/services/Log.h"

namespace engine {

namespace fs = std::filesystem;

Files& files() {
    static Files service;
    return service;
}

/// Absolute and with a slash at the end, so that a name can follow.
static std::string folder(const std::string& directory) {
    std::error_code error;
    // An empty name stays empty instead of becoming "/". In the working directory "/game", "data"
    // becomes "/game/data/".
    std::string path = directory.empty() ? directory : fs::absolute(directory, error).string();
    if (!path.empty() && path.back() != '/') path += '/';
    return path;
}

void Files::setPackagedRoot(const std::string& directory) {
    const std::lock_guard lock(mutex_);
    packagedRoot_ = folder(directory);
    found_.clear();
}

std::string Files::packagedRoot() const {
    const std::lock_guard lock(mutex_);
    return packagedRoot_;
}

void Files::setWritableDirectory(const std::string& directory) {
    // A failure is only logged; the directory is set all the same.
    if (!createDirectory(directory)) log("writable directory %s cannot be created", directory.c_str());
    const std::lock_guard lock(mutex_);
    writableDirectory_ = folder(directory);
}

std::string Files::writableDirectory() const {
    const std::lock_guard lock(mutex_);
    return writableDirectory_;
}

void Files::addSearchPath(const std::string& directory) {
    const std::lock_guard lock(mutex_);
    // In front, so the directory added last wins.
    searchPaths_.insert(searchPaths_.begin(), folder(directory));
    found_.clear();
}

void Files::setSearchPaths(std::vector<std::string> directories) {
    for (std::string& directory : directories) directory = folder(directory);
    const std::lock_guard lock(mutex_);
    searchPaths_ = std::move(directories);
    found_.clear();
}

std::vector<std::string> Files::searchPaths() const {
    const std::lock_guard lock(mutex_);
    return searchPaths_;
}

void Files::purgeCache() {
    const std::lock_guard lock(mutex_);
    found_.clear();
}

static bool isThere(const std::string& path) {
    return access(path.c_str(), F_OK) == 0;
}

std::string Files::fullPath(const std::string& path) const {
    if (path.empty()) return {};
    if (path.front() == '/') return isThere(path) ? path : std::string();
    const std::lock_guard lock(mutex_);
    if (const auto known = found_.find(path); known != found_.end()) return known->second;
    const auto look = [&](const std::string& directory) { return isThere(directory + path); };
    const auto hit = std::find_if(searchPaths_.begin(), searchPaths_.end(), look);
    // A miss isn't remembered, so a file created later is found without a purge. A remembered hit,
    // however, hides a file that later appears in an earlier directory until the cache is purged.
    if (hit == searchPaths_.end() && !look(packagedRoot_)) return {};
    return found_[path] = (hit == searchPaths_.end() ? packagedRoot_ : *hit) + path;
}

bool Files::exists(const std::string& path) const {
    return !fullPath(path).empty();
}

bool Files::isDirectory(const std::string& path) const {
    std::error_code error;
    return fs::is_directory(fullPath(path), error);
}

static std::string readWhole(const std::string& path) {
    std::string bytes;
    const int file = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (file < 0) return bytes;
    struct stat info {};
    // Directories can be opened for reading too, so only regular files go on.
    if (fstat(file, &info) == 0 && S_ISREG(info.st_mode)) {
        bytes.resize(static_cast<size_t>(info.st_size));
        size_t size = 0;
        ssize_t got = 0;
        // One call may return less than asked for. If a file of 100 bytes ends early after 60,
        // those 60 are kept; if an error follows them, the result is empty.
        while (size < bytes.size() && (got = ::read(file, bytes.data() + size, bytes.size() - size)) > 0)
            size += static_cast<size_t>(got);
        bytes.resize(got < 0 ? 0 : size);
    }
    close(file);
    return bytes;
}

std::string Files::read(const std::string& path) const {
    std::string bytes = readWhole(fullPath(path));
    // Missing and empty files don't reach the decoder.
    if (bytes.empty()) return bytes;
    Decoder decoder;
    {
        const std::lock_guard lock(mutex_);
        // Copied so that it runs without the lock: other threads needn't wait for it, and it may
        // use this service itself.
        decoder = decoder_;
    }
    return decoder ? decoder(std::move(bytes)) : bytes;
}

void Files::setDecoder(Decoder decoder) {
    const std::lock_guard lock(mutex_);
    decoder_ = std::move(decoder);
}

static bool writeAll(int file, std::string_view bytes) {
    while (!bytes.empty()) {
        // The system may take only part of the bytes, so the rest is offered again.
        const ssize_t written = ::write(file, bytes.data(), bytes.size());
        if (written <= 0) return false;
        bytes.remove_prefix(static_cast<size_t>(written));
    }
    // The contents must be on the disk before the rename, or a crash could leave the final name on
    // an incomplete file.
    return fsync(file) == 0;
}

bool Files::write(const std::string& path, std::string_view bytes) {
    // In the same directory as the target, because a rename replaces a file in one step only
    // within one file system.
    const std::string fresh = path + ".new";
    const int file = open(fresh.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    if (file < 0) return false;
    const bool written = writeAll(file, bytes);
    // On a line of its own, so that the file is closed even when writing failed.
    const bool closed = close(file) == 0;
    if (written && closed && ::rename(fresh.c_str(), path.c_str()) == 0) return true;
    unlink(fresh.c_str());
    return false;
}

bool Files::createDirectory(const std::string& path) {
    std::error_code error;
    fs::create_directories(path, error);
    // Judged by what is there afterwards, because `create_directories` also returns false for a
    // directory that existed before.
    return fs::is_directory(path, error);
}

bool Files::remove(const std::string& path) {
    std::error_code error;
    fs::remove_all(path, error);
    // Even after a failure, since part of a directory may be gone already.
    purgeCache();
    return !error;
}

bool Files::rename(const std::string& from, const std::string& to) {
    const bool moved = ::rename(from.c_str(), to.c_str()) == 0;
    purgeCache();
    return moved;
}

}  // namespace engine
