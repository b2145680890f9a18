// One picture over the darkened screen, until the player touches anywhere.
#pragma once
#include <string>

#include "app/nodes/VxLayer.h"

class PicturePopLayer : public VxLayer {
public:
    /// `shared`: a picture of the shared resources, else of the data folder. The caller shows it.
    static PicturePopLayer* create(const std::string& path, bool shared);
    bool init(const std::string& path, bool shared);

    void onTouchEnded(engine::Touch&) override { removeFromParent(); }
};
