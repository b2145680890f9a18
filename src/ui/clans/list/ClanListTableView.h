// One page of the list of clans.
#pragma once
#include <vector>

#include "app/nodes/EventDelegate.h"
#include "engine/scene/Node.h"
#include "ui/clans/ClanListElem.h"

class ListView;

class ClanListTableView : public engine::Node {
public:
    /// The owner hears of applications, as that of an ApplyAddClanLayer does.
    static ClanListTableView* create(EventDelegate* owner);

    /// No row is highlighted afterwards.
    void UpdataElemData(std::vector<ClanListElem> page, bool keepScroll);
    void markApplied(int number);
    int cellCount() const { return static_cast<int>(page_.size()); }

private:
    void fillRow(engine::Node& tile, int row) const;
    void select(int row);

    DelegateRef owner_;
    std::vector<ClanListElem> page_;
    int selectIndex_ = -1;
    ListView* list_ = nullptr;
};
