// The dialog in which the player binds the account to a real name. Only an answer of the server closes it.
#pragma once

#include "app/nodes/VxLayer.h"

class InputField;

class ReferCardTimeLayer : public VxLayer {
public:
    /// What led here.
    enum Mode { Login = 1, Purchase = 2, Heartbeat = 3 };

    /// After a login the owner gets the answer by updateSerVerValue(result). The others have stopped the
    /// heartbeat; it goes on with the answer.
    static ReferCardTimeLayer* create(EventDelegate* owner, Mode mode);
    bool init(EventDelegate* owner, Mode mode);

private:
    void initControl();
    void sendReferCardBind();
    void answered(const Json::Value& result);

    DelegateRef owner_;
    Mode mode_ = Login;
    InputField *name_ = nullptr, *cardNumber_ = nullptr;
};
