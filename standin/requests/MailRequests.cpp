// Listing, reading and claiming mails.
#include <cstdlib>

#include "standin/requests/StageLadders.h"
#include "standin/world/MailBox.h"
#include "standin/world/Prizes.h"

namespace {

Json::Value allMails(const Call& call) {
    constexpr int kUnread = 1, kRead = 2, kDaysShownOnceRead = 30;
    Json::Value result;
    Json::Value& list = result["emails"] = Json::arrayValue;
    // These two calls come before the list is built, so that mails they add show up in the same
    // reply.
    mailDuePrizes(call.world, *call.account);
    endPastWolfRound(call);
    // The player's first day as seen from today. If that was 40 days ago it is -40, and a mail of
    // day 5 lies at -35, which hides it once it is read.
    const int firstDay = call.world.firstDayOf(call.player()) - call.world.clock.day();
    for (int number = 0; const Mail& mail : call.player().record<MailBox>().mails) {
        // Counted before old mails are skipped, because openMail takes the number as a position in
        // the full list.
        ++number;
        if (mail.isRead && firstDay + mail.day < -kDaysShownOnceRead) continue;
        Json::Value& entry = list.append(Json::objectValue);
        entry["id"] = std::to_string(number);
        entry["title"] = mail.title;
        entry["content"] = mail.content;
        entry["sendName"] = mail.sender;
        entry["sendDate"] = call.world.clock.dateIn(firstDay + mail.day) + 'T' + mail.time + ":00.000Z";
        entry["statu"] = mail.isRead ? kRead : kUnread;
        for (const auto& [goodsId, count] : mail.goods) entry["goods"].append(goodsEntry(goodsId, count));
    }
    return result;
}

Json::Value openMail(const Call& call) {
    std::vector<Mail>& mails = call.player().record<MailBox>().mails;
    // Text that isn't a number gives 0, which is refused together with numbers past the end.
    const size_t number = std::strtoul(call.text("emailStatuID").c_str(), nullptr, 10);
    if (number == 0 || number > mails.size()) throw Refusal{Errors::Failed, "no such mail"};
    Mail& mail = mails[number - 1];
    // For mails with goods, being read means being claimed, so they open once. A mail without
    // goods can be opened again and grants nothing.
    if (mail.isRead && !mail.goods.empty()) throw Refusal{Errors::Failed, "claimed already"};
    mail.isRead = true;
    Json::Value result;
    result["isTrue"] = 1;
    call.player().grant(mail.goods, result);
    return result;
}

}  // namespace

Requests mailRequests() {
    return {
        {"getAllEmail", {"gameToken", allMails}},
        {"setEmailStatu", {"emailStatuID gameToken", openMail}},
    };
}
