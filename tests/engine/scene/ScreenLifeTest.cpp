/*
 * Opens and closes a full screen a thousand times and expects the number of live objects to stay
 * the same. The screen holds a menu, a table, an edit box, a sprite and a skeleton, and its own
 * button takes it out of the scene. Timers, actions and captured references are set up so that
 * each could keep the screen alive if removal left it in place.
 */
#include <gtest/gtest.h>

#include "engine/draw/Label.h"
#include "engine/draw/Skeleton.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Action.h"
#include "engine/services/Files.h"
#include "engine/widgets/EditBox.h"
#include "engine/widgets/Menu.h"
#include "engine/widgets/TableView.h"
#include "support/Paths.h"
#include "support/Stage.h"

using namespace engine;

namespace {

/// A screen with a bit of everything that closes itself in its button's callback.
class Screen final : public Layer, public TableSource {
public:
    static Screen* create() { return makeInit<Screen>(); }
    bool init() override {
        if (!Layer::init()) return false;
        MenuItem* close =
            MenuItem::create(Label::create("关闭", 20), Label::create("关闭", 20), [this](MenuItem*) {
                // The screen leaves the scene inside its own callback and then asks for a timer
                // and an endless action. Neither may hold on to a screen that has left.
                removeFromParent();
                schedule("after", [](float) {});
                runAction(repeatForever(rotateBy(1, 90)));
            });
        // The tap at (320, 50) in the test has to land here.
        close->setPosition(320, 350);
        addChild(Menu::create({close}));
        addChild(TableView::create(this, {200, 200}));
        addChild(EditBox::create({100, 30}));
        addChild(Sprite::create("globalres/new_ui/loading1.png"));
        Skeleton::load("showcase/beacon.json");
        Skeleton* beacon = Skeleton::create("beacon");
        beacon->play("burn");
        addChild(beacon);
        schedule(
            "tick", [](float) {}, 0.1f);
        // The callback holds a Ref to the screen that runs the action, which makes a cycle.
        // Removal has to drop the action, or the screen would never be freed.
        runAction(sequence({moveBy(1, {1, 0}), call([self = Ref<Screen>(this)] {})}));
        return true;
    }
    int numberOfCellsInTableView(TableView*) override { return 20; }
    Size tableCellSizeForIndex(TableView*, int) override { return {200, 50}; }
    TableCell* tableCellAtIndex(TableView* table, int) override {
        // A free cell is used again, and a new one is made when there is none.
        TableCell* cell = table->freeCell();
        return cell ? cell : TableCell::create();
    }
};

}  // namespace

TEST(ScreenLife, AThousandOpeningsLeaveNothingBehind) {
    files().setPackagedRoot(sampleDirectory());
    Stage stage;
    size_t before = 0;
    for (int i = 0; i < 1001; ++i) {
        stage.scene().addChild(Screen::create());
        // The first opening fills the caches.
        if (i < 2) stage.frames();
        stage.tap({600, 380});  // else the next tap is the second half of a double one
        stage.tap({320, 50});
        ASSERT_TRUE(stage.scene().children().empty()) << i;
        // The count is taken after the first closing, so what the caches keep is already part of
        // it.
        if (i == 0) before = Object::liveCount();
    }
    EXPECT_EQ(Object::liveCount(), before);
    files().setPackagedRoot("");
}
