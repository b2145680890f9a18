/*
 * Shows one check box for each setting flag and writes a tick straight into history->settingFlags.
 * The flags are saved by the close button, which calls saveSettingFlag() before it removes the
 * layer.
 */
#include "ui/hub/SysSetLayer.h"

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/state/SettingFlags.h"
#include "ui/hub/CheckBoxSprite.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

namespace {

/// By setting flag.
constexpr const char* kSettingTexts[] = {"tingbeijingyinyue", "tingyinxiao", "zhandoushixianshixuetiao",
                                         "zhandoushizidongxianshizhanchangsuoxiaotu"};

// The index in kSettingTexts is also the index in settingFlags, so the two orders have to match.
// Flag 0 also starts or stops the music at once; the others are just stored here.
void changeSetting(size_t flag, bool on) {
    constexpr size_t kMusic = 0;
    playSound(Button::kClick);
    history->settingFlags[flag] = on;
    if (flag == kMusic) on ? ChessRestartMp3() : ChessStopMp3();
}

}  // namespace

void SysSetLayer::open() {
    SceneHandler::getInstance()->addFuncLayer(makeInit<SysSetLayer>());
}

bool SysSetLayer::init() {
    if (!VxLayer::init()) return false;
    Node* const middle = addMiddle(addPanel(this, "new_ui/sign/accounts_sm3.png"));
    for (size_t flag = 0; flag < std::size(kSettingTexts); ++flag) {
        CheckBoxSprite* const box = CheckBoxSprite::create(
            textAt({}, LL(kSettingTexts[flag])),
            [flag](CheckBoxSprite* tapped) { changeSetting(flag, tapped->getChecked()); });
        // The rows are 38 apart, from y 54 for flag 0 down to -60 for flag 3.
        box->setPosition({-125, 54 - 38 * static_cast<float>(flag)});
        box->setChecked(history->settingFlags[flag] != 0);
        middle->addChild(box);
    }
    middle->addChild(closeButton({200, 125}, [this] {
        saveSettingFlag();
        removeFromParent();
    }));
    return true;
}
