// The call with which a leader summons the members. It shows once in its 48 hours.
#pragma once
#include <json/json.h>

#include <string>

namespace engine {
class Node;
}

class RecallNotice {
public:
    /// From the reply that enters the clan. Without a recall the next one will show again.
    void loadJson(const Json::Value& entry);
    /// Whether it is due; it then counts as shown.
    bool bEjectPromptBox() const;
    void addNoticeLayer(engine::Node* page) const;

private:
    int start_ = 0, serverTime_ = 0;
    std::string text_;
};
