// A player's mails. A feature sends one with `player.record<MailBox>().mails.push_back(...)`.
#pragma once
#include <string>
#include <vector>

#include "standin/world/Records.h"
#include "standin/world/Tables.h"

class Player;
struct World;

struct Mail {
    std::string title, sender, content;
    Goods goods = {};
    std::string time = "09:30";
    bool isRead = false;
    int day = 0;  // from the player's first
};

struct MailBox : Record {
    /// With the mails that greet every player.
    MailBox();

    std::vector<Mail> mails;  // the id of one is its position from 1
};

/// Sends the player what he hadn't claimed when its time was over, if it is anything.
void mailUnclaimed(const World& world, Player& player, const Goods& goods, const char* title,
                   const char* content);
