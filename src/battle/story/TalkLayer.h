// Dialogue in a battle, page by page. The battle waits while it shows.
#pragma once
#include <string>

#include "app/VxLayer.h"

class TalkLayer : public VxLayer {
public:
    static TalkLayer* create();
    /// A text with "&name" lines for its speakers.
    void updateLayer(const std::string& text);
    /// One unit's words.
    void updateLayer(const std::string& text, int speakerId);
};
