#include "ui/account/NetNoticelayer.h"

#include <algorithm>

#include "data/ChessData.h"
#include "engine/draw/Shapes.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/ScrollBarSprite.h"

using namespace engine;

static constexpr Size kView{330, 225};

NetNoticelayer* NetNoticelayer::create() {
    return makeInit<NetNoticelayer>();
}

bool NetNoticelayer::init() {
    if (!VxLayer::init()) return false;
    const NetNoticeInfo notice = qmData->noticeHeader.value_or(NetNoticeInfo());
    Node* const middle = addMiddle(addPanel(this, "new_ui/img_global/mail_bg4.png"));
    middle->addChild(sharedPicture("new_ui/img_global/mail_bg5.png", {0, 140}));
    middle->addChild(textAt({0, 140}, notice.title, {.color = kYellow}));

    view_ = ClipRectNode::create(kView);
    view_->setPosition(-163, -110);
    middle->addChild(view_);
    const float height = addText(notice);
    limit_ = std::max(0.f, height - kView.height);
    bar_ = ScrollBarSprite::create(kView.height, height);
    bar_->setPosition(170, 0);
    middle->addChild(bar_);

    middle->addChild(dialogButton(kReadCaption, {0, -158}, [this] { callBackClose(); }));
    middle->addChild(closeButton({200, 175}, [this] { callBackClose(); }));
    return true;
}

float NetNoticelayer::addText(const NetNoticeInfo& notice) {
    view_->addChild(text_ = Node::create());
    text_->setPosition(0, kView.height);
    const TextLook body{.size = 16, .box = {kView.width, 0}}, heading{.size = 16, .color = kYellow};
    if (notice.kind == 0) return addBelow(text_, 0, notice.content, body, 1);
    float depth = 0;
    if (notice.kind == 1)
        for (const NetNoticeInfo& entry : qmData->noticeEntries) {
            depth = addBelow(text_, depth, entry.topic, heading, 5);
            depth = addBelow(text_, depth, entry.info, body, 15);
        }
    return depth;
}

bool NetNoticelayer::onTouchBegan(Touch& touch) {
    dragging_ = limit_ > 0 && touch.isOn(*view_);
    return true;
}

void NetNoticelayer::onTouchMoved(Touch& touch) {
    dragging_ = dragging_ && touch.isOn(*view_);
    if (!dragging_) return;
    scrolled_ = std::clamp(scrolled_ + touch.location().y - touch.previous().y, 0.f, limit_);
    text_->setPositionY(kView.height + scrolled_);
    bar_->updateScroll(scrolled_);
}
