// Today's tasks for the clan: each leads to the screen where it is done, and is claimed here.
#pragma once
#include "app/nodes/VxLayer.h"
#include "ui/clans/works/ClanActiveTaskElem.h"

class ListView;

class ClanActiveTaskTableView : public VxLayer {
public:
    /// The owner hears updateShow(0) when the list closes after a claim, and ChildCloseLayer(0) after a jump.
    static ClanActiveTaskTableView* create(const Json::Value& result, EventDelegate* owner);

private:
    void getActiveData(const Json::Value& result);
    void fillRow(engine::Node& tile, int index);
    void SendLingQuNetData(int index);
    void showClaimed(int index);
    void ClanTaskJump(int index);
    void clickCloseMenu();

    DelegateRef owner_;
    std::vector<ClanActiveTaskElem> tasks_;  // each has a row in the table
    bool hasClaimed_ = false;
    ListView* list_ = nullptr;
};
