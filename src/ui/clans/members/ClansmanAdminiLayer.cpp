/*
 * Offers the jobs that a member can be given, and expulsion, as a column of ticks. choicesFor
 * derives the rows from the player's rights, addChoices lays them out and keeps the ticked one in
 * chosen_, and clickSureMenu hands it to the callback and closes the dialog. No request is sent
 * from here.
 */
#include "ui/clans/members/ClansmanAdminiLayer.h"

#include "base/Format.h"
#include "data/TextLookup.h"
#include "ui/clans/ClanParts.h"
#include "ui/clans/members/ClansmanElem.h"
#include "ui/kit/Toast.h"
#include "ui/kit/pages/Tabs.h"

using namespace engine;

bool ClansmanAdminiLayer::isOffered(const ClanRights& rights, int memberJob) {
    // The number kept with the Manage right is compared as a job: a member who holds that same job
    // gets no dialog, and neither does the leader.
    const auto own = rights.find(ClanRight::Manage);
    return memberJob != ClanJob::Leader && own != rights.end() && own->second != memberJob;
}

std::vector<int> ClansmanAdminiLayer::choicesFor(const ClanRights& rights, int memberJob) {
    std::vector<int> choices;
    if (!rights.contains(ClanRight::Manage)) return choices;
    // Counts through the jobs, so they have to be consecutive numbers from Leader to Member. The
    // member's present job is left out.
    if (rights.contains(ClanRight::GiveJobs))
        for (int job = ClanJob::Leader; job <= ClanJob::Member; ++job)
            if (job != memberJob) choices.push_back(job);
    choices.push_back(kExpel);
    return choices;
}

ClansmanAdminiLayer* ClansmanAdminiLayer::create(const ClanRights& rights, const ClansmanElem& member,
                                                 std::function<void(int)> confirmed) {
    ClansmanAdminiLayer* const dialog = make<ClansmanAdminiLayer>();
    if (!dialog->init()) return nullptr;
    dialog->confirmed_ = std::move(confirmed);

    Sprite* const panel = addPanel(dialog, "new_ui/gh/gh_bg5.png");
    const float middle = middleOf(*panel).x;
    panel->addChild(textRun({middle, 310},
                            {{formatText("%s ", LL("duis"))},
                             {member.EsName, Colors::Green},
                             {formatText(" %s", LL("guanlizhong"))}},
                            {.size = 16, .outline = kClanTextEdge}));
    dialog->addChoices(panel, choicesFor(rights, member.EiJob));
    panel->addChild(dialogButton(kConfirmCaption, {middle, 66}, [dialog] { dialog->clickSureMenu(); }));
    panel->addChild(closeButton({324, 355}, dialog));
    return dialog;
}

void ClansmanAdminiLayer::addChoices(Node* panel, const std::vector<int>& choices) {
    // The row number serves as an index into choices, so the ticks must be added in that same
    // order. The callback keeps its own copy, as the caller's vector is a temporary.
    Tabs* const ticks = addTo(panel, Tabs::create([this, choices](int row) { chosen_ = choices[row]; }));
    // Rows go down by 38: three choices stand at 274, 236 and 198.
    for (float y = 274; const int choice : choices) {
        const bool expels = choice == kExpel;
        ticks->add("new_ui/battle/box_no.png", "new_ui/battle/box_ok.png", {60, y});
        panel->addChild(textAt({90, y}, expels ? LL("tichushizu") : GetJobName(choice),
                               {.color = expels ? Colors::Red : Colors::DarkRed, .anchor = Anchors::Left}));
        y -= 38;
    }
}

void ClansmanAdminiLayer::clickSureMenu() {
    // 0 means that nothing is ticked yet, so it can't serve as a choice.
    if (chosen_ == 0) return refuseWith(LL("meiyouxuanze"));
    // Called before the removal, which may destroy the dialog and confirmed_ with it.
    confirmed_(chosen_);
    removeFromParent();
}
