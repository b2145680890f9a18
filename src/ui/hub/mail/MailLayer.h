// The list of the player's mails.
#pragma once
#include "app/nodes/VxLayer.h"
#include "ui/hub/mail/MailElem.h"

class ListView;

class MailLayer : public VxLayer {
public:
    /// The owner hears updateState() whenever the number of unread mails may have changed.
    static MailLayer* create(EventDelegate* owner);
    bool init(EventDelegate* owner);

    /// A mail was read or claimed.
    void updateShow(int) override;

private:
    void callBackClose();
    void onMailSucceed(const Json::Value& emails);
    void showMailInfo(int index);

    DelegateRef owner_;
    Mails mails_;  // as they are listed
    ListView* list_ = nullptr;
};
