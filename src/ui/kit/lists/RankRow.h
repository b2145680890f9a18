// One player's line in any ranking: place, VIP badge, figure, name and what is ranked.
#pragma once
#include <json/json.h>

#include <string>
#include <vector>

#include "ui/kit/DialogParts.h"
#include "ui/kit/Figure.h"

class ListView;

struct RankEntry {
    int rank = 0, level = 0, score = 0, vipLevel = 0;
    std::string name;
    Outfit outfit;

    /// What is missing or of another type reads as 0 or empty.
    static RankEntry of(const Json::Value& row, const char* scoreKey = "score");
    /// Every element of a reply's list, in its order.
    static std::vector<RankEntry> listOf(const Json::Value& rows, const char* scoreKey = "score");
};

/// How a board's rows differ from those of the world board. Places count from the left of the picture.
struct RankRowLook {
    const char* picture = "new_ui/img_global/global_ph_bg2.png";
    const char* medal = "new_ui/img_global/global_ph_icon%d.png";
    engine::Size size = {430, 62};
    float badgeX = 78, figureX = 130, nameX = 158, scoreX = 366;
    engine::Color nameColor = Colors::DarkRed, detailColor = Colors::Brown;
};

/// Fills a tile of a list, and can be filled again and again.
class RankRow : public engine::Node {
public:
    static RankRow* create(const RankRowLook& look = {});

    /// With the level below the name and the score as a number.
    void show(const RankEntry& entry);
    // These change a row after `show`.
    void setDetail(const std::string& text);
    void setScore(const std::string& text);
    void hidePlace();
    Figure& figure() const { return *figure_; }

private:
    void showPlace(int rank);

    RankRowLook look_;
    engine::Sprite* badge_ = nullptr;
    engine::Node* place_ = nullptr;
    Figure* figure_ = nullptr;
    engine::Label *name_ = nullptr, *detail_ = nullptr, *score_ = nullptr;
};

/// A medal for the first three ranks, else the digits; the position is its middle.
engine::Node* rankBadge(int rank, engine::Vec2 position, const char* medal = RankRowLook{}.medal);

/// A list of the usual rows.
ListView* rankList(const engine::Rect& view, std::vector<RankEntry> entries);

/// Shows the badge of a VIP level; that of level 0 is hidden.
void showVipBadge(engine::Sprite* badge, int vipLevel);
