// A war's battle map with the cells of the own force, to try heroes on. Nothing is kept.
#pragma once
#include <map>
#include <vector>

#include "app/nodes/VxLayer.h"

class Figure;

class CwArrayLayer : public VxLayer {
public:
    /// Null for an unknown war.
    static CwArrayLayer* create(int warId);
    bool init(int warId);

    /// Puts a hero on the cell that was tapped last.
    void RunFunction(int heroId) override;
    /// Of the heroes that stand, numbered from 0.
    std::map<int, int> GetActorIdList() const;

    void drag(engine::Vec2 way) override;

private:
    struct CwArrayElem {
        engine::Node* frame;
        Figure* figure;
        int heroId = -1;
    };

    using VxLayer::init;
    void addCell(engine::Vec2 place);

    int warId_ = 0;
    engine::Node* map_ = nullptr;
    std::vector<CwArrayElem> cells_;
    size_t selected_ = 0;
};
