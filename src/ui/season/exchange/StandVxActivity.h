// The season's activities, and the player's stock for their exchanges.
#pragma once
#include <vector>

#include "ui/activities/data/ActGiftElem.h"

namespace engine {
class Object;
}

struct StandActivityElem {
    static constexpr int kExchange = 2001;  // the only type with rows

    int actId = 0, imgId = 0, typeId = 0;
    std::string title, content, timeTxt;
    GiftRows rows;

    void loadJson(const Json::Value& json);
};

class StandVxActivity {
public:
    static StandVxActivity* getInstance();

    /// Opens the screen when the reply comes, or says that nothing is running.
    void startHttpReq(engine::Object* asker);
    /// Replaces everything.
    void StandloadActivityJson(const Json::Value& result);

    int getConsumeGoods(int goodsId) const;
    /// How often the uses left and the stock allow an exchange, but at least once.
    int mostExchanges(const ActGiftElem& row) const;
    /// Takes the cost off the stock, counts the uses and judges all rows anew. What was gained isn't stocked.
    void bookExchange(ActGiftElem& row, int amount);

    /// In the server's order.
    std::vector<StandActivityElem> activities;

private:
    void updateAllActivity();

    GoodsMap stock_;
};
