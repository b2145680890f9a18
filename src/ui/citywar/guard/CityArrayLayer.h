// The map of a stronghold, on which its guard is set or looked at.
#pragma once
#include <optional>

#include "app/nodes/VxLayer.h"
#include "ui/citywar/guard/GuardPlan.h"

class CityActorTableView;
class Figure;
class Tabs;

class CityArrayLayer : public VxLayer {
public:
    /// To be changed it opens once the kinds of soldiers are known, since a guard that stands would lose
    /// those that aren't. A new one can do with heroes. The owner hears updateState() after a save and after
    /// the time ran out.
    static void open(int warId, VxLayer* owner, bool viewOnly);
    bool init(int warId, EventDelegate* owner, bool viewOnly);

    void drag(engine::Vec2 way) override;
    void onExit() override;

private:
    using VxLayer::init;

    void addPoints(int mapId, bool viewOnly);
    void addPost(int point, engine::Vec2 place, bool viewOnly);
    void addEditing();
    void addCountdown();
    void showGuard();
    void showPosts();
    void tapCell(int point, int cell);
    void saveCityArray();
    void callBackConfirm() override;
    void close();

    int warId_ = 0;
    bool timeIsUp_ = false;  // then the notice closes the screen, and not the reply
    DelegateRef owner_;
    std::optional<GuardPlan> plan_;
    engine::Node* map_ = nullptr;
    std::map<int, std::array<Figure*, 9>> figures_;  // by point id
    std::array<CityActorTableView*, 2> strips_{};
    Tabs* tabs_ = nullptr;
};
