// The frame for a web page. The game has no browser, so it stays empty.
#pragma once
#include <string>

#include "app/nodes/VxLayer.h"

class WebViewLayer : public VxLayer {
public:
    static WebViewLayer* create(std::string address);
    bool init(std::string address);

    const std::string& address() const { return address_; }

private:
    using VxLayer::init;

    std::string address_;
};
