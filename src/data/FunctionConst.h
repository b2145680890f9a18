// The build configuration, "function.txt": where the data lies and which channel the build serves.
#pragma once
#include <json/json.h>

#include <string>

#include "base/DString.h"

class FunctionConst {
public:
    // Spelled as the keys of the file.
    DString GameName, GamePath;
    bool EnableTalkingData = false;
    DString TalkingDataAppId;
    bool EncryptResource = false;  // of the small local files; reads know containers by themselves
    bool ShowFrame = false;
    DString PackageName, WXAPPID, WXSecret, QQAPPID;
    std::string TalkingDataChannelId, SDKChannelId;
    int ChannelID = 0;

    /// Makes and loads the one instance, unless it is there.
    static void initInstance();
    /// Makes and loads it afresh, for what a patch brought.
    static void reloadInstance();

    /// Ends the program when there is no readable configuration.
    void loadConfig();

    int getChannelID() const { return ChannelID; }
    std::string getChannelId() const { return TalkingDataChannelId; }

    bool isGoogleChannel() const { return SDKChannelId == "google"; }
    bool isOfficial() const { return SDKChannelId == "official"; }
    bool isOperateChannel() const { return SDKChannelId == "operate"; }
    bool isNewHaweiChannel() const { return SDKChannelId == "huawei"; }
    bool isQuickChannel() const { return SDKChannelId == "quick"; }
    bool isX7syChannel() const { return SDKChannelId == "x7sy"; }

private:
    void read(const Json::Value& root);
};

/// Replaced when the tables are loaded: look it up each time.
extern FunctionConst* funConst;
