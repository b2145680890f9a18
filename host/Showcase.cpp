/*
 * Builds a single scene with a backdrop, a long table of beacon towers, a skeleton animation, a
 * text field and a button. didFinishLaunching opens the view and sets the design size before it
 * creates the Screen, because the Screen places everything by its content size. One label,
 * `report`, ties the parts together: touching a row and pressing the button both write their
 * answer there.
 */
#include "host/Showcase.h"

#include "engine/draw/Label.h"
#include "engine/draw/Skeleton.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Action.h"
#include "engine/scene/Director.h"
#include "engine/services/Audio.h"
#include "engine/widgets/EditBox.h"
#include "engine/widgets/Menu.h"
#include "engine/widgets/TableView.h"

namespace host {
namespace {

using namespace engine;

constexpr Color kInk{45, 32, 26, 255}, kSilk{240, 226, 192, 255}, kGold{255, 205, 110, 255};
// The table is 240 high and shows about five rows of 46, so this many make it scroll and use its
// cells again.
constexpr int kRows = 200;
constexpr Size kRow{290, 46};

std::string picture(const std::string& name) {
    return "globalres/new_ui/" + name;
}

Label* text(const std::string& words, float size, Color color, Vec2 place) {
    Label* label = Label::create(words, size);
    label->setColor(color);
    label->setPosition(place);
    return label;
}

/// Beacon towers, one a row.
class BeaconList : public Node, public TableSource, public TableDelegate {
public:
    // The list is both source and delegate of the table that it holds as a child.
    static BeaconList* create(Label* report) {
        BeaconList* list = make<BeaconList>();
        list->report_ = report;
        TableView* table = TableView::create(list, {kRow.width, 240});
        table->setDelegate(list);
        list->addChild(table);
        return list;
    }
    int numberOfCellsInTableView(TableView*) override { return kRows; }
    Size tableCellSizeForIndex(TableView*, int) override { return kRow; }
    TableCell* tableCellAtIndex(TableView* table, int index) override {
        // A cell that scrolled out comes back with its sprites and label in place; only when there
        // is none are they built.
        TableCell* cell = table->freeCell();
        if (!cell) {
            cell = TableCell::create();
            Sprite* plate = Sprite::create(picture("global_boxbg1.png"));
            plate->setPosition(kRow.width / 2, kRow.height / 2);
            // Stretches the plate to the row: a picture 145 wide gets 2. The lower limit of 1
            // avoids a division by zero when the picture has no size.
            plate->setScaleX(kRow.width / std::max(plate->contentSize().width, 1.f));
            cell->addChild(plate);
            Sprite* fire = Sprite::create(picture("loading1.png"));
            fire->setPosition(26, kRow.height / 2);
            fire->setScale(0.5f);
            cell->addChild(fire);
            cell->addChild(text("", 18, kSilk, {kRow.width / 2, kRow.height / 2}), 0, kName);
        }
        // Set on every call, because a used cell still shows its former row. Index 0 reads as
        // tower 1.
        static_cast<Label*>(cell->childByTag(kName))->setText("第" + std::to_string(index + 1) + "座烽火台");
        return cell;
    }
    void tableCellTouched(TableView*, TableCell* cell) override {
        report_->setText("点亮了第" + std::to_string(cell->index() + 1) + "座烽火台");
    }

private:
    // Tag by which a used cell's label is found again; no other child of the cell may carry it, as
    // the result is cast to Label.
    static constexpr int kName = 1;
    Ref<Label> report_;
};

class Screen : public Layer {
public:
    static Screen* create() { return makeInit<Screen>(); }
    bool init() override {
        if (!Layer::init()) return false;
        const auto [width, height] = contentSize();
        Sprite* land = Sprite::create(picture("main/logo_bg1.jpg"));
        land->setPosition(width / 2, height / 2);
        // The larger ratio makes the picture cover the screen: 1000 x 800 on 800 x 400 gives 0.8
        // against 0.5, so it becomes 800 x 640 and loses 120 above and below. A picture without
        // size is left alone.
        if (land->contentSize().width > 0)
            land->setScale(std::max(width / land->contentSize().width, height / land->contentSize().height));
        addChild(land);

        Label* title = text("山河入画 万里烽烟", 34, kGold, {width / 2, height - 32});
        title->setOutline(kInk, 3);
        addChild(title);
        // Created before the list and the gate, which both need it, but added after them.
        Label* report = text("请选择一座烽火台", 16, kSilk, {width - 170, 30});
        report->setOutline(kInk);

        BeaconList* list = BeaconList::create(report);
        list->setPosition(30, 60);
        addChild(list);
        addGate(report);
        addChild(report);
        return true;
    }

private:
    void addGate(Label* report) {
        // Everything at the gate shares this column, and the report label in init() uses the same
        // 170.
        const float middle = contentSize().width - 170;
        Sprite* gate = Sprite::create(picture("img_global/mail_bg4.png"));
        gate->setPosition(middle, 190);
        gate->setScale(0.68f);
        addChild(gate);

        Skeleton::load("showcase/beacon.json");
        Skeleton* beacon = Skeleton::create("beacon");
        beacon->setPosition(middle, 275);
        beacon->play("burn");
        // Whatever movement completes, "burn" follows: it repeats itself, and the button's "flare"
        // falls back to it.
        beacon->onMovement = [](Skeleton* skeleton, MovementEvent event, const std::string&) {
            if (event == MovementEvent::Complete) skeleton->play("burn");
        };
        addChild(beacon);

        EditBox* name = EditBox::create({214, 38}, picture("sign/sign_box1.png"));
        name->setPosition(middle, 200);
        name->setPlaceholder("尊姓大名");
        name->setFontSize(18);
        name->setTextColor(kSilk);
        name->setMaxLength(8);
        addChild(name);

        const std::string face = picture("sign/sign_bnt2.png");
        // The same picture, tinted grey, serves as the pressed look. A second sprite is needed, as
        // each state has its own node.
        Sprite* pressed = Sprite::create(face);
        pressed->setColor({180, 180, 180, 255});
        // Holds plain pointers to the label, the field and the skeleton, which are on the same
        // screen as the button.
        MenuItem* enter = MenuItem::create(Sprite::create(face), pressed, [=](MenuItem*) {
            report->setText(name->text().empty() ? "来者何人？" : "欢迎，" + name->text() + "！");
            beacon->play("flare");
        });
        enter->setPosition(middle, 130);
        addChild(Menu::create({enter}));
    }
};

}  // namespace

bool Showcase::didFinishLaunching() {
    Director& director = Director::instance();
    director.setView(Platform::current->openView("Showcase", surfaceAttributes()));
    const auto [width, height] = director.frameSize();
    // Keeps the design size at 640 x 400 or more in the window's shape: 1280 x 720 gives a scale
    // of 1.8 and about 711 x 400, while 960 x 800 gives 1.5 and about 640 x 533.
    const float scale = std::min(width / 640, height / 400);
    director.setDesignSize({width / scale, height / scale});
    director.setShowsStatistics(true);
    Scene* scene = Scene::create();
    scene->addChild(Screen::create());
    director.runScene(scene);
    return true;
}

// willEnterForeground must undo each of these three; whatever is paused here and not resumed there
// stays silent or still.
void Showcase::didEnterBackground() {
    Director::instance().pause();
    audio::pauseMusic();
    audio::pauseEffects();
}

void Showcase::willEnterForeground() {
    Director::instance().resume();
    audio::resumeMusic();
    audio::resumeEffects();
}

}  // namespace host
