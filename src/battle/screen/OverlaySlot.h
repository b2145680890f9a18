// What a painted screen waits for.
#pragma once
#include "engine/scene/Node.h"

/// Holds a node only while that has a parent, so a layer that is removed in any way frees the slot.
class OverlaySlot {
public:
    void operator=(engine::Node* node) { node_ = node; }
    engine::Node* get() const { return node_ && node_->parent() ? node_.get() : nullptr; }
    explicit operator bool() const { return get() != nullptr; }
    /// Frees the slot, unless another node has taken it meanwhile.
    void release(const engine::Node* holder) {
        if (node_.get() == holder) node_ = nullptr;
    }

private:
    engine::WeakRef<engine::Node> node_;
};
