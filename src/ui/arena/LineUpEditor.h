// What the editors of line-ups share: the map with its positions, the hero list and the buttons.
#pragma once
#include <array>
#include <set>

#include "app/nodes/VxLayer.h"
#include "ui/arena/LineUpDraft.h"
#include "ui/kit/DialogParts.h"

class ArraySprite;
class PVPActorTableView;

class LineUpEditor : public VxLayer {
public:
    /// See LineUpReport.
    void updateShow(int index, int report) override;
    using VxLayer::updateShow;

protected:
    struct Look {
        int mapId = 0;
        bool attacks = false;                // the last button fights instead of saving
        const char* formationFormat = "%s";  // takes its name
        int orderPlate = 1;
        uint8_t mapShade = 0;
    };

    explicit LineUpEditor(LineUpDraft draft) : draft_(draft) {}
    /// `heroes` are the ids that the list offers; those that are `busy` can't be put on.
    void build(const Look& look, const std::vector<int>& heroes, const std::set<int>& busy = {});
    /// The fight button or the save button.
    virtual void finish() = 0;

    const LineUpDraft& draft() const { return draft_; }
    /// Starts a battle without deployment: the line-up's heroes act in its order.
    static void enterBattle(int battleMode, int warId, const PVPArrayInfo& attack);

private:
    void addField();
    void addButtons();
    void showDraft();
    void showFormation();

    Look look_;
    LineUpDraft draft_;
    engine::Node* field_ = nullptr;  // its origin is the map's upper left corner
    std::array<ArraySprite*, LineUpDraft::kPositions> tiles_{};
    engine::Label* formationName_ = nullptr;
    PVPActorTableView* heroList_ = nullptr;
    Button *order_ = nullptr, *confirm_ = nullptr, *cancel_ = nullptr, *finish_ = nullptr;
};
