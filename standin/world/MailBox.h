// A player's mails. A feature sends one with `player.record<MailBox>().mails.push_back(...)`.
#pragma once
#include <string>
#include <vector>

#include "standin/world/Records.h"
#include "standin/world/Tables.h"

struct Mail {
    std::string title, sender, content;
    Goods goods = {};
    std::string time = "09:30";  // on the player's first day
    bool isRead = false;
};

struct MailBox : Record {
    /// With the mails that greet every player.
    MailBox();

    std::vector<Mail> mails;  // the id of one is its position from 1
};
