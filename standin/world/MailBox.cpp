/*
 * Fills a new mailbox with its greeting mails and sends goods left unclaimed as one further mail.
 * Both work on the same list, in which a mail's id is its position.
 */
#include "standin/world/MailBox.h"

#include "standin/world/World.h"

// The fields follow the order of Mail. The last greeting also sets isRead, so it starts as read;
// the others start unread.
MailBox::MailBox()
    : mails{
          {"父老相赠",
           "城守府",
           "主君一路辛苦。城中父老凑了些盘缠和伤药，礼轻意重，还望笑纳。",
           {{kGold, 2000}, {2001, 3}, {108, 1}, {2031, 1}, {2, 1}, {56, 1}}},
          {"渡口来信",
           "江伏蛟",
           "主君台鉴：\n"
           "　　我在渡口摆渡，冒昧来信。入秋以来河水涨了三尺，朔人的斥候夜夜在对岸点火，数目一日多过一日。\n"
           "　　船家们不肯再摆渡，我便把船都拖进了芦苇荡，又叫孩子们轮流守着烽台。粮还够吃两个月，箭却只剩四"
           "百支了。\n"
           "　　昨日有个卖盐的从北边来，说白狼渡的桥已经烧了，守桥的人往南退了六十里。此话不知真假，还请主君"
           "派人查实。\n"
           "　　若要出兵，切记走东边的高地。西边看着平坦，底下全是烂泥，战车进去便出不来。\n"
           "　　等仗打完，来渡口喝一碗鱼汤便是。",
           {},
           "08:05"},
          {"开仓犒军",
           "司仓",
           "今岁仓廪充实，特拨军资若干，请主君点收。",
           {{2001, 5}, {2002, 2}, {2003, 5}, {2004, 2}, {2011, 1}, {kSweepTicket, 3}, {3007, 2}, {kJade, 50}},
           "08:00"},
          {"城门启闭告示", "城守府", "即日起，城门卯时开，酉时闭。往来商旅，凭符出入。", {}, "06:00", true},
      } {}

void mailUnclaimed(const World& world, Player& player, const Goods& goods, const char* title,
                   const char* content) {
    if (goods.empty()) return;
    // Appending leaves the ids of earlier mails as they are; inserting or erasing would shift
    // them. The day is counted from the player's first, not from the clock's zero.
    player.record<MailBox>().mails.push_back({.title = title,
                                              .sender = "军需官",
                                              .content = content,
                                              .goods = goods,
                                              .time = "00:00",
                                              .day = world.clock.day() - world.firstDayOf(player)});
}
