// Files of the game by short name and kind. Kinds: 0 data file, 1 shared resource, 2 animation. With
// `writable` set the name counts from the player's own folder and the kind plays no part.
#pragma once
#include <cstdio>
#include <functional>
#include <string>
#include <string_view>

#include "base/ChessMemory.h"
#include "base/DString.h"

/// The path of a file to open. The next call overwrites it.
char* getRespath(const char* name, int writable, int kind);

/// Whether the data folder has a file that may well be left out.
bool hasDataFile(const std::string& name);

/// The plain content in a new zero-terminated block, to be released with ChessFree. Null when the file is
/// missing, empty or damaged. The size doesn't count the zero.
char* ChessReadFile(const char* name, int writable, int kind, unsigned long* size = nullptr);
char* ChessDirectReadFile(const char* name, int writable, int kind, unsigned long* size = nullptr);
char* ChessEncryptReadFile(const char* name, int writable, int kind, unsigned long* size = nullptr);

/// Replaces a file of the player's folder: as a container when the build configuration asks for it, always
/// plain, or always as a container. False, and the old file is kept, when anything fails.
bool ChessWriteFile(const char* name, const char* data, int length);
bool ChessDirectWriteFile(const char* name, const char* data, int length);
bool ChessEncryptWriteFile(const char* name, const char* data, int length);
int ChessRemoveFile(const char* name);

class ChessFile {
public:
    /// Before any other file is read: takes the keys from "security.json" and has every whole-file read of
    /// the engine open containers. False when the keys are missing.
    static bool openContainers();
    /// The path of a file of settings: a patch's, or the packaged one where that is missing or damaged, so
    /// that a bad patch can't keep the game from starting or from taking the next. Empty when `accept`, which
    /// gets the content, wants neither.
    static std::string findSettings(const std::string& name,
                                    const std::function<bool(const std::string& content)>& accept);
    /// What the build configuration says about files.
    static void configure(std::string dataFolder, bool encryptsLocalFiles);

    static DString getResourcePath(const char* name, int writable, int kind);
    /// The content as ChessReadFile gives it; empty where that gives null.
    static std::string read(const char* name, int writable, int kind);

    static bool directReadFile(const char* path, char** data, unsigned long* size);
    static bool encryptReadFile(const char* path, char** data, unsigned long* size);
    static bool directWriteFile(const char* path, const char* data, unsigned long length);
    static bool encryptWriteFile(const char* path, const char* data, unsigned long length);

    static bool isFileExist(const char* path);
    static bool isDirectoryExist(const char* path);
    /// With its parents; "/" and the backslash separate them.
    static void createDirectory(const char* path);
    static DString findParentDir(const DString& path);
    static int removeFile(const char* path) { return std::remove(path); }
    static int fremove(const char* path) { return std::remove(path); }

    /// Builds that record the resources in use have a file "mini_res_gen"; this one records nothing.
    static bool needGenResource();
    static void saveResourceGen(const char*) {}
    static void saveResourceGenData(const char*, const char*, int) {}

    ChessFile() = default;
    ~ChessFile() { close(); }
    ChessFile(const ChessFile&) = delete;
    ChessFile& operator=(const ChessFile&) = delete;
    /// Modes as of fopen; closes what was open.
    bool open(const char* path, const char* mode);
    bool openWrite(const char* path) { return open(path, "wb"); }
    /// 1 when the whole block was written.
    size_t write(const void* data, unsigned length);
    int close();

private:
    std::FILE* stream_ = nullptr;
};
