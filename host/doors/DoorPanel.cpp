/*
 * Lists the doors as pages of buttons over the running game and goes through the one that is
 * tapped. The handle adds a panel to the scene, and the panel turns the table of doors into
 * entries, one for each number of a door, and builds a page of them at a time. A tap hands the
 * door to a task on the scene and removes the panel. That task takes the steps of the way one by
 * one, waiting until requests and touch blocks are gone, and ends when the way is used up or a
 * step throws.
 */
#include "host/doors/DoorPanel.h"

#include <algorithm>
#include <deque>
#include <stdexcept>

#include "engine/draw/Label.h"
#include "engine/scene/Director.h"
#include "engine/services/Tasks.h"
#include "engine/widgets/Menu.h"
#include "host/TouchBlocks.h"
#include "host/doors/Doors.h"
#include "net/ITools.h"

namespace host {
namespace {

using namespace engine;

constexpr int kDoorsZ = 2000;

Menu* plainButton(const std::string& text, Rect box, std::function<void()> pressed) {
    Node* const plate = ColorLayer::create({62, 48, 36, 230}, box.size());
    Label* const label = Label::create(text, 12);
    label->setColor({240, 222, 180});
    // Only ever shrinks: in a box 64 wide a text of 120 is drawn at half its size, while one of 40
    // keeps its own.
    label->setScale(std::min(1.f, (box.width - 4) / label->contentSize().width));
    label->setPosition(box.width / 2, box.height / 2);
    plate->addChild(label);
    Menu* const menu = Menu::create({MenuItem::create(plate, nullptr, [pressed](MenuItem*) { pressed(); })});
    menu->setPosition(box.center());
    return menu;
}

void walkThrough(const Door& door, int number) {
    Scene* const scene = Director::instance().scene();
    const std::vector<Opening> all = wayThrough(door, number);
    // The task belongs to the scene and owns the remaining steps, so it goes on after the panel is
    // gone. The lambda is mutable because it takes steps off its own copy.
    scene->schedule("door", [scene, way = std::deque(all.begin(), all.end())](float) mutable {
        // A step may have sent a request whose answer opens the page that the next step needs, so
        // nothing is done while work is pending or touches are blocked.
        if (isWorkPending() || !touchBlock().empty()) return;
        try {
            way.front()();
            way.pop_front();
        } catch (const std::runtime_error& error) {
            // The later steps count on the failed one, so they are dropped and the player reads
            // the reason.
            ITools::getInstance()->createGlobalPrompt(error.what(), false);
            way.clear();
        }
        if (way.empty()) scene->unschedule("door");
    });
}

class DoorPanel : public Layer {
public:
    bool init() override {
        Layer::init();
        Director::instance().events().add(touchListenerOf(this, true), this);
        for (const Door& door : allDoors()) {
            // A door without numbers still gets one button, which passes 0.
            if (door.numbers.empty()) entries_.push_back({door.name, &door, 0});
            for (const int number : door.numbers)
                entries_.push_back({door.name + (' ' + std::to_string(number)), &door, number});
        }
        showPage(0);
        return true;
    }

private:
    struct Entry {
        std::string title;
        // Points into the table of allDoors(), which lives as long as the program.
        const Door* door;
        int number;
    };
    static constexpr size_t kColumns = 4, kRows = 12, kPerPage = kColumns * kRows;

    /// The row below the last holds the panel's own buttons.
    Rect cell(size_t index) const {
        // Heights count from the bottom, so the rows are turned round: index 0 is in row 12 at the
        // top, 5 in column 1 of row 11, and 48 in row 0, below the last entries.
        constexpr float kGap = 4;
        const float width = (contentSize().width - kGap) / kColumns;
        const float height = (contentSize().height - kGap) / (kRows + 1);
        return {kGap + width * static_cast<float>(index % kColumns),
                kGap + height * static_cast<float>(kRows - index / kColumns), width - kGap, height - kGap};
    }

    void showPage(size_t first) {
        removeAllChildren();
        addChild(ColorLayer::create({0, 0, 0, 200}));
        // With 100 entries the pages begin at 0, 48 and 96, and the last ends at 100.
        const size_t end = std::min(first + kPerPage, entries_.size());
        for (size_t i = first; i < end; ++i)
            addChild(plainButton(entries_[i].title, cell(i - first), [this, i] {
                // The door and its number are read from the entries before the panel is removed,
                // since the removal may free them.
                walkThrough(*entries_[i].door, entries_[i].number);
                removeFromParent();
            }));
        // Can't fall below zero: pages begin at multiples of kPerPage, so a `first` above 0 is at
        // least one page.
        if (first > 0) addChild(plainButton("<", cell(kPerPage), [=, this] { showPage(first - kPerPage); }));
        if (end < entries_.size())
            addChild(plainButton(">", cell(kPerPage + 1), [=, this] { showPage(end); }));
        addChild(plainButton("close", cell(kPerPage + kColumns - 1), [this] { removeFromParent(); }));
    }

    std::vector<Entry> entries_;
};

}  // namespace

void addDoorHandle() {
    Scene* const scene = Director::instance().scene();
    // The panel goes one step above the handle, so it covers the handle while it is open.
    scene->addChild(plainButton("doors", {0, scene->contentSize().height / 2 - 10, 40, 20},
                                [scene] { scene->addChild(makeInit<DoorPanel>(), kDoorsZ + 1); }),
                    kDoorsZ);
}

}  // namespace host
