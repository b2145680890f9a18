// Sound: one music channel and overlapping effects. A missing file is silent.
#pragma once
#include <string>

namespace engine::audio {

/// Replaces what plays.
void playMusic(const std::string& path, bool loop);
void stopMusic();
void pauseMusic();
void resumeMusic();
/// True while paused, too.
bool isMusicPlaying();

/// Once; several play at the same time, but copies of one that begin together are heard as one.
void playEffect(const std::string& path);
void stopEffects();
void pauseEffects();
void resumeEffects();
int playingEffects();

void shutDown();

}  // namespace engine::audio
