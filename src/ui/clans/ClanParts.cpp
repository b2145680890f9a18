/*
 * Small helpers for the clan's screens: the name of a job, the common frame of the form dialogs,
 * the text of a question and the filtered list of rewards.
 */
#include "ui/clans/ClanParts.h"

#include "base/Format.h"
#include "data/TextLookup.h"
#include "model/goods/KnownGoods.h"
#include "model/state/ReplyLists.h"
#include "ui/clans/ClanRights.h"

using namespace engine;

// The default covers Member as well as 0, the value of a clan's job before a reply has set it.
const char* GetJobName(int job) {
    switch (job) {
        case ClanJob::Leader:
            return LL("zuzhang");
        case ClanJob::Deputy:
            return LL("fuzhuzhang");
        case ClanJob::Elder:
            return LL("zhanglao");
        default:
            return LL("chengyuan");
    }
}

// Cancel and the closing cross remove the dialog by themselves, but the confirm button just runs
// `confirmed`, which has to close the dialog when its work is done. The panel is returned so that
// the caller can add its own fields.
Sprite* addClanForm(Node* dialog, const char* title, const Caption& confirm, Pressed confirmed) {
    Sprite* const panel = addPanel(dialog, "new_ui/gh/gh_bg2.png");
    const float middle = middleOf(*panel).x;
    panel->addChild(sharedPicture(title, {middle, 286}));
    panel->addChild(
        dialogButton(kCancelCaption, {middle - 90, 48}, [dialog] { dialog->removeFromParent(); }));
    panel->addChild(dialogButton(confirm, {middle + 90, 48}, std::move(confirmed)));
    panel->addChild(closeButton({430, 276}, dialog));
    return panel;
}

void addClanQuestion(Sprite* panel, const std::string& question) {
    panel->addChild(textAt({middleOf(*panel).x, 132}, question, {.size = 16}));
}

// Two filters in turn: entries that lack an id or a count go first, then those whose id has no
// row.
std::vector<std::pair<int, int>> clanRewardsOf(const Json::Value& list) {
    std::vector<std::pair<int, int>> goods = wholeGoodsIn(list);
    eraseUnknownGoods(goods);
    return goods;
}
