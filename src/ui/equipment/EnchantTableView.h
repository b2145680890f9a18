// What a hero's enchant levels have given it so far.
#pragma once
#include "app/nodes/VxLayer.h"

class HistoryActor;
class TextPage;

/// Text keys, by EnchantAbility.
inline constexpr const char* kEnchantBonusNames[] = {"ewshengming", "ewfali",  "ewgongji", "ewjingshen",
                                                     "ewfangyu",    "ewbaofa", "ewshiqi"};

/// It belongs at the origin of the enchant screen's background.
class EnchantTableView : public VxLayer {
public:
    static EnchantTableView* create(HistoryActor* hero);
    EnchantTableView() : VxLayer(false) {}

    /// Reads the hero again and stays where it is scrolled to.
    void updateTableView();

private:
    const HistoryActor* hero_ = nullptr;
    TextPage* page_ = nullptr;
};
