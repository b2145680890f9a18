/*
 * Presses menu items with a simulated finger and checks both the callback and the picture shown. A
 * press begins on an item, follows the finger and counts on lifting, if the finger is then on that
 * item and the item is still in reach. Touches that find no such item go on to a listener behind
 * the menu. Callbacks may change the item's look or remove the whole screen while they run.
 */
#include "engine/widgets/Menu.h"

#include <gmock/gmock.h>

#include "support/PlainStage.h"

using namespace engine;

namespace {

class MenuTest : public testing::Test {
protected:
    MenuTest() { stage.scene().addChild(menu); }

    static Node* picture(Size size = {40, 20}) {
        Node* node = ColorLayer::create(Color::white(), size);
        node->setPositionIsCorner(false);
        return node;
    }
    MenuItem* button(Vec2 position, MenuItem::Callback callback = {}) {
        // Without a callback of its own, a button counts into taps.
        if (!callback) callback = [this](MenuItem*) { ++taps; };
        MenuItem* item = MenuItem::create(picture(), picture(), picture(), std::move(callback));
        item->setPosition(position);
        menu->addChild(item);
        return item;
    }

    PlainStage stage;
    Menu* menu = Menu::create();
    int taps = 0;
};

TEST_F(MenuTest, APressCountsWhenTheFingerIsLiftedOnTheItem) {
    MenuItem* item = button({100, 100});
    button({160, 100}, [](MenuItem*) { FAIL() << "a finger from another button pressed this one"; });
    // The item is 40 by 20 around (100, 100), so it covers x from 80 to 120 and y from 90 to 110:
    // (119, 109) hits and (121, 100) misses. Sliding to the neighbour presses neither button, but
    // coming back before lifting counts again.
    const struct {
        std::vector<Vec2> way;
        int taps;
    } cases[] = {
        {{{81, 91}}, 1},
        {{{119, 109}}, 1},
        {{{121, 100}}, 0},
        {{{100, 100}, {160, 100}}, 0},
        {{{100, 100}, {160, 100}, {105, 100}}, 1},
    };
    for (const auto& [way, expected] : cases) {
        taps = 0;
        stage.press(way.front());
        for (const Vec2 point : way) stage.move(point);
        // The pressed look follows the finger: it shows exactly when lifting now would count.
        EXPECT_EQ(item->pressed()->isVisible(), expected == 1);
        stage.lift();
        EXPECT_EQ(taps, expected) << way.front().x << " to " << way.back().x;
        EXPECT_TRUE(item->normal()->isVisible());
    }
}

TEST_F(MenuTest, OnlyAnItemInReachHidesTheTouchFromWhatLiesBehind) {
    // A reference, so later checks read the current count without asking again.
    const int& behind = stage.countTouchesBehind();

    MenuItem* lower = button({100, 100});
    MenuItem* upper = button({100, 100}, [](MenuItem*) { FAIL() << "not in reach"; });
    Node* panel = Node::create();
    stage.scene().addChild(panel);
    // Moves the menu below a panel, so that hiding the panel can later put the items out of reach
    // through their parent.
    menu->removeFromParent();
    panel->addChild(menu);

    // The upper item, hidden or disabled, must let the touch through to the lower one at the same
    // place.
    upper->setVisible(false);  // buttons share places
    stage.tap({100, 100});
    EXPECT_EQ(taps, 1);
    upper->setVisible(true);
    upper->setEnabled(false);
    stage.tap({100, 100});
    EXPECT_EQ(taps, 2);
    EXPECT_EQ(behind, 0);

    // From here on no item is in reach, for three reasons in turn: the item is disabled, the menu
    // is disabled, or a parent is hidden. Each tap raises behind by one and leaves taps at 2.
    lower->setEnabled(false);
    stage.tap({100, 100});
    EXPECT_EQ(behind, 1);
    lower->setEnabled(true);
    menu->setEnabled(false);
    stage.tap({100, 100});
    EXPECT_EQ(behind, 2);
    menu->setEnabled(true);
    panel->setVisible(false);
    stage.tap({100, 100});
    EXPECT_EQ(behind, 3);
    EXPECT_EQ(taps, 2);
}

TEST_F(MenuTest, ALookThatTheCallbackSetsStays) {
    // The callback runs after the look has been reset on lifting; in the other order the choice
    // would be lost.
    MenuItem* tab = button({100, 100}, [](MenuItem* item) { item->setSelected(true); });
    stage.tap({100, 100});
    EXPECT_TRUE(tab->pressed()->isVisible());
    stage.press({100, 100});
    // Leaving the item restores the look it had before the press, which for a chosen tab is the
    // pressed one.
    stage.move({300, 300});
    stage.lift();
    EXPECT_TRUE(tab->pressed()->isVisible()) << "sliding off a chosen tab left it unmarked";

    MenuItem* once = button({200, 100}, [&](MenuItem* item) {
        ++taps;
        item->setEnabled(false);
    });
    stage.tap({200, 100});
    stage.tap({200, 100});
    EXPECT_EQ(taps, 1);
    EXPECT_TRUE(once->disabled()->isVisible());
}

TEST_F(MenuTest, ACallbackMayCloseTheScreenAndRunOn) {
    // Taken before the screen exists, so the same count at the end proves that screen, menu and
    // item are all gone.
    const size_t before = Object::liveCount();
    Node* screen = Node::create();
    stage.scene().addChild(screen);
    Menu* own = Menu::create();
    screen->addChild(own);
    std::string after;
    // Forty signs are too many for the usual buffer inside a string, so the text lives on the heap
    // and a closure destroyed too early would be noticed. The callback removes its own screen and
    // replaces itself, yet its captures and the sender must last until it returns.
    MenuItem* item = MenuItem::create(picture(), nullptr, [&, text = std::string(40, 'x')](MenuItem* sender) {
        screen->removeFromParent();
        sender->setCallback(nullptr);
        after = text;
        sender->setTag(5);
    });
    item->setPosition(100, 100);
    own->addChild(item);
    stage.tap({100, 100});
    EXPECT_EQ(after, std::string(40, 'x'));
    PlainStage::frames();
    EXPECT_EQ(Object::liveCount(), before);
}

TEST_F(MenuTest, AHiddenOrRemovedItemIsNotPressedByTheFingerThatHeldIt) {
    MenuItem* item = button({100, 100});
    stage.press({100, 100});
    item->setVisible(false);
    stage.lift();
    item->setVisible(true);
    stage.press({100, 100});
    // Keeps the menu alive while it has no parent.
    const Ref<Node> kept = menu;
    menu->removeFromParent();
    // The menu is back at the same place, but removal has ended the press, so lifting there counts
    // for nothing.
    stage.scene().addChild(menu);
    stage.lift();
    EXPECT_EQ(taps, 0);
    EXPECT_FALSE(item->isSelected());
}

TEST_F(MenuTest, PicturesLieOnTheItemsCornerUnlessTheCallerPlacedThem) {
    Node* small = picture();
    small->setScale(0.9f);
    small->setPosition(20, 10);
    MenuItem* item = MenuItem::create(picture(), picture({10, 10}), nullptr);
    // The item takes its size from the normal picture. Pictures without a position of their own
    // are moved to its lower left corner, even a smaller one.
    EXPECT_EQ(item->contentSize(), (Size{40, 20}));
    EXPECT_EQ(item->normal()->boundingBox(), (Rect{0, 0, 40, 20}));
    EXPECT_EQ(item->pressed()->boundingBox(), (Rect{0, 0, 10, 10}));
    item->setPressed(small);
    // A picture with a position keeps it: 40 by 20 scaled by 0.9 is 36 by 18, and centred on (20,
    // 10) it begins at (2, 1).
    EXPECT_EQ(item->pressed()->boundingBox(), (Rect{2, 1, 36, 18}));

    MenuItem* blocker = MenuItem::create(nullptr, nullptr, [this](MenuItem*) { ++taps; });
    // Without pictures there is no size to take over, so it is set by hand. Centred on (320, 200),
    // the item covers 0 to 640 and 0 to 400, and the tap lands near a corner.
    blocker->setContentSize({640, 400});
    blocker->setPosition(320, 200);
    menu->addChild(blocker);
    stage.tap({5, 395});
    EXPECT_EQ(taps, 1);
}

}  // namespace
