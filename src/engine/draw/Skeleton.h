// Skeletal animations.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/draw/Texture.h"
#include "engine/scene/Node.h"

namespace engine {

struct SkeletonData;

enum class MovementEvent { Start, Complete, LoopComplete };

/// Anchor in the centre. A hidden one runs on.
class Skeleton : public Node {
public:
    /// Reads the animations of a file, which stay loaded; again is harmless. False for a missing or broken
    /// file.
    static bool load(const std::string& path);
    /// By the name inside a loaded file; an unknown name gives one without movements.
    static Skeleton* create(const std::string& name);
    bool init(const std::string& name);

    enum class Loop { AsInFile, Once, Forever };
    /// Starts with the movement's own duration. The box and size are right at once; events come from the next
    /// step on. A missing movement reports `Complete`; a looping one never does.
    void play(const std::string& movement, Loop loop = Loop::AsInFile);
    /// Keeps showing the picture of the moment; reports nothing.
    void stop() { playing_ = false; }
    void pause() { paused_ = true; }
    void resume() { paused_ = false; }
    void setSpeed(float factor) { speed_ = factor; }
    bool isPlaying() const { return playing_ && !paused_; }
    const std::string& name() const { return name_; }
    /// The name last asked for.
    const std::string& movement() const { return movement_; }
    int movementCount() const;

    std::function<void(Skeleton*, MovementEvent, const std::string& movement)> onMovement;

    void onEnter() override;
    void update(float seconds) override;
    void draw(Renderer& renderer) override;

private:
    void start(int movement, Loop loop);
    Size measured() const;
    void report(MovementEvent event);

    std::shared_ptr<const SkeletonData> data_;
    std::vector<Ref<Texture>> textures_;  ///< of the movement's parts
    int index_ = -1;                      ///< of the movement, -1 for a missing one
    std::string name_, movement_;
    float time_ = 0, speed_ = 1;
    bool playing_ = false, paused_ = false, loops_ = false, started_ = false;
};

}  // namespace engine
