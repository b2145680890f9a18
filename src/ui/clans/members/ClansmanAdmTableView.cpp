/*
 * Shows the clan's members or its applicants in one list and sends the player's decisions about
 * them to the server. Each list that arrives goes through UpdataTbV, which replaces people_ and
 * kind_ together; the rows are built from those two and from rights_. An answer to an applicant is
 * confirmed in a pop-up, a decision on a member is picked in a dialog, and after success the list
 * is asked for again instead of being edited here. Creating the view sends no request, so the
 * first list has to be prompted from outside.
 */
#include "ui/clans/members/ClansmanAdmTableView.h"

#include <algorithm>
#include <utility>

#include "app/SceneHandler.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "net/Ask.h"
#include "ui/clans/ClanParts.h"
#include "ui/clans/members/ClansmanAdmCell.h"
#include "ui/clans/members/ClansmanAdminiLayer.h"
#include "ui/kit/Toast.h"
#include "ui/kit/lists/ListView.h"
#include "ui/kit/overlays/PopLayer.h"

using namespace engine;

ClansmanAdmTableView* ClansmanAdmTableView::create(ClanRights rights, std::string guildId,
                                                   std::string memberId, EventDelegate* owner) {
    ClansmanAdmTableView* const view = make<ClansmanAdmTableView>();
    view->owner_ = owner;
    view->rights_ = std::move(rights);
    view->guildId_ = std::move(guildId);
    view->memberId_ = std::move(memberId);

    view->title_ = addTo(view, sharedPicture("new_ui/gh/gh_txt3.png", {76, 304}, Anchors::BottomLeft));
    view->list_ = addTo(view, ListView::create({.view = {60, 82, 490, 216}, .tile = ClansmanAdmCell::kSize},
                                               0, [view](Node& tile, int index) {
                                                   tile.addChild(view->makeRow(view->people_[index]));
                                               }));
    constexpr Vec2 kToggle{490, 54};
    view->toApplicants_ =
        addTo(view, seriesButton(1, "gh_ban", 11, kToggle, [view] { view->clickApplications(); }));
    view->toMembers_ =
        addTo(view, seriesButton(1, "gh_ban", 13, kToggle, [view] { view->askFor(ClansmanList::Members); }));
    // Agrees with the initial kind_, which is Members; UpdataTbV swaps the two buttons from then
    // on.
    view->toMembers_->setVisible(false);
    return view;
}

void ClansmanAdmTableView::UpdataTbV(const Json::Value& peopleList, ClansmanList kind) {
    std::vector<ClansmanElem> people;
    for (const Json::Value& entry : listOf(peopleList)) people.emplace_back().LoadJson(entry);

    const bool ofMembers = kind == ClansmanList::Members;
    // Only a list of members can tell whether the player belongs to the clan, by holding the
    // player's own id. A list of applicants leaves the last verdict standing.
    if (ofMembers) isMember_ = std::ranges::count(people, memberId_, &ClansmanElem::EsUid) > 0;
    // Leaves before people_ and kind_ change, so the rows shown so far still match their data.
    if (!isMember_)
        return SceneHandler::getInstance()->addFuncLayer(PopLayer::create(PopType::NotInClan, owner_));

    // The row callback reads people_ and kind_, so both are in place before the list gets its new
    // count. std::exchange stores the new kind and yields the old one: the same kind again
    // refreshes the list, a switch between members and applicants resets it.
    people_ = std::move(people);
    const int count = static_cast<int>(people_.size());
    std::exchange(kind_, kind) == kind ? list_->refresh(count) : list_->reset(count);
    showPicture(title_, ofMembers ? "new_ui/gh/gh_txt3.png" : "new_ui/gh/gh_txt4.png");
    toApplicants_->setVisible(ofMembers);
    toMembers_->setVisible(!ofMembers);
}

void ClansmanAdmTableView::updateRights(const ClanRights& rights) {
    // The new rights are stored before the request goes out, so the rows built from its reply
    // follow them. Equal rights cause no request.
    if (std::exchange(rights_, rights) != rights) askFor(ClansmanList::Members);
}

// The callbacks hold a copy of the person, because people_ is replaced by the next list while a
// pop-up or dialog may still be open.
Node* ClansmanAdmTableView::makeRow(const ClansmanElem& person) {
    if (kind_ == ClansmanList::Applicants)
        return ClansmanAdmCell::ofApplicant(
            person, [this, person] { confirmApproval(person, true); },
            [this, person] { confirmApproval(person, false); });
    if (!ClansmanAdminiLayer::isOffered(rights_, person.EiJob)) return ClansmanAdmCell::ofMember(person, {});
    return ClansmanAdmCell::ofMember(person, [this, person] { manage(person); });
}

void ClansmanAdmTableView::clickApplications() {
    // isMember_ starts as false, so this also refuses until a list of members has confirmed the
    // player.
    if (!isMember_ || !rights_.contains(ClanRight::Admit)) return refuseWith(LL("quanxianbuzu"));
    askFor(ClansmanList::Applicants);
}

// The reply carries the kind that was asked for, not the one on show when it arrives, so its
// entries are always read as the right list.
void ClansmanAdmTableView::askFor(ClansmanList kind) {
    Ask(this, kind == ClansmanList::Members ? "selectAllGuildUsers" : "selectAllGuildApply",
        SignedRequest().add("guildID", guildId_).addToken())
        .thenList("peopleList", [this, kind](const Json::Value& people) { UpdataTbV(people, kind); });
}

void ClansmanAdmTableView::confirmApproval(const ClansmanElem& applicant, bool approves) {
    const std::string question =
        formatText(LL("sfssdsq"), LL(approves ? "tongyi" : "jujue"), applicant.EsName);
    PopLayer::open(
        approves ? PopType::ClanMemberSecond : PopType::ClanMemberFirst, this,
        {.fill = [question](Sprite* panel) { addClanQuestion(panel, question); },
         .confirmed = [this, applicant, approves] { SendApplyApprovalNetData(applicant, approves); }});
}

void ClansmanAdmTableView::SendApplyApprovalNetData(const ClansmanElem& applicant, bool approves) {
    Ask(this, "ApprovalInto",
        SignedRequest()
            .add("guildID", guildId_)
            .add("userID", applicant.EsUid)
            .add("status", approves ? 1 : 0)
            .addToken())
        .then([this, name = applicant.EsName](const Json::Value& result) {
            // Without an integer isTrue the reply is dropped, with no message and no new list.
            // Otherwise the message follows the server's number and not the button that was
            // pressed: nonzero reports an approval, 0 a refusal.
            if (!memberOf(result, "isTrue").isInt()) return;
            if (intMember(result, "isTrue") != 0)
                tellNews(formatText(LL("ssjrsz"), LL("tongyi"), name));
            else
                refuseWith(formatText(LL("ssjrsz"), LL("jujue"), name));
            askFor(ClansmanList::Applicants);
        });
}

void ClansmanAdmTableView::manage(const ClansmanElem& member) {
    SceneHandler::getInstance()->addFuncLayer(
        ClansmanAdminiLayer::create(rights_, member, [weak = WeakRef(this), member](int choice) {
            ClansmanAdmTableView* const view = weak.get();
            if (!view) return;
            choice == ClansmanAdminiLayer::kExpel ? view->SendDeleteManNetData(member)
                                                  : view->SendGuildJobNetData(member, choice);
        }));
}

void ClansmanAdmTableView::SendGuildJobNetData(const ClansmanElem& member, int job) {
    Ask(this, "setGuildJob",
        SignedRequest().add("guildID", guildId_).add("userID", member.EsUid).add("job", job).addToken())
        .then([this, name = member.EsName, job](const Json::Value& result) {
            if (!flagMember(result, "isTrue")) return tellNews(LL("caozuoshibai"));
            tellNews(formatText(LL("sdzwbgws"), name, GetJobName(job)));
            // The owner is told before the members are asked for again.
            if (job == ClanJob::Leader) owner_->updateShow(0);  // which takes the player's own rights
            askFor(ClansmanList::Members);
        });
}

// Names only the member; unlike the other decisions, this request carries no guildID.
void ClansmanAdmTableView::SendDeleteManNetData(const ClansmanElem& member) {
    Ask(this, "ZZdeleteUserGuildByUser", SignedRequest().add("userID", member.EsUid).addToken())
        .then([this, name = member.EsName](const Json::Value& result) {
            if (intMember(result, "isTrue") == 0) return;
            tellNews(formatText(LL("yjsqlsz"), name));
            askFor(ClansmanList::Members);
        });
}
