// The kinds of fields that the records of activities and benefits share.
#pragma once
#include <map>
#include <string>

#include "base/JsonRead.h"
#include "model/state/ReplyLists.h"

enum class RewardState { Unmet, Claimable, Claimed };

/// A price or sum that the server sends as a whole or as a real number.
struct Amount {
    int whole = 0;  // stays 0 for a fraction
    float exact = 0;

    /// With two decimals on the Google channel, else the whole number.
    std::string text() const;
};

// These keep the field when the member is of another type.
void takeMember(bool& field, const Json::Value& object, std::string_view name);
void takeMember(float& field, const Json::Value& object, std::string_view name);
void takeMember(Amount& field, const Json::Value& object, std::string_view name);
void takeMember(RewardState& field, const Json::Value& object, std::string_view name);

/// Towards 0, and within what an int holds.
int wholePartOf(float number);
