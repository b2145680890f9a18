// An activity war that is fought for a place in its ranking.
#pragma once
#include "app/nodes/VxLayer.h"

struct ActSceneInfo;
struct NetWarInfo;

class ScoreRaceLayer : public VxLayer {
public:
    /// Does nothing for a war that isn't an activity's.
    static void open(int warId);
    bool init(const NetWarInfo& war, ActSceneInfo& race);

private:
    using VxLayer::init;

    void addTexts(engine::Node* panel, const NetWarInfo& war) const;
    void addHeroes(engine::Node* panel) const;
    void addButtons(engine::Node* panel);
    void showHero(int index) const;
    void callBackSend();
    void callBackRank();

    ActSceneInfo* race_ = nullptr;
};
