// The board of the expedition's, the world's, the elite army's and the recharge ranking.
#pragma once
#include <map>

#include "app/nodes/VxLayer.h"
#include "ui/challenges/ranking/RankingBoard.h"
#include "ui/kit/lists/RankRow.h"

class LadderRankTableView : public VxLayer {
public:
    static LadderRankTableView* create(const Json::Value& result, RankingBoard board);
    bool init(const Json::Value& result, RankingBoard board);

private:
    using VxLayer::init;

    /// Only the world board has more than the first.
    enum List { kOpening, kStars, kTower };
    struct Ranking {
        std::vector<RankEntry> rows;
        int myRank = 0;  // below 1: not ranked
        float scrolled = 0;
    };

    void getElemData(const Json::Value& result, int list);
    void addShowElem(const Json::Value& result);
    void showHeading(int title, int header);
    void addMyRank(float y);
    void showMyRank();
    void showRow(RankRow& row, int index);

    // LadderRankWorldTabs.cpp
    void addWorldTabs();
    void chooseTab(int list);
    void ReLoadTableView(int list);

    RankingBoard board_ = RankingBoard::World;
    std::map<int, Ranking> rankings_;
    int list_ = kOpening;
    engine::Sprite *panel_ = nullptr, *title_ = nullptr, *header_ = nullptr;
    engine::Label* myRank_ = nullptr;
    engine::Node* totalPower_ = nullptr;
    ListView* rows_ = nullptr;
};

/// Of the texts on a board.
inline constexpr engine::Color kBoardOutline{92, 46, 16};
