/*
 * Lays out the pop-up for one skill or trait. initSheet builds the fixed parts and remembers the
 * entry and the hero; for a skill it also makes the empty page that showSkill fills. showSkill can
 * run again whenever the level changes, as it rewrites the cost and replaces the page's lines.
 * Touches are judged where they begin and acted on when they end.
 */
#include "ui/heroes/SkillSheet.h"

#include "app/Sound.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "ui/heroes/HeroParts.h"
#include "ui/items/ItemFacts.h"
#include "ui/kit/pages/TextPage.h"

using namespace engine;

namespace {

constexpr float kSheetIndent = 13;

std::string skillTargetText(const SkillAttr& skill) {
    static constexpr const char* kKeys[] = {
        "dijun",  "wojunhuoyoujun", "shiyongduixiang1", "shiyongduixiang1", nullptr,
        "duiyou", "ziji",           "kongdidijun",      "fanweinei",        "suoyoubudui"};
    // The range is tested before the table is read. Object 4 has no key and gives an empty text,
    // as do values outside the table.
    const bool named = skill.object >= 0 && skill.object < std::ssize(kKeys) && kKeys[skill.object];
    return named ? LL(kKeys[skill.object]) : "";
}

std::string skillCostText(int cost) {
    return cost >= kAllMp ? LL("dqsyfl") : formatText("%d%s", cost, LL("dian"));
}

KeyValueRow* sheetRow(Vec2 topLeft, const char* key, const std::string& value) {
    return itemRow(topLeft, LL(key), value, Colors::White, Anchors::TopLeft);
}

}  // namespace

// The picture must stay the first child: SkillTableView greys that one for a locked entry and
// leaves the badge in colour.
Node* skillIcon(const SkillInfo& entry, Vec2 position, float scale, Vec2 badgeShift) {
    Node* const icon = Node::create();
    Sprite* const picture = addTo(icon, dataPicture(entry.icon()));
    picture->setScale(scale);
    // Taken after scaling, so the icon is as large as the picture appears. The badge, added to the
    // icon and not to the picture, keeps its own size.
    icon->setContentSize(picture->boundingBox().size());
    icon->setAnchor(Anchors::Middle);
    icon->setPosition(position);
    picture->setPosition(middleOf(*icon));
    icon->addChild(sharedPicture(entry.badge(), middleOf(*icon) + badgeShift));
    return icon;
}

bool SkillSheet::initSheet(const SkillInfo& entry, const HistoryActor& hero, float windowHeight) {
    if (!VxLayer::init()) return false;
    entry_ = entry;
    // Only the address is kept, so the hero must outlive the sheet. Later changes to the hero show
    // at the next showSkill.
    caster_ = &hero;
    panel_ = addPanel(this, "new_ui/img_global/info_bg1.png");
    const float top = panel_->contentSize().height;
    Sprite* const frame =
        addTo(panel_, sharedPicture("new_ui/img_global/item_box_bg2.png", {54, top - 20}, Anchors::Top));
    const auto [half, halfHeight] = middleOf(*frame);
    frame->addChild(skillIcon(entry, middleOf(*frame), 1, {half - 10, 10 - halfHeight}));
    const float x = half + 62;
    panel_->addChild(textAt({x, top - 24}, entry.skill ? entry.skill->name : entry.trait->name,
                            {.size = 16, .color = Colors::Yellow, .anchor = Anchors::TopLeft}));
    if (entry.trait) {
        panel_->addChild(textAt({62 - half, top - 2 * halfHeight - 40}, entry.trait->info,
                                {.size = 16, .anchor = Anchors::TopLeft, .box = {245, 0}}));
        // For a trait `cost_` and `page_` stay null, so showSkill must not be called.
        return true;
    }
    cost_ = addTo(panel_, sheetRow({x, top - 44}, "fali", ""));
    panel_->addChild(sheetRow({x, top - 64}, "mubiao", skillTargetText(*entry.skill)));
    // Keeps the top of the window 95 above the panel's middle whatever its height: with 180 the
    // lower edge lies 85 below the middle.
    const Vec2 corner = middleOf(*panel_) + Vec2{-141, 95 - windowHeight};
    page_ = addTo(panel_, TextPage::create({corner.x, corner.y, 260, windowHeight}, TextPage::Drag::Clamped));
    page_->placeBar(12);
    return true;
}

void SkillSheet::showSkill(int level, const SkillValues& values) {
    const SkillAttr& skill = *entry_.skill;
    // A copy takes the level, so that the cost is worked out for the level shown and the hero
    // itself stays as it was.
    HistoryActor caster = *caster_;
    caster.supportCastLevel = level;
    cost_->setValue(skillCostText(skill.GetMpConsume(&caster, 1)));

    page_->column()->removeAllChildren();
    float depth = 2;
    // Places a node at the current depth, then moves on by its height and gap, rounded down to
    // whole units. From depth 2, a row 20 high with a gap of 2 puts the next at 24.
    const auto addBelowLast = [&](Node* node, float gap) {
        addTo(page_->column(), node)->setPosition(kSheetIndent, -depth);
        depth += std::floor(node->contentSize().height + gap);
    };
    const auto paragraph = [](const std::string& text, Color color) {
        return textAt({}, text, {.size = 16, .color = color, .anchor = Anchors::TopLeft, .box = {245, 0}});
    };
    // The values that rise are packed to the front, so the placeholders in `explain` take them in
    // order, without gaps for the others.
    const auto [first, second, third] = GetHurtNum(skill, values);
    addBelowLast(
        sheetRow({}, "dengji", skill.upgradable ? formatText("%d%s", level, LL("ji")) : LL("bukeshengji")),
        2);
    addBelowLast(sheetRow({}, "xiaoguo", skill.effTxt), 2);
    addBelowLast(sheetRow({}, "jihuo", formatText(LL("wjdjjh"), levelThatTeaches(*caster_, skill))), 4);
    addBelowLast(rangeBox(), 6);
    addBelowLast(paragraph(formatText(skill.explain, first, second, third), Colors::Yellow), 5);
    addBelowLast(paragraph(skill.info, Colors::White), 0);
    // Needs the sum of all lines, so it comes after the last one.
    page_->setDepth(depth);
}

// Both areas are asked of the hero itself, not of the copy that carries the shown level. The
// effect id gets its 1 here; attackAreaPicture adds its own.
Node* SkillSheet::rangeBox() const {
    const SkillAttr& skill = *entry_.skill;
    Sprite* const box = sharedPicture("new_ui/img_global/atk_mp_bg1.png", {}, Anchors::TopLeft);
    box->addChild(textAt({62, 80}, LL("gongjifanwei"), {.size = 16}));
    box->addChild(attackAreaPicture(skill.getSkillAtkId(caster_), {30, 6}, Anchors::BottomLeft));
    box->addChild(textAt({190, 80}, LL("xiaoguofanwei"), {.size = 16}));
    box->addChild(dataPicture(formatText("img/EffectArea/%d.png", skill.getSkillEffectId(caster_) + 1),
                              {160, 6}, Anchors::BottomLeft));
    return box;
}

bool SkillSheet::onTouchBegan(Touch& touch) {
    playSound(Button::kClick);
    // Decided by the start of the touch alone: a drag from the panel to the outside leaves the
    // sheet open, and one the other way closes it.
    closeOnRelease_ = !touch.isOn(*panel_);
    return true;
}

void SkillSheet::onTouchEnded(Touch&) {
    if (closeOnRelease_) removeFromParent();
}
