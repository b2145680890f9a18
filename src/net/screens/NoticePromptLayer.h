// A message of the server. A touch beside its box closes it.
#pragma once
#include <string>

#include "app/nodes/VxLayer.h"

namespace engine {
class Sprite;
}

class NoticePromptLayer : public VxLayer {
public:
    static NoticePromptLayer* create(const std::string& text);
    bool init(const std::string& text);
    void onTouchEnded(engine::Touch& touch) override;

private:
    engine::Sprite* box_ = nullptr;
};
