// The two rows of offers that every shop has.
#pragma once
#include <functional>

#include "ui/kit/lists/ListView.h"
#include "ui/shops/Offers.h"

class GoodsTableView : public engine::Node {
public:
    using Tapped = std::function<void(const SellGoods& offer)>;
    /// Empty at first. A tile bounces before its offer is reported.
    static GoodsTableView* create(Tapped tapped);
    /// Where the grid stands, for shops with tiles of their own.
    static ListShape shape();

    /// Shows them from the start.
    void updateTableView(Offers offers);
    /// Nothing happens for an unknown index.
    void markSold(int index);

private:
    void callBackClick(int index);

    Offers offers_;
    Tapped tapped_;
    ListView* list_ = nullptr;
};
