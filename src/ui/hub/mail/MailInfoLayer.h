// One mail. Opening it marks it as read, unless it has goods, which are claimed with a button.
#pragma once
#include "app/nodes/VxLayer.h"
#include "ui/hub/mail/MailElem.h"

class MailInfoLayer : public VxLayer {
public:
    /// The owner hears updateShow(0) when the mail has changed.
    static MailInfoLayer* create(std::shared_ptr<MailElem> mail, EventDelegate* owner);
    bool init(std::shared_ptr<MailElem> mail, EventDelegate* owner);

private:
    void addText(engine::Node* middle);
    void addGoods(engine::Node* middle);
    void mailHttpRequest();
    void playGoodsNotice(const Json::Value& result);

    std::shared_ptr<MailElem> mail_;
    DelegateRef owner_;
};
