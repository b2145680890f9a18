/*
 * Plays keyframe animations made of textured parts. Loading a file puts its skeletons into one
 * table shared by the whole program, and a node takes its data from there by name, so the file has
 * to be loaded first. Playing picks a movement, fetches its textures and resets the clock; updates
 * move the clock on and report events, and drawing poses the parts at that time. The textures
 * stand in the same order as the parts, which measuring and drawing rely on.
 */
#include "engine/draw/Skeleton.h"

#include <algorithm>
#include <set>
#include <unordered_map>

#include "engine/draw/Renderer.h"
#include "engine/draw/SkeletonData.h"
#include "engine/scene/Director.h"
#include "engine/services/Files.h"
#include "engine/services/Missing.h"

namespace engine {

namespace {

// Names count across files: a later skeleton of the same name takes the place of the earlier one,
// while nodes made before keep the old data.
struct Library {
    std::set<std::string> files;
    std::unordered_map<std::string, std::shared_ptr<const SkeletonData>> skeletons;
};

Library& library() {
    static Library loaded;
    return loaded;
}

/// The picture of a part around the point where it is held.
Rect placeOf(const SkeletonData::Part& part, const Texture* texture) {
    const Size size = texture ? texture->size() : Size{};
    return {-part.anchor.x * size.width, -part.anchor.y * size.height, size.width, size.height};
}

}  // namespace

bool Skeleton::load(const std::string& path) {
    const std::string found = files().fullPath(path);
    if (found.empty()) {
        reportMissing("animation", path);
        return false;
    }
    if (library().files.contains(found)) return true;
    auto skeletons = SkeletonData::read(path);
    if (!skeletons) return false;
    // Noted after a successful read, so a broken file is tried again at the next call.
    library().files.insert(found);
    for (SkeletonData& skeleton : *skeletons) {
        const std::string name = skeleton.name;
        library().skeletons[name] = std::make_shared<const SkeletonData>(std::move(skeleton));
    }
    return true;
}

Skeleton* Skeleton::create(const std::string& name) {
    return makeInit<Skeleton>(name);
}

bool Skeleton::init(const std::string& name) {
    setAnchor({0.5f, 0.5f});
    const auto found = library().skeletons.find(name);
    if (found != library().skeletons.end()) data_ = found->second;
    name_ = name;
    if (data_)
        setContentSize(data_->size);
    else
        reportMissing("animation", name);
    return true;
}

int Skeleton::movementCount() const {
    return data_ ? static_cast<int>(data_->movements.size()) : 0;
}

void Skeleton::play(const std::string& movement, Loop loop) {
    int index = -1;
    for (int i = 0; i < movementCount() && index < 0; ++i) {
        if (data_->movements[static_cast<size_t>(i)].name == movement) index = i;
    }
    // A node without data was reported in init() already.
    if (data_ && index < 0) reportMissing("movement", name_ + '/' + movement);
    movement_ = movement;
    start(index, loop);
}

void Skeleton::start(int movement, Loop loop) {
    index_ = movement;
    time_ = 0;
    playing_ = true;
    started_ = paused_ = false;
    loops_ = false;
    textures_.clear();
    if (index_ < 0) return;
    const SkeletonData::Movement& played = data_->movements[static_cast<size_t>(index_)];
    loops_ = loop == Loop::AsInFile ? played.loops : loop == Loop::Forever;
    // A missing picture still takes its place as null, or the indices would no longer match the
    // parts.
    for (const SkeletonData::Part& part : played.parts)
        textures_.emplace_back(TextureCache::instance().get(part.picture));
    // Measuring needs the textures from above, since their sizes make the boxes.
    setContentSize(data_->size == Size{} ? measured() : data_->size);
}

/// The smallest box around the middle that holds all poses of the movement.
Size Skeleton::measured() const {
    Vec2 reach;
    const auto& parts = data_->movements[static_cast<size_t>(index_)].parts;
    for (size_t i = 0; i < parts.size(); ++i) {
        for (const SkeletonData::Key& key : parts[i].keys) {
            const Rect box = key.pose.transform().apply(placeOf(parts[i], textures_[i]));
            reach.x = std::max({reach.x, -box.x, box.right()});
            reach.y = std::max({reach.y, -box.y, box.top()});
        }
    }
    return {reach.x * 2, reach.y * 2};
}

void Skeleton::onEnter() {
    Node::onEnter();
    scheduleUpdate();
}

void Skeleton::update(float seconds) {
    if (!isPlaying()) return;
    if (index_ < 0) {
        // Cleared before the report, so that a handler can call play() without having it undone.
        playing_ = false;
        return report(MovementEvent::Complete);
    }
    if (!started_) {
        started_ = true;
        report(MovementEvent::Start);
        // play() clears started_, stop() and pause() end isPlaying(), and leaving the scene ends
        // isRunning().
        if (!started_ || !isPlaying() || !isRunning()) return;  // the handler turned to something else
    }
    constexpr float kRounding = 1e-4f;
    // A duration of 0 would otherwise be the divisor of the fmod below.
    const float length = std::max(data_->movements[static_cast<size_t>(index_)].duration, Director::kStep);
    time_ += seconds * speed_;
    // Summed steps may end a hair below the length; that counts as reached.
    if (time_ < length - kRounding) return;
    if (!loops_) {
        time_ = length;
        playing_ = false;
        return report(MovementEvent::Complete);
    }
    // The surplus goes into the next round: 0.85 of 0.8 seconds goes on at about 0.05. Several
    // rounds within one update give one event.
    time_ = std::fmod(time_ + kRounding, length);
    report(MovementEvent::LoopComplete);
}

void Skeleton::report(MovementEvent event) {
    // The handler may replace itself, and remove this node.
    const Ref<Skeleton> kept = this;
    const auto handler = onMovement;
    // A copy, because play() inside the handler changes movement_.
    const std::string movement = movement_;
    if (handler) handler(this, event, movement);
}

void Skeleton::draw(Renderer& renderer) {
    if (index_ < 0) return;
    const auto& parts = data_->movements[static_cast<size_t>(index_)].parts;
    const auto [width, height] = contentSize();
    for (size_t i = 0; i < parts.size(); ++i) {
        if (!textures_[i]) continue;
        const SkeletonData::Pose pose = parts[i].poseAt(time_);
        Transform place = pose.transform();
        // Poses count from the middle of the box, the node from its corner.
        place.tx += width / 2;
        place.ty += height / 2;
        const Size picture = textures_[i]->size();
        Quad quad = Quad::of(placeOf(parts[i], textures_[i]), {0, 0, picture.width, picture.height}, picture);
        for (Vec2& corner : quad.corners) corner = place.apply(corner);
        // Mixed colours have fractions and a file may hold any number: 127.5 becomes 128, 300
        // becomes 255.
        const auto channel = [&pose](size_t index) {
            return static_cast<uint8_t>(std::clamp(std::lround(pose.color[index]), 0l, 255l));
        };
        renderer.draw(textures_[i], quad, {channel(0), channel(1), channel(2), channel(3)});
    }
}

}  // namespace engine
