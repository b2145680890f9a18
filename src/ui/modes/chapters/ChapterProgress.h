// How far the player is in the chapter mode. A war is cleared with all its stars or not at all.
#pragma once
#include <json/json.h>

#include <map>
#include <set>
#include <vector>

struct NetMapName;

/// Chapters count from 0, in the order of their ids.
class ChapterProgress {
public:
    ChapterProgress() = default;
    /// From the server's list of cleared wars.
    explicit ChapterProgress(const Json::Value& clearedWars);

    int chapters() const { return static_cast<int>(chapters_.size()); }
    const NetMapName& chapter(int index) const { return *chapters_[static_cast<size_t>(index)]; }
    /// Whether the chapter before it holds the stars that it asks for.
    bool isOpen(int index) const;
    /// The one before the first closed chapter.
    int lastOpen() const;

    /// Stage id → stars.
    std::map<int, int> stagesOf(int index) const;
    /// War id → whether it is cleared.
    std::map<int, bool> warsOf(int stageId) const;

private:
    std::set<int> cleared_;
    std::vector<const NetMapName*> chapters_;
};
