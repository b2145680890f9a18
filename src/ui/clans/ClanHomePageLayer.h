// The page of the player's clan, from which all its other screens open.
#pragma once
#include "app/nodes/VxLayer.h"
#include "ui/clans/ClanListElem.h"
#include "ui/clans/RecallNotice.h"

class ClanBoard;

class ClanHomePageLayer : public VxLayer {
public:
    /// The last three have no icon.
    enum class Function { Tasks = 1, Boss, Shop, Donations, SeasonWar, Military, ArmyShop };

    /// Set on the way back from a clan's battle, which holds the loading overlay up.
    inline static bool ms_bOpenBattle = false;

    /// From the result of "selectGuildByUser".
    static ClanHomePageLayer* create(const Json::Value& entry);
    static void open(const Json::Value& entry);

    void clickRightMenu(Function function);

    /// Asks for the clan again.
    void updateShow(int) override;
    /// Shows a new notice.
    void updateRTDate(std::string notice) override;
    void ChildCloseLayer(int) override { removeFromParent(); }

private:
    enum class Request {
        Refresh,
        Tasks,
        Boss,
        Donations,
        SeasonWar,
        Military,
        ArmyShop,
        Members,
        Log,
        Disband,
        Leave
    };

    // --- The page (ClanHomePageLayer.cpp)
    bool init(const Json::Value& entry);
    using VxLayer::init;
    void returnFromBattle();
    void GetData(const Json::Value& entry);
    void addFunctionIcons();
    void addTabs();
    void clickFunctionMenu(int tab);
    /// In the place of the information; null takes the list away and leaves the rest as it is.
    void showList(engine::Node* list);
    void clickSetZongZhiMenu();
    void clickTuiChuMenu();

    // --- What it asks, and what the replies do (ClanHomePageLayerRequests.cpp)
    void send(Request request);
    void UpdataLeftShow(const Json::Value& entry);
    void showTasks(const Json::Value& result);
    void showBoss(const Json::Value& result);
    void showDonations(const Json::Value& result);
    void showSeasonWar(const Json::Value& result);
    void showMilitary(const Json::Value& result);
    void showArmyShop(const Json::Value& result);
    void showMembers(const Json::Value& result);
    void showLog(const Json::Value& result);
    void disbanded(const Json::Value&) { depart("yjsssz"); }
    void left(const Json::Value&) { depart("ytcssz"); }
    void depart(const char* textKey);

    ClanListElem clan_;
    std::string guildId_, memberId_;
    RecallNotice recall_;

    engine::Sprite *panel_ = nullptr, *title_ = nullptr;
    engine::Node *information_ = nullptr, *list_ = nullptr;
    ClanBoard* board_ = nullptr;
};
