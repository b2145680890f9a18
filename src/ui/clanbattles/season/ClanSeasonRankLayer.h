// The season's points, of the clans and of the players.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "app/nodes/VxLayer.h"
#include "ui/kit/lists/RankRow.h"

struct ClanSeasonRankData {
    RankEntry entry;
    std::string eGuildName;
};

class ClanSeasonRankLayer : public VxLayer {
public:
    /// With the ranking of the clans; that of the players is asked for when its tab opens.
    static ClanSeasonRankLayer* create(const Json::Value& result, std::string seasonId);

private:
    enum Kind : size_t { Clans, Players };
    struct Board {
        std::vector<ClanSeasonRankData> rows;
        int myRank = 0;
    };

    void initControl();
    void getElemData(const Json::Value& result, Kind kind);
    void choose(Kind kind);
    void SendRankData(Kind kind);
    void showBoard();
    void fillRow(engine::Node& tile, const ClanSeasonRankData& data) const;

    std::string seasonId_;
    std::array<Board, 2> boards_;
    Kind kind_ = Clans;
    engine::Sprite *title_ = nullptr, *header_ = nullptr;
    engine::Node* ownLine_ = nullptr;
    engine::Label* ownRank_ = nullptr;
    ListView* list_ = nullptr;
};
