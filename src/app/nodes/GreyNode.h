// Pictures in grey.
#pragma once

namespace engine {
class Node;
class Texture;
}  // namespace engine

/// Texts keep their own colours.
void addSpriteGray(engine::Node* node);
void removeSpriteGray(engine::Node* node);
/// The node with everything below it, except its child number `skipped`, counted in drawing order from 0; −1
/// skips none.
void addSpriteGrayAndChild(engine::Node* node, int skipped);
void removeSpriteGrayAndChild(engine::Node* node, int skipped);

/// Textures need no parameters here.
inline void setTextureParameters(engine::Texture*) {}
