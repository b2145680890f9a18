/*
 * Unpacks a zip archive entry by entry into a folder and stops at the first entry that fails. Each
 * name is checked before its path is built, then the entry becomes a folder or a file. Entries
 * written before a failure stay on disk, so the caller has to discard the folder.
 */
#include <minizip/unzip.h>
#include <sys/stat.h>

#include "engine/services/Files.h"
#include "net/update/AutoUpdateWorker.h"

using engine::files;

namespace {

// Goes through the name part by part, with either slash as separator. "a/../b" fails at its second
// part, while "a..b" passes because only a whole part ".." counts.
bool staysInside(std::string_view name) {
    if (name.starts_with('/') || name.starts_with('\\')) return false;
    while (!name.empty()) {
        const size_t end = std::min(name.find_first_of("/\\"), name.size());
        if (name.substr(0, end) == "..") return false;
        name.remove_prefix(std::min(end + 1, name.size()));
    }
    return true;
}

bool unpackFile(unzFile archive, uint64_t wanted, const std::string& target) {
    // The whole entry is gathered in memory and written only after its length and checksum agree.
    // A negative size from the read is an error and fails the first test below.
    if (unzOpenCurrentFile(archive) != UNZ_OK) return false;
    std::string content;
    std::array<char, 8192> chunk;
    int size = 0;
    while ((size = unzReadCurrentFile(archive, chunk.data(), chunk.size())) > 0)
        content.append(chunk.data(), static_cast<size_t>(size));
    // Closing checks the checksum of a whole file, and of no other.
    return size == 0 && content.size() == wanted && unzCloseCurrentFile(archive) == UNZ_OK &&
           files().write(target, content);
}

/// A name that ends in "/" is a folder.
bool unpackEntry(unzFile archive, const std::string& folder) {
    std::array<char, 512> name;
    unz_file_info64 info;
    // A name that fills the buffer would lack its closing zero, so 512 bytes or more are refused.
    // The upper half of external_fa holds the Unix file mode, which tells a link.
    if (unzGetCurrentFileInfo64(archive, &info, name.data(), name.size(), nullptr, 0, nullptr, 0) != UNZ_OK ||
        info.size_filename >= name.size() || !staysInside(name.data()) || S_ISLNK(info.external_fa >> 16))
        return false;
    // The parts are simply joined, so the folder has to end in a slash.
    const std::string target = folder + name.data();
    return target.ends_with('/') ? files().createDirectory(AutoUpdateWorker::basename(target))
                                 : unpackFile(archive, info.uncompressed_size, target);
}

}  // namespace

std::string AutoUpdateWorker::basename(const std::string& path) {
    // A path without a slash comes back whole, as substr then takes everything; decompress uses
    // this to detect a zip path without a folder.
    return path.substr(0, path.find_last_of("/\\"));
}

bool AutoUpdateWorker::decompress(const std::string& zipPath, const std::string& folder) {
    if (basename(zipPath) == zipPath) return false;
    const std::unique_ptr<void, int (*)(unzFile)> archive(unzOpen64(zipPath.c_str()), unzClose);
    unz_global_info64 all;
    if (!archive || unzGetGlobalInfo64(archive.get(), &all) != UNZ_OK) return false;
    for (uint64_t i = 0; i < all.number_entry; ++i) {
        // An opened archive already stands at its first entry, so the step forward begins with the
        // second.
        if (i > 0 && unzGoToNextFile(archive.get()) != UNZ_OK) return false;
        if (!unpackEntry(archive.get(), folder)) return false;
    }
    return true;
}
