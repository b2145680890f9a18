// Enchanting a hero: level by level for materials, in stages of nine steps.
#pragma once
#include <map>

#include "app/nodes/VxLayer.h"

class Button;
class EnchantSprite;
class EnchantTableView;
class HistoryActor;
struct NetHeroEnchant;
namespace engine {
class Label;
}

/// The opener hears updateShow(0) after each level.
class ActorEnchantLayer : public VxLayer {
public:
    static ActorEnchantLayer* create(HistoryActor* hero, EventDelegate* opener);
    bool init(HistoryActor* hero, EventDelegate* opener);

    /// Shows the level that was just reached.
    void updateState() override;

private:
    using VxLayer::init;
    int reachedLevel() const;
    /// Null for 0 and beyond the highest.
    const NetHeroEnchant* rowOf(int level) const;
    const NetHeroEnchant* nextRow() const;
    void updateEnchData();
    void updateDisplay();
    void updateMaterial(const NetHeroEnchant& next);
    void callBackEnch();
    void enchanted(const NetHeroEnchant& bought);

    HistoryActor* hero_ = nullptr;
    DelegateRef opener_;
    engine::Node *chain_ = nullptr, *offer_ = nullptr;
    Button* enchant_ = nullptr;
    engine::Label* stage_ = nullptr;
    EnchantTableView* bonuses_ = nullptr;
    std::map<int, EnchantSprite*> nodes_;  // by enchant level
};
