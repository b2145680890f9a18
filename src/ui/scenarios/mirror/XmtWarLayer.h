// The mirror war: the wars of one difficulty as the storeys of a tower, each with its chest.
#pragma once
#include "ui/modes/ModeScreen.h"

struct NetWarInfo;
namespace engine {
class Sprite;
}

class XmtWarLayer : public ModeScreen {
public:
    /// Asks for the difficulty first, unless a war passed today has fixed it. Takes the loading overlay down.
    static void open();
    /// A difficulty without wars stands for the lowest.
    static XmtWarLayer* create(int difficulty);
    bool init(int difficulty);

    /// That of the lowest passed war; 0 while none is passed.
    static int GetCurStage();

private:
    using VxLayer::init;

    void addTower();
    engine::Sprite* storeyPlate(const NetWarInfo& war, bool current);
    void addChest(engine::Node* plate, int warId);

    int difficulty_ = 0;
};
