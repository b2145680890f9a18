#include "ui/modes/random/RandomWarIdCell.h"

#include "app/Sound.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "ui/citywar/RandomData.h"
#include "ui/items/GoodsLayer.h"
#include "ui/kit/Figure.h"
#include "ui/kit/GoodsFace.h"
#include "ui/kit/lists/ListView.h"

using namespace engine;

namespace {

/// From the middle of the troop. One that is too large stands in a heap.
Vec2 placeInTroop(size_t figures, size_t index) {
    constexpr size_t kLargest = 7;
    static constexpr Vec2 kTroops[kLargest][kLargest] = {
        {{0, 0}},
        {{-20, 0}, {20, 0}},
        {{-20, 0}, {20, 0}, {0, -15}},
        {{0, 15}, {-20, 0}, {20, 0}, {0, -15}},
        {{0, 15}, {-20, 0}, {0, 0}, {20, 0}, {0, -15}},
        {{-20, 15}, {0, 15}, {20, 15}, {-20, -15}, {0, -15}, {20, -15}},
        {{-20, 15}, {0, 30}, {20, 15}, {0, 0}, {-20, -15}, {0, -30}, {20, -15}},
    };
    return figures <= kLargest ? kTroops[figures - 1][index] : Vec2{};
}

/// A suit is a dress, a weapon skin and a full dress, each 0 for what the hero has.
void dressInSuit(Figure& figure, const HistoryActor& hero, const IntMap& suit) {
    const int dress = valueAt(suit, 0), weapon = valueAt(suit, 1), fullDress = valueAt(suit, 2);
    const FashionSlots& own = hero.fashionSlots;
    const ActorAttr* const row = qmData->dic_hero.row(hero.actorId);
    figure.show(hero, {.gender = own[kFashionGender] == 0 && row ? row->gender : own[kFashionGender],
                       .clothes = fullDress != 0 ? fullDress
                                  : dress != 0   ? dress
                                                 : own[kFashionBody],
                       .weapon = weapon != 0 ? weapon : own[kFashionWeapon]});
}

void addTroop(Node& row, const NetRandomWar& war) {
    size_t index = 0;
    for (const auto& [position, heroId] : war.heroIds) {
        const Vec2 place = Vec2{65, 60} + placeInTroop(war.heroIds.size(), index++);
        const HistoryActor* const hero = heroWithId(heroId);
        if (!hero) continue;
        Figure* const figure = addTo(&row, Figure::create(place));
        dressInSuit(*figure, *hero, valueAt(war.suits, position));
        figure->play({0, 1}, 0.2f);
    }
}

void addDropStrip(Node& row, const IntMap& goods) {
    const std::vector<std::pair<int, int>> drops(goods.begin(), goods.end());
    const auto fill = [drops](Node& tile, int index) {
        const auto [goodsId, count] = drops[static_cast<size_t>(index)];
        tile.addChild(GoodsFace::create(middleOf(tile))->show(goodsId, count));
    };
    ListView* const strip =
        addTo(&row, ListView::create({.view = {290, 20, 235, 58}, .tile = {58, 58}, .sideways = true},
                                     static_cast<int>(drops.size()), fill));
    strip->onTap = [drops](int index) {
        playSound(Button::kClick);
        GoodsLayer::open(drops[static_cast<size_t>(index)].first);
    };
}

void addRowButton(Node& row, const char* caption, float y, bool enabled, Pressed pressed) {
    addTo(&row, pictureButton("new_ui/img_global/global_ban3.png", {570, y}, std::move(pressed),
                              {.caption = caption, .grey = true}))
        ->setEnabled(enabled);
}

}  // namespace

void fillRandomWarRow(Node& row, const RandomWarId& dealt, Pressed fight, Pressed sweep) {
    const NetRandomWar* const war = qmData->net_random_war.row(dealt.mWarId);
    if (!war) return;
    constexpr Color kOutline{51, 0, 0};
    row.addChild(sharedPicture("new_ui/ppk/big_random.png", {315, 67}));
    addTroop(row, *war);
    row.addChild(textAt({70, 108}, war->name, {.size = 20, .outline = kOutline}));
    row.addChild(textAt({125, 120}, war->describe,
                        {.size = 12, .anchor = Anchors::TopLeft, .box = {165, 110}, .outline = kOutline}));
    row.addChild(textAt({348, 105}, LL("guanqiakdlwp"),
                        {.color = {255, 247, 94}, .anchor = Anchors::Left, .outline = Colors::Black}));
    addDropStrip(row, war->dropGoods);

    const bool isOpen = dealt.mStatus == RandomWarId::Open;
    addRowButton(row, "img_ui/city/jd_txt1_1.png", 88, isOpen, std::move(fight));
    addRowButton(row, "img_ui/city/jd_txt1_7.png", 43, isOpen && dealt.mSweep != 0, std::move(sweep));
    if (dealt.mStatus == RandomWarId::Done)
        row.addChild(sharedPicture("new_ui/zmzy/bbwy_icon2.png", {200, 67}));
}
