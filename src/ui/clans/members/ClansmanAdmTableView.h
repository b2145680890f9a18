// The members of the clan or its applicants, on the home page.
#pragma once
#include <vector>

#include "app/nodes/EventDelegate.h"
#include "ui/clans/ClanRights.h"
#include "ui/clans/members/ClansmanElem.h"

class ListView;

class ClansmanAdmTableView : public engine::Node {
public:
    /// The owner is asked to close when the player turns out to be no member.
    static ClansmanAdmTableView* create(ClanRights rights, std::string guildId, std::string memberId,
                                        EventDelegate* owner);

    void UpdataTbV(const Json::Value& peopleList, ClansmanList kind);
    /// Shows the members anew when the player's job has changed.
    void updateRights(const ClanRights& rights);

private:
    engine::Node* makeRow(const ClansmanElem& person);
    void clickApplications();
    void askFor(ClansmanList kind);

    void confirmApproval(const ClansmanElem& applicant, bool approves);
    void SendApplyApprovalNetData(const ClansmanElem& applicant, bool approves);
    void manage(const ClansmanElem& member);
    void SendGuildJobNetData(const ClansmanElem& member, int job);
    void SendDeleteManNetData(const ClansmanElem& member);

    DelegateRef owner_;
    ClanRights rights_;
    std::string guildId_, memberId_;
    bool isMember_ = false;
    ClansmanList kind_ = ClansmanList::Members;
    std::vector<ClansmanElem> people_;

    engine::Sprite* title_ = nullptr;
    engine::Node *toApplicants_ = nullptr, *toMembers_ = nullptr;
    ListView* list_ = nullptr;
};
