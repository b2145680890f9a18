// A line of a log: the server's template with its values.
#pragma once
#include <json/json.h>

#include "ui/kit/DialogParts.h"

/// The k-th letter Q of the entry's "content" gives way to "Qk" of its "info", in yellow, or to nothing.
std::vector<TextPiece> filledLine(const Json::Value& entry, engine::Color plain = {});
