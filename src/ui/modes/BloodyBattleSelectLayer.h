// The challenge hub, from which six modes are entered and to which their battles return.
#pragma once
#include <functional>
#include <vector>

#include "ui/modes/ModeScreen.h"

class ListView;
struct DailyWar;

class BloodyBattleSelectLayer : public ModeScreen {
public:
    /// Opens the screen of that battle mode again as soon as the server has answered. It takes the loading
    /// overlay down, whatever comes of that.
    static BloodyBattleSelectLayer* create(int battleMode);
    static void open(int battleMode = 0);
    bool init(int battleMode);

private:
    struct Entry;
    /// By one of its numbers; null for an unknown one.
    static const Entry* entryWith(int Entry::*key, int value);

    using VxLayer::init;
    void addStrip();
    /// Asks what is open and won in the modes.
    void askProgress(std::function<void()> known);
    void setViewOffset(int entryId);
    void initBattleLayer(int entryId);
    void openChapters();
    void openMirrorWar();
    void openTower();

    std::vector<const DailyWar*> tiles_;
    Json::Value groupReply_;  // null until a sound one has come
    ListView* strip_ = nullptr;
};
