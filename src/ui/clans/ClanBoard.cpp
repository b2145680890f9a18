/*
 * Draws a clan's name, leader, level, members, activity and notice on one board, with a button to
 * leave and, for those with the right, one to edit the notice. The object keeps only the two
 * callbacks; the figures are passed to show() each time they change.
 */
#include "ui/clans/ClanBoard.h"

#include "base/Format.h"
#include "data/TextLookup.h"
#include "ui/clans/ClanParts.h"
#include "ui/kit/FitText.h"

using namespace engine;

ClanBoard* ClanBoard::create(Pressed leave, Pressed editNotice) {
    ClanBoard* const board = make<ClanBoard>();
    board->leave_ = std::move(leave);
    board->editNotice_ = std::move(editNotice);
    return board;
}

void ClanBoard::show(const ClanListElem& clan) {
    constexpr TextLook kLine{.size = 16, .anchor = Anchors::TopLeft, .outline = kClanTextEdge};
    // Everything is rebuilt on each call, so show() can be repeated. The callbacks are passed on
    // without a move because the next call needs them again.
    removeAllChildren();
    Sprite* const board = addTo(this, sharedPicture("new_ui/gh/gh_bg3.png", {50, 48}, Anchors::BottomLeft));
    const float middle = middleOf(*board).x;
    const auto addLine = [&](Vec2 at, const std::string& text) {
        return addTo(board, textAt(at, text, kLine));
    };

    board->addChild(textAt({middle, 257}, clan.ClanName, {.size = 20, .outline = {51, 0, 0}}));
    board->addChild(
        textRun({18, 228}, {{formatText("%s:  ", LL("zuzhang"))}, {clan.ElderName, kYellow}}, kLine));
    addLine({18, 208}, formatText("%s  %d", LL("idhao"), clan.ClanId));
    addLine({18, 188}, formatText("%s:  %d", LL("dengji"), clan.ClanLv));
    // Below the top level the progress is shown, such as (150/400); at the top level there is none
    // to show.
    addLine({75, 188}, clan.ClanLv == ClanListElem::kTopLevel
                           ? "   (MAX)"
                           : formatText("(%d/%d)", clan.EExp, clan.EMaxExp));
    addLine({18, 168}, formatText("%s  %d/%d", LL("renshu"), clan.HeroNum, clan.HeroMaxNum));
    addLine({18, 148}, formatText("%s  %d/%d", LL("huoyue"), clan.EActive, clan.EMaxActive));
    constexpr Size kNoticeRoom{200, 70};
    Label* const notice = addLine({18, 120}, clan.ZongZhi);
    // A height of 0 fixes only the width, so the text wraps first and fitText() then fits it to
    // the room of 200 by 70.
    notice->setBox({kNoticeRoom.width, 0});
    fitText(notice, kNoticeRoom);

    constexpr int kDisband = 7, kLeave = 9;
    // Only the picture differs for the leader. Both buttons run leave_, so its owner has to tell
    // disbanding from leaving.
    board->addChild(seriesButton(21, "gh_ban", clan.MselfID == ClanJob::Leader ? kDisband : kLeave,
                                 {middle, 25}, leave_));
    if (clan.rights.contains(ClanRight::EditNotice))
        board->addChild(pictureButton("new_ui/gh/gh_icon99.png", {195, 205}, editNotice_));
}
