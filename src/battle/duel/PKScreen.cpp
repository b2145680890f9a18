/*
 * Runs a duel as a screen over the battle. Each timer tick either counts down the wait of the last
 * command or lets the battle's script go on, and the script's commands give the two fighters poses
 * and set a new wait. The fighters themselves move on in onPaint, not in the timer. onAppend takes
 * over the battle's state, bars and music; PKEnd hands back the state and the music, onRemove the
 * bars.
 */
#include "battle/duel/PKScreen.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "app/canvas/Chess.h"
#include "base/Format.h"
#include "base/canvas/DBufferGraphics.h"
#include "battle/duel/PKLayer.h"
#include "battle/panels/MenuBarLayer.h"
#include "battle/screen/BattleScreen.h"
#include "battle/screen/MapView.h"
#include "engine/scene/Director.h"
#include "model/state/History.h"
#include "model/unit/ActorName.h"
#include "ui/battle/overlays/SceneTitleLayer.h"

namespace {

constexpr int kDuelMusic = 10;

// Not looked up in the stack of screens: commands ask for it where there is none.
PKScreen* openDuelScreen = nullptr;

// On a screen 480 wide, -144 gives x 96 and 48 gives x 288.
DPoint duelPlace(int fromMiddle) {
    const auto [width, height] = mapview::screenSize();
    return {width / 2 + fromMiddle, height / 2 + 20};
}

// The argument counts from 0 and the pictures from 1, so 0 asks for logo1. A number without a
// picture falls back to logo1 as well.
CanvasPicture duelBackground(int number) {
    QmImage* const picture = CreateImage(formatText("img/Pkbg/logo%d", number + 1).c_str(), 1);
    return CanvasPicture(picture ? picture : CreateImage("img/Pkbg/logo1", 1));
}

CanvasPicture duelFace(const HistoryActor& unit) {
    return CanvasPicture(CreateScaleImage(unit.getFacePath().c_str(), 0.64f, 0));
}

}  // namespace

// --- Life

PKScreen::PKScreen(BattleScreen& battle, const HistoryActor& first, const HistoryActor& second,
                   int background)
    : Screen(ScreenIds::Duel),
      battle_(battle),
      left_(first.side == Sides::Enemy ? first : second, duelPlace(-144), false),
      right_(first.side == Sides::Enemy ? second : first, duelPlace(48), true),
      background_(duelBackground(background)),
      leftFace_(duelFace(left_.unit)),
      rightFace_(duelFace(right_.unit)) {
    // Each fighter needs the other's address, so they are linked once both exist. As members of
    // one screen they live equally long.
    left_.setOppPKActor(&right_);
    right_.setOppPKActor(&left_);
}

PKScreen* PKScreen::current() {
    return openDuelScreen;
}

void PKScreen::onAppend() {
    openDuelScreen = this;
    // Keeps the state to return to. While the duel lasts the state must stay Duel, since
    // handleTimer takes any other as its end.
    battleState_ = std::exchange(battle_.controler.state, ControlerState::Duel);
    showBattleBars(false);
    PKLayer* const layer = PKLayer::create();
    layer_ = layer;
    SceneHandler::getInstance()->addFuncLayer(layer);
    // Read before the duel's own track is started, because PKEnd goes back to this one.
    battleMusic_ = history->curMusic;
    ChessPlayMp3(kDuelMusic, false);
}

void PKScreen::PKEnd() {
    // The battle may have been decided meanwhile.
    if (battle_.controler.state == ControlerState::Duel) battle_.controler.state = battleState_;
    getChess()->removeScreen(this, 1);
    if (history->curMusic != kDuelMusic) return;  // the script has chosen another
    // A defeat decided during the duel is still in the state, because only Duel was replaced
    // above. Then, or with no track noted (-1), the music stops.
    if (battleMusic_ >= 0 && battle_.controler.state != ControlerState::Defeat)
        ChessPlayMp3(battleMusic_, true);
    else
        ChessStopMp3();
}

void PKScreen::onRemove() {
    openDuelScreen = nullptr;
    if (layer_) layer_->removeFromParent();
    showBattleBars(true);
}

/// They are nodes, which the canvas can't cover.
void PKScreen::showBattleBars(bool visible) {
    battle_.menuBar->setVisible(visible);
    if (battle_.titleBar) battle_.titleBar->setVisible(visible);
}

// The script may end the duel by a command of its own while it runs. The last line therefore
// compares the pointer, so that PKEnd isn't run a second time.
void PKScreen::handleTimer() {
    Screen::handleTimer();
    if (battle_.controler.state != ControlerState::Duel) return PKEnd();
    if (counter_ > 0) {
        // Compared after counting down: with waits of 12 for the pose and 8 for Appear the counter
        // starts at 20, and the eighth tick brings it to 12, which leaves the pose its full wait.
        // Clearing the pointer makes the switch happen once.
        if (--counter_ == switchPoint_ && appearing_) std::exchange(appearing_, nullptr)->setState(nextPose_);
        return;
    }
    // A list that ends without having ended the duel would leave it open for good.
    if (battle_.controler.scripts.RunScript() == 0 && openDuelScreen == this) PKEnd();
}

// --- What the script asks for

void PKScreen::PKActorAppear(int side, int pose) {
    appearing_ = &fighter(side);
    nextPose_ = pose;
    // The pose is set here only to learn its wait. Appear replaces it at once, and handleTimer
    // sets it again later.
    switchPoint_ = appearing_->setState(pose);
    counter_ = switchPoint_ + appearing_->setState(DuelPose::Appear);
}

void PKScreen::PKActorAction(int side, int pose) {
    counter_ = fighter(side).setState(pose);
}

void PKScreen::PKActorAttack1(int side, int reaction, bool strong) {
    const int reactions[] = {strong ? DuelPose::HurtBadly : DuelPose::Hurt, DuelPose::Parry,
                             DuelPose::GiveWay, DuelPose::Retreat, DuelPose::LeapBehind};
    // Only the striker's wait goes into the counter; the reaction plays beside it.
    PKActorAction(side, strong ? DuelPose::StrongStrike : DuelPose::Strike);
    // !side turns 0 into 1 and any other number into 0, just as fighter() reads sides. An unknown
    // reaction leaves the opponent's pose as it is.
    if (reaction >= 0 && reaction < std::ssize(reactions)) fighter(!side).setState(reactions[reaction]);
}

void PKScreen::PKActorAttack2(int side, int kind, bool parried) {
    constexpr int kAttacks[] = {DuelPose::Strike, DuelPose::Rush, DuelPose::Charge};
    if (kind < 0 || kind >= std::ssize(kAttacks)) return;
    PKActorAction(side, kAttacks[kind]);
    const int answer = parried ? DuelPose::Parry : DuelPose::Hurt;
    // In a charge both take the same pose, so `parried` makes no difference there.
    fighter(!side).setState(kAttacks[kind] == DuelPose::Charge ? DuelPose::Charge : answer);
}

void PKScreen::PKActorDie(int which) {
    (which == 1 ? left_ : right_).fallen = true;
    counter_ = 10;
}

// --- The picture

void PKScreen::onPaint(DBufferGraphics* canvas) {
    // Both move on before the check below, so that steps which aren't painted still count for
    // poses and sounds.
    right_.advance();
    left_.advance();
    if (!engine::Director::instance().isPaintedStep()) return;

    const auto [width, height] = mapview::screenSize();
    // The background is centred at its own size and may leave borders, hence the black underneath.
    canvas->setColor_RGB(0);
    canvas->fillRect(0, 0, canvas->width, canvas->height);
    if (const QmImage* const picture = background_.get())
        canvas->drawImage(picture, (width - picture->width) / 2, (height - picture->height) / 2,
                          DBufferGraphics::kPlain);
    paintPortrait(*canvas, left_, leftFace_.get(), 100);
    paintPortrait(*canvas, right_, rightFace_.get(), width - 100);
    // Where the two overlap, the left one covers the right one.
    right_.draw(*canvas);
    left_.draw(*canvas);
    Screen::onPaint(canvas);
}

void PKScreen::paintPortrait(DBufferGraphics& canvas, const PKActor& shown, const QmImage* face,
                             int middle) const {
    const int transform = (&shown == &left_ ? DBufferGraphics::kKeyed : DBufferGraphics::kMirrored) |
                          (shown.fallen ? DBufferGraphics::kGrey : 0);
    // A face 120 high, drawn from y 5, puts the name box at 120 and the name at 132. Without a
    // face the box moves up to 0.
    const int boxTop = face ? face->height : 0;
    if (face) canvas.drawImage(face, middle - face->width / 2, 5, transform);
    if (nameBox_)
        canvas.drawImage(nameBox_.get(), middle - nameBox_->width / 2, boxTop, DBufferGraphics::kKeyed);

    const std::string name = shownNameOf(shown.unit.actorId);
    canvas.setFont(11);
    canvas.setColor_RGB(0xFFFFFF);
    canvas.drawString(name.c_str(), middle - canvas.getStringWidth(name.c_str()) / 2, boxTop + 12, 0);
    canvas.resetFont();
}
