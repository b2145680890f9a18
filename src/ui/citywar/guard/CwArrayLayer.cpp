/*
 * Shows a war's battle map with a frame on each cell of the own force and lets heroes be tried on
 * them. A tap remembers the cell's index and opens the hero picker with those who already stand;
 * RunFunction() then puts a hero on the remembered cell. The choices live in cells_ alone and go
 * with the layer.
 */
#include "ui/citywar/guard/CwArrayLayer.h"

#include "engine/draw/Sprite.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "ui/DoneAbove.h"
#include "ui/challenges/guards/SelectGuradActorTableView.h"
#include "ui/citywar/MapParts.h"
#include "ui/kit/Button.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Figure.h"
#include "ui/kit/TapSprite.h"

using namespace engine;

CwArrayLayer* CwArrayLayer::create(int warId) {
    return makeInit<CwArrayLayer>(warId);
}

bool CwArrayLayer::init(int warId) {
    const NetWarInfo* const war = qmData->warMap.row(warId);
    if (!war || !VxLayer::init()) return false;
    warId_ = warId;
    map_ = addBattleMap(this, war->mapNumber);
    // The cells are taken from the war's last scene; without scenes the map is centred on the zero
    // position.
    if (!war->scenes.empty())
        for (const auto [x, y] : ownCellsOfScene(war->scenes.rbegin()->second))
            addCell(cellOnMap(*map_, x, y));
    centreMapOn(*map_, cells_.empty() ? Vec2{} : cells_.front().frame->position());
    addChild(backArrow([this] { removeFromParent(); }), 1);
    return true;
}

void CwArrayLayer::addCell(Vec2 place) {
    Node* const frame = addTo(map_, sharedPicture("ui/langezi.png", place));
    onTap(frame,
          [this, index = cells_.size()] {
              selected_ = index;
              SelectGuradActorTableView::open(GetActorIdList(), warId_, this, PickedFor::CityWar);
          },
          {2, 2});
    cells_.push_back({frame, addTo(map_, Figure::create(place), 1)});
}

void CwArrayLayer::RunFunction(int heroId) {
    const HistoryActor* const hero = heroWithId(heroId);
    // selected_ starts at 0, so the range check also covers a map without cells.
    if (!hero || selected_ >= cells_.size()) return;
    CwArrayElem& cell = cells_[selected_];
    cell.heroId = heroId;
    cell.figure->show(*hero);
    // The frame is made transparent rather than removed, since cells_ still points to it.
    cell.frame->setOpacity(0);
}

std::map<int, int> CwArrayLayer::GetActorIdList() const {
    std::map<int, int> heroIds;
    for (const CwArrayElem& cell : cells_)
        if (cell.heroId > 0) append(heroIds, cell.heroId);
    return heroIds;
}

/// A move that would cross an edge does nothing along that axis.
void CwArrayLayer::drag(Vec2 way) {
    // Each axis is compared by itself, so a slanting drag along an edge still slides the map the
    // other way.
    const Vec2 wanted = map_->position() + way, allowed = mapPlaceNear(*map_, wanted);
    if (allowed.x == wanted.x) map_->setPositionX(wanted.x);
    if (allowed.y == wanted.y) map_->setPositionY(wanted.y);
}
