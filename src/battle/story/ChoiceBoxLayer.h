// The answers to a question of a script, one a row.
#pragma once
#include <string>
#include <vector>

#include "app/nodes/VxLayer.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

/// A row that the player can't pay for is grey. Without any other row, a tap closes the box unanswered.
class ChoiceBoxLayer : public VxLayer {
public:
    /// `text` has a row a line.
    static ChoiceBoxLayer* create(int asker, const std::string& text);
    using VxLayer::init;
    bool init(int asker, const std::string& text);

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch&) override;
    void onTouchCancelled(engine::Touch&) override { select(nullptr); }

private:
    struct Row {
        int number;  // from 1
        bool affordable;
        engine::Sprite* highlight;
        engine::Label* label;
    };

    void addRow(engine::Node* box, const std::string& text);
    void select(const Row* row);
    void close(int answer);

    std::vector<Row> rows_;
    const Row* selected_ = nullptr;
};
