/*
 * Shows the clan's log as a scrolling list. create() turns the entries into text pieces once and
 * keeps them in lines_, from which the list's callback fills a tile by its index.
 */
#include "ui/clans/ClanLogTableView.h"

#include "base/JsonRead.h"
#include "ui/kit/FilledLine.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

ClanLogTableView* ClanLogTableView::create(const Json::Value& logArr) {
    ClanLogTableView* const log = make<ClanLogTableView>();
    for (const Json::Value& line : listOf(logArr)) log->lines_.push_back(filledLine(line));
    // The number of rows is fixed here, so lines_ must be complete before and must not shrink
    // afterwards. The callback can hold the bare pointer because the list is a child of the log.
    log->addChild(ListView::create(
        {.view = {53, 54, 504, 270}, .tile = {504, 30}}, static_cast<int>(log->lines_.size()),
        [log](Node& tile, int index) { log->addString(tile, log->lines_[index]); }));
    return log;
}

void ClanLogTableView::addString(Node& tile, const ClanLogElem& line) const {
    Sprite* const row = addTo(&tile, sharedPicture("new_ui/gh/gh_bg4.png", {252, 15}));
    row->addChild(textRun({10, middleOf(*row).y}, line, {.size = 16, .anchor = Anchors::Left}));
}
