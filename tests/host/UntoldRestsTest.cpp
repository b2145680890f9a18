/*
 * Checks which lists untoldRests reports as holding more tiles than they show without telling the
 * player so. Lists of four tiles are built on one screen node in several lengths, with and without
 * arrows, a bar or a cut tile, and the returned names are compared after each change. Building a
 * list removes the one before, so a result concerns a single list.
 */
#include "host/play/UntoldRests.h"

#include <gmock/gmock.h>

#include "app/nodes/VxLayer.h"
#include "engine/services/Files.h"
#include "engine/widgets/ScrollView.h"
#include "host/play/Sight.h"
#include "support/Paths.h"
#include "support/Stage.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;
using testing::ElementsAre;

TEST(UntoldRestsTest, NeedABarAnArrowOrACutTile) {
    files().setPackagedRoot(sampleDirectory());
    Stage stage;
    VxLayer* const screen = addTo(&stage.scene(), VxLayer::create());
    const auto rests = [] { return host::untoldRests(host::Sight()); };
    // Tiles of 60, each filled by a picture.
    const auto list = [screen](float length, bool sideways) {
        screen->removeAllChildren();
        return addTo(
            screen,
            ListView::create({.view = {100, 100, length, length}, .tile = {60, 60}, .sideways = sideways}, 4,
                             [](Node& tile, int) {
                                 tile.addChild(sharedPicture("new_ui/hero/icon_soul.png", middleOf(tile)));
                             }));
    };
    list(240, true);
    EXPECT_THAT(rests(), ElementsAre()) << "it fits";
    ListView* const strip = list(120, true);
    EXPECT_THAT(rests(), ElementsAre("VxLayer"));
    Sprite* const background = sharedPicture("new_ui/hero/icon_soul.png", {120, 60});
    // Stretched to 240, the picture crosses the edge of the 120 long view and would pass for a cut
    // tile if it were taken for one.
    background->setScale(240 / background->contentSize().width);
    strip->table().addChild(background, -1);
    EXPECT_THAT(rests(), ElementsAre("VxLayer")) << "a background is no tile";
    strip->addArrows();
    EXPECT_THAT(rests(), ElementsAre());
    // The third tile reaches from 120 to 180, so an edge at 150 halves it, whereas 120 ends
    // exactly between two tiles.
    list(150, true);
    EXPECT_THAT(rests(), ElementsAre()) << "the third tile is cut";
    ListView* const column = list(120, false);
    EXPECT_THAT(rests(), ElementsAre()) << "it has a bar";
    column->placeBar(-300);
    EXPECT_THAT(rests(), ElementsAre("VxLayer")) << "which stands off the screen";
}
