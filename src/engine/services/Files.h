// Files of the game: packaged data found by search paths, and the player's own under the writable directory.
#pragma once
#include <functional>
#include <mutex>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace engine {

/// Bytes are std::string everywhere. Paths that begin with "/" are used as they are, others are looked up in
/// the search paths. Callable from any thread once the directories are set.
class Files {
public:
    /// Turns the stored bytes of a file into its plain ones; empty when they are damaged.
    using Decoder = std::function<std::string(std::string stored)>;

    /// Set by the host program before the start. The packaged data is the last place searched.
    void setPackagedRoot(const std::string& directory);
    /// Ends in "/".
    std::string packagedRoot() const;
    /// Set by the host program before the start; created when it is missing.
    void setWritableDirectory(const std::string& directory);
    /// Ends in "/".
    std::string writableDirectory() const;

    /// Adds a directory in front of all others.
    void addSearchPath(const std::string& directory);
    /// Replaces the directories searched before the packaged data.
    void setSearchPaths(std::vector<std::string> directories);
    std::vector<std::string> searchPaths() const;
    /// The first hit, remembered until the cache is purged; empty when nothing is found.
    std::string fullPath(const std::string& path) const;
    void purgeCache();

    /// True for files and directories.
    bool exists(const std::string& path) const;
    bool isDirectory(const std::string& path) const;

    /// The whole plain content. Every loader reads through this. Empty when the file is missing or damaged.
    std::string read(const std::string& path) const;
    /// The one place where the cipher of the data files is hooked in.
    void setDecoder(Decoder decoder);

    /// Replaces the whole file or, when anything fails, returns false and leaves the old one.
    bool write(const std::string& path, std::string_view bytes);
    /// With all its parents; true when it exists afterwards.
    bool createDirectory(const std::string& path);
    /// A file, or a directory with all its content; true when nothing is left of it.
    bool remove(const std::string& path);
    bool rename(const std::string& from, const std::string& to);

private:
    mutable std::mutex mutex_;
    std::string packagedRoot_, writableDirectory_;
    std::vector<std::string> searchPaths_;
    mutable std::unordered_map<std::string, std::string> found_;
    Decoder decoder_;
};

/// The one file service of the program.
Files& files();

}  // namespace engine
