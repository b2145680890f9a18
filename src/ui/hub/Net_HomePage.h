// The city, from which every feature is reached.
#pragma once
#include <map>
#include <optional>
#include <vector>

#include "app/nodes/VxLayer.h"
#include "ui/hub/CityBuildings.h"

class Button;
namespace engine {
class Label;
class Skeleton;
class Sprite;
}  // namespace engine

enum class HubIcon {
    Activities,
    LimitedPacks,
    Benefits,
    Toggle,
    Roster,
    Bag,
    Smithy,
    Clan,
    Handbook,
    Crafting,
    SignIn,
    SevenDays,
    FirstRecharge,
    Season,
};

class Net_HomePage : public VxLayer {
public:
    /// A custom event whose payload points to a std::string; this one hides the first-recharge icon.
    static constexpr const char *kEvent = "EVENT_HOMEPAGE_LISTENER",
                                *kFirstRechargePaid = "firstRecharge_pay_suc";
    /// How far the city is scrolled; the next hub shows the same view.
    inline static float ms_fOffsetX = 0;

    /// The first entry after a login also loads the game state and asks the server what is going on.
    static Net_HomePage* create(bool firstEntry);
    /// Creates it and shows it above all screens.
    static Net_HomePage* open(bool firstEntry = false);
    /// Has its pictures read in the background, for an `open` to come.
    static void readAhead();
    /// Null while none is in the scene.
    static Net_HomePage* current();
    /// The same for calls that do nothing without a hub: `Net_HomePage::delegate()->updateState()`.
    static DelegateRef delegate() { return current(); }

    Net_HomePage();
    bool init(bool firstEntry);

    /// Shows which buildings are unlocked, and the red dots.
    void previousItem() override;
    /// Shows the red dots.
    void updateState() override;
    /// Shows the tavern's bubble.
    void updatePubInfo() override;
    /// Shows or hides the icon of the limited packs.
    void updateRemind() override;
    /// Starts the countdown of the limited packs.
    void nextItem() override;
    /// Opens the box that leads back to the login: 0 its title, 1 its text.
    void updateRTDate(std::map<int, std::string> texts) override;

    /// On a new day, asks for its offers and rewards, and for the mail that pays for ranks.
    void renewDailies();

    // What replies show. Each replaces what was there.
    void addActSceneMenu();
    void addPrizeDrawMenu();
    void showSevenDays();
    void showFirstRecharge(bool shown);

    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchMoved(engine::Touch& touch) override;
    void drag(engine::Vec2 way) override;
    void onTouchEnded(engine::Touch& touch) override;
    void onTouchCancelled(engine::Touch&) override { pressed_.reset(); }

protected:
    ~Net_HomePage() override;

private:
    struct PlacedBuilding {
        engine::Skeleton* animation;
        engine::Rect touchArea;  // on its layer
    };

    // --- The city (Net_HomePage.cpp)
    void InitHistory();
    /// Lists are asked for anew only then, since open screens hold the old ones.
    bool isInFront() const;
    void initControl();
    void addLayers();
    void addBuildings();
    void placeLayers();
    void PlayHomeBgMp3();

    // --- The icons (Net_HomePageIcons.cpp)
    void addIcons();
    Button& icon(HubIcon which) const { return *icons_.at(which); }
    void updateActState();
    void updateMenu(bool unfold);
    void updateRetime();
    void menuPrizeDraw();

    std::vector<engine::Sprite*> layers_;  // from the back to the front
    std::map<Building, PlacedBuilding> buildings_;
    std::optional<Building> pressed_;
    engine::Sprite *mailDot_ = nullptr, *campaignDot_ = nullptr, *tavernBubble_ = nullptr;
    engine::Label* tavernText_ = nullptr;

    engine::Node* menu_ = nullptr;
    std::map<HubIcon, Button*> icons_;
    std::map<HubIcon, engine::Sprite*> iconDots_;
    std::vector<Button*> warIcons_;  // by ascending war id
    Button* drawIcon_ = nullptr;
    engine::Label* packCountdown_ = nullptr;
    bool unfolded_ = false;

    int eventListener_;
};
