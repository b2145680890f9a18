// What the requests share that sell goods to the player.
#pragma once
#include <string>
#include <vector>

#include "standin/requests/Requests.h"

/// Whether with so many more the player would hold a unique item twice.
bool isSecondCopy(const Call& call, int goodsId, int count = 1);
/// Throws when it is.
void refuseSecondCopy(const Call& call, int goodsId, int count);
/// Takes the price and gives the goods, both `times` over, or throws. Answers the reply.
Json::Value trade(const Call& call, const Goods& price, const Goods& goods, int times = 1);

/// Offers that sell once each. They are new every day, and whenever the player pays for it.
class Stall {
public:
    /// A day begins with `size` of the wares: on a player's first with the first of them, then with any.
    static Stall& today(const Call& call, Daily<Stall>& stall, const std::vector<int>& wares, size_t size);

    /// Takes the jade that the table of prices names, and picks other wares.
    void refresh(const Call& call, const char* prices, const std::vector<int>& wares);
    /// The ware under the request's "key"; throws when it is sold or there is none.
    int wanted(const Call& call) const;
    void markSold(const Call& call);
    /// Tells of the offers under `list`, each with its ware under `key`.
    Json::Value json(const Call& call, const char* list, const char* key) const;

private:
    struct Offer {
        int ware = 0;
        bool sold = false;
    };
    void draw(Chance& chance, std::vector<int> wares);

    std::vector<Offer> offers_;
    int refreshes_ = 0;
};
