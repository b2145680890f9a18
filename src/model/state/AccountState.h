// Who plays where, with which settings, and what the server keeps of the account.
#pragma once
#include <array>
#include <cstdint>
#include <memory>
#include <string>

#include "model/goods/ChipSoulDate.h"
#include "model/wars/ArmyFuBenBattle.h"
#include "model/wars/MapDateInfo.h"

class LoginInfo;
class PlayerInfo;

/// The places of `settingFlags`. Nothing reads the others.
struct SettingFlag {
    enum : size_t { Music, Sounds, HpBars, MiniMap, WalkingPace = 6, BattleSpeed = 8 };
};

struct AccountState {
    std::array<int8_t, 9> settingFlags{1, 1, 1, 1, 1, 1, 1, 1, 1};
    std::shared_ptr<LoginInfo> loginInfo;
    std::shared_ptr<PlayerInfo> playerInfo;
    std::shared_ptr<MapDateInfo> mapProgress;
    std::shared_ptr<ChipSoulDate> chipSouls;
    std::shared_ptr<ArmyFuBenBattle> armyBossBattle;
    std::string serverName;
    int serverId = 0;
    int patchVersion = 0;
};
