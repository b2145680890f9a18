/*
 * Reads skeletons from JSON and works out how a part lies at a given time. Reading goes down from
 * skeleton to movement, part and key, and a value of the wrong kind anywhere below ends in the one
 * catch, which gives up the whole file. The lookup by time relies on what reading ensures: a part
 * has at least one key, its keys are sorted, and each holds a complete pose.
 */
#include "engine/draw/SkeletonData.h"

#include <json/json.h>

#include <algorithm>

#include "engine/services/Files.h"
#include "engine/services/Log.h"

namespace engine {

namespace {

Vec2 pair(const Json::Value& value, Vec2 otherwise) {
    return value.isArray() && value.size() >= 2 ? Vec2{value[0].asFloat(), value[1].asFloat()} : otherwise;
}

SkeletonData::Pose readPose(const Json::Value& key, SkeletonData::Pose pose) {
    pose.at = pair(key["at"], pose.at);
    pose.scale = pair(key["scale"], pose.scale);
    pose.skew = pair(key["skew"], pose.skew);
    pose.rotation = key.get("rotation", pose.rotation).asFloat();
    const Json::Value& tint = key["tint"];
    // Without a tint the size is 0 and the colour stays; a fourth number is ignored, as opacity
    // has its own entry.
    for (Json::ArrayIndex i = 0; i < std::min(tint.size(), 3u); ++i) pose.color[i] = tint[i].asFloat();
    pose.color[3] = key.get("opacity", pose.color[3]).asFloat();
    return pose;
}

SkeletonData::Part readPart(const Json::Value& json, const std::string& folder) {
    SkeletonData::Part part;
    part.picture = folder + json["picture"].asString();
    part.anchor = pair(json["anchor"], part.anchor);
    SkeletonData::Pose pose;
    for (const Json::Value& key : json["keys"]) {
        // Values carry over in the order of the file, before the keys are sorted by time.
        pose = readPose(key, pose);
        part.keys.push_back({key["time"].asFloat(), pose});
    }
    if (part.keys.empty()) part.keys.emplace_back();
    // Stable, so of two keys with the same time the later one in the file holds from then on,
    // which makes a sudden jump.
    std::ranges::stable_sort(part.keys, {}, &SkeletonData::Key::time);
    return part;
}

SkeletonData readSkeleton(const Json::Value& json, const std::string& folder) {
    SkeletonData skeleton;
    skeleton.name = json["name"].asString();
    const Vec2 size = pair(json["size"], {});
    skeleton.size = {size.x, size.y};
    for (const Json::Value& entry : json["movements"]) {
        SkeletonData::Movement movement{
            entry["name"].asString(), entry["duration"].asFloat(), entry["loop"].asBool(), {}};
        for (const Json::Value& part : entry["parts"]) movement.parts.push_back(readPart(part, folder));
        skeleton.movements.push_back(std::move(movement));
    }
    return skeleton;
}

float between(float a, float b, float share) {
    return a + (b - a) * share;
}
Vec2 between(Vec2 a, Vec2 b, float share) {
    return a + (b - a) * share;
}

}  // namespace

std::optional<std::vector<SkeletonData>> SkeletonData::read(const std::string& path) {
    const std::string text = files().read(path);
    // "a/b.json" gives "a/"; without a slash npos + 1 wraps to 0 and the folder is empty.
    const std::string folder = path.substr(0, path.rfind('/') + 1);
    try {
        Json::Value json;
        const std::unique_ptr<Json::CharReader> reader(Json::CharReaderBuilder().newCharReader());
        if (!reader->parse(text.data(), text.data() + text.size(), &json, nullptr)) return std::nullopt;
        std::vector<SkeletonData> skeletons;
        for (const Json::Value& skeleton : json["skeletons"])
            skeletons.push_back(readSkeleton(skeleton, folder));
        return skeletons;
    } catch (const Json::Exception& broken) {  // a value of the wrong kind
        log("broken animation %s: %s", path.c_str(), broken.what());
        return std::nullopt;
    }
}

Transform SkeletonData::Pose::transform() const {
    // Rotation goes into both axes and skew adds to each: rotation 30 with skew 0, 10 gives the
    // angles 30 and 40.
    Transform t = Transform::scaledAndTurned(scale, Vec2{rotation, rotation} + skew);
    t.tx = at.x;
    t.ty = at.y;
    return t;
}

SkeletonData::Pose SkeletonData::Part::poseAt(float time) const {
    // Finds the first key after the time. Before the first key and after the last one the nearest
    // pose holds.
    const auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
    if (next == keys.begin()) return keys.front().pose;
    const Key& from = *std::prev(next);
    if (next == keys.end()) return from.pose;
    // Never divides by 0, because next is later than the time and from is not. With opacity 255 at
    // 0 and 90 at 0.4, time 0.1 gives the share 0.25 and 213.75.
    const float share = (time - from.time) / (next->time - from.time);
    const Pose &a = from.pose, &b = next->pose;
    Pose pose{between(a.at, b.at, share),
              between(a.scale, b.scale, share),
              between(a.skew, b.skew, share),
              between(a.rotation, b.rotation, share),
              {}};
    for (size_t i = 0; i < pose.color.size(); ++i) pose.color[i] = between(a.color[i], b.color[i], share);
    return pose;
}

}  // namespace engine
