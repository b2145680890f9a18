// Keeps rows of unknown length in their places.
#pragma once
#include "engine/scene/Node.h"

/// For a node that only gathers a row of tiles, at its parent's origin. A row that would pass `end` gets
/// smaller as a whole and keeps its beginning.
inline void fitRow(engine::Node* row, float end) {
    const auto tiles = row->children();
    if (tiles.empty()) return;
    const engine::Rect first = tiles.front()->boundingBox();
    const float length = tiles.back()->boundingBox().right() - first.x, room = end - first.x;
    if (length <= room) return;
    row->setScale(room / length);
    row->setPosition(engine::Vec2{first.x, first.center().y} * (1 - room / length));
}
