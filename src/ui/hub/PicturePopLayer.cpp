/*
 * Puts a shade over the screen and one picture in its middle, taken from the shared resources or
 * the data folder.
 */
#include "ui/hub/PicturePopLayer.h"

#include "ui/kit/DialogParts.h"

PicturePopLayer* PicturePopLayer::create(const std::string& path, bool shared) {
    return engine::makeInit<PicturePopLayer>(path, shared);
}

bool PicturePopLayer::init(const std::string& path, bool shared) {
    if (!VxLayer::init()) return false;
    addShade(this);
    addChild(shared ? sharedPicture(path, screenMiddle()) : dataPicture(path, screenMiddle()));
    return true;
}
