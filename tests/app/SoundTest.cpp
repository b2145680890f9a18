/*
 * Checks which file a sound number leads to, on which channel it plays and which settings silence
 * it. The tests write silent files that end in their own names, and the decoder notes the name
 * when a file is read. So the list played tells what was fetched, while the audio service tells
 * what is sounding.
 */
#include "app/Sound.h"

#include <gmock/gmock.h>

#include <filesystem>
#include <thread>

#include "base/ChessFile.h"
#include "engine/services/Audio.h"
#include "engine/services/Files.h"
#include "model/state/History.h"
#include "support/MainThread.h"
#include "support/Silence.h"

using namespace engine;
using testing::ElementsAre;

namespace {

/// Every sound of the game is a silence that ends in its own name, which is noted when it is read.
class SoundTest : public testing::Test {
protected:
    SoundTest() {
        files().setPackagedRoot(root);
        files().purgeCache();
        ChessFile::configure("game", false);
        files().setDecoder([this](std::string stored) {
            // The name follows the last line break, where add() has put it.
            played.push_back(stored.substr(stored.rfind('\n') + 1));
            return stored;
        });
        // The sound functions read the settings and the current music through this global, so it
        // has to point to the fixture's state.
        history = &state;
        // Forgets a fire sound of an earlier test, which would keep the first one here from
        // playing.
        fire_seted = 0;
    }
    ~SoundTest() override {
        // The sound ends before the state and the files it uses are taken away. The decoder has to
        // go as well, because it holds a pointer to this fixture.
        audio::shutDown();
        history = nullptr;
        files().setDecoder(nullptr);
        std::filesystem::remove_all(root);
    }
    void add(const std::string& name, int milliseconds = 5000) {
        std::filesystem::create_directories(std::filesystem::path(root + "game/" + name).parent_path());
        files().write(root + "game/" + name, silence(milliseconds) + "\n" + name);
    }

    /// Effects begin once they are decoded.
    static int playingEffects() {
        // Without this wait an effect still being decoded would be missing from the count.
        EXPECT_TRUE(stepUntil([] { return !isWorkPending(); }));
        return audio::playingEffects();
    }

    // The process id keeps test runs at the same time out of each other's directory.
    const std::string root = testing::TempDir() + "sound" + std::to_string(getpid()) + "/";
    History state;
    std::vector<std::string> played;
};

// The hundreds choose the prefix and the rest is written with at least two digits: 105 becomes
// m_05 and 603 becomes q_03. From 230 and 599 only 200 is taken, giving e_30 and e_399, and these
// play as music. For ChessPlayMp3 the flag chooses between bg and ui.
TEST_F(SoundTest, NumbersNameTheirFile) {
    const struct {
        std::function<void()> play;
        std::string file;
        bool onMusicChannel;
    } cases[] = {
        {[] { playSound(7); }, "Sounds/Se07.mp3", false},
        {[] { playSound(12); }, "Sounds/Se12.mp3", false},
        {[] { playSound(4); }, "Sounds/Se04.mp3", true},
        {[] { playSound(105); }, "Sounds/Se_m_05.mp3", false},
        {[] { playSound(230); }, "Sounds/Se_e_30.mp3", true},
        {[] { playSound(599); }, "Sounds/Se_e_399.mp3", true},
        {[] { playSound(603); }, "Sounds/Se_q_03.mp3", false},
        {[] { ChessPlayMp3(2, false); }, "Musics/ui_2.mp3", true},
        {[] { ChessPlayMp3(3, true); }, "Musics/bg3.mp3", true},
        {[] { ChessPlayNetSound(5, "boss"); }, "Musics/boss_5.mp3", false},
        {[] { ChessPlayNetSound(998); }, "Musics/ui_998.mp3", false},
        {[] { playHeroSound(12, 3); }, "mp3/12_3.mp3", false},
    };
    for (const auto& [play, file, onMusicChannel] : cases) {
        add(file);
        played.clear();
        play();
        EXPECT_EQ(playingEffects(), onMusicChannel ? 0 : 1) << file;
        EXPECT_THAT(played, ElementsAre(file));
        EXPECT_EQ(audio::isMusicPlaying(), onMusicChannel) << file;
        // Each case starts from silence, or the last one's sound would be counted again.
        audio::stopMusic();
        audio::stopEffects();
    }
    // Left by the last ChessPlayMp3 of the list; the net and hero sounds after it don't change it.
    EXPECT_EQ(state.curMusic, 3);
}

TEST_F(SoundTest, MusicThatIsSwitchedOnInABattleIsTheBattles) {
    for (const char* name : {"Musics/bg2.mp3", "Musics/ui_2.mp3"}) add(name);
    state.settingFlags[SettingFlag::Music] = 0;
    // Nothing sounds yet, but the number and the battle flag are remembered, so the restart picks
    // bg2 and not ui_2.
    ChessPlayMp3(2, true);
    state.settingFlags[SettingFlag::Music] = 1;
    ChessRestartMp3();
    EXPECT_THAT(played, ElementsAre("Musics/bg2.mp3"));
}

TEST_F(SoundTest, SwitchesSilenceWhatTheyName) {
    for (const char* name : {"Sounds/Se00.mp3", "Sounds/Se_e_30.mp3", "Musics/ui_1.mp3", "mp3/1_1.mp3"})
        add(name);
    state.settingFlags[SettingFlag::Music] = 0;
    ChessPlayMp3(1, false);
    EXPECT_EQ(state.curMusic, 1);
    EXPECT_THAT(played, ElementsAre());
    playSound(230);  // a jingle plays with music off
    EXPECT_TRUE(audio::isMusicPlaying());
    ChessStopMp3();

    state.settingFlags[SettingFlag::Sounds] = 0;
    // The jingle above has been noted, so the list is emptied before the silent calls.
    played.clear();
    playSound(0);
    playSound(230);
    ChessPlayNetSound(1);
    playHeroSound(1, 1);
    EXPECT_THAT(played, ElementsAre());
    // The prize sound plays even with the sounds switched off.
    ChessPlayPrizeSound(1);
    EXPECT_EQ(playingEffects(), 1);
}

TEST_F(SoundTest, TheFireSoundIsNotRestartedUntilAnotherWasAskedFor) {
    add("Sounds/Se19.mp3");
    playSound(19);
    EXPECT_EQ(playingEffects(), 1);
    audio::stopEffects();
    playSound(19);
    state.settingFlags[SettingFlag::Sounds] = 0;
    // With the sounds off this doesn't count as asking for another, so the fire sound after it
    // stays silent.
    playSound(0);
    state.settingFlags[SettingFlag::Sounds] = 1;
    playSound(19);
    EXPECT_EQ(playingEffects(), 0);
    // Now it counts. Its own file was never added, so the one effect heard below is the fire.
    playSound(0);
    playSound(19);
    EXPECT_EQ(playingEffects(), 1);
}

TEST_F(SoundTest, AJingleStopsTheEffectsAndLoopsOnRequest) {
    add("Sounds/Se07.mp3");
    // Short enough that 200 milliseconds later it sounds only if it is being repeated.
    add("Sounds/Se_e_30.mp3", 40);
    playSound(7);
    playSound_Repeat(230, 1);
    // The long effect is cut off by the jingle, which itself plays as music and isn't counted
    // here.
    EXPECT_EQ(playingEffects(), 0);
    const auto pause = [] { std::this_thread::sleep_for(std::chrono::milliseconds(200)); };
    pause();
    EXPECT_TRUE(audio::isMusicPlaying());
    // With 255 it plays once. The loop gives it up to twenty pauses to end, and stops waiting as
    // soon as it has.
    playSound_Repeat(230, 255);
    for (int i = 0; i < 20 && audio::isMusicPlaying(); ++i) pause();
    EXPECT_FALSE(audio::isMusicPlaying());
}

}  // namespace
