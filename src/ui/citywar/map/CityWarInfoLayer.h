// A painted map under clouds, to drag and to zoom.
#pragma once
#include "app/nodes/VxLayer.h"

namespace engine {
class ScrollView;
}

class CityWarInfoLayer : public VxLayer {
public:
    static CityWarInfoLayer* create();
    bool init() override;

private:
    void zoomBy(int tenths);

    engine::ScrollView* view_ = nullptr;
    int zoom_ = 10;  // in tenths
};
