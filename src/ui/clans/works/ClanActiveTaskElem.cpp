/*
 * Reads one clan task from JSON and words its rewards in a single line, the activity first and
 * then the goods.
 */
#include "ui/clans/works/ClanActiveTaskElem.h"

#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "ui/clans/ClanParts.h"

void ClanActiveTaskElem::LoadJsonValue(const Json::Value& task) {
    takeMember(EiId, task, "id");
    takeMember(EiType, task, "type");
    takeMember(EiWarid, task, "warid");
    takeMember(EiActive, task, "active");
    takeMember(EiStatus, task, "status");
    takeMember(EiFinishNum, task, "finishNum");
    goods = clanRewardsOf(memberOf(task, "goods"));
}

std::string ClanActiveTaskElem::GetGoodsString() const {
    std::string line;
    const auto add = [&line](const std::string& name, int count) {
        if (!line.empty()) line += LL("dunhao");
        line += formatText("%sx%d", name, count);
    };
    if (EiActive > 0) add(activityWord(), EiActive);
    for (const auto& [goodsId, count] : goods)
        if (const GoodsItem* const item = qmData->dic_item.row(goodsId)) add(item->name, count);
    return line;
}

// Removes the last UTF-8 character. Bytes of the form 10xxxxxx continue a character, so they go
// first and the leading byte after them: the wide colon EF BC 9A loses 9A and BC in the loop, then
// EF. An empty text stays empty.
std::string activityWord() {
    std::string word = LL("huoyue");
    const auto continuesCharacter = [](char byte) { return (byte & 0xC0) == 0x80; };
    while (!word.empty() && continuesCharacter(word.back())) word.pop_back();
    if (!word.empty()) word.pop_back();
    return word;
}
