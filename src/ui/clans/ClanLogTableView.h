// What has happened in the clan, one line an event.
#pragma once
#include <json/json.h>

#include <vector>

#include "ui/kit/DialogParts.h"

using ClanLogElem = std::vector<TextPiece>;

class ClanLogTableView : public engine::Node {
public:
    static ClanLogTableView* create(const Json::Value& logArr);

private:
    void addString(engine::Node& tile, const ClanLogElem& line) const;

    std::vector<ClanLogElem> lines_;
};
