// A player with a full bag, and an owner that remembers what dialogs report.
#pragma once
#include <gmock/gmock.h>

#include "app/SceneHandler.h"
#include "app/nodes/EventDelegate.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "support/OnlineStage.h"
#include "support/SampleSession.h"

// The fixture is itself the owner that tests hand to dialogs as `this`, so their reports end in
// `heard`.
class ItemSession : public testing::Test, public SampleSession, public EventDelegate {
protected:
    // Both kinds of report go into the same list, which keeps their order but not which of the two
    // methods was called.
    void updateShow(int value) override { heard.push_back(value); }
    void UpdateEquipment(int mode) override { heard.push_back(mode); }

    /// Alone, once it has popped in.
    static void show(engine::Layer* dialog) {
        // Whatever was open goes first, so a second call within a test replaces the first dialog.
        // The frames let the new one finish popping in before it is touched.
        SceneHandler::getInstance()->removeFuncLayer();
        SceneHandler::getInstance()->addFuncLayer(dialog);
        StartedGame::frames(10);
    }
    template <class Layer>
    static size_t open() {
        return OnlineStage::shown<Layer>().size();
    }
    /// From the top left of a view of 640 × 400. No reply arrives meanwhile.
    static void stroke(engine::Vec2 from, engine::Vec2 way = {}) {
        // No frame passes between the three events. A stroke without `way` still sends a move, of
        // no distance.
        StartedGame::events().touchBegan(0, from);
        StartedGame::events().touchMoved(0, from + way);
        StartedGame::events().touchEnded(0, from + way);
    }
    static bool comesToShow(const std::string& text) {
        // Looks before it waits and then after every 10 frames, giving up after 400, so a text
        // that is already there costs no time.
        for (int frame = 0; frame < 400 && !shows(text); frame += 10) StartedGame::frames(10);
        return shows(text);
    }
    static HistoryGoods stack(int goodsId) {
        HistoryGoods goods(goodsId);
        goods.setNetID(history->consumableNetIds[goodsId]);
        return goods;
    }
    static HistoryGoods starred(int goodsId, int stars) {
        HistoryGoods item(goodsId);
        item.GetOrSetQuality(stars, false);
        return item;
    }
    void answer(const char* request, const char* signedFields, const char* result) {
        // The handler keeps the pointer `result` and parses it anew at each call, so the text has
        // to outlive this method, as a literal does. `asked` holds the fields of the latest call.
        server.handle(request, {signedFields, [this, result](const Call& call) {
                                    asked = call.fields;
                                    Json::Value value;
                                    readJson(result, value);
                                    return value;
                                }});
    }

    std::vector<int> heard;
    Json::Value asked;
};
