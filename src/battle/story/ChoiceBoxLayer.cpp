/*
 * Asks the player to pick one of several lines and hands the answer to the script. init makes a
 * row for each line; a touch selects a row, and lifting the finger closes the box with its number.
 * close passes the answer on through Chess and history, then removes the layer.
 */
#include "battle/story/ChoiceBoxLayer.h"

#include <algorithm>

#include "app/Sound.h"
#include "app/canvas/Chess.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "model/state/History.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

ChoiceBoxLayer* ChoiceBoxLayer::create(int asker, const std::string& text) {
    return makeInit<ChoiceBoxLayer>(asker, text);
}

bool ChoiceBoxLayer::init(int asker, const std::string& text) {
    if (!VxLayer::init()) return false;
    Sprite* const box = addTo(this, sharedPicture("new_ui/img_global/bg.png", screenMiddle()));
    if (const HistoryActor* const hero = history->heroes.find(asker))
        addTo(box, dataPicture(hero->getFacePath(), {95, 82}))->setScale(0.56f);
    addTo(box, sharedPicture("new_ui/img_global/talk_bg.png", {338, 80}));
    for (const auto& [place, line] : ChessData::getStringMap(text, '\n')) addRow(box, line);
    return true;
}

void ChoiceBoxLayer::addRow(Node* box, const std::string& text) {
    const int number = static_cast<int>(rows_.size()) + 1;
    const float y = 112 - 32 * static_cast<float>(rows_.size());
    // Prices are keyed by row number, from 1. A row without an entry can be chosen; an entry of 0
    // greys it out.
    const auto price = history->choiceAffordable.find(number);
    const bool affordable = price == history->choiceAffordable.end() || price->second != 0;

    Sprite* const highlight = addTo(box, sharedPicture("new_ui/img_global/choice_bg.png", {338, y}));
    highlight->setVisible(false);
    constexpr Color kGreyOnPaper{128, 128, 128};
    const TextLook look{.color = affordable ? Colors::Brown : kGreyOnPaper, .anchor = Anchors::Left};
    Label* const label = addTo(box, textAt({200, y}, formatText("%d. %s", number, text), look));
    rows_.push_back({number, affordable, highlight, label});
}

void ChoiceBoxLayer::select(const Row* row) {
    // The exchange yields the former row while storing the new one, so one loop clears the first
    // and marks the second. Either may be null. selected_ points into rows_, whose elements must
    // stay in place meanwhile.
    for (const Row* const changed : {std::exchange(selected_, row), row}) {
        if (!changed) continue;
        changed->highlight->setVisible(changed == row);
        changed->label->setColor(changed == row ? Colors::White : Colors::Brown);
    }
}

bool ChoiceBoxLayer::onTouchBegan(Touch& touch) {
    for (const Row& row : rows_) {
        // The highlight serves as the touch area even while it is invisible.
        if (!row.affordable || !touch.isOn(*row.highlight)) continue;
        playSound(Button::kClick);
        select(&row);
    }
    // Touches beside the rows are taken too, so that onTouchEnded can close a box without a
    // choice.
    return true;
}

void ChoiceBoxLayer::onTouchMoved(Touch& touch) {
    // Leaving the row drops the choice, and coming back needs a new touch.
    if (selected_ && !touch.isOn(*selected_->highlight)) select(nullptr);
}

void ChoiceBoxLayer::onTouchEnded(Touch&) {
    constexpr int kNoAnswer = 0;
    if (selected_)
        close(selected_->number);
    else if (std::ranges::none_of(rows_, &Row::affordable))
        close(kNoAnswer);
}

// With three rows, picking the second adds the answer 2 three times; a box without rows still adds
// one.
void ChoiceBoxLayer::close(int answer) {
    // Each case of the script takes one.
    for (size_t i = 0; i < std::max<size_t>(rows_.size(), 1); ++i)
        Chess::getInstance()->choiceAnswers.addElement(answer);
    history->choiceResult = 1;
    // Row numbers start at 1 again in the next box, so old entries would grey out its rows.
    history->choiceAffordable.clear();
    // Last, since the removal may free the layer.
    removeFromParent();
}
