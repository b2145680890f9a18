// The service that knows the newest resource patch. It answers over HTTPS; the patches themselves are plain
// downloads.
#pragma once
#include <chrono>
#include <string>

#include "standin/Certificate.h"
#include "standin/LocalServer.h"

class UpdateService {
public:
    /// Patches are "patches/NUMBER.zip" of the data folder; the highest number is offered. A download takes
    /// at least the given time.
    explicit UpdateService(const std::string& dataFolder, int wantedCheckPort = 0, int wantedPatchPort = 0,
                           std::chrono::milliseconds downloadTime = {});

    std::string checkAddress() const { return check_.url("/checkupdate", "https://localhost"); }
    std::string patchAddress() const { return patches_.url("/patchfiles/"); }
    /// That of a game built with the newest patch. It changes with what the patch holds, so that the game
    /// drops the one installed before, whose number may be the same.
    std::string gameVersion() const;
    /// Writes what a client has to trust.
    void saveCertificate(const std::string& path) const { certificate_.save(path); }

private:
    std::string newest(const std::string& request) const;
    int highestNumber() const;
    std::string stored(const std::string& name) const;
    void sendPatch(const std::string& name, httplib::Response& response) const;

    std::string folder_;
    std::chrono::milliseconds downloadTime_;
    Certificate certificate_;
    LocalServer check_, patches_;
};
