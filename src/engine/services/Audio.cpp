#include "engine/services/Audio.h"

#include <SDL.h>
#include <SDL_mixer.h>

#include <map>
#include <memory>

#include "engine/services/Files.h"
#include "engine/services/Log.h"
#include "engine/services/Missing.h"

namespace engine::audio {
namespace {

constexpr int kChannels = 32;
/// Decoded effects are kept up to this size.
constexpr size_t kKeptBytes = 32u << 20;

template <auto free>
struct Free {
    void operator()(auto* resource) const { free(resource); }
};
using Chunk = std::unique_ptr<Mix_Chunk, Free<Mix_FreeChunk>>;
using Music = std::unique_ptr<Mix_Music, Free<Mix_FreeMusic>>;

SDL_RWops* readerOf(const std::string& bytes) {
    return SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
}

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
        if (open_ && Mix_OpenAudio(44100, MIX_DEFAULT_FORMAT, 2, 1024) != 0) {
            SDL_QuitSubSystem(SDL_INIT_AUDIO);
            open_ = false;
        }
        if (open_)
            Mix_AllocateChannels(kChannels);
        else
            log("no sound: %s", SDL_GetError());
    }
    ~Mixer() {
        if (!open_) return;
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

    void playEffect(const std::string& path) {
        if (Mix_Chunk* chunk = effect(files().fullPath(path)))
            Mix_PlayChannel(-1, chunk, 0);
        else
            reportMissing("sound", path);
    }

private:
    struct Effect {
        Chunk chunk;
        unsigned lastUse = 0;
    };

    Mix_Chunk* effect(const std::string& path) {
        if (path.empty()) return nullptr;
        auto known = effects_.find(path);
        if (known == effects_.end()) {
            const std::string bytes = files().read(path);
            Chunk chunk(bytes.empty() ? nullptr : Mix_LoadWAV_RW(readerOf(bytes), 1));
            if (!chunk) return nullptr;
            makeRoom(chunk->alen);
            keptBytes_ += chunk->alen;
            known = effects_.emplace(path, Effect{std::move(chunk)}).first;
        }
        known->second.lastUse = ++uses_;
        return known->second.chunk.get();
    }

    void makeRoom(size_t bytes) {
        while (keptBytes_ + bytes > kKeptBytes) {
            auto oldest = effects_.end();
            for (auto it = effects_.begin(); it != effects_.end(); ++it)
                if ((oldest == effects_.end() || it->second.lastUse < oldest->second.lastUse) &&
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
    size_t keptBytes_ = 0;
    unsigned uses_ = 0;
};

std::unique_ptr<Mixer> current;

/// Opened on first use; null without a sound device.
Mixer* mixer() {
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
    if (Mixer* open = mixer()) open->playEffect(path);
}
void stopEffects() {
    if (mixer()) Mix_HaltChannel(-1);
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
