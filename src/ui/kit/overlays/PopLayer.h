// The dialog for confirmations and notices of the whole game.
#pragma once
#include <functional>
#include <string>

#include "app/nodes/VxLayer.h"

class Button;
namespace engine {
class Label;
}

/// What a dialog shows and does; the table in PopTypes.cpp tells it all. "Filled": the owner adds the content
/// in SetPopLayerElement(). Confirming calls the owner's callBackConfirm() unless something else is noted.
enum class PopType {
    Recruit = 0,         // filled; RunFunction(0), and cancelling ChildCloseLayer(0)
    Promote = 1,         // filled; RunFunction(1)
    ShopRefresh = 2,     // the value is the price
    TavernRefresh = 3,   // price
    SystemNotice = 4,    // setTitle; no buttons
    OwnQuestion = 5,     // filled; RunFunction(0)
    NetworkError = 6,    // only calls its function
    ScriptQuestion = 7,  // answers the script
    Recast = 8,
    ExpeditionNotice = 9,  // filled; only closes
    UpdateFailed = 10,
    SignMissedDay = 11,      // price
    StarChest = 12,          // filled; with the value 1 it can be claimed: RunFunction(1)
    Reward = 13,             // filled; RunFunction(1)
    ClanMemberFirst = 14,    // filled; RunFunction(14)
    ClanMemberSecond = 15,   // filled; RunFunction(15)
    LeaveClan = 16,          // filled; RunFunction(16)
    NotInClan = 17,          // ChildCloseLayer(17)
    ClanBossQuestion = 18,   // filled
    ClanBossNotice = 19,     // filled; RunFunction(1)
    PracticeWithSouls = 20,  // filled
    PracticeWithItem = 21,   // filled
    CityNotice = 22,         // setTitle
    UnloadEnchant = 23,      // RunFunction(0)
    FloorChest = 24,         // filled; with the value 1 its button says "claim"
    ClanChest = 25,          // as StarChest
    MaterialHasStones = 26,  // only closes
    Levy = 27,               // filled
    ActivityNotice = 28,     // filled; only closes
    DrawNotice = 29,         // filled
    ArenaRefresh = 30,       // price
    ClanMilitary = 31,       // filled
    OpenBox = 32,            // filled
    ExpeditionRanking = 33,  // filled
    RandomWarRefresh = 34,   // price
    HubNotice = 35,          // setTitle
    MonthlyCard = 36,
    RetryRequest = 37,
    CancelAccount = 38,  // stays open after confirming
    RecastHint = 39,
    AccountClosed = 40,  // setTitle; no buttons
};

/// Functions that stand in for an owner.
struct PopCalls {
    int value = 0;
    std::function<void(engine::Sprite* panel)> fill = {};
    std::function<void()> confirmed = {};
};

struct PopKind;

class PopLayer : public VxLayer {
public:
    /// The caller shows it. An unknown type is the plain frame.
    static PopLayer* create(PopType type, EventDelegate* owner, int value = 0);
    static PopLayer* create(PopType type, PopCalls calls);
    /// Shows it above all screens. `confirmed` runs only while the asker lives:
    ///
    ///     PopLayer::open(PopType::ShopRefresh, this, {.value = price, .confirmed = [this] { refresh(); }});
    static PopLayer* open(PopType type, engine::Object* asker, PopCalls calls = {});

    /// Changes the message of the types that keep one.
    void setTitle(const std::string& text);
    /// Closes it as its cancel button does.
    void OnlyRemoveThis();

private:
    bool init(PopType type, EventDelegate* owner, PopCalls calls);
    using VxLayer::init;
    void addButtons(const PopKind& kind, int value);
    void addMessage(const PopKind& kind, int value);
    void sureMenu(const PopKind& kind);
    void cancelMenu();
    void report(const PopKind& kind);

    PopType type_ = PopType::Recruit;
    DelegateRef owner_;
    std::function<void()> confirmed_;
    engine::Sprite* panel_ = nullptr;
    Button* confirm_ = nullptr;
    engine::Label* message_ = nullptr;
};
