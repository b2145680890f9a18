// The wars of one daily dungeon, to fight or to sweep.
#pragma once
#include <memory>

#include "ui/modes/ModeScreen.h"

struct DailyDate;
enum class ShortcutType;

class DailySelectLayer : public ModeScreen {
public:
    static DailySelectLayer* create(std::shared_ptr<DailyDate> today);
    bool init(std::shared_ptr<DailyDate> today);

    /// From the dialog of costs: 0 sweeps once, 1 all tries that are left.
    void updateRTDate(int button, int dialogType) override;

private:
    using VxLayer::init;
    void addWars();
    void addSweepButton();
    void showTries();
    void askToSweep(ShortcutType dialog);
    void takeSweep(const Json::Value& result, int passes);

    std::shared_ptr<DailyDate> today_;
    int sweptWar_ = -1;
    engine::Label* tries_ = nullptr;
    Button* sweep_ = nullptr;
};
