// A scene with the sample's pictures, for the pieces of the kit.
#pragma once
#include <gmock/gmock.h>

#include "support/OnlineStage.h"
#include "support/PlainStage.h"
#include "ui/kit/DialogParts.h"

// Base for tests that need a scene and pictures but no server or player: the tables and the
// history belong to the fixture and start fresh with each test.
class KitStage : public testing::Test, public PlainStage {
protected:
    KitStage() {
        engine::files().setPackagedRoot(sampleDirectory());
        // `state` is a member and thus already built when this body runs.
        history = &state;
    }
    // `state` dies with the fixture, so the global pointer must not keep its address.
    ~KitStage() override { history = nullptr; }

    template <class Kind>
    static Kind* put(Kind* node) {
        return addTo(&scene(), node);
    }
    static engine::Node* box(engine::Vec2 corner, engine::Size size) {
        engine::Node* const node = engine::Node::create();
        node->setPosition(corner);
        node->setContentSize(size);
        return node;
    }
    static std::vector<std::string> texts() {
        std::vector<std::string> found;
        // A label may be in the scene and yet not be visible; such ones are left out.
        for (const engine::Label* label : OnlineStage::shown<engine::Label>())
            if (label->isShown()) found.push_back(label->text());
        return found;
    }

    LoadedTables tables{};
    History state;
};
