// Shops, currency, tavern, VIP levels and notices.
#pragma once
#include "data/rows/RowTables.h"

struct NetShopItem {
    int id = 0;
    int goodsId = 0;
    int moneyType = 0;
    int price = 0;
    int val = 0;
    static Columns<NetShopItem> columns();
};

struct NetGoldExchange {
    int id = 0;
    int jade = 0;
    int gold = 0;
    static Columns<NetGoldExchange> columns();
};
using PubInvitePrice = NetGoldExchange;

/// Where the tavern shows an offered hero.
struct PubPosition {
    int id = 0;
    int pointX = 0, pointY = 0;
    static Columns<PubPosition> columns();
};

/// A purchase of jade.
struct NetJadeCharge {
    int id = 0;
    int rmb = 0;
    int jade = 0;
    int giveJade = 0;
    int firstJade = 0;
    std::string chargeId;
    std::string subject;
    std::string iosProductId;
    float googlePrice = 0;
    std::string googleId;
    static Columns<NetJadeCharge> columns();
};

struct VipInfo {
    int id = 0;
    std::string vipInfo;
    IntMap items;  // goods id → count
    static Columns<VipInfo> columns();
};

/// The notice that a feature opens when a war is won.
struct NoticeActOpen {
    int warId = 0;
    int openId = 0;
    int openType = 0;
    int iconHot = 0;
    std::string textA, textB;
    static Columns<NoticeActOpen> columns();
};

struct PurchaseData {
    int price = 0;
    std::string chargeId;
    std::string subject;
    std::string body;
    std::string iosProductId;
    static Columns<PurchaseData> columns();
};

struct VipSysTem {
    int vipLevel = 0;
    int rmb = 0;
    int expUp = 0;
    int pubUp = 0;
    int jjcUp = 0;
    int taskUp = 0;
    std::string vipPrivilege;
    IntMap vipReward;  // goods id → count
    static Columns<VipSysTem> columns();
};

/// A loading screen.
struct Net_load {
    int id = 0;
    IntMap imgBg;
    IntMap imgHero;
    TextMap info;
    static Columns<Net_load> columns();
};

struct SystemOpenItem {
    int id = 0;
    int open = 0;
    std::string name;
    std::string info;
    static Columns<SystemOpenItem> columns();
};
