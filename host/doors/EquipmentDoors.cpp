// The smithy, and the lord's slots and wardrobe without the screen that leads to them.
#include "host/doors/Doors.h"
#include "host/doors/OpenScreen.h"
#include "model/goods/GoodsItem.h"
#include "model/state/History.h"
#include "ui/equipment/EquipFashionLayer.h"
#include "ui/equipment/NetEquipLayer.h"
#include "ui/equipment/smithy/EquipmentUp.h"

namespace host {

Doors equipmentDoors() {
    return {
        {.name = "smithy", .open = [](int) { EquipmentUp::open(); }},
        {.name = "slot",
         .open = [](int kind) { showScreen(NetEquipLayer::create(history->heroes.find(0), nullptr, kind)); },
         .numbers = {kGoodsWeapon, kGoodsArmour, kGoodsAccessory}},
        {.name = "wardrobe",
         .open = [](int) { showScreen(EquipFashionLayer::create(history->heroes.find(0), nullptr)); }},
    };
}

}  // namespace host
