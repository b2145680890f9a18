// The screen between the splash and the start screen: updates the game's resources, then loads the tables.
#pragma once
#include "app/nodes/VxLayer.h"
#include "net/update/AutoUpdateWorker.h"

namespace engine {
class Label;
class Sprite;
}  // namespace engine

class AutoUpdateScene : public VxLayer, public AutoUpdateWorkerDelegate {
public:
    static AutoUpdateScene* create();
    bool init() override;
    void onEnter() override;
    void update(float seconds) override;

    /// The player wants to try again.
    void callBackConfirm() override;
    void checkUpdateCB(int size) override;
    void updateProgressingCB(float fraction) override;
    void updateResultCB(bool installed) override;

    /// The percentage that the bar moves to.
    float getLodingPercent() const { return targetPercent_; }
    void setLodingPercent(float percent);

protected:
    ~AutoUpdateScene() override;

private:
    void showProgress();
    void close();
    void loadGame();
    void openStartScreen();

    engine::Ref<AutoUpdateWorker> worker_;
    float sinceSet_ = 0;  // seconds
    float startPercent_ = 0, shownPercent_ = 0, targetPercent_ = 0;
    float totalMB_ = 0;
    engine::Sprite *barBack_ = nullptr, *barFill_ = nullptr;
    engine::Label* progressLabel_ = nullptr;
};
