// Putting equipment and fashions on heroes and taking them off.
#pragma once
#include <functional>

class HistoryActor;
class HistoryGoods;

/// What a hero wears in the slot of a GoodsType; an empty item when there is nothing or no such slot.
const HistoryGoods& wornItem(const HistoryActor& hero, int kind);

/// Asks the server to put an item of the bag into the hero's slot of a GoodsType, or with an empty item to
/// clear the slot. Once it agrees, what was worn goes into the bag, even if the asking screen has closed.
/// `answered` always runs, at once while another change is under way.
void changeEquipment(const HistoryActor& hero, int kind, const HistoryGoods& item,
                     std::function<void(bool changed)> answered);

/// The toast that tells of a change.
void tellEquipmentChange(const HistoryGoods& item, bool putOn, bool positive);
