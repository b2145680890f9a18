// The dialogs that all features share, and a sampler of the kit.
#include <numeric>

#include "data/ChessData.h"
#include "host/doors/Doors.h"
#include "host/doors/OpenScreen.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "ui/hub/PayRestoreLayer.h"
#include "ui/hub/PicturePopLayer.h"
#include "ui/hub/ShortcutFunctionLayer.h"
#include "ui/kit/CountStepper.h"
#include "ui/kit/Countdown.h"
#include "ui/kit/Figure.h"
#include "ui/kit/GoodsFace.h"
#include "ui/kit/KeyValueRow.h"
#include "ui/kit/lists/ListView.h"
#include "ui/kit/overlays/PopTypes.h"
#include "ui/kit/pages/Pager.h"

using namespace engine;

namespace host {

// Gives the numbers from 0 up to but without `end`: 8 gives 0 to 7.
static std::vector<int> typesBelow(int end) {
    std::vector<int> types(static_cast<size_t>(end));
    std::iota(types.begin(), types.end(), 0);
    return types;
}

static void openPopLayer(int number) {
    const auto type = static_cast<PopType>(number);
    const PopKind& kind = popKindOf(type);
    // A priced kind gets 50 as its value, the others 1.
    PopCalls calls{.value = kind.is(PopKind::Priced) ? 50 : 1};
    if (kind.is(PopKind::Filled))
        calls.fill = [](Sprite* panel) {
            // Only the filled kinds get this call, which puts a picture of goods a little above
            // the middle of the panel that it is handed.
            constexpr int kGold = 10001;
            panel->addChild(GoodsFace::create(middleOf(*panel) + Vec2{0, 23}, kLargeGoods)->show(kGold, 500));
        };
    PopLayer* const dialog = PopLayer::open(type, nullptr, calls);
    // A kind without a text of its own gets a message long enough to show how the dialog wraps its
    // lines.
    if (!kind.text) dialog->setTitle("此处是打开它的一方写下的消息，长了便自行折行，不会越出边框。");
}

static void openKitSampler(int) {
    VxLayer* const screen = VxLayer::create();
    Sprite* const panel = addPanel(screen, "new_ui/img_global/mail_bg4.png");
    panel->addChild(closeButton({420, 368}, screen));

    std::vector<int> goods;
    // The grid's tiles refer to goods by index, so the ids are first copied from the table into a
    // vector.
    for (const auto& [id, row] : qmData->dic_item) goods.push_back(id);
    // The first function makes an empty tile and the second fills it for an index, so a tile needs
    // no knowledge of the goods when it is made. The second holds its own copy of the ids, since
    // the list outlives this function.
    ListView* const grid = ListView::create(
        {.view = {30, 190, 372, 160}, .tile = {74, 72}, .across = 5}, static_cast<int>(goods.size()),
        [] {
            return GoodsFace::create({37, 36}, kLargeGoods);
        },
        [goods](GoodsFace& face, int index) {
            // Even and odd tiles show different things: index 2 gets the count 19998 and a last
            // argument of 0, index 23 the count 1 and a last argument of 2.
            face.show(goods[static_cast<size_t>(index)], index % 2 ? 1 : index * 9999,
                      index % 2 ? index % 21 : 0);
        });
    panel->addChild(grid);

    Figure* const figure = addTo(panel, Figure::create({90, 145}));
    // Pages count from 0 and the first value of an outfit from 1, so the two pages show 1 and 2.
    // Without a main hero the figure stays as it is.
    const auto showLord = [figure](int page) {
        if (const auto lord = history->playerInfo->getMainHero())
            figure->show(Outfit{page + 1, lord->Fashion1, lord->Fashion2});
    };
    addTo(panel, Pager::create({90, 100}, showLord, {.arrows = 45}))->setPages(2);

    // Starts at the price of one piece; the stepper below rewrites it as 20 times the count, so 3
    // gives "60".
    KeyValueRow* const price = addTo(panel, KeyValueRow::create({220, 150}, "总价：", "20"));
    panel->addChild(CountStepper::create(
        {190, 48}, 25, [price](int count) { price->setValue(std::to_string(20 * count)); }));
    addTo(panel, Countdown::create({220, 110}, {.size = 16, .anchor = Anchors::Left}))->start(3600);
    showScreen(screen);
}

Doors dialogDoors() {
    // The dialogs here also work before a login. The sampler doesn't claim to, as its figure wears
    // what the player's main hero wears.
    return {
        {.name = "PopLayer", .open = openPopLayer, .numbers = typesBelow(41), .worksBeforeLogin = true},
        {.name = "ShortcutFunctionLayer",
         .open =
             [](int type) {
                 showScreen(ShortcutFunctionLayer::create(nullptr, static_cast<ShortcutType>(type), 5, 3));
             },
         .numbers = typesBelow(8),
         .worksBeforeLogin = true},
        {.name = "PayRestoreLayer",
         .open =
             [](int) {
                 showScreen(PayRestoreLayer::create("订单已补发",
                                                    "此前未到账的玉璧x600已经补发，请重新登录后查收。"));
             },
         .worksBeforeLogin = true},
        {.name = "PicturePopLayer",
         .open = [](int) { showScreen(PicturePopLayer::create("new_ui/img_global/fj_bg2.png", true)); },
         .worksBeforeLogin = true},
        {.name = "kit", .open = openKitSampler},
    };
}

}  // namespace host
