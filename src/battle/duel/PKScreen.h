// The duel of two generals, over the battle. It runs the battle's script, whose commands lead the fighters.
#pragma once
#include "app/canvas/Screen.h"
#include "battle/duel/PKActor.h"
#include "battle/flow/ControlerState.h"
#include "battle/screen/CanvasPicture.h"
#include "engine/scene/Node.h"

class BattleScreen;

class PKScreen final : public Screen {
public:
    /// An enemy who is named first stands on the left, anybody else on the right.
    PKScreen(BattleScreen& battle, const HistoryActor& first, const HistoryActor& second, int background);
    /// Null while there is no duel.
    static PKScreen* current();

    /// Side 0 is the left one, any other the right one.
    PKActor& fighter(int side) { return side == 0 ? left_ : right_; }

    // The script waits until each of these has played.
    void PKActorAppear(int side, int pose);
    void PKActorAction(int side, int pose);
    /// A blow from where it stands. Reactions: 0 hit, 1 parries, 2 gives way, 3 retreats, 4 leaps behind.
    void PKActorAttack1(int side, int reaction, bool strong);
    /// Kinds: 0 a blow, 1 a rush, 2 both charge past each other.
    void PKActorAttack2(int side, int kind, bool parried);
    /// Here 1 is the left one, any other the right one.
    void PKActorDie(int which);
    void PKShowKO() { counter_ = 30; }
    /// Back to the battle and its music.
    void PKEnd();

    void onAppend() override;
    void onRemove() override;
    void handleTimer() override;
    void onPaint(DBufferGraphics* canvas) override;

private:
    void showBattleBars(bool visible);
    void paintPortrait(DBufferGraphics& canvas, const PKActor& shown, const QmImage* face, int middle) const;

    BattleScreen& battle_;  // lies below, so it is removed later
    ControlerState battleState_ = ControlerState::EventChecks;
    int battleMusic_ = -1;
    PKActor left_, right_;
    int counter_ = 60;  // frames until the script goes on
    // A fighter who appears takes its pose when the counter is down to that pose's wait.
    PKActor* appearing_ = nullptr;
    int nextPose_ = 0, switchPoint_ = 0;

    CanvasPicture background_, leftFace_, rightFace_;
    CanvasPicture nameBox_ = canvasPicture("new_ui/img_global/pk_boxbg1.png");
    engine::WeakRef<engine::Node> layer_;
};
