// The dialog in which a player uses an account of the game's own: logs in, registers or binds a guest to one.
#pragma once

#include "app/nodes/VxLayer.h"

class CheckBoxSprite;
class InputField;
namespace engine {
class Menu;
}

class LoginLayer : public VxLayer {
public:
    /// The owner hears of a login by updateSerVerValue(result), and of every success by updateState().
    /// `bind`: a guest keeps the game under an account.
    static LoginLayer* create(EventDelegate* owner, bool bind);
    bool init(EventDelegate* owner, bool bind);

private:
    enum Action { Login, Register, Bind };
    struct Credentials {
        std::string userName, password;
    };

    void initControl();
    engine::Menu* addAction(const char* picture, engine::Vec2 position, Action action);
    InputField* addField(const char* hint, float height);
    /// Wants a name and a password that are new.
    void askForNewAccount(engine::Menu* button);

    /// The text key of what is wrong with the input; null when it can be sent.
    const char* fault() const;
    void callBackRequest(Action action);
    void loggedIn(Action action, const Credentials& sent, const Json::Value& result);
    void bound(const Credentials& sent, const Json::Value& result);
    static void rememberLogin(const Credentials& login);

    DelegateRef owner_;
    engine::Node* middle_ = nullptr;  // holds what is placed from the middle of the screen
    InputField *userName_ = nullptr, *password_ = nullptr;
    engine::Menu *register_ = nullptr, *login_ = nullptr, *confirm_ = nullptr, *bind_ = nullptr;
    CheckBoxSprite* consent_ = nullptr;
};
