/*
 * Plays one music track and up to 32 overlapping effects through SDL_mixer, behind free functions
 * that open the device on first use. A decoded effect plays at once; an unknown one is decoded in
 * the background, and the follow-up hands the chunk to the mixer that exists by then. The mixer's
 * maps have no lock, so these functions and that follow-up must share one thread. The one mutex
 * here only keeps the device from closing during a decode.
 */
#include "engine/services/Audio.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <chrono>
#include <map>
#include <memory>
#include <mutex>

#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/services/Missing.h"
#include "engine/services/Tasks.h"

namespace engine::audio {
namespace {

constexpr int kChannels = 32;
/// Decoded effects are kept up to this size.
constexpr size_t kKeptBytes = 32u << 20;
/// Copies of one sound that begin this close together would only add up to a louder one.
constexpr std::chrono::milliseconds kTogether(25);

template <auto free>
struct Free {
    void operator()(auto* resource) const { free(resource); }
};
using Chunk = std::unique_ptr<Mix_Chunk, Free<Mix_FreeChunk>>;
using Music = std::unique_ptr<Mix_Music, Free<Mix_FreeMusic>>;

// The reader points into `bytes` without copying them, so the string must stay alive and unchanged
// for as long as anything reads through it.
SDL_RWops* readerOf(const std::string& bytes) {
    return SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
}

/// Held while a background thread decodes, so that the device doesn't close under it.
std::mutex& decoding() {
    static std::mutex mutex;
    return mutex;
}

Chunk decode(const std::string& path) {
    const std::string bytes = files().read(path);
    // Taken after the file is read, so that closing the device waits for a decode but not for the
    // disk. Whether the device is open has to be asked under the lock, because it may have closed
    // during the read.
    const std::lock_guard lock(decoding());
    const bool isOpen = Mix_QuerySpec(nullptr, nullptr, nullptr) != 0;
    return Chunk(isOpen && !bytes.empty() ? Mix_LoadWAV_RW(readerOf(bytes), 1) : nullptr);
}

// A channel goes on naming its last chunk after it has ended, hence the check for playing first.
// Paused channels count as playing.
bool isPlaying(const Mix_Chunk* chunk) {
    for (int channel = 0; channel < kChannels; ++channel)
        if (Mix_Playing(channel) && Mix_GetChunk(channel) == chunk) return true;
    return false;
}

/// The open audio device.
class Mixer {
public:
    Mixer() {
        open_ = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0;
        // Else the first sounds of two threads would load the decoders at once.
        Mix_Init(MIX_INIT_MP3 | MIX_INIT_OGG);
        if (open_ && Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) != 0) {
            // Undone here because the destructor returns early when `open_` is false.
            SDL_QuitSubSystem(SDL_INIT_AUDIO);
            open_ = false;
        }
        if (open_)
            Mix_AllocateChannels(kChannels);
        else
            log("no sound: %s", SDL_GetError());
    }
    // The lock waits for a running decode. Music and channels are halted before their data is
    // freed, and the device closes last.
    ~Mixer() {
        if (!open_) return;
        const std::lock_guard lock(decoding());
        stopMusic();
        Mix_HaltChannel(-1);
        effects_.clear();
        Mix_CloseAudio();
        SDL_QuitSubSystem(SDL_INIT_AUDIO);
    }
    Mixer(const Mixer&) = delete;
    Mixer& operator=(const Mixer&) = delete;

    bool isOpen() const { return open_; }

    void playMusic(const std::string& path, bool loop) {
        // The old music still streams from `musicBytes_`, so it must be gone before the string is
        // overwritten. It therefore stops even when the new file is missing.
        stopMusic();
        musicBytes_ = files().read(path);
        if (musicBytes_.empty()) return reportMissing("sound", path);
        music_.reset(Mix_LoadMUS_RW(readerOf(musicBytes_), 1));
        if (music_) Mix_PlayMusic(music_.get(), loop ? -1 : 0);
    }

    void stopMusic() {
        Mix_HaltMusic();
        music_.reset();
    }

    /// True when it plays, or will as soon as `addEffect` brings it; else the caller has to see to that.
    bool playEffect(const std::string& path) {
        if (const auto known = effects_.find(path); known != effects_.end()) {
            play(known->second);
            return true;
        }
        // The first request inserts the path and returns false, so the caller starts decoding. A
        // second one before the chunk arrives returns true, which leaves one decode and one start.
        // Assigning also turns a request back on that `stopEffects` had silenced.
        return !awaited_.insert_or_assign(path, true).second;
    }

    void addEffect(const std::string& path, Chunk chunk) {
        // The entry goes even when decoding failed, so that a later request can try again.
        const auto awaited = awaited_.extract(path);
        if (awaited.empty() || !chunk) return;
        makeRoom(chunk->alen);
        keptBytes_ += chunk->alen;
        Effect& effect = effects_[path];
        effect.chunk = std::move(chunk);
        if (awaited.mapped()) play(effect);
    }

    void stopEffects() {
        // Decodes under way aren't stopped; their effects are still kept when they arrive, but
        // silently.
        for (auto& [path, isWanted] : awaited_) isWanted = false;
        Mix_HaltChannel(-1);
    }

private:
    using Clock = std::chrono::steady_clock;
    struct Effect {
        Chunk chunk;
        Clock::time_point lastStart;
    };

    void play(Effect& effect) {
        const auto now = Clock::now();
        // After a start at 0 ms, a request at 10 ms is dropped and one at 30 ms overlaps. Dropped
        // requests don't move `lastStart`, so a quick series can't silence itself for good. A
        // sound that was halted within the 25 ms may start again at once.
        if (now - effect.lastStart < kTogether && isPlaying(effect.chunk.get())) return;
        effect.lastStart = now;
        // Takes any free channel; when all 32 are busy, the sound is left out.
        Mix_PlayChannel(-1, effect.chunk.get(), 0);
    }

    // Drops the effects that started longest ago until the new one fits: with 30 MB kept and 4 MB
    // to come, until at most 28 MB are left. Playing effects are passed over, because freeing a
    // chunk cuts it off. When only those remain, the total may exceed the limit.
    void makeRoom(size_t bytes) {
        while (keptBytes_ + bytes > kKeptBytes) {
            auto oldest = effects_.end();
            for (auto it = effects_.begin(); it != effects_.end(); ++it)
                if ((oldest == effects_.end() || it->second.lastStart < oldest->second.lastStart) &&
                    !isPlaying(it->second.chunk.get()))
                    oldest = it;
            if (oldest == effects_.end()) return;
            keptBytes_ -= oldest->second.chunk->alen;
            effects_.erase(oldest);
        }
    }

    bool open_ = false;
    std::string musicBytes_;  ///< read while the music plays
    Music music_;
    std::map<std::string, Effect> effects_;
    std::map<std::string, bool> awaited_;  ///< being decoded; whether to play it then
    size_t keptBytes_ = 0;
};

std::unique_ptr<Mixer> current;

/// Opened on first use; null without a sound device.
Mixer* mixer() {
    // A mixer that failed to open is kept too, so that later calls don't try the device again
    // until `shutDown`.
    if (!current) current = std::make_unique<Mixer>();
    return current->isOpen() ? current.get() : nullptr;
}

}  // namespace

void playMusic(const std::string& path, bool loop) {
    if (Mixer* open = mixer()) open->playMusic(path, loop);
}
void stopMusic() {
    if (Mixer* open = mixer()) open->stopMusic();
}
void pauseMusic() {
    if (mixer()) Mix_PauseMusic();
}
void resumeMusic() {
    if (mixer()) Mix_ResumeMusic();
}
bool isMusicPlaying() {
    return mixer() && Mix_PlayingMusic();
}

void playEffect(const std::string& path) {
    // The resolved path is the key of the effect, so a name that comes to mean another file after
    // a change of search paths gets its own sound.
    const std::string found = files().fullPath(path);
    Mixer* const open = mixer();
    if (!open) return;
    if (found.empty()) return reportMissing("sound", path);
    if (open->playEffect(found)) return;
    // Shared by both lambdas to pass the result on; a `Chunk` itself can only be moved, which
    // would make the lambdas impossible to copy.
    const auto chunk = std::make_shared<Chunk>();
    runInBackground([found, chunk] { *chunk = decode(found); },
                    [found, chunk] {
                        // Asks `current` rather than `mixer()`, which would open the device again
                        // after `shutDown`.
                        if (current) current->addEffect(found, std::move(*chunk));
                    });
}
void stopEffects() {
    if (Mixer* open = mixer()) open->stopEffects();
}
void pauseEffects() {
    if (mixer()) Mix_Pause(-1);
}
void resumeEffects() {
    if (mixer()) Mix_Resume(-1);
}
int playingEffects() {
    return mixer() ? Mix_Playing(-1) : 0;
}

void shutDown() {
    current.reset();
}

}  // namespace engine::audio
