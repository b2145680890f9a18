/*
 * Lists the defences in CityPVPArrayData, one row each. A tap stores the row in mOrder and then
 * opens the editor on it. After a save the editor asks for the defences anew and calls
 * updateState(), which removes this layer.
 */
#include "ui/cityarena/CityPVPArrayLayer.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "data/ChessData.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "ui/cityarena/CityPVPArrayData.h"
#include "ui/cityarena/CityPVPOurGuardLayer.h"
#include "ui/kit/TouchBlock.h"
#include "ui/kit/lists/ListView.h"
#include "ui/kit/lists/RankRow.h"

using namespace engine;

// Lets onTap find the paper on its tile again, so that the bounce moves the paper and not the
// tile.
static constexpr int kSeatPaperTag = 7;

static void fillSeatRow(Node& tile, const CityPlayerDefense& defence) {
    Sprite* const paper = sharedPicture("img_ui/city/cz_bg7.png", middleOf(tile));
    tile.addChild(paper, 0, kSeatPaperTag);
    const float y = middleOf(*paper).y;
    // A chief or a war that isn't found only leaves its own spot blank; the rest of the row is
    // still drawn.
    if (const HistoryActor* const chief = heroWithId(defence.getChiefHeroId()))
        paper->addChild(Figure::create({40, y + 2})->show(*chief));
    TextLook look{.size = 16, .color = kDarkRed, .anchor = Anchors::Left};
    if (const NetCityPVPWar* const war = qmData->cityPVPWarMap.row(defence.mWarID))
        paper->addChild(textAt({100, y}, war->name, look));
    paper->addChild(rankBadge(defence.mRankID, {225, y}));
    look.anchor = Anchors::Right;
    paper->addChild(textAt({paper->contentSize().width - 20, y}, shareText(defence.mFscore), look));
}

CityPVPArrayLayer* CityPVPArrayLayer::create() {
    return makeInit<CityPVPArrayLayer>();
}

void CityPVPArrayLayer::open() {
    SceneHandler::getInstance()->addFuncLayer(create());
}

bool CityPVPArrayLayer::init() {
    if (!VxLayer::init()) return false;
    Sprite* const panel = addPanel(this, "img_ui/city/cz_bg6.png");
    const std::vector<CityPlayerDefense>& defences = CityPVPArrayData::getInstance()->defences;
    // Captures a copy, because a reply may clear or shorten the shared vector while this list
    // still draws its rows.
    const auto fill = [defences](Node& tile, int row) {
        fillSeatRow(tile, defences[static_cast<size_t>(row)]);
    };
    ListView* const list =
        addTo(panel, ListView::create({.view = {middleOf(*panel).x - 225, 44, 450, 245}, .tile = {450, 50}},
                                      static_cast<int>(defences.size()), fill));
    list->onTap = [this, list](int row) {
        pressBounce(list->tileAt(row)->childByTag(kSeatPaperTag), [this, row] {
            playSound(Button::kClick);
            callBackListClick(row);
        });
    };
    panel->addChild(closeButton({553, 364}, this));
    return true;
}

void CityPVPArrayLayer::callBackListClick(int row) {
    // Has to come before create(): the editor's constructor already reads chosen(), which goes by
    // mOrder.
    CityPVPArrayData::getInstance()->mOrder = row;
    SceneHandler::getInstance()->addFuncLayer(CityPVPOurGuardLayer::create(GuardMode::EditStored, this));
}
