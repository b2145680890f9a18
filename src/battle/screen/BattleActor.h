// A unit as the battle map shows it.
#pragma once
#include <memory>

#include "battle/flow/ControlerState.h"
#include "battle/screen/OverlaySlot.h"
#include "battle/screen/Pose.h"
#include "battle/screen/PoseTable.h"
#include "model/unit/MoveList.h"

class DBufferGraphics;
class HistoryActor;
class SkillAttr;
namespace engine {
class Label;
}

class BattleActor : public MoveList {
public:
    explicit BattleActor(HistoryActor* unit);
    ~BattleActor();

    HistoryActor* actor;
    // Losses to float over it; `setState` clears them. The first of lead, HP, MP and extra shows.
    int gain_hp = 0, gain_mp = 0, gain_lead = 0, gain_extra = 0;
    bool gain_critical = false;
    bool gain_state_text = false;  // "missed" instead of a number
    // What the action that is aimed at it would do.
    int preview_hp = 0, preview_mp = 0, preview_rate = -1;

    inline static int normal_frame = 0;         // drives blinking and bobbing
    inline static int move_end_direction = -1;  // facing after a walk; −1 that of its last step

    // --- Poses and walks (BattleActor.cpp)
    /// Starts a Pose and answers the frames to wait for it. A unit that is leaving takes no other.
    int setState(int pose, int holdFrames);
    /// Makes the way to a cell the one that the next walk takes.
    void GenerateDefaultMove(int x, int y);
    /// The item that the item poses show.
    static void SetGoodImage(int goodsId);
    /// Forgets what all figures share, for the next battle.
    static void resetShared();
    /// One step of the game: the pose sounds and ends, the unit walks or leaves the field.
    void advance();

    // --- Its picture (BattleActorPainting.cpp)
    /// Shows where the last step has left it, and changes nothing of the game.
    void draw(DBufferGraphics& canvas, ControlerState state, const SkillAttr* skill);

private:
    struct BarPictures;
    /// A pose still shows in the step in which it ends.
    struct Moment {
        int pose = Pose::Standing, frame = 0;
    };

    int startWalk();
    void walk();
    void endWalk();
    void playFootsteps() const;
    void playSounds(const PoseRule& rule) const;
    void playActionSound() const;
    void noticeStates();
    void leaveField();
    void DrawGainText();
    int framesACell() const;
    int landKind() const;

    SheetFrame shownFrame() const;
    SheetFrame standingFrame() const;
    void paintLand(DBufferGraphics& canvas, DPoint at) const;
    void paintSpecialEffect(DBufferGraphics& canvas, DPoint at) const;
    void paintFigure(DBufferGraphics& canvas, DPoint at) const;
    void paintFashion(DBufferGraphics& canvas, DPoint at, const SheetFrame& frame) const;
    void paintItem(DBufferGraphics& canvas, DPoint at) const;
    void paintShield(DBufferGraphics& canvas, DPoint at) const;
    void paintUnnormalState(DBufferGraphics& canvas, DPoint at, bool aiming);
    void showHitRate(int percent);

    inline static int goodsShown_ = 0;

    int frame_ = 0;  // steps since the pose began
    int holdEnd_ = 0;
    bool looksFinished_ = false, looksPoisoned_ = false;
    Moment shown_;
    int pixelsAFrame_ = 24;
    size_t nextPoint_ = 0;  // of the path that it walks
    DPoint walked_;         // pixels from its cell
    OverlaySlot gainSprite_;
    engine::WeakRef<engine::Label> rateLabel_;
    std::shared_ptr<const BarPictures> barPictures_;
};
