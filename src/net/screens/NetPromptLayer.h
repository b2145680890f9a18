// The bar near the top of every screen that tells what players achieve.
#pragma once
#include <map>
#include <string>

#include "engine/scene/Layer.h"

namespace engine {
class Sprite;
}

/// Deeds of a player that everybody hears of.
struct Deeds {
    enum : int {
        Strengthened = 1,  // an item: goods id, stars
        Promoted,          // a hero: its id and quality
        Recruited,         // a hero: its id
        Crafted,           // an item: goods id
        OpenedScenario     // its id
    };
};

/// One line: a text with a "Q" wherever a value stands.
struct NetPromptElem {
    int eINDEX = 0;  // the server's, 0 for a line of our own
    int eTYPE = 0;   // of Deeds; chooses the colours of the values
    std::string eCONTENTS;
    bool eISSYS = false;                        // has no values, and a "Q" is a letter
    std::map<std::string, std::string> values;  // by "Q1", "Q2" …
};

class NetPromptLayer : public engine::Layer {
public:
    static NetPromptLayer* create();
    bool init() override;

    /// Slides a line in and the last one out.
    void UpdataTxtLab(const NetPromptElem& line);
    /// Empties and hides the bar.
    void StopPlay();

private:
    float write(const NetPromptElem& line);

    engine::Sprite* bar_ = nullptr;
    engine::Node *shown_ = nullptr, *spare_ = nullptr;  // the lines take turns
    bool isPlaying_ = false;
};
