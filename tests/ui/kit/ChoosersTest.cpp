/*
 * Taps, drags and holds the pieces by which a player chooses a page, a tab or a number. They sit
 * at or around `kAt`, so a tap is given by its distance to the side, and `note` collects the
 * numbers they report. The order in `heard` therefore shows which touches had an effect and which
 * were ignored.
 */
#include "KitStage.h"
#include "app/nodes/VxLayer.h"
#include "ui/kit/CountStepper.h"
#include "ui/kit/pages/Pager.h"
#include "ui/kit/pages/Tabs.h"

using namespace engine;
using testing::ElementsAre;

namespace {

class ChoosersTest : public KitStage {
protected:
    static constexpr Vec2 kAt{300, 200};
    void tapBeside(float x) { tap(kAt + Vec2{x, 0}); }

    std::vector<int> heard;
    std::function<void(int)> note = [this](int number) { heard.push_back(number); };
};

TEST_F(ChoosersTest, PagesWrapAndShrinkWithTheirEntries) {
    Pager* const pager = put(Pager::create(kAt, note));
    // 65 entries at 32 a page make 3 pages. From page 0 the taps go to 2, 0 and 2, whose first
    // entry is 2 × 32 = 64. With 40 entries page 2 is gone and the pager falls back to 1; with
    // none it keeps one empty page, where a tap reports nothing.
    pager->setEntries(65, 32);
    for (const float x : {-55.f, 55.f, -55.f}) tapBeside(x);
    EXPECT_EQ(pager->first(), 64);
    pager->setEntries(40, 32);
    EXPECT_THAT(texts(), ElementsAre("2/2"));
    pager->setEntries(0, 32);
    tapBeside(55);
    EXPECT_THAT(heard, ElementsAre(0, 2, 0, 2, 1, 0));
    EXPECT_THAT(texts(), ElementsAre("1/1"));
}

TEST_F(ChoosersTest, ASwipeTurnsOnePageAndStopsAtTheEnds) {
    Pager* const pager = put(Pager::create(kAt, note, {.wraps = false}));
    pager->setPages(3);
    pager->swipeOn(put(box({0, 0}, {640, 100})));
    // Of the four drags the first goes back from the first page, the second is only 60 long and
    // the third runs above the strip. The last turns a single page, however long it is.
    drag({100, 50}, {600, 50});
    drag({600, 50}, {540, 50});
    drag({600, 150}, {100, 150});
    drag({600, 50}, {100, 50});
    EXPECT_THAT(heard, ElementsAre(0, 1));
}

TEST_F(ChoosersTest, PanesAreMadeOnceAndHiddenOnesTakeNoTouches) {
    const int& behind = countTouchesBehind();
    Panes* const panes = put(Panes::create([this](int tab) -> Node* {
        note(tab);
        return tab == 0 ? VxLayer::create() : nullptr;
    }));
    Tabs* const tabs = put(Tabs::create([panes](int tab) { panes->show(tab); }));
    for (const float x : {0.f, 100.f})
        tabs->add("new_ui/img_global/close.png", "new_ui/img_global/close_press.png", kAt + Vec2{x, 0});
    tabs->choose(0);
    // Tab 1 gives no node, yet it is not asked for again on the second visit.
    for (const float x : {100.f, 0.f, 100.f}) tapBeside(x);
    EXPECT_EQ(tabs->current(), 1);
    EXPECT_THAT(heard, ElementsAre(0, 1));
    tap({5, 5});
    // The hidden VxLayer lets this tap through, while the taps on the tabs did not get past them.
    EXPECT_EQ(behind, 1);
}

TEST_F(ChoosersTest, AStepThatWouldPassALimitDoesNothing) {
    put(CountStepper::create(kAt, 25, note));
    // From 1 neither -1 nor -10 is possible. Then come 11 and 21; 31 would pass 25 and is dropped
    // whole. One more makes 22, the outermost button jumps to 25, another step is dropped, and -10
    // leaves 15.
    for (const float x : {-60.f, -100.f, 100.f, 100.f, 100.f, 60.f, 150.f, 60.f, -100.f}) tapBeside(x);
    EXPECT_THAT(heard, ElementsAre(11, 21, 22, 25, 15));
    EXPECT_THAT(texts(), ElementsAre("15/25"));
}

TEST_F(ChoosersTest, AHeldStepRepeatsAndAddsNoneWhenItEnds) {
    const CountStepper* const stepper = put(CountStepper::create(kAt, 99));
    press(kAt + Vec2{60, 0});
    frames(13);
    // A short hold has not stepped yet. The repeats begin later and add about 20 in the next 60
    // frames.
    EXPECT_EQ(stepper->count(), 1);
    frames(60);
    const int held = stepper->count();
    EXPECT_NEAR(held, 21, 1);
    lift();
    // A quick press counts when it is lifted, so one that is cancelled must leave the number
    // alone.
    press(kAt + Vec2{60, 0});
    events().cancelTouch();
    frames(60);
    EXPECT_EQ(stepper->count(), held);
}

}  // namespace
