// A country of the trial, and its card.
#pragma once
#include <json/json.h>

#include <string>
#include <vector>

#include "engine/draw/Sprite.h"

struct GJSLMap;

struct GJSLData {
    /// All countries, as the reply to "getCountry" finds them.
    static std::vector<GJSLData> listOf(const Json::Value& result);

    /// Whether the player has all the heroes that it asks for.
    bool isOpen() const;
    /// Names them all.
    std::string notice() const;

    const GJSLMap* row = nullptr;
    int floorsCleared = 0;
    std::string topMan = {};
};

/// The position is the middle of the card.
class GJSLSprite : public engine::Node {
public:
    static GJSLSprite* create(const GJSLData& country);

private:
    void addNotice(const GJSLData& country);
    void addProgress(const GJSLData& country);

    engine::Sprite* card_ = nullptr;
};
