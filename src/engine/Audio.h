// Sound: one music channel and overlapping effects. A missing file is silent.
#pragma once
#include <string>

namespace engine::audio {

/// Replaces what plays.
void playMusic(const std::string& path, bool loop);
void stopMusic();
void pauseMusic();
void resumeMusic();
bool isMusicPlaying();

/// Returns an id for `stopEffect`; 0 when nothing plays.
int playEffect(const std::string& path, bool loop = false);
void stopEffect(int id);
void stopEffects();
void pauseEffects();
void resumeEffects();

/// From 0 to 1.
void setMusicVolume(float volume);
void setEffectsVolume(float volume);

void shutDown();

}  // namespace engine::audio
