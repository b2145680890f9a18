// Asks the update service for a newer resource patch, downloads it and installs it.
#pragma once
#include <string>

#include "engine/scene/Object.h"
#include "engine/services/Downloader.h"
#include "net/NetworkSettings.h"

/// Called on the main thread, never inside the call that began the work.
class AutoUpdateWorkerDelegate {
public:
    /// The bytes to download, 0 when nothing is to be done, −1 when the service gave no good answer.
    virtual void checkUpdateCB(int size) = 0;
    /// From 0 to 1.
    virtual void updateProgressingCB(float fraction) = 0;
    virtual void updateResultCB(bool installed) = 0;

protected:
    ~AutoUpdateWorkerDelegate() = default;
};

class AutoUpdateWorker : public engine::Object {
public:
    static AutoUpdateWorker* create();
    bool init();

    /// Ends in checkUpdateCB.
    void checkUpdate();
    /// Fetches what the last check found and puts it in place of the installed patch. Ends in updateResultCB.
    void downloadUpdate();
    int getPatchVersion() const;

    /// Must outlive the worker or take itself off.
    void setDelegator(AutoUpdateWorkerDelegate* delegator) { delegator_ = delegator; }
    AutoUpdateWorkerDelegate* getDelegator() const { return delegator_; }

    /// Drops an installed patch that was made for another version of the application.
    void tryDelete();
    /// Unpacks an archive that lists each folder before its files. False for a damaged one, a name that leads
    /// out of the folder, a link, or a file that can't be written whole.
    static bool decompress(const std::string& zipPath, const std::string& folder);
    /// The path without its last part.
    static std::string basename(const std::string& path);

private:
    /// What the service offers.
    struct Patch {
        int version = 0;
        std::string file;
        int size = 0;
        std::string digest;
    };

    void dropLeftovers() const;
    int readReply(const std::string& body);
    void install();

    NetworkSettings settings_;
    std::string zipPath_, testDir_;
    engine::Downloader downloader_;
    Patch offered_;
    AutoUpdateWorkerDelegate* delegator_ = nullptr;
};
