// The picture of the battle, from the ground up.
#include <algorithm>

#include "base/Format.h"
#include "base/canvas/DBufferGraphics.h"
#include "battle/panels/ActorInfoSprite.h"
#include "battle/panels/LandInfoSprite.h"
#include "battle/panels/MenuBarLayer.h"
#include "battle/rules/Aims.h"
#include "battle/screen/BattleActor.h"
#include "battle/screen/BattleScreen.h"
#include "battle/screen/CanvasButton.h"
#include "battle/screen/MapView.h"
#include "battle/screen/MiniMap.h"
#include "data/ChessData.h"
#include "engine/scene/Director.h"
#include "model/state/History.h"

namespace {

/// Lays one picture on cells.
struct CellMarker {
    // Both members are references, so a marker is made for the moment and mustn't outlive the
    // canvas or the picture.
    DBufferGraphics& canvas;
    const CanvasPicture& picture;

    // Doesn't check the cell. Callers pass cells that they have bounded themselves, or that may be
    // drawn on the border too.
    void put(DPoint cell) const {
        const auto [left, top] = mapview::corner(cell);
        canvas.drawImage(picture.get(), left, top, DBufferGraphics::kKeyed);
    }
    /// Not on the border of the map, or beyond it.
    void mark(DPoint cell) const {
        // The order matters: terrainAt is asked just for cells on the map.
        if (isOnMap(cell) && history->terrainAt(cell.x, cell.y) != kBorderTerrain) put(cell);
    }
    // Offsets are relative to the origin: {−1, 0} around {5, 5} marks {4, 5}. A first of 1 leaves
    // out the leading offset, and a first beyond the end marks nothing.
    void markAround(DPoint origin, const auto& offsets, size_t first = 0) const {
        for (size_t i = first; i < offsets.size(); ++i)
            mark({origin.x + offsets[i].x, origin.y + offsets[i].y});
    }
    // Goes through mark, so border cells stay bare here too.
    void markAllBut(DPoint spared) const {
        for (int x = 0; x < history->mapWidth; ++x)
            for (int y = 0; y < history->mapHeight; ++y)
                if (DPoint{x, y} != spared) mark({x, y});
    }
};

void paintBG(DBufferGraphics& canvas) {
    const QmImage* const map = history->backgroundImage.get();
    const auto [width, height] = mapview::screenSize();
    const int left = std::max(history->viewX, 0), top = std::max(history->viewY, 0);
    // The black ground comes first wherever the picture is missing or can't fill the screen;
    // otherwise the last step would shine through in the gap.
    if (!map || left + width > map->width || top + height > map->height) {
        canvas.setColor_RGB(0);
        canvas.fillRect(0, 0, canvas.width, canvas.height);
    }
    canvas.drawRegion(map, left, top, canvas.width, canvas.height, DBufferGraphics::kPlain, 0, 0);
    // On a screen wider than the map, the mist of its rim goes on.
    if (const int spare = map ? std::min<int>(width - map->width, map->width) : 0; spare > 0)
        canvas.drawRegion(map, map->width - spare, top, spare, canvas.height, DBufferGraphics::kMirrored,
                          map->width, 0);
}

}  // namespace

void BattleScreen::onPaint(DBufferGraphics* canvas) {
    // Runs before the test below, so figures and timers keep their pace in steps that aren't
    // painted.
    advance();
    // A quick battle may be won before the next painted step, and then nothing paints the map again.
    const bool isPainted =
        std::exchange(bannerHasGone_, false) || engine::Director::instance().isPaintedStep();
    // In defeat not even the child nodes are painted. In the other states without a map, the base
    // class still paints them.
    if (!isPainted || controler.state == ControlerState::Defeat) return;
    if (showsMap()) paintMap(*canvas);
    Screen::onPaint(canvas);
}

bool BattleScreen::showsMap() const {
    using enum ControlerState;
    const ControlerState state = controler.state;
    // advance() asks this as well, so the figures stand still while the map is away.
    return history->battleWindowState != 0 && state != Victory && state != Defeat && state != Leaving;
}

// --- Every step

void BattleScreen::advance() {
    // Acts on a change alone. Setting the visibility in every step would undo what the player does
    // with the minimap meanwhile.
    if (const bool hides = history->scriptActorActionState != 0; hides != controlsHidden_) {
        controlsHidden_ = hides;
        setMiniMapVisible(!hides);
    }
    advanceHighlight();
    // What it says of the unit grows old with the first blow.
    if (highlightFrame < 0 && !isChoosing(controler.state)) unitPanel->setVisible(false);
    unitPanel->setPosition(0, menuBar->openHeight());
    if (!showsMap()) return;

    for (MapElem& elem : history->mapElems) elem.advance();
    // The request is used up even when the panel may not open now, so it can't pop up later over
    // something else. While the map isn't shown it is kept, as the method has returned above.
    if (std::exchange(landInfoRequest_, false) && history->miniMapShown != 0 && !modalLayer)
        landPanel->updateSprite(cursor_.x, cursor_.y);
    for (const auto& figure : controler.actors) figure->advance();
    // Keeps the button at the left edge of the sliding minimap, with one pixel of overlap: with
    // the minimap at 300 and a button 40 wide, x is 261 and the button reaches to 301.
    if (miniMap) miniMapButton_->x = miniMap->x + 1 - miniMapButton_->w;
}

void BattleScreen::advanceHighlight() {
    constexpr int kLastFrame = 59;
    // Counts up to 58; the step that reaches 59 ends the blink and takes the panel along.
    if (highlightFrame < 0 || ++highlightFrame < kLastFrame) return;
    highlightFrame = -1;
    unitPanel->setVisible(false);
}

// --- A step that is looked at

void BattleScreen::paintMap(DBufferGraphics& canvas) {
    using enum ControlerState;
    // The computer passes some states in a step or two, and all of them in a quick battle: there cells and
    // cursor would only flash.
    const bool isNew = std::exchange(paintedState_, controler.state) != controler.state;
    // Matters just while the computer leads; the player gets to see the choice in any case.
    // AutoTarget is excepted so that the struck cell shows from its first step on.
    const bool isBrief = controler.state == ChooseUnit || (isNew && controler.state != AutoTarget) ||
                         engine::Director::instance().timeScale() > 1;
    const bool showsChoice = !BattleControler::auto_run || !isBrief;
    // True when the state is among those named and the choice is to be shown, so one flag switches
    // off the cells and the cursor together.
    const auto inState = [&](auto... states) { return showsChoice && ((controler.state == states) || ...); };
    const CellMarker redCells{canvas, pictures_.redCell};
    // The painters of regions and gains dereference curActor without a test of their own, so their
    // calls are guarded by this.
    const bool hasUnit = history->curActor != nullptr;

    // Later pictures cover earlier ones: ground, cells and cursor lie under the figures, while
    // badges, warned cells and roofs lie above them.
    paintBG(canvas);
    for (const MapElem& elem : history->mapElems) elem.draw(canvas);
    if (hasUnit && inState(ChooseDestination, AutoDestination, DispatchDestination))
        paintMoveRegion(canvas, inState(DispatchDestination));
    if (hasUnit && inState(ChooseTarget, PlayPrepared)) paintAttackRegion(canvas);
    if (inState(ChooseUnit, AutoDestination, ChooseTarget, ChooseDestination, DispatchDestination,
                PlayPrepared))
        CellMarker{canvas, pictures_.cursor}.put(cursor_);
    if (const auto& action = controler.ai.mostGain; action && inState(AutoTarget))
        redCells.mark({action->targetX, action->targetY});
    paintHighlight(canvas);
    if (hasUnit && inState(ChooseTarget, AutoTarget)) paintActionGain(canvas);
    paintActor(canvas);
    paintBossIcon(canvas);
    // Not bound to showsChoice: these cells are marked in the computer's turn and in a quick
    // battle too.
    for (const auto& [key, warned] : history->unitPositions) redCells.mark(warned);
    paintTranslucentImg(canvas);
}

void BattleScreen::paintMoveRegion(DBufferGraphics& canvas, bool noAttackArea) {
    HistoryActor& unit = *history->curActor;
    // Blue for an own unit, green for one of another side whose reach is merely looked at.
    const CellMarker reach{canvas, unit.side == Sides::Own ? pictures_.blueCell : pictures_.greenCell};
    for (const MovePath& path : BattleActor::moveList) reach.put({path.x, path.y});
    // The frames show what it could strike from where it stands now, not from the cells it could
    // walk to.
    if (!noAttackArea)
        CellMarker{canvas, pictures_.targetFrame}.markAround(standingCell(unit), unit.getAttackAreaPoint(0));
    paintAttackGainRegion(canvas);
}

/// Frames each unit that one of the player's candidates reaches.
void BattleScreen::paintAttackGainRegion(DBufferGraphics& canvas) {
    const int hitArea = history->curActor->hitAreaOverride;
    const RangeRow* const area = hitArea != 0 ? qmData->dic_mp_se.row(hitArea) : nullptr;
    // A negative count is a code and not a number of cells. In that case just the first target of
    // each candidate is framed.
    const bool onlyFirst = area && area->count < 0;
    framedUnits_.clear();
    for (const ActionGain& action : controler.ai.gainList)
        for (const ActionSingleGain& entry : action.targets) {
            // A unit is framed once, however many candidates reach it. Candidates with the targets
            // A, B and A, C give frames on A, B and C; with onlyFirst there is one, on A.
            if (entry.actor && std::ranges::count(framedUnits_, entry.actor) == 0) {
                framedUnits_.push_back(entry.actor);
                CellMarker{canvas, pictures_.targetFrame}.mark(standingCell(*entry.actor));
            }
            if (onlyFirst) break;
        }
}

/// Where the item, the skill or the blow can be aimed.
void BattleScreen::paintAttackRegion(DBufferGraphics& canvas) {
    HistoryActor& unit = *history->curActor;
    const DPoint here = standingCell(unit);
    const CellMarker range{canvas, pictures_.redCell};
    // The item is asked first and the skill second; what remains is the plain blow.
    if (controler.selectedGoods) return range.markAround(here, unit.getGoodsUsedPoint());
    if (const SkillAttr* skill = controler.selectedSkill) {
        const RangeRow* const row = qmData->dic_atk_se.row(skill->getSkillAtkId(controler.ai.actor));
        // Has to come before the next line, which leaves for every negative count.
        if (row && row->count == RangeCodes::Anywhere) range.markAllBut(here);
        if (!row || row->count < 0) return;
        range.markAround(here, row->offsets);
        // The caster's own cell is added here for skills that aren't aimed at opponents.
        if (skill->object != SkillTargets::Opponents) range.mark(here);
        return;
    }
    range.markAround(here, unit.getAttackAreaPoint(0));
    paintAttackGainRegion(canvas);
}

/// What else it hits when it is aimed at the cursor. The first offset of an area is the aimed cell.
void BattleScreen::paintActionGain(DBufferGraphics& canvas) {
    const HistoryActor& unit = *history->curActor;
    const CellMarker effect{canvas, pictures_.effectMark};
    if (const SkillAttr* skill = controler.selectedSkill) {
        const RangeRow* const row = qmData->dic_mp_se.row(skill->getSkillEffectId(controler.ai.actor));
        // A missing row counts as 0 cells, for which none of the branches below marks anything.
        const int cells = row ? row->count : 0;
        if (cells > 0) effect.markAround(cursor_, row->offsets, 1);
        if (cells == AreaCodes::EveryCell) effect.markAllBut(standingCell(unit));
        if (cells != AreaCodes::Charge) return;
        // The passed cells are places on the map rather than offsets, hence the origin of {0, 0}.
        if (const ActionSingleGain* entry = controler.getSingleGain(cursor_.x, cursor_.y, false))
            effect.markAround({}, entry->passedCells());
    } else if (controler.selectedGoods) {
        // With fewer than two offsets the item works on the aimed cell alone, and the cursor shows
        // that already.
        if (const auto offsets = unit.getGoodsEffectPoint(); offsets.size() >= 2)
            effect.markAround(cursor_, offsets);
    } else if (unit.hitAreaOverride != 0) {
        const RangeRow* const row = qmData->dic_mp_se.row(unit.hitAreaOverride);
        if (row && row->count > 0) effect.markAround(cursor_, row->offsets, 1);
    }
}

void BattleScreen::paintHighlight(DBufferGraphics& canvas) const {
    // Lit for ten frames and dark for ten: 0 to 9, 20 to 29 and 40 to 49 show the cells, so they
    // blink three times before frame 59.
    if (highlightFrame < 0 || highlightFrame % 20 > 9) return;
    const CellMarker blink{canvas, pictures_.redCell};
    const auto [x1, y1, x2, y2] = highlighted_;
    // Both corners belong to the area. It is cut to the map here because put doesn't check:
    // columns −2 to 3 become 0 to 3.
    for (int y = std::max(y1, 0); y <= std::min(y2, history->mapHeight - 1); ++y)
        for (int x = std::max(x1, 0); x <= std::min(x2, history->mapWidth - 1); ++x) blink.put({x, y});
}

/// Units further down the map overlap those above them.
void BattleScreen::paintActor(DBufferGraphics& canvas) {
    const auto rowOf = [](const BattleActor* figure) { return figure->actor->cell_y; };
    drawingOrder_.clear();
    // Sorts while inserting. upper_bound puts a figure behind those of the same row, so equals
    // keep the order of controler.actors and don't swap from step to step. Rows 3, 1, 3 become 1,
    // first 3, second 3.
    for (const auto& figure : controler.actors)
        drawingOrder_.insert(std::ranges::upper_bound(drawingOrder_, rowOf(figure.get()), {}, rowOf),
                             figure.get());
    for (BattleActor* figure : drawingOrder_) figure->draw(canvas, controler.state, controler.selectedSkill);
}

void BattleScreen::paintBossIcon(DBufferGraphics& canvas) {
    for (const auto& [heroId, badge] : history->bossUnits) {
        // The key is compared with enemyIds_ as it stands, but heroes is searched with one less:
        // key 5 looks for entry 4.
        const HistoryActor* const boss =
            enemyIds_.contains(heroId) ? history->heroes.find(heroId - 1) : nullptr;
        if (!boss || boss->hidden != 0) continue;
        // The slot is made with the first sight of a badge, so its picture is asked for once and
        // not in every painted step.
        const auto [place, isNew] = pictures_.bossIcons.try_emplace(badge);
        if (isNew) place->second = canvasPicture(formatText("new_ui/battle/war_boss%d.png", badge));
        if (const QmImage* icon = place->second.get()) {
            const auto [left, top] = mapview::corner(standingCell(*boss));
            // Centred over the cell, with its lower edge on the cell's upper one. If a cell were
            // 48 wide, an icon of 30 would start 24 − 15 = 9 to the right.
            canvas.drawImage(icon, left + mapview::kCell / 2 - icon->width / 2, top - icon->height,
                             DBufferGraphics::kKeyed);
        }
    }
}

/// What stands in front of the units, such as roofs.
void BattleScreen::paintTranslucentImg(DBufferGraphics& canvas) const {
    const auto marks = qmData->net_map_clear.find(history->battleWarId);
    if (marks == qmData->net_map_clear.end()) return;
    // Names without an entry in clearImages are passed over; nothing is loaded here.
    for (const NetMapClear& mark : marks->second)
        if (const auto picture = pictures_.clearImages.find(mark.clearImg);
            picture != pictures_.clearImages.end())
            CellMarker{canvas, picture->second}.put({valueAt(mark.positions, 0), valueAt(mark.positions, 1)});
}
