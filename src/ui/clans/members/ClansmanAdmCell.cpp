/*
 * Builds the row for one person on a plate. A shared base adds the figure, the name, the score and
 * the VIP badge; the two public makers then add either job, last login and activity with an
 * optional button, or the two buttons that answer an application. Texts and buttons are children
 * of the plate, so it has to exist before any of them is added.
 */
#include "ui/clans/members/ClansmanAdmCell.h"

#include "base/Format.h"
#include "data/ChineseNumbers.h"
#include "data/TextLookup.h"
#include "ui/clans/ClanParts.h"
#include "ui/kit/lists/RankRow.h"

using namespace engine;

ClansmanAdmCell* ClansmanAdmCell::create(const ClansmanElem& person, float badgeX) {
    ClansmanAdmCell* const row = make<ClansmanAdmCell>();
    row->plate_ = addTo(row, sharedPicture("new_ui/gh/gh_box_bg6.png", {kSize.width / 2, kSize.height / 2}));
    // The figure and the badge share this middle height of the plate, while the two lines of text
    // stand at fixed heights of 45 and 24.
    const float y = middleOf(*row->plate_).y;
    row->plate_->addChild(Figure::create({36, y})->show(person.outfit));
    row->name_ = row->addText({63, 45}, person.EsName, Colors::DarkRed);
    row->addText({63, 24}, formatText("%s  %d", LL("zhanli"), person.EiAllCp), Colors::Brown);
    showVipBadge(addTo(row->plate_, sharedPicture("new_ui/main/vip1_0.png", {badgeX, y}, Anchors::Left)),
                 person.eVipLv);
    return row;
}

ClansmanAdmCell* ClansmanAdmCell::ofMember(const ClansmanElem& member, Pressed manage) {
    ClansmanAdmCell* const row = create(member, 202);
    // The job follows the name: its left edge at 63, its width and a gap of 3, so a name 50 wide
    // puts the job at 116.
    row->addText({row->name_->contentSize().width + 66, 45}, GetJobName(member.EiJob), {204, 102, 0});
    row->addText({280, 45}, formatText("%s:%s", LL("zuihoudenglu"), member.EsLastLogin), Colors::DarkRed);
    const std::string total = IntToStringEx(member.EiAllActive);
    row->addText({281, 24},
                 formatText("%s %s %s %d", LL("zonghuoyue"), total, LL("jinri"), member.EiTodayActive),
                 Colors::Brown, 14);
    if (manage) row->addButton("new_ui/battle/battle_up.png", 460, std::move(manage));
    return row;
}

ClansmanAdmCell* ClansmanAdmCell::ofApplicant(const ClansmanElem& applicant, Pressed approve,
                                              Pressed refuse) {
    ClansmanAdmCell* const row = create(applicant, 170);
    row->addButton("new_ui/battle/battle_up.png", 452, std::move(approve));
    row->addButton("new_ui/battle/battle_down.png", 395, std::move(refuse));
    return row;
}

Node* ClansmanAdmCell::addText(Vec2 position, const std::string& text, Color color, float size) {
    return addTo(plate_, textAt(position, text, {.size = size, .color = color, .anchor = Anchors::TopLeft}));
}

void ClansmanAdmCell::addButton(const char* picture, float x, Pressed pressed) {
    plate_->addChild(
        pictureButton(picture, {x, middleOf(*plate_).y}, std::move(pressed), {.sound = Button::kSilent}));
}
