// The start screen: greets the game server and shows its notices. Nobody can log in here yet.
#pragma once
#include "app/VxLayer.h"
#include "engine/Http.h"

class LogoLayer : public VxLayer {
public:
    /// `afterLogout`: the server was greeted before.
    static LogoLayer* create(bool afterLogout);
    bool init(bool afterLogout);

    // What the channel answers to a login
    static void onLoginSucceed(const std::string&) {}
    static void onLoginFail(const std::string&) {}

private:
    void getServerState();
    void getNetNotice();
    void showNotice(const Json::Value& notice);
    void onHttpRequestCompleted(const engine::HttpResponse& response);
};
