#include "net/update/InstalledPatch.h"

#include <filesystem>

#include "engine/services/Files.h"
#include "engine/services/Settings.h"

using engine::files;
using engine::settings;

namespace {

constexpr const char *kFolder = "patch_dir", *kVersion = "patch_version",
                     *kApplication = "last_package_version";

std::string folder() {
    return files().writableDirectory() + kFolder;
}

/// While a new patch takes its place, the old one waits under a name that tells its version.
std::string setAside(int version) {
    return folder() + '.' + std::to_string(version);
}

}  // namespace

std::string InstalledPatch::resources() {
    return folder() + "/GameResources/";
}

int InstalledPatch::version() {
    return settings().getInt(kVersion);
}

void InstalledPatch::recover() {
    std::error_code error;
    const std::string prefix = folder() + '.', current = setAside(version());
    for (const auto& entry : std::filesystem::directory_iterator(files().writableDirectory(), error)) {
        const std::string path = entry.path();
        if (!path.starts_with(prefix)) continue;
        // The version is stored last: while it is the old one, so is the patch that counts.
        if (path != current)
            files().remove(path);
        else if (files().remove(folder()))
            files().rename(path, folder());
    }
}

bool InstalledPatch::replace(const std::string& unpacked, int newVersion) {
    recover();
    const int oldVersion = version();
    const std::string old = setAside(oldVersion);
    // Without an old patch an empty folder stands for it.
    const bool cleared =
        files().exists(folder()) ? files().rename(folder(), old) : files().createDirectory(old);
    if (cleared && files().rename(unpacked, folder()) && settings().setInt(kVersion, newVersion)) {
        files().remove(old);
        return true;
    }
    settings().setInt(kVersion, oldVersion);
    recover();
    return false;
}

void InstalledPatch::dropUnlessMadeFor(const std::string& application) {
    if (settings().getText(kApplication) == application) return;
    files().remove(folder());
    settings().setInt(kVersion, 0);
    settings().setText(kApplication, application);
}
