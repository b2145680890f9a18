#include "ui/account/consent/WebViewLayer.h"

#include "ui/kit/DialogParts.h"

WebViewLayer* WebViewLayer::create(std::string address) {
    return engine::makeInit<WebViewLayer>(std::move(address));
}

bool WebViewLayer::init(std::string address) {
    if (!VxLayer::init()) return false;
    address_ = std::move(address);
    addShade(this);
    addCornerClose(this, this);
    return true;
}
