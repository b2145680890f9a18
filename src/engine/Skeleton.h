// Skeletal animations.
#pragma once
#include <functional>
#include <string>

#include "engine/Node.h"

namespace engine {

enum class MovementEvent { Start, Complete, LoopComplete };

/// Anchor in the centre. Files stay loaded once read; a hidden one runs on.
class Skeleton : public Node {
public:
    /// Reads the animations of a file; again is harmless. False for a missing or broken file.
    static bool load(const std::string& path);
    /// By the name inside a loaded file; an unknown name gives one without movements.
    static Skeleton* create(const std::string& name);
    bool init(const std::string& name);

    enum class Loop { AsInFile, Once, Forever };
    /// Starts with the movement's own duration. The box and size are right at once.
    /// A missing movement reports `Complete` on the next step; a looping one never does.
    void play(const std::string& movement, Loop loop = Loop::AsInFile);
    void playIndex(int movement, Loop loop = Loop::AsInFile);
    void stop();
    void pause();
    void resume();
    void setSpeed(float factor) { speed_ = factor; }
    bool isPlaying() const { return playing_; }
    const std::string& movement() const { return movementName_; }
    int movementCount() const;

    std::function<void(Skeleton*, MovementEvent, const std::string& movement)> onMovement;

    void update(float seconds) override;
    void draw(Renderer& renderer) override;

private:
    struct Data;
    static Data* find(const std::string& name);
    void start(int movement, const std::string& name, Loop loop);
    void measure();

    const Data* data_ = nullptr;
    int movementIndex_ = -1;
    std::string movementName_;
    float time_ = 0, speed_ = 1;
    bool playing_ = false, loops_ = false, missing_ = false;
};

}  // namespace engine
