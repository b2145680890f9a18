// The dialog for confirmations and notices of the whole game.
#pragma once
#include <string>

#include "app/VxLayer.h"

namespace engine {
class Label;
}

/// What a dialog says and does; the table in PopLayer.cpp tells.
enum class PopType {
    SystemNotice = 4,
    NetworkError = 6,    // resends the request of its tag
    ScriptQuestion = 7,  // confirm: the script hears yes
    UpdateFailed = 10,   // confirm: the owner's callBackConfirm()
    Reward = 13,         // its owner fills the panel in SetPopLayerElement(); confirm: RunFunction(1)
    RetryRequest = 37,   // confirm: the owner's callBackConfirm()
};

class PopLayer : public VxLayer {
public:
    /// The caller shows it.
    static PopLayer* create(PopType type, EventDelegate* owner);
    bool init(PopType type, EventDelegate* owner);

    /// Changes the message, where there is one.
    void setTitle(const std::string& text);
    /// The request that it is about.
    void setTag(const std::string& tag) { requestTag_ = tag; }

private:
    struct Kind;
    static const Kind kKinds[];

    void build(const Kind& kind);
    void confirm(const Kind& kind);
    void resend();
    void reportConfirm() { owner_->callBackConfirm(); }
    void reportRun() { owner_->RunFunction(1); }

    DelegateRef owner_;
    engine::Label* message_ = nullptr;
    std::string requestTag_;
};
