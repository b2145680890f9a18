/*
 * Runs the tabbed grid that its subclasses fill, and gives handbook screens their cover and return
 * button. initPages stores the data, makes an empty grid and adds the tabs; choosing a tab leads
 * to updateGroup, which sets the number of cells. fillCell then turns an index on the shown page
 * into an id, and asks the subclass for the tile and, on a tap, for the details.
 */
#include "ui/handbook/HandbookPages.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/pages/Tabs.h"

using namespace engine;

void addReturnButton(Layer* screen) {
    Button* const button = addTo(
        screen,
        pictureButton("img_ui/img_global/ui_return.png", {}, [screen] { screen->removeFromParent(); }), 2);
    // Twice the middle is the screen's top right corner; going back by half the button's size
    // keeps all of it on the screen.
    button->setPosition(screenMiddle() * 2 - middleOf(button->item()));
    button->setCover(TouchListener::Cover::Exit);
}

void addHandbookCover(Layer* screen) {
    screen->addChild(sharedPicture("img_ui/imgbook/imgbook_bg1.jpg", screenMiddle()));
    screen->addChild(
        sharedPicture("img_ui/img_global/title_txt106.png", {0, 2 * screenMiddle().y}, Anchors::TopLeft), 2);
    addReturnButton(screen);
}

static Sprite* pageButtonFace(const char* picture, const std::string& name, bool lit) {
    constexpr TextLook kIdle{.size = 16, .color = {189, 184, 178}, .outline = {109, 103, 95}};
    constexpr TextLook kLit{.size = 16, .outline = {146, 100, 44}};
    Sprite* const face = sharedPicture(picture);
    face->addChild(textAt(middleOf(*face), name, lit ? kLit : kIdle));
    return face;
}

bool HandbookPages::initPages(std::vector<Page> pages, std::set<int> owned, const ListShape& grid) {
    if (!VxLayer::init()) return false;
    pages_ = std::move(pages);
    owned_ = std::move(owned);
    addHandbookCover(this);
    // Starts with no cells, as no page is chosen yet. The callback looks up pages_ and shown_ anew
    // for each cell, so one list serves all pages.
    grid_ = addTo(addMiddle(this), ListView::create(grid, 0, [this](Node& cell, int index) {
                      fillCell(cell, pages_[shown_].ids[static_cast<size_t>(index)]);
                  }));
    addPageButtons();
    return true;
}

void HandbookPages::addPageButtons() {
    constexpr const char *kIdle = "img_ui/imgbook/global_ban2.png",
                         *kChosen = "img_ui/imgbook/global_ban1.png";
    Tabs* const tabs = addTo(this, Tabs::create([this](int page) { updateGroup(page); }));
    Vec2 topRight = screenMiddle() * 2 - Vec2{10, 12};
    for (const Page& page : pages_) {
        // Moves down before placing, so the first button's top is 60 below the screen's and the
        // second's 108.
        topRight.y -= 48;
        Sprite* const idle = pageButtonFace(kIdle, page.name, false);
        tabs->add(Button::create(idle, pageButtonFace(kIdle, page.name, true),
                                 pageButtonFace(kChosen, page.name, true), topRight - middleOf(*idle), {}));
    }
    // Needs grid_ to be set, since updateGroup uses it untested. A single page is chosen too,
    // though its button stays hidden.
    tabs->choose(0);
    tabs->setVisible(pages_.size() > 1);
}

void HandbookPages::fillCell(Node& cell, int id) {
    const bool owned = owned_.contains(id);
    Node* const tile = addTo(&cell, makeTile(id, owned));
    tile->setPosition(middleOf(cell));
    const auto open = [this, id, owned] {
        playSound(Button::kClick);
        SceneHandler::getInstance()->addFuncLayer(makeDetails(id, owned));
    };
    // A finger that moves further than 5 up or down drags the list and opens nothing.
    onTap(tile, open, {TapSprite::kAnyReach, 5});
}

void HandbookPages::updateGroup(int page) {
    // Must change before the reset: cells filled with the old page's number would show its ids or
    // read past their end.
    shown_ = static_cast<size_t>(page);
    grid_->reset(static_cast<int>(pages_[shown_].ids.size()));
}
