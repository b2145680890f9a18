/*
 * Draws a panel with the address of a page and hands that address to the platform on a tap. load
 * sets both the full address and the shown text, and the listener made in init leads to open.
 */
#include "engine/widgets/WebPanel.h"

#include "engine/draw/Label.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"
#include "engine/services/Platform.h"

namespace engine {
namespace {

constexpr float kPanelMargin = 10, kAddressSize = 16, kTapRoom = 10;
constexpr Color kPaper{245, 245, 245, 255}, kInk{30, 60, 160, 255};

}  // namespace

WebPanel* WebPanel::create(Size size) {
    return makeInit<WebPanel>(size);
}

bool WebPanel::init(Size size) {
    setAnchor({0.5f, 0.5f});
    setContentSize(size);
    addChild(ColorLayer::create(kPaper, size));
    label_ = Label::create("", kAddressSize, {size.width - 2 * kPanelMargin, size.height - 2 * kPanelMargin},
                           Align::Center, VerticalAlign::Center);
    label_->setColor(kInk);
    label_->setPosition(size.width / 2, size.height / 2);
    addChild(label_);

    auto* listener = make<TouchListener>();
    listener->onBegan = [this](Touch& touch) { return isShown() && touch.isOn(*this); };
    listener->onEnded = [this](Touch& touch) {
        // Only the distance from the start counts, so a finger that slips a few units off the edge
        // still taps.
        if ((touch.location() - touch.start()).length() <= kTapRoom) open();
    };
    listener->setSwallow(true);
    Director::instance().events().add(listener, this);
    return true;
}

void WebPanel::load(const std::string& url) {
    url_ = url;
    // Without a '?' find gives npos and substr keeps the whole text; url_ keeps the query for
    // open.
    label_->setText(url.substr(0, url.find('?')));  // the query may hold secrets
}

void WebPanel::open() const {
    if (Platform::current && !url_.empty()) Platform::current->openUrl(url_);
}

}  // namespace engine
