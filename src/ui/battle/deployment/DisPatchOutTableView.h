// A strip of the chosen heroes. The deployment screen does without it.
#pragma once
#include "app/nodes/VxLayer.h"

class ListView;

class DisPatchOutTableView : public VxLayer {
public:
    DisPatchOutTableView() : VxLayer(false) {}
    /// The owner's GetElemInt(place) names the hero index in each place, −1 for none.
    static DisPatchOutTableView* create(EventDelegate* owner, int count);
    bool init(EventDelegate* owner, int count);
    /// Moves along by the places that came or went; the hero in `newPlace` salutes.
    void UpdateTableView(int count, int newPlace);

private:
    using VxLayer::init;
    void fill(engine::Node& tile, int place);

    DelegateRef owner_;
    ListView* strip_ = nullptr;
    int newPlace_ = -1;
};
