// A page of the web inside a screen.
#pragma once
#include <string>

#include "engine/Layer.h"

namespace engine {

/// There is no browser to embed here: a panel that shows the address and opens it in the system's browser on
/// a tap.
class WebPanel : public Node {
public:
    static WebPanel* create(Size size);
    bool init(Size size);
    void load(const std::string& url);
    const std::string& url() const { return url_; }

private:
    std::string url_;
    Ref<Node> label_;
};

}  // namespace engine
