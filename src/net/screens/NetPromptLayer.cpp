/*
 * Draws news lines one after another in a clipped bar. Two nodes take turns: the one out of use is
 * filled with the new line and slides in from below while the other leaves at the top. The first
 * line after a stop appears in place as the bar fades in. A line is built from labels, with values
 * put where the text has its marks.
 */
#include "net/screens/NetPromptLayer.h"

#include <utility>

#include "app/ChessViewTool.h"
#include "engine/draw/Label.h"
#include "engine/draw/Shapes.h"
#include "engine/scene/Action.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

namespace {

constexpr float kGap = 2;  // between the pieces of a line
constexpr float kFadeSeconds = 0.08f, kMoveSeconds = 0.5f;
constexpr const char* kEndOfLine = "end of line";

Color valueColor(int type, int number) {
    constexpr Color white{255, 255, 255}, yellow{255, 255, 0}, green{0, 255, 0};
    // For the first two values the player is yellow and the subject green: Q1 is the player and
    // yellow for Promoted, but the hero and green for Recruited.
    if (number > 2) return white;
    // The text of a recruited hero names it before the player.
    return (number == 1) == (type == Deeds::Recruited) ? green : yellow;
}

}  // namespace

NetPromptLayer* NetPromptLayer::create() {
    return makeInit<NetPromptLayer>();
}

bool NetPromptLayer::init() {
    if (!Layer::init()) return false;
    const auto [width, height] = ChessViewTool::getInstance()->getFullSize();
    bar_ = sharedPicture("new_ui/img_global/global_txt_bg1.png", {width / 2, height * 0.86f});
    bar_->setVisible(false);
    addChild(bar_);
    Node* const window = ClipRectNode::create(bar_->contentSize());
    bar_->addChild(window);
    for (Node** line : {&shown_, &spare_}) window->addChild(*line = Node::create());
    return true;
}

void NetPromptLayer::UpdataTxtLab(const NetPromptElem& line) {
    const Size bar = bar_->contentSize();
    // Comes before write, which fills shown_; the line seen until now becomes spare_.
    std::swap(shown_, spare_);
    if (isPlaying_) {
        spare_->runAction(moveTo(kMoveSeconds, {0, bar.height}));
        shown_->setPosition(0, -bar.height);
        shown_->runAction(moveTo(kMoveSeconds, {}));
    } else {
        shown_->setPosition({});
        bar_->runAction(sequence({fadeIn(kFadeSeconds), show()}));
        isPlaying_ = true;
    }
    if (const float excess = write(line) - bar.width; excess > 0)
        scheduleOnce(
            kEndOfLine,
            [this, excess](float) {
                shown_->runAction(moveTo(kMoveSeconds, {-excess - 8, 0}));
            },
            1, Clock::Real);
}

void NetPromptLayer::StopPlay() {
    unschedule(kEndOfLine);
    for (Node* line : {shown_, spare_}) line->removeAllChildren();
    bar_->runAction(sequence({fadeOut(kFadeSeconds), hide()}));
    isPlaying_ = false;
}

/// Centres the line, or begins at the left when it is wider than the bar. Answers its width.
float NetPromptLayer::write(const NetPromptElem& line) {
    shown_->removeAllChildren();
    const Size bar = bar_->contentSize();
    float end = 0;
    const auto add = [&](const std::string& text, Color color, float distance) {
        Label* const label = Label::create(text, 14);
        label->setAnchor({0, 0.5f});
        label->setColor(color);
        label->setPosition(end + distance, bar.height / 2);
        shown_->addChild(label);
        end += label->contentSize().width + kGap;
    };

    const std::string& text = line.eCONTENTS;
    size_t from = 0;
    for (int number = 1; from < text.size(); ++number) {
        // Without another Q, find gives npos and the end of the text is taken. In "Q got Q!" the
        // marks are at 0 and 6, and the last turn adds the "!".
        const size_t mark = line.eISSYS ? text.size() : std::min(text.find('Q', from), text.size());
        if (mark > from) add(text.substr(from, mark - from), {255, 255, 255}, 0);
        const auto value = line.values.find('Q' + std::to_string(number));
        // A mark without a value shows nothing but still counts.
        if (mark < text.size() && value != line.values.end())
            add(value->second, valueColor(line.eTYPE, number), kGap);
        from = mark + 1;
    }

    const float width = end - kGap;
    // A width of 300 in a bar of 400 moves every label by 50.
    if (width <= bar.width)
        for (const auto& label : shown_->children())
            label->setPositionX(label->position().x + (bar.width - width) / 2);
    return width;
}
