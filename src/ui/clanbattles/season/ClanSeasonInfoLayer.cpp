/*
 * Shows a titled panel with two texts on one page: a fixed one, then the entry of net_summon_txt
 * under textId. The dialog is handed to the scene only once its parts are in place.
 */
#include "ui/clanbattles/season/ClanSeasonInfoLayer.h"

#include "app/SceneHandler.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "ui/clanbattles/ClanBattleParts.h"
#include "ui/kit/pages/TextPage.h"

using namespace engine;

void ClanSeasonInfoLayer::open(int textId) {
    ClanSeasonInfoLayer* const dialog = make<ClanSeasonInfoLayer>();
    if (!dialog->init()) return;
    Sprite* const panel = addPanel(dialog, "new_ui/img_global/info_bg1.png", 153);
    const auto [width, height] = panel->contentSize();
    panel->addChild(sharedPicture("new_ui/gh/gh_page.png", middleOf(*panel)));
    panel->addChild(
        textAt({width / 2, height - 28}, LL("shizutitleinfo1"), {.size = 22, .color = Colors::Brown}));
    panel->addChild(closeButton({width - 15, height - 25}, dialog), 2);

    // The page keeps 22 free on both sides and 24 below; the 50 left above it hold the title and
    // the close button.
    TextPage* const page = addTo(panel, TextPage::create({22, 24, width - 44, height - 74}));
    const TextLook look{.size = 16, .color = Colors::Brown};
    page->addText(LL("shizutitleinfo2"), look, 5);
    spreadLines(*page, page->addText(valueAt(qmData->net_summon_txt, textId), look, 5));
    SceneHandler::getInstance()->addFuncLayer(dialog);
}
