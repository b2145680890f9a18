/*
 * Plays generated WAV files through the audio functions and judges the outcome by asking what is
 * still playing. The player is shared by the process, so the fixture shuts it down after each
 * test, before it deletes the files.
 */
#include "engine/Audio.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <thread>

#include "engine/Files.h"

using namespace engine;

namespace {

/// A WAV file of silence.
std::string silence(int milliseconds) {
    // Writes the lowest byte first, as WAV requires.
    const auto number = [](uint32_t value, int bytes) {
        std::string text;
        for (; bytes > 0; --bytes, value >>= 8) text += static_cast<char>(value & 0xFF);
        return text;
    };
    // At 8000 samples a second, mono with one byte each, a millisecond takes 8 bytes. Unsigned
    // 8-bit sound rests at 0x80, not at 0.
    const auto samples = static_cast<uint32_t>(8 * milliseconds);
    return "RIFF" + number(36 + samples, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(1, 2) +
           number(8000, 4) + number(8000, 4) + number(1, 2) + number(8, 2) + "data" + number(samples, 4) +
           std::string(samples, '\x80');
}

class AudioTest : public testing::Test {
protected:
    AudioTest() {
        std::filesystem::create_directories(directory);
        files().write(directory + "short.wav", silence(50));
        files().write(directory + "long.wav", silence(60000));
    }
    ~AudioTest() override {
        audio::shutDown();
        std::filesystem::remove_all(directory);
    }
    template <class Condition>
    static bool soon(Condition condition) {
        // Waits up to 300 times 10 ms, about three seconds, because playback ends in its own time.
        for (int i = 0; i < 300 && !condition(); ++i)
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        return condition();
    }

    // The process id keeps parallel test runs apart.
    const std::string directory = testing::TempDir() + "audio" + std::to_string(getpid()) + "/";
};

TEST_F(AudioTest, OneMusicPlaysAtATime) {
    audio::playMusic(directory + "short.wav", true);
    audio::pauseMusic();
    audio::resumeMusic();
    // Three times the length of the clip, so it can still be playing only by repeating.
    std::this_thread::sleep_for(std::chrono::milliseconds(150));
    EXPECT_TRUE(audio::isMusicPlaying());
    audio::playMusic(directory + "short.wav", false);
    EXPECT_TRUE(soon([] { return !audio::isMusicPlaying(); }));
    audio::playMusic(directory + "long.wav", false);
    // A missing file still ends the music before it.
    audio::playMusic(directory + "missing.mp3", true);
    EXPECT_FALSE(audio::isMusicPlaying());
}

TEST_F(AudioTest, EffectsOverlapAndStopTogether) {
    for (int i = 0; i < 3; ++i) audio::playEffect(directory + "long.wav");
    audio::playEffect(directory + "missing.wav");
    EXPECT_EQ(audio::playingEffects(), 3);
    audio::playEffect(directory + "short.wav");
    // The count falls back to 3 when the short effect ends by itself.
    EXPECT_TRUE(soon([] { return audio::playingEffects() == 3; }));
    audio::stopEffects();
    EXPECT_EQ(audio::playingEffects(), 0);
}

}  // namespace
