/*
 * Plays generated silent files and checks what is playing, for music and for effects. Playback
 * goes on in real time, so soon() polls for it, while finishDecoding() runs the main-thread tasks
 * until no work is pending. An effect starts only once it is decoded, and a decoded file is kept
 * for later calls. Each test has its own files and ends with the audio shut down.
 */
#include "engine/services/Audio.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <thread>

#include "engine/services/Files.h"
#include "engine/services/Missing.h"
#include "support/MainThread.h"
#include "support/Silence.h"

using namespace engine;

namespace {

class AudioTest : public testing::Test {
protected:
    AudioTest() {
        std::filesystem::create_directories(directory);
        files().write(directory + "short.wav", silence(50));
        for (const char* name : {"long.wav", "other.wav"}) files().write(directory + name, silence(5000));
    }
    ~AudioTest() override {
        // Audio stops before the directory goes, so that nothing plays from files being removed.
        audio::shutDown();
        std::filesystem::remove_all(directory);
    }
    template <class Condition>
    static bool soon(Condition condition) {
        // This waits for up to 300 times 10 ms, about three seconds, and then asks once more for
        // the final answer.
        for (int i = 0; i < 300 && !condition(); ++i)
            std::this_thread::sleep_for(std::chrono::milliseconds(10));
        return condition();
    }

    static void finishDecoding() {
        EXPECT_TRUE(stepUntil([] { return !isWorkPending(); }));
    }

    // The process id keeps test programs that run side by side out of each other's files.
    const std::string directory = testing::TempDir() + "audio" + std::to_string(getpid()) + "/";
};

TEST_F(AudioTest, OneMusicPlaysAtATime) {
    audio::playMusic(directory + "short.wav", true);
    audio::pauseMusic();
    audio::resumeMusic();
    std::this_thread::sleep_for(std::chrono::milliseconds(150));
    // The looped sound still plays after a sleep longer than itself, whereas the same file without
    // looping soon ends.
    EXPECT_TRUE(audio::isMusicPlaying());
    audio::playMusic(directory + "short.wav", false);
    EXPECT_TRUE(soon([] { return !audio::isMusicPlaying(); }));
    audio::playMusic(directory + "long.wav", false);
    // A file that can't be found still ends the music before it, so nothing is left playing.
    audio::playMusic(directory + "missing.mp3", true);
    EXPECT_FALSE(audio::isMusicPlaying());
}

TEST_F(AudioTest, EffectsOverlapAndStopTogether) {
    std::string missing;
    setMissingListener([&missing](const char*, const std::string& name) { missing = name; });
    for (const char* name : {"long.wav", "other.wav", "missing.wav"}) audio::playEffect(directory + name);
    finishDecoding();
    // The listener writes into a local variable, so it must be taken away before the test returns.
    setMissingListener({});
    EXPECT_EQ(audio::playingEffects(), 2);
    EXPECT_EQ(missing, directory + "missing.wav");
    // The short effect joins the two long ones and ends by itself, which brings the count back to
    // two.
    audio::playEffect(directory + "short.wav");
    finishDecoding();
    EXPECT_TRUE(soon([] { return audio::playingEffects() == 2; }));
    audio::stopEffects();
    EXPECT_EQ(audio::playingEffects(), 0);

    files().write(directory + "late.wav", silence(5000));
    audio::playEffect(directory + "late.wav");
    // The file is still being decoded here, so the stop has to cancel a start that is yet to come.
    audio::stopEffects();
    finishDecoding();
    EXPECT_EQ(audio::playingEffects(), 0) << "it was stopped before it began";
    audio::playEffect(directory + "late.wav");
    EXPECT_EQ(audio::playingEffects(), 1) << "decoded already";
}

TEST_F(AudioTest, CopiesThatBeginTogetherAreHeardAsOne) {
    const auto playNine = [this] {
        // Before the first decoding ends, all nine calls wait for the same file and then begin in
        // one moment, so they count as one.
        for (int i = 0; i < 9; ++i) audio::playEffect(directory + "long.wav");
    };
    playNine();
    finishDecoding();
    EXPECT_EQ(audio::playingEffects(), 1);
    audio::stopEffects();
    playNine();
    EXPECT_GE(audio::playingEffects(), 1) << "the stopped one is forgotten";
    // The file is decoded now and each call may start at once. A slow machine can spread the calls
    // far enough for more than one copy, so just a range is certain.
    EXPECT_LT(audio::playingEffects(), 9);
    std::this_thread::sleep_for(std::chrono::milliseconds(30));
    // The count is read again because the calls above leave it open.
    const int before = audio::playingEffects();
    audio::playEffect(directory + "long.wav");
    EXPECT_EQ(audio::playingEffects(), before + 1) << "a later one overlaps";
}

}  // namespace
