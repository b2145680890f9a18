// Sounds and music by number. The player can switch sounds and music off.
#pragma once
#include <cstdint>

/// 1 when the last number asked for was 19, which isn't restarted until another one was asked for.
extern int32_t fire_seted;

/// Plays a sound once; does nothing with sounds off. Buttons play Button::kClick.
void playSound(int n);
/// A hero comes into a line-up, and leaves it.
inline constexpr int kPutOnSound = 15, kTakeOffSound = 1;

/// 4 and 200 to 599 stop everything else and take the place of the music, even with music off; the latter
/// loop unless `repeat` is 255.
void playSound_Repeat(int n, int repeat);

// One series each, by file number. 0 with sounds off.
int ChessPlaySound(int n);
int ChessPlayMSound(int n);
int ChessPlayESound(int n, bool loop);
int ChessPlayQSound(int n);

/// Remembers the music, and loops it when music is on: that of a battle or that of a screen.
void ChessPlayMp3(int n, bool battle);
inline constexpr int kStartMusic = 100, kCityMusic = 101, kMapMusic = 102;
/// The music that was last asked for, if there is any.
void ChessRestartMp3();
void ChessStopMp3();

/// An effect of a named series, or of the screens' own.
void ChessPlayNetSound(int n, const char* name = nullptr);
inline constexpr int kRaisedSound = 201;  // a skill, or soldiers
/// Plays with sounds off, too.
void ChessPlayPrizeSound(int n);
void playHeroSound(int hero, int voice);
