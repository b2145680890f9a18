/*
 * Turns a short name, a writable flag and a kind into a path, then reads, writes or removes the
 * whole file there through the engine's file service. Reads that return a C block pass through
 * blockOf, which copies the content into memory the caller must release. Writes end in
 * directWriteFile, container writes after encryption. The settings given to configure are shared
 * by all calls, so it has to run before data files are looked up or ChessWriteFile picks its
 * format. The stream methods at the end work apart from this, on one stdio file per object.
 */
#include "base/ChessFile.h"

#include <climits>
#include <cstring>
#include <utility>

#include "base/SecretFile.h"
#include "base/Security.h"
#include "engine/services/Files.h"

using engine::files;

namespace {

struct Configuration {
    std::string dataFolder;
    bool encryptsLocalFiles = false;
};
Configuration configuration;

// A leading slash is dropped and overrides the kind: "/a.json" becomes "a.json", while "a.json" of
// kind 2 becomes "Animation/a.json". The last fallback is returned without a check, so a path
// comes back even when the file exists nowhere.
std::string resourcePath(const char* name, int writable, int kind) {
    // Nothing is put between the two parts, so the directory has to end in its own separator.
    if (writable) return files().writableDirectory() + name;
    const std::string path = *name == '/' ? name + 1
                             : kind == 2  ? std::string("Animation/") + name
                             : kind == 1  ? std::string("globalres/") + name
                                          : configuration.dataFolder + "/" + name;
    if (files().exists(path)) return path;
    const std::string outside = "/mnt/sdcard/velmo/Resources/" + path;
    return files().exists(outside) ? outside : "/sdcard/velmo/Resources/" + path;
}

char* blockOf(const std::string& bytes, unsigned long* size) {
    // The size isn't written here, so after a null result it still holds the caller's old value.
    if (bytes.empty()) return nullptr;
    // The extra byte is never copied over, and the zero filling of ChessAlloc makes it the
    // terminator.
    char* const block = static_cast<char*>(ChessAlloc(bytes.size() + 1));
    std::memcpy(block, bytes.data(), bytes.size());
    if (size) *size = bytes.size();
    return block;
}

}  // namespace

char* getRespath(const char* name, int writable, int kind) {
    static char buffer[PATH_MAX];
    const std::string path = resourcePath(name, writable, kind);
    // copy returns how many bytes it took, at most PATH_MAX − 1, so the zero fits even behind a
    // path that was cut.
    buffer[path.copy(buffer, sizeof buffer - 1)] = 0;
    return buffer;
}

char* ChessReadFile(const char* name, int writable, int kind, unsigned long* size) {
    return blockOf(ChessFile::read(name, writable, kind), size);
}

char* ChessDirectReadFile(const char* name, int writable, int kind, unsigned long* size) {
    return ChessReadFile(name, writable, kind, size);
}

char* ChessEncryptReadFile(const char* name, int writable, int kind, unsigned long* size) {
    return ChessReadFile(name, writable, kind, size);
}

bool ChessWriteFile(const char* name, const char* data, int length) {
    return configuration.encryptsLocalFiles ? ChessEncryptWriteFile(name, data, length)
                                            : ChessDirectWriteFile(name, data, length);
}

bool ChessDirectWriteFile(const char* name, const char* data, int length) {
    // The sign is tested before the cast, which would turn −1 into a huge unsigned length.
    return length >= 0 && ChessFile::directWriteFile(resourcePath(name, 1, 0).c_str(), data,
                                                     static_cast<unsigned long>(length));
}

bool ChessEncryptWriteFile(const char* name, const char* data, int length) {
    return length >= 0 && ChessFile::encryptWriteFile(resourcePath(name, 1, 0).c_str(), data,
                                                      static_cast<unsigned long>(length));
}

int ChessRemoveFile(const char* name) {
    return std::remove(resourcePath(name, 1, 0).c_str());
}

bool ChessFile::openContainers() {
    // The keys are loaded before this call installs the decoder that opens containers. The decoder
    // is installed even when loading fails.
    const bool loaded = !findSettings("security.json", Security::load).empty();
    files().setDecoder(openDataFile);
    return loaded;
}

std::string ChessFile::findSettings(const std::string& name,
                                    const std::function<bool(const std::string& content)>& accept) {
    // The slash makes resourcePath ignore the kind and look for the bare name. `accept` may run
    // twice, so it must cope with a second content after refusing the first.
    for (const std::string& path : {resourcePath(('/' + name).c_str(), 0, 1), files().packagedRoot() + name})
        if (accept(files().read(path))) return files().fullPath(path);
    return "";
}

void ChessFile::configure(std::string dataFolder, bool encryptsLocalFiles) {
    configuration = {std::move(dataFolder), encryptsLocalFiles};
}

DString ChessFile::getResourcePath(const char* name, int writable, int kind) {
    // The handle copies the characters, so unlike the result of getRespath it survives later
    // calls.
    return resourcePath(name, writable, kind).c_str();
}

std::string ChessFile::read(const char* name, int writable, int kind) {
    return files().read(resourcePath(name, writable, kind));
}

bool ChessFile::directReadFile(const char* path, char** data, unsigned long* size) {
    *data = blockOf(files().read(path), size);
    return *data != nullptr;
}

bool ChessFile::encryptReadFile(const char* path, char** data, unsigned long* size) {
    return directReadFile(path, data, size);
}

bool ChessFile::directWriteFile(const char* path, const char* data, unsigned long length) {
    return files().write(path, {data, length});
}

bool ChessFile::encryptWriteFile(const char* path, const char* data, unsigned long length) {
    // The cipher counts in int, so a longer block would lose bits in the cast below.
    if (length > INT_MAX) return false;
    SecretFile cipher;
    cipher.setCodeSecret(2);
    int size = 0;
    const ChessBlock container(cipher.encryptData(data, static_cast<int>(length), &size));
    // Without a container nothing is written, so the old file stays. ChessBlock frees the
    // container on either outcome.
    return container && directWriteFile(path, container.get(), static_cast<unsigned long>(size));
}

bool ChessFile::isFileExist(const char* path) {
    return files().exists(path);
}

bool ChessFile::isDirectoryExist(const char* path) {
    return files().exists(path);
}

void ChessFile::createDirectory(const char* path) {
    const std::string whole = path;
    // Parents come first: "a\b\c" creates "a", then "a\b", and the whole path after the loop.
    // Starting at 1 keeps a leading backslash from yielding an empty name.
    for (size_t end = whole.find('\\', 1); end != std::string::npos; end = whole.find('\\', end + 1))
        files().createDirectory(whole.substr(0, end));
    files().createDirectory(whole);
}

DString ChessFile::findParentDir(const DString& path) {
    // For "a/b/c.txt" the last separator is at 3, which gives "a/b". A path without separator is
    // returned as it is.
    const size_t end = path.view().find_last_of("/\\");
    return end == std::string_view::npos ? path : path->substring(0, static_cast<int>(end));
}

bool ChessFile::needGenResource() {
    // Looked up once per run; a file added or removed later changes nothing.
    static const bool needed = isFileExist("mini_res_gen");
    return needed;
}

bool ChessFile::open(const char* path, const char* mode) {
    close();
    stream_ = std::fopen(path, mode);
    return stream_ != nullptr;
}

size_t ChessFile::write(const void* data, unsigned length) {
    // The block counts as a single item, so a partial write gives 0, as do a zero length and a
    // closed file.
    return stream_ ? std::fwrite(data, length, 1, stream_) : 0;
}

int ChessFile::close() {
    // The member is cleared along with the closing, so a second close or the destructor finds null
    // and does nothing. A nonzero result means that buffered data may not have reached the file.
    return stream_ ? std::fclose(std::exchange(stream_, nullptr)) : 0;
}

bool hasDataFile(const std::string& name) {
    // getRespath returns a path even for a missing file, hence the second test. Its shared buffer
    // is overwritten here too.
    return ChessFile::isFileExist(getRespath(name.c_str(), 0, 0));
}
