/*
 * Turns sound and music numbers into file paths and plays them, subject to the player's two
 * switches. playSound and playSound_Repeat split one range of numbers among four series, each with
 * its own function. Some sounds go through the music player and so displace the tune;
 * ChessRestartMp3 can bring it back, because the tune's number is remembered apart from them.
 */
#include "app/Sound.h"

#include <string>

#include "base/ChessFile.h"
#include "engine/services/Audio.h"
#include "model/state/History.h"

using namespace engine;

int32_t fire_seted = 0;

namespace {

constexpr int kJingle = 4, kFire = 19, kOnce = 255;

bool isMusicOn() {
    return history->settingFlags[SettingFlag::Music] != 0;
}
bool isSoundOn() {
    return history->settingFlags[SettingFlag::Sounds] != 0;
}

std::string resource(const std::string& name) {
    return getRespath(name.c_str(), 0, 0);
}

/// File numbers have two digits at least.
std::string sound(const char* series, int n) {
    return resource(std::string("Sounds/Se") + series + (n < 10 ? "0" : "") + std::to_string(n) + ".mp3");
}

std::string tune(const std::string& series, int n) {
    return resource("Musics/" + series + std::to_string(n) + ".mp3");
}

int playOnce(const char* series, int n) {
    if (!isSoundOn()) return 0;
    audio::playEffect(sound(series, n));
    return 1;
}

}  // namespace

void playSound(int n) {
    playSound_Repeat(n, kOnce);
}

void playSound_Repeat(int n, int repeat) {
    // With sounds off this returns before fire_seted changes. Otherwise any other number clears
    // it, and 19 can be heard again.
    if (!isSoundOn() || (n == kFire && fire_seted)) return;
    fire_seted = n == kFire;
    // The ranges pick the series and are subtracted from the number: 107 becomes file 07 of `_m_`,
    // 215 file 15 of `_e_`, and 650 file 50 of `_q_`.
    if (n < 100)
        ChessPlaySound(n);
    else if (n < 200)
        ChessPlayMSound(n - 100);
    else if (n < 600) {
        audio::stopEffects();
        ChessPlayESound(n - 200, repeat != kOnce);
    } else
        ChessPlayQSound(n - 600);
}

int ChessPlaySound(int n) {
    // Number 4 goes through the music player, unlooped. It leaves curMusic alone, so the tune it
    // displaces can be restarted.
    if (n != kJingle) return playOnce("", n);
    if (!isSoundOn()) return 0;
    audio::stopEffects();
    audio::playMusic(sound("", n), false);
    return 1;
}

int ChessPlayMSound(int n) {
    return playOnce("_m_", n);
}

int ChessPlayESound(int n, bool loop) {
    if (!isSoundOn()) return 0;
    audio::playMusic(sound("_e_", n), loop);
    return 1;
}

int ChessPlayQSound(int n) {
    return playOnce("_q_", n);
}

// Belongs to history->curMusic, whose number alone doesn't tell a `bg` file from a `ui_` one.
static bool musicIsOfBattle = false;

void ChessPlayMp3(int n, bool battle) {
    // Remembered even with music off, so that ChessRestartMp3 can start the right tune once it is
    // switched on.
    history->curMusic = n;
    musicIsOfBattle = battle;
    if (isMusicOn()) audio::playMusic(tune(battle ? "bg" : "ui_", n), true);
}

void ChessRestartMp3() {
    // A negative number means that there is no music to restart.
    if (history->curMusic >= 0) ChessPlayMp3(history->curMusic, musicIsOfBattle);
}

void ChessStopMp3() {
    audio::stopMusic();
}

void ChessPlayNetSound(int n, const char* name) {
    if (isSoundOn()) audio::playEffect(tune(name ? std::string(name) + "_" : "ui_", n));
}

void ChessPlayPrizeSound(int n) {
    audio::playEffect(tune("ui_", n));
}

void playHeroSound(int hero, int voice) {
    if (isSoundOn())
        audio::playEffect(resource("mp3/" + std::to_string(hero) + "_" + std::to_string(voice) + ".mp3"));
}
