// Who has hurt a stage's boss the most.
#pragma once
#include "app/nodes/VxLayer.h"

class ClanTBHpLogTableView : public VxLayer {
public:
    static ClanTBHpLogTableView* create(const Json::Value& result);
};
