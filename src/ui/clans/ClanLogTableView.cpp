#include "ui/clans/ClanLogTableView.h"

#include "base/JsonRead.h"
#include "ui/kit/ListView.h"

using namespace engine;

void ClanLogElem::LoadJson(const Json::Value& line) {
    std::string content;
    takeMember(content, line, "content");
    pieces.clear();
    int placeholder = 0;
    for (size_t start = 0; start < content.size();) {
        const size_t mark = std::min(content.find('Q', start), content.size());
        if (mark > start) pieces.push_back({content.substr(start, mark - start)});
        if (mark == content.size()) break;
        const Json::Value& value = memberOf(memberOf(line, "info"), "Q" + std::to_string(++placeholder));
        if (value.isString() || value.isInt()) pieces.push_back({value.asString(), kYellow});
        start = mark + 1;
    }
}

ClanLogTableView* ClanLogTableView::create(const Json::Value& logArr) {
    ClanLogTableView* const log = make<ClanLogTableView>();
    for (const Json::Value& line : listOf(logArr)) log->lines_.emplace_back().LoadJson(line);
    log->addChild(ListView::create(
        {.view = {53, 54, 504, 270}, .tile = {504, 30}}, static_cast<int>(log->lines_.size()),
        [log](Node& tile, int index) { log->addString(tile, log->lines_[index]); }));
    return log;
}

void ClanLogTableView::addString(Node& tile, const ClanLogElem& line) const {
    Sprite* const row = addTo(&tile, sharedPicture("new_ui/gh/gh_bg4.png", {252, 15}));
    row->addChild(textRun({10, middleOf(*row).y}, line.pieces, {.size = 16, .anchor = Anchors::Left}));
}
