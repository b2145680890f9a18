// Sharing out experience fruit among the army. It is only previewed until the screen is closed.
#pragma once
#include <string>
#include <vector>

#include "app/nodes/VxLayer.h"
#include "model/goods/HistoryGoods.h"
#include "ui/heroes/HeroFacts.h"

class ExpFruitSprite;
class ListView;
namespace engine {
class Label;
}

/// The opener, if there is one, hears updateShow(0) when fruit was used.
class ExpFruitLayer : public VxLayer {
public:
    static ExpFruitLayer* create(int goodsId, EventDelegate* opener);
    bool init(int goodsId, EventDelegate* opener);

private:
    struct AddExpHero {
        HistoryActor* hero;
        int count = 0;  // of fruit
    };

    using VxLayer::init;
    int unassigned() const;
    LevelPreview previewOf(const AddExpHero& eater) const;
    void showTitle();
    void fillCell(engine::Node& cell, AddExpHero& eater);
    bool updateExpBar(AddExpHero& eater, ExpFruitSprite& tile);
    void callBackClose();
    std::string getActorListData() const;
    void dropAssignments();
    void onExpAddSucceed();

    HistoryGoods fruit_;
    DelegateRef opener_;
    std::vector<AddExpHero> heroes_;
    int assigned_ = 0;
    engine::Label* title_ = nullptr;
    ListView* grid_ = nullptr;
};
