// The daily dungeons.
#pragma once
#include <memory>

#include "ui/modes/ModeScreen.h"
#include "ui/modes/daily/DailyDate.h"

/// It shows them once the server has said which are open.
class DailySceneLayer : public ModeScreen {
public:
    static DailySceneLayer* create();
    static void open();
    bool init() override;

private:
    void onDailySucceed(const Json::Value& states);

    std::vector<std::shared_ptr<DailyDate>> dungeons_;  // a sweep counts down in the pop-up
};
