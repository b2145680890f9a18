// The figures and the notice of the player's clan, on its home page.
#pragma once
#include "ui/clans/ClanListElem.h"
#include "ui/kit/Button.h"

class ClanBoard : public engine::Node {
public:
    static ClanBoard* create(Pressed leave, Pressed editNotice);

    void show(const ClanListElem& clan);

private:
    Pressed leave_, editNotice_;
};
