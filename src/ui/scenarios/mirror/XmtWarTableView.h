// The choice of the mirror war's difficulty, which is open until the day's first war is passed.
#pragma once
#include "app/nodes/VxLayer.h"

class XmtWarTableView : public VxLayer {
public:
    static XmtWarTableView* create();
    bool init() override;
};
