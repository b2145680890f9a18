// The start screen: the player logs in, chooses a server and starts.
#pragma once
#include <array>

#include "app/nodes/VxLayer.h"

class CheckBoxSprite;
namespace engine {
class Label;
class Menu;
class MenuItem;
class Sprite;
}  // namespace engine

class LogoLayer : public VxLayer {
public:
    /// Null while none is in the scene.
    static LogoLayer* current() {
        return ms_Instance && ms_Instance->isRunning() ? ms_Instance.get() : nullptr;
    }
    /// `afterLogout`: the server was greeted before and no saved login is used. Where a channel logs in by
    /// itself, `underNotice` leaves that to the player's tap.
    static LogoLayer* create(bool afterLogout, bool underNotice = false);
    bool init(bool afterLogout, bool underNotice);
    void onExit() override;

    // What the channel answers to a login
    static void onLoginSucceed(const std::string& userData);
    static void onLoginFail(const std::string& reason);

    /// The role on the chosen server has arrived.
    void updateState() override;
    /// Leaves the account and shows the ways to log in.
    void updateShow(int) override;
    /// Chooses a server, whose role is still to come.
    void updateShow(int serverId, int status, std::string name) override;
    /// Somebody logged in; asks for the real name where it is missing.
    void updateSerVerValue(Json::Value result) override;
    /// Asks for the servers that the player may choose from.
    void callBackConfirm() override { askForServers(false); }
    void nextItem() override;
    void closeLayer() override { removeFromParent(); }
    void closeLayer(engine::Object*) override { removeFromParent(); }

private:
    ~LogoLayer() override;

    /// What the player lacks next on the way into the game. A tap asks for it again.
    enum class Missing { Greeting, Login, Servers, Role, Nothing };

    // --- What shows (LogoLayer.cpp)
    void initControl();
    void addLogo();
    void addSmallPrint();
    void addLinks();
    void addHeroPlate();
    void addServerButton();
    void addConsent();
    void addLoginCover();
    void setMissing(Missing what);
    void showLoginChoice();
    void showServer(const std::string& name);
    engine::Menu* addButton(const char* picture, engine::Vec2 position, void (LogoLayer::*pressed)());
    void loadConsent();
    void saveConsent() const;
    void updateHeroInfo();
    void savePlayerInfo() const;

    void openLogin();
    void openAccount();
    void openNotice();
    void openServers();
    void openDialog(VxLayer* dialog);
    void callBackStart();

    // --- Requests (LogoLayerRequests.cpp)
    void getServerState();
    void serverAnswered();
    void getNetNotice();
    void updateLoginState();
    void leaveAccount();
    void logInAs(const std::string& userData);
    void sendChannelLogin();
    // With `starts` these go on into the game.
    void askForServers(bool starts);
    void updateInfo(bool starts);
    void channelLoggedIn(const Json::Value& result);
    void showNotice(const Json::Value& notice);
    void updateSerVerList(const Json::Value& result, bool starts);

    static engine::WeakRef<LogoLayer> ms_Instance;
    static constexpr const char* kGreeting = "getServerState";  // a timer

    engine::Node* middle_ = nullptr;  // holds what is placed from the middle of the screen
    engine::Menu *member_ = nullptr, *account_ = nullptr, *notice_ = nullptr, *server_ = nullptr,
                 *start_ = nullptr, *agreement_ = nullptr;
    engine::Menu* loginCover_ = nullptr;  // only where a channel logs in
    CheckBoxSprite* consent_ = nullptr;
    engine::Sprite *heroPlate_ = nullptr, *body_ = nullptr, *weapon_ = nullptr;
    engine::Label* heroName_ = nullptr;
    struct ServerPlate {
        engine::Sprite* status = nullptr;
        engine::Label* name = nullptr;
    };
    std::array<ServerPlate, 2> serverPlates_;  // idle and pressed

    Missing missing_ = Missing::Greeting;
    std::string channelUser_;          // as the channel reported last; empty when that was a failure
    engine::Node* login_ = nullptr;    // asks what a login needs, and goes with it
    engine::WeakRef<VxLayer> dialog_;  // so does this
    bool secondConsent_ = false;       // one channel has an agreement of its own
    Json::Value servers_;              // as the server listed them
};
