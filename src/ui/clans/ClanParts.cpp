#include "ui/clans/ClanParts.h"

#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/TextLookup.h"
#include "model/goods/HistoryGoods.h"
#include "net/ITools.h"
#include "ui/clans/ClanRights.h"

using namespace engine;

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

Button* clanButton(int plate, const char* captions, int caption, Vec2 position, Pressed pressed) {
    constexpr const char *kPlate = "new_ui/img_global/global_ban%d.png", *kText = "new_ui/img_text/%s%d.png";
    return pictureButton(formatText(kPlate, plate), position, std::move(pressed),
                         {.held = formatText(kPlate, plate + 1),
                          .caption = formatText(kText, captions, caption),
                          .heldCaption = formatText(kText, captions, caption + 1)});
}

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

void clanNews(const std::string& text) {
    ITools::getInstance()->createGlobalPrompt(text, true);
}

void clanWarning(const std::string& text) {
    ITools::getInstance()->createGlobalPrompt(text, false);
}

std::vector<std::pair<int, int>> clanRewardsOf(const Json::Value& list) {
    std::vector<std::pair<int, int>> goods;
    for (const Json::Value& entry : listOf(list)) {
        const Json::Value &id = memberOf(entry, "goodID"), &count = memberOf(entry, "count");
        if (id.isInt() && count.isInt() && HistoryGoods(id.asInt()).isGoods())
            goods.emplace_back(id.asInt(), count.asInt());
    }
    return goods;
}

bool isAffirmed(const Json::Value& result, const char* member) {
    int answer = 0;
    takeMember(answer, result, member);
    return answer != 0;
}
