// The resource patch that lies in the writable directory. Whenever the program is killed, its next start
// finds one whole patch: the old one or the new one.
#pragma once
#include <string>

class InstalledPatch {
public:
    /// The folder whose files go before the packaged ones.
    static std::string resources();
    /// 0 when there is none.
    static int version();

    /// At every start, before anything of the patch is read: ends an installation that was cut off.
    static void recover();
    /// Moves an unpacked patch to the place of the old one. False, and the old one stays, when it fails.
    static bool replace(const std::string& unpacked, int newVersion);
    /// Removes a patch that was made for another version of the application.
    static void dropUnlessMadeFor(const std::string& application);
};
