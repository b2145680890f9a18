// The player's mails.
#pragma once
#include <json/json.h>

#include <map>
#include <memory>
#include <string>
#include <vector>

struct MailElem {
    std::string mailId, title, time, content, sender;
    bool isRead = false;       // with goods: they were claimed
    std::map<int, int> goods;  // goods id → count

    void loadJson(const Json::Value& mail);
};
using Mails = std::vector<std::shared_ptr<MailElem>>;  // shared: a reply may outlast the screen

/// From the "emails" of a reply.
Mails readMails(const Json::Value& list);
int unreadCount(const Mails& mails);
/// Puts the unread ones first and drops those whose goods were claimed.
void arrangeMails(Mails& mails);
