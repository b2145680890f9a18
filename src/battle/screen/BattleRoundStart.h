// The banner that opens a side's turn.
#pragma once
#include <array>
#include <vector>

#include "app/canvas/QmControl.h"
#include "base/DPoint.h"
#include "battle/screen/CanvasPicture.h"

/// When it has been read it sends the message id + 1, until it is taken away.
class BattleRoundStart : public QmControl {
public:
    /// Kind 0 is the own turn, whose banner also tells round and weather.
    BattleRoundStart(int kind, int controlId);

    bool covers(DPoint cell) const;

    void handleTimer() override;
    void onPaint(DBufferGraphics* canvas) override;

private:
    struct Band {
        const QmImage* picture = nullptr;
        DPoint at;
    };
    /// Title, round and weather, as far as they show by now.
    std::array<Band, 3> bands() const;

    bool ownTurn_;
    CanvasPicture title_, round_, weather_;
    std::vector<CanvasPicture> digits_;
};
