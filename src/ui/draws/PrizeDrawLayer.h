// The wheel of the lucky draw. The server decides; this only presents.
#pragma once
#include <string>
#include <vector>

#include "app/nodes/VxLayer.h"
#include "ui/draws/PrizeDraw.h"
#include "ui/draws/WheelSpin.h"
#include "ui/kit/DialogParts.h"

class PrizeDrawLayer : public VxLayer {
public:
    /// From the result of "getPrizeDraw".
    static void open(const Json::Value& draw);
    bool init(const Json::Value& draw);

    /// Shows the player's points.
    void updateState() override;

private:
    enum class DrawType { One = 1, Ten = 2 };
    struct Outcome {
        std::vector<Prize> prizes;
        std::vector<std::string> notices;
        int position = 0;  // on the wheel, from 1
    };

    using VxLayer::init;
    void addWheel(engine::Node* frame);
    void addPoints(engine::Node* frame);
    Button* drawButton(DrawType type, engine::Vec2 position);
    int64_t priceOf(DrawType type) const;
    static int drawsOf(DrawType type) { return type == DrawType::Ten ? 10 : 1; }

    void callBackPrizeDraw(DrawType type);
    void callBackPrizeShop();
    /// Takes the result into the game.
    static Outcome onExchSucceed(const Json::Value& result);
    void present(const Outcome& outcome);
    void playAnimation(std::vector<WheelStep> steps, const Outcome& outcome);
    void showOutcome(const Outcome& outcome);

    PrizeDraw draw_;
    int litPlace_ = 0;
    engine::Node* light_ = nullptr;
    engine::Label* points_ = nullptr;
};
