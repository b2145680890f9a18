// A boss stage's picture, with its health and its goods.
#pragma once
#include "ui/kit/DialogParts.h"

struct ClanArmyBattleElem;

class ClanArmyBattleCell : public engine::Sprite {
public:
    static ClanArmyBattleCell* create(const ClanArmyBattleElem& stage, Pressed rankingAsked);

private:
    void addHealth(int percent);
};
