// A page of the web inside a screen.
#pragma once
#include <string>

#include "engine/scene/Node.h"

namespace engine {

class Label;

/// There is no browser to embed here: a panel that shows the address, and opens it in the system's browser on
/// a tap. Going back and forth happens there. Anchor in the centre.
class WebPanel : public Node {
public:
    static WebPanel* create(Size size);
    bool init(Size size);

    void load(const std::string& url);
    const std::string& url() const { return url_; }
    /// As a tap does.
    void open() const;

private:
    std::string url_;
    Ref<Label> label_;
};

}  // namespace engine
