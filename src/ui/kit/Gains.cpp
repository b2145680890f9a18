/*
 * Books what a reply grants and lines up its toasts. applyGains takes the result into the history
 * first and hands the texts to playGainToasts, which queues them as beats in one ToastTrain per
 * screen. A timer in the train then runs one beat at a time.
 */
#include "ui/kit/Gains.h"

#include <deque>

#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"
#include "model/state/History.h"
#include "ui/kit/ChildOfKind.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/TitleBars.h"
#include "ui/kit/Toast.h"

using namespace engine;

namespace {

class ToastTrain : public Node {
public:
    ToastTrain() {
        schedule(
            "playGoodsNotice", [this](float) { playNext(); }, kGainToastSeconds, Clock::Real);
    }

    std::deque<std::function<void()>> beats;

private:
    // The queue holds a beat here, because playGainToasts never makes a train without one. The
    // train removes itself before its last beat runs, so a beat that queues more toasts starts a
    // new train.
    void playNext() {
        const std::function<void()> beat = std::move(beats.front());
        beats.pop_front();
        if (beats.empty()) removeFromParent();
        beat();
    }
};

}  // namespace

std::vector<std::string> takeGains(const Json::Value& result) {
    std::vector<std::string> texts;
    for (const auto& [number, text] : history->onHttpGoodsAdd(result, true, false)) texts.push_back(text);
    updateTitleBar();
    return texts;
}

void applyGains(Node* screen, const Json::Value& result, std::function<void()> ended) {
    playGainToasts(screen, takeGains(result), std::move(ended));
}

void playGainToasts(Node* screen, const std::vector<std::string>& texts, std::function<void()> ended) {
    if (screen && !screen->isRunning()) screen = nullptr, ended = nullptr;
    if (texts.empty() && !ended) return;
    if (!screen) screen = Director::instance().scene();
    ToastTrain* train = childOfKind<ToastTrain>(*screen);
    if (!train) train = addTo(screen, make<ToastTrain>());
    for (const std::string& text : texts) train->beats.emplace_back([text] { tellNews(text); });
    if (ended) train->beats.push_back(std::move(ended));
}

void closeWithToasts(Node* dialog, const std::vector<std::string>& texts) {
    dialog->setVisible(false);
    // The callback waits in a child of the dialog, so the plain pointer goes when the dialog goes.
    playGainToasts(dialog, texts, [dialog] { dialog->removeFromParent(); });
}
