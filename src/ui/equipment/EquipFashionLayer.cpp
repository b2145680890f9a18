/*
 * Lets the player dress a hero in fashions: the left side shows the hero, what is worn and the
 * traits it brings, the right side a paged list of fashions owned, worn or still locked. The list
 * is gathered once at the start, and both sides are redrawn from the hero after each change. A tap
 * on a row puts the fashion on or takes it off, if need be after taking off the weapon. The owner
 * hears at once about a removed weapon, but about changed fashions only on closing.
 */
#include "ui/equipment/EquipFashionLayer.h"

#include <algorithm>
#include <ranges>

#include "app/Pictures.h"
#include "app/Sound.h"
#include "app/nodes/GreyNode.h"
#include "data/ChessData.h"
#include "model/state/History.h"
#include "model/unit/ActorName.h"
#include "ui/equipment/EquipmentChange.h"
#include "ui/items/ItemFacts.h"
#include "ui/kit/Figure.h"
#include "ui/kit/FitText.h"
#include "ui/kit/GoodsFace.h"
#include "ui/kit/pages/Pager.h"
#include "ui/kit/pages/TextPage.h"

using namespace engine;

namespace {

// The slots this layer deals with. The table drives the traits, the worn entries of the list and
// the left side, so a new slot here appears in all three.
constexpr struct FashionPlace {
    GoodsType kind;
    Vec2 at;
    bool boxed;
} kFashionPlaces[] = {{kGoodsFashion, {148, 192}, true},
                      {kGoodsWeaponSkin, {58, 192}, true},
                      {kGoodsFullFashion, {160, 288}, false}};

/// The traits of the worn fashions, then those of their suit.
std::vector<int> getFashionSeid(const HistoryActor& hero) {
    std::vector<int> traits;
    for (const FashionPlace& place : kFashionPlaces)
        for (const auto& [position, trait] : wornItem(hero, place.kind).getSeid())
            if (trait != 0) traits.push_back(trait);
    for (const auto& [position, trait] : hero.getSeidBySuitId(hero.getFashionSuitData()))
        traits.push_back(trait);
    return traits;
}

Node* fashionBonusList(const HistoryActor& hero) {
    std::string text;
    // The line break goes before each text but the first, so the list neither starts nor ends with
    // an empty line.
    for (const int trait : getFashionSeid(hero)) text += (text.empty() ? "" : "\n") + traitInfo(trait);
    TextPage* const page = TextPage::create({32, 28, 180, 125});
    page->addText(text, {.size = 14, .color = {255, 255, 153}, .outline = Colors::Brown}, 5, 1);
    return page;
}

// The picture depends on the hero as well as on the fashion.
Sprite* fashionIcon(const HistoryGoods& item, const HistoryActor& hero, Vec2 position) {
    return dataPicture(history->GetFashionGoodsPath(item.getGoodsId(), &hero), position);
}

}  // namespace

EquipFashionLayer* EquipFashionLayer::create(HistoryActor* hero, EventDelegate* owner) {
    return makeInit<EquipFashionLayer>(hero, owner);
}

// The hero must be set before GetDataElem(), which filters by it. Without a hero, or with no
// fashion to list, init fails and nothing is built.
bool EquipFashionLayer::init(HistoryActor* hero, EventDelegate* owner) {
    if (!hero || !VxLayer::init()) return false;
    hero_ = hero;
    owner_ = owner;
    GetDataElem();
    if (entries_.empty()) return false;
    initControl();
    return true;
}

// Gathers the bag's fashions, then the worn ones, then those the player lacks. The last loop must
// stay last, because it locks just the fashions whose goods id is not in the list yet.
void EquipFashionLayer::GetDataElem() {
    const auto goodsIdOf = [](const FashionElemData& entry) { return entry.item.getGoodsId(); };
    const auto isForHero = [this](const HistoryGoods& item) {
        // The goods table counts heroes from 1 and actorId from 0, so actor 4 is looked up as 5.
        return item.isFashion() && item.getGoodAttr()->heroIds.contains(hero_->actorId + 1);
    };
    for (const History::GoodsRef& item : history->bag)
        if (isForHero(*item)) entries_.push_back({*item});
    for (const FashionPlace& place : kFashionPlaces)
        if (const HistoryGoods& worn = wornItem(*hero_, place.kind); worn.isGoods())
            entries_.push_back({worn});
    for (const int goodsId : qmData->fashionItems | std::views::keys)
        if (const HistoryGoods item(goodsId);
            isForHero(item) && std::ranges::count(entries_, goodsId, goodsIdOf) == 0)
            entries_.push_back({item, true});
    // Puts copies of one fashion side by side; being stable, it keeps those from the bag ahead of
    // the worn one.
    std::ranges::stable_sort(entries_, {}, goodsIdOf);
}

void EquipFashionLayer::initControl() {
    Sprite* const panel = addPanel(this, "new_ui/hero/hero_dress_bg1.png");
    if (ActorAttr* const row = qmData->dic_hero.row(hero_->actorId))
        panel->addChild(
            textAt({100, 338}, getActorName(*row),
                   {.size = 16, .color = heroGradeColor(hero_->quality), .outline = Colors::Black}));
    look_ = addTo(panel, Node::create());
    list_ = addTo(panel, Node::create());
    panel->addChild(closeButton({532, 344}, [this] { ClickCloseMenu(); }));
    // Arrows are needed only when the entries do not fit on one page.
    const float arrows = entries_.size() > kRows ? 150 : 0;
    pager_ = addTo(panel, Pager::create({384, 175}, [this](int) { UpdataElemShow(); },
                                        {.arrows = arrows, .mark = PagerLook::Dots, .markAt = {0, -155}}));
    // Comes after pager_ and list_ are assigned, since the pager's callback uses both to fill the
    // rows.
    pager_->setEntries(entries_.size(), kRows);
    UpdataLeftShow();
}

// Rebuilds the figure, the worn icons and the trait list together, as one change of fashion can
// affect them all.
void EquipFashionLayer::UpdataLeftShow() {
    look_->removeAllChildren();
    Sprite* const stand = addTo(look_, sharedPicture("new_ui/hero/arms_bg.png", {100, 270}));
    stand->addChild(Figure::create(middleOf(*stand) + Vec2{-2, 24})->show(*hero_));
    for (const auto& [kind, at, boxed] : kFashionPlaces) {
        if (boxed) look_->addChild(sharedPicture(kLargeGoods.frame, at));
        if (const HistoryGoods& worn = wornItem(*hero_, kind); worn.isGoods())
            look_->addChild(fashionIcon(worn, *hero_, at));
    }
    look_->addChild(fashionBonusList(*hero_));
}

// Shows the current page only, and stops early when the last page is not full.
void EquipFashionLayer::UpdataElemShow() {
    list_->removeAllChildren();
    for (int row = 0, index = pager_->first(); row < kRows && index < std::ssize(entries_); ++row, ++index) {
        Node* const shown = rowOf(entries_[static_cast<size_t>(index)]);
        shown->setPosition(264, static_cast<float>(312 - 70 * row));
        // The tag is the index in entries_, not the row on the page; onTouchBegan() reads it back
        // to know what was tapped.
        list_->addChild(shown, 0, index);
    }
}

Node* EquipFashionLayer::rowOf(const FashionElemData& entry) const {
    const bool worn = isWorn(entry), locked = entry.locked;
    Sprite* const row = sharedPicture(
        worn ? "new_ui/hero/hero_dress_bg2.png" : "new_ui/hero/hero_dress_bg3.png", {}, Anchors::TopLeft);
    if (locked) addSpriteGray(row);
    constexpr float kTextsAt = 66;
    const float middle = middleOf(*row).y, markAt = row->contentSize().width - 34;
    // Texts stop short of the lock or the worn mark when there is one. In a row 260 wide the mark
    // is at 226, so the texts get 214 - 66 = 148; without a mark they get 254 - 66 = 188.
    const float textsEnd = locked || worn ? markAt - 12 : row->contentSize().width - 6;
    const float room = textsEnd - kTextsAt;
    Sprite* const frame = addTo(row, sharedPicture("new_ui/hero/hero_dress_bg4.png", {40, middle}));
    addTo(frame, fashionIcon(entry.item, *hero_, {25, 25}))->setScale(0.8f);
    row->addChild(fitText(
        textAt({kTextsAt, middle + 2}, entry.item.GetGoodsName(0),
               {.color = locked ? Color{102, 102, 102} : Colors::DarkRed, .anchor = Anchors::BottomLeft}),
        {room, 0}));
    row->addChild(textAt({kTextsAt, middle - 2}, entry.item.getSpecialEffectInfo(),
                         {.size = 16,
                          .color = locked ? Colors::White : Colors::Brown,
                          .anchor = Anchors::TopLeft,
                          .box = {room, middle - 4}}));
    if (locked || worn)
        row->addChild(
            sharedPicture(locked ? "new_ui/img_global/imgs_lock.png" : "new_ui/hero/hero_dress_bnt1.png",
                          {markAt, middle}));
    return row;
}

bool EquipFashionLayer::isWorn(const FashionElemData& entry) const {
    const HistoryGoods& worn = wornItem(*hero_, entry.item.GetGoodsType());
    // Compares net ids, because two copies of the same fashion share their goods id. A locked
    // entry was made from the table and is not owned, so it cannot be worn.
    return !entry.locked && worn.isGoods() && worn.getNetID() == entry.item.getNetID();
}

bool EquipFashionLayer::onTouchBegan(Touch& touch) {
    playSound(Button::kClick);
    for (const Ref<Node>& row : list_->children())
        if (touch.isOn(*row.get())) EquipFashion(static_cast<size_t>(row->tag()));
    // Claims the touch whether or not it hit a row.
    return true;
}

// Toggles the entry: a fashion that is not worn is put on, a worn one is taken off. Locked entries
// do nothing.
void EquipFashionLayer::EquipFashion(size_t index) {
    const auto& [item, locked] = entries_[index];
    if (locked) return;
    const int kind = item.GetGoodsType();
    // Both the fashion tapped and the one now in its slot may restrict the weapon, so either is
    // reason enough to take the weapon off first.
    const bool limitsWeapons = item.isNeedUnloadWeapon() || wornItem(*hero_, kind).isNeedUnloadWeapon();
    if (limitsWeapons && wornItem(*hero_, kGoodsWeapon).isGoods()) return takeWeaponOffFor(index);

    // Settled before the change and captured, since isWorn() would give the opposite answer
    // afterwards.
    const bool putOn = !isWorn(entries_[index]);
    // An empty HistoryGoods clears the slot.
    changeEquipment(*hero_, kind, putOn ? item : HistoryGoods(),
                    [self = WeakRef(this), index, putOn](bool changed) {
                        // The layer may be closed before the answer comes. The index still holds
                        // then, as entries_ is not altered after init.
                        if (!self || !changed) return;
                        tellEquipmentChange(self->entries_[index].item, putOn, putOn);
                        self->changed_ = true;
                        self->UpdataLeftShow();
                        self->UpdataElemShow();
                    });
}

// Takes the weapon off and then starts EquipFashion() over. The weapon slot is empty by then, so
// the second run goes on to the fashion itself. If the weapon cannot be removed, the fashion stays
// as it was.
void EquipFashionLayer::takeWeaponOffFor(size_t index) {
    // The weapon is copied into the closure before the change, because its slot no longer holds it
    // when the message is shown.
    changeEquipment(*hero_, kGoodsWeapon, {},
                    [self = WeakRef(this), index, weapon = wornItem(*hero_, kGoodsWeapon)](bool changed) {
                        if (!self || !changed) return;
                        tellEquipmentChange(weapon, false, false);
                        self->owner_->updateShow(0);
                        self->EquipFashion(index);
                    });
}

void EquipFashionLayer::ClickCloseMenu() {
    // Holds the layer until the method ends, as removal from the parent may drop the last other
    // reference.
    const Ref<EquipFashionLayer> self = this;
    // Set by fashion changes only; the owner was already told of a removed weapon through
    // updateShow().
    if (changed_) owner_->updateParentShow();
    removeFromParent();
}
