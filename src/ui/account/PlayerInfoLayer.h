// The player's profile, and what can be done with the account.
#pragma once
#include "app/nodes/VxLayer.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

class PlayerInfoLayer : public VxLayer {
public:
    /// The owner, which may be null, hears updateMoneyShow() when something was spent.
    static PlayerInfoLayer* create(EventDelegate* owner);
    bool init(EventDelegate* owner);

    /// One of its dialogs has changed the name or the account.
    void updateState() override;
    void updateMoneyShow() override;
    /// The player does want to cancel the account.
    void callBackConfirm() override;

private:
    using VxLayer::init;
    void addFacts();
    engine::Label* addFact(const char* key, float y, const std::string& value);
    void addButtons();
    void addLinks();
    void showLogin();

    void askForCode();
    void callBackBind();
    static void callBackSwitch();

    DelegateRef owner_;
    bool binding_ = false;            // the guest has opened the dialog for that
    engine::Node* middle_ = nullptr;  // holds everything but the shade
    engine::Sprite* vip_ = nullptr;
    engine::Label *name_ = nullptr, *loginType_ = nullptr;
    engine::Node *bind_ = nullptr, *switch_ = nullptr;
};
