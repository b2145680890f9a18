// What has happened in the clan, one line an event.
#pragma once
#include <json/json.h>

#include <vector>

#include "ui/kit/DialogParts.h"

struct ClanLogElem {
    /// The n-th "Q" of "content" becomes the value "Qn" of "info" in yellow, or nothing without one.
    void LoadJson(const Json::Value& line);

    std::vector<TextPiece> pieces;
};

class ClanLogTableView : public engine::Node {
public:
    static ClanLogTableView* create(const Json::Value& logArr);

private:
    void addString(engine::Node& tile, const ClanLogElem& line) const;

    std::vector<ClanLogElem> lines_;
};
