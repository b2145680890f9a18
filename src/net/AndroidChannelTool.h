// What the channel knows about the player's real name.
#pragma once
#include "engine/scene/Object.h"

class LogoLayer;

class AndroidChannelTool : public engine::Object {
public:
    static AndroidChannelTool* getInstance();

    void ChannelCertInfo(int adult, int certified);
    /// Reports both flags to the game server.
    void sendCertInfoRequest();

    virtual int getChildren() const { return adult_; }
    virtual void setChildren(int adult) { adult_ = adult; }
    virtual int getCert() const { return certified_; }
    virtual void setCert(int certified) { certified_ = certified; }
    /// The login screen that shows; it sets and clears this itself.
    virtual LogoLayer* getLayLogo() const { return logoLayer_; }
    virtual void setLayLogo(LogoLayer* layer) { logoLayer_ = layer; }

private:
    int adult_ = 0, certified_ = 0;
    LogoLayer* logoLayer_ = nullptr;
};
