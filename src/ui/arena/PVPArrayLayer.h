// The editor of the arena's two line-ups: heroes, formation and order.
#pragma once
#include <array>

#include "app/VxLayer.h"
#include "ui/arena/LineUpDraft.h"
#include "ui/kit/DialogParts.h"

class ArraySprite;
class PVPActorTableView;

/// The defence is saved on the server; the attack is kept on the device and starts the fight.
class PVPArrayLayer : public VxLayer {
public:
    /// `kind` is PVPData::kAttack or kDefence. Unless `closeOnly`, a saved defence leads into the arena.
    static PVPArrayLayer* create(int kind, bool closeOnly);
    PVPArrayLayer(int kind, bool closeOnly);
    bool init() override;

    /// See LineUpReport.
    void updateShow(int index, int report) override;
    using VxLayer::updateShow;

private:
    void addField();
    void addButtons();
    void showDraft();
    void showFormation();

    void saveDefence();
    void fight();
    static void preEntryBattle();

    int kind_;
    bool closeOnly_;
    LineUpDraft draft_;
    engine::Node* field_ = nullptr;  // its origin is the map's upper left corner
    std::array<ArraySprite*, LineUpDraft::kPositions> tiles_{};
    engine::Label* formationName_ = nullptr;
    PVPActorTableView* heroList_ = nullptr;
    Button *order_ = nullptr, *confirm_ = nullptr, *cancel_ = nullptr, *finish_ = nullptr;
};
