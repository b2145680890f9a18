/*
 * Turns the mails of a server reply into shared records, and counts and sorts them for the list.
 * Whether a mail is read decides its place, and together with its goods whether it is kept at all.
 */
#include "ui/hub/mail/MailElem.h"

#include <algorithm>

#include "base/JsonRead.h"
#include "model/state/ServerRecords.h"

void MailElem::loadJson(const Json::Value& mail) {
    constexpr int kUnread = 1;
    // The id is kept as text whether it comes as a string or as a number; with anything else
    // mailId stays as it was.
    if (const Json::Value& id = memberOf(mail, "id"); id.isString() || id.isInt64()) mailId = id.asString();
    takeMember(title, mail, "title");
    takeMember(content, mail, "content");
    takeMember(sender, mail, "sendName");
    takeMember(time, mail, "sendDate");
    // Cuts the time of day off. Without a T, find() gives npos and the whole text stays.
    time = time.substr(0, time.find('T'));
    const int status = intMember(mail, "statu");
    isRead = status != kUnread;
    for (const Json::Value& element : listOf(memberOf(mail, "goods"))) {
        ConsumeElem attached;
        attached.loadJson(element);
        // If an id comes twice, the later count replaces the earlier one.
        goods[attached.GoodID] = attached.Count;
    }
}

Mails readMails(const Json::Value& list) {
    Mails mails;
    for (const Json::Value& mail : listOf(list))
        if (mail.isObject()) mails.emplace_back(std::make_shared<MailElem>())->loadJson(mail);
    return mails;
}

int unreadCount(const Mails& mails) {
    return static_cast<int>(std::ranges::count(mails, false, &MailElem::isRead));
}

// Both groups keep their own order. A read, B unread, C read with goods and D unread become B, D,
// A.
void arrangeMails(Mails& mails) {
    std::erase_if(mails, [](const auto& mail) { return mail->isRead && !mail->goods.empty(); });
    std::stable_partition(mails.begin(), mails.end(), [](const auto& mail) { return !mail->isRead; });
}
