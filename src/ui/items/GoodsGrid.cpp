/*
 * Builds a scrolling grid with a tile for each entry of a goods map, and leaves it to the caller
 * to add the grid to a parent.
 */
#include "ui/items/GoodsGrid.h"

#include <iterator>

#include "ui/items/NGoodsSprite.h"
#include "ui/kit/DialogParts.h"
#include "ui/kit/lists/ListView.h"

ListView* goodsGrid(const std::map<int, int>& goods, const engine::Rect& view, int columns,
                    engine::Size tile) {
    // The lambda keeps its own copy of the map, since tiles can be filled when the caller's is
    // gone.
    return ListView::create({.view = view, .tile = tile, .across = columns}, static_cast<int>(goods.size()),
                            [goods](engine::Node& place, int index) {
                                // A map has no access by index, so this steps from the start;
                                // index stays below the size given to the list.
                                const auto& [goodsId, count] = *std::next(goods.begin(), index);
                                NGoodsSprite* const sprite =
                                    addTo(&place, NGoodsSprite::create(goodsId, count));
                                sprite->setPosition(middleOf(place));
                                sprite->setMaxOffsetY(5);
                            });
}
