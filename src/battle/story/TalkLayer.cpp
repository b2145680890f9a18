/*
 * Cuts a text into speeches, queues them in labels_ and has one cell show them page by page. Both
 * updateLayer methods go through begin; after that, timers and taps meet in showNextLabel, which
 * turns a page or, when the cell has none left, takes the next speech. An empty queue hides the
 * layer, and while hidden it takes no touches.
 */
#include "battle/story/TalkLayer.h"

#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/unit/ActorName.h"
#include "model/unit/AutoRun.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

namespace {

constexpr const char *kAutoPaging = "autoNextLayer", *kHeldPaging = "updateNextLayer";

bool canSpeak(int heroIndex) {
    constexpr int kDouble = 26, kOtherDouble = 27;  // either may speak for both
    if (heroIndex == kDouble || heroIndex == kOtherDouble)
        return history->FindActor(kDouble) || history->FindActor(kOtherDouble);
    return heroIndex >= 0 && history->FindActor(heroIndex);
}

std::deque<TalkLabel> readTalkLabels(const std::string& text) {
    std::deque<TalkLabel> labels;
    // A piece is a name, a line break and the words. One without a break or without words is
    // skipped before its speaker is checked, so it can't cancel the talk.
    for (const auto& [place, entry] : ChessData::getStringMap(text, '&')) {
        const size_t nameEnd = entry.find('\n');
        if (nameEnd == std::string::npos) continue;
        std::string content = entry.substr(nameEnd + 1);
        if (content.ends_with('\n')) content.pop_back();
        if (content.empty()) continue;
        const int speaker = heroNamed(entry.substr(0, nameEnd));
        if (!canSpeak(speaker)) return {};
        labels.push_back({speaker, std::move(content)});
    }
    return labels;
}

}  // namespace

TalkLayer* TalkLayer::create() {
    return makeInit<TalkLayer>();
}

bool TalkLayer::init() {
    if (!VxLayer::init()) return false;
    cell_ = addTo(this, ActorTalkCell::create());
    setVisible(false);
    return true;
}

void TalkLayer::updateLayer(const std::string& text) {
    begin(readTalkLabels(text));
}

void TalkLayer::updateLayer(const std::string& text, int speakerId) {
    begin({{speakerId, text}});
}

void TalkLayer::begin(std::deque<TalkLabel> labels) {
    labels_ = std::move(labels);
    // Scheduled before the first speech, because showNextSpeaker unschedules it when the queue is
    // empty; the other way round, an empty talk would leave the timer running.
    if (AutoRun::auto_run || history->autoBattle)
        schedule(
            kAutoPaging, [this](float) { showNextLabel(); }, 1);
    showNextSpeaker();
}

void TalkLayer::showNextLabel() {
    if (isVisible() && !cell_->turnPage()) showNextSpeaker();
}

void TalkLayer::showNextSpeaker() {
    setVisible(!labels_.empty());
    if (labels_.empty()) return unschedule(kAutoPaging);
    cell_->updateSprite(labels_.front());
    labels_.pop_front();
}

bool TalkLayer::onTouchBegan(Touch&) {
    if (!isVisible()) return false;
    isTap_ = true;
    // Once the timer has fired, lifting the finger turns no further page; a touch shorter than 0.2
    // seconds turns its one page in onTouchEnded.
    const auto turn = [this](float) {
        isTap_ = false;
        showNextLabel();
    };
    // By the real clock, or one tap would turn several pages of a fast battle.
    schedule(kHeldPaging, turn, 0.2f, Clock::Real);
    return true;
}

void TalkLayer::onTouchEnded(Touch&) {
    unschedule(kHeldPaging);
    if (isTap_) showNextLabel();
}

void TalkLayer::onTouchCancelled(Touch&) {
    unschedule(kHeldPaging);
}
