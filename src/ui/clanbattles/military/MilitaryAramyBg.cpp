/*
 * Draws one kind of soldiers for the drill ground: its figure, a lock where it applies, its level,
 * and a plate with the effect and the progress. Level 0 counts as untrained, which greys the
 * figure and picks the duller plate and ink.
 */
#include "ui/clanbattles/military/MilitaryAramyBg.h"

#include "base/Format.h"
#include "data/ChessData.h"
#include "model/Arithmetic.h"
#include "ui/clanbattles/military/AramyData.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/Figure.h"

using namespace engine;

MilitaryAramyBg* MilitaryAramyBg::create(const AramyData& unit) {
    // The unit must have its table row, which Military::LoadJson() sees to.
    const NetArmyList& row = *unit.row;
    const bool trained = unit.mLv >= 1;
    MilitaryAramyBg* const box = make<MilitaryAramyBg>();
    showPicture(box, "new_ui/hyaline/92x78.png");
    box->setAnchor(Anchors::Middle);
    Node* const middle = addMiddle(box);

    addTo(middle, Figure::create({0, 22}))->showUnit(row.job, 3)->setGrey(!trained);
    if (unit.IsLock) middle->addChild(sharedPicture("new_ui/gh/jjc_icon1.png", {26, 8}));
    middle->addChild(textAt({18, 34}, std::to_string(unit.mLv),
                            {.size = 14, .anchor = Anchors::Left, .outline = {78, 45, 16}}));

    Sprite* const plate = addTo(
        middle,
        sharedPicture(trained ? "new_ui/gh/jjc_bg1_2.png" : "new_ui/gh/jjc_bg1.png", {0, -4}, Anchors::Top));
    const Color ink = trained ? Colors::White : Color{204, 204, 204};
    // The effect grows evenly with the level: a step of 5 gives 15 at level 3, and 0 at level 0.
    // It fills the number in the table's text. A row without a second value shows 0.
    const int effect = row.effeUp.size() > 1 ? wrappingMul(unit.mLv, row.effeUp[1]) : 0;
    plate->addChild(textAt(middleOf(*plate) + Vec2{0, 2}, formatText(row.info.c_str(), effect),
                           {.size = 12, .color = ink, .anchor = Anchors::Bottom}));
    // At the top level there is no further progress to count, so "max" takes the place of a pair
    // such as 3/10.
    plate->addChild(textAt({middleOf(*plate).x, 20},
                           unit.mLv == unit.mMaxLv ? "max" : formatText("%d/%d", unit.mTimes, unit.mMaxTimes),
                           {.size = 12, .color = ink, .anchor = Anchors::Top}));
    return box;
}
