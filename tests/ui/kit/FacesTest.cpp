/*
 * Checks how the kit fits texts and rows into a given room, and which pictures a GoodsFace or a
 * Figure is made of. The fixture puts a few rows into the tables, and `pictures` reads the result
 * back as file names in drawing order. Faces and figures are shown several things in turn, so that
 * anything left from before would turn up in the list.
 */
#include "KitStage.h"
#include "data/TextLookup.h"
#include "ui/kit/Figure.h"
#include "ui/kit/FitRow.h"
#include "ui/kit/FitText.h"
#include "ui/kit/GoodsFace.h"
#include "ui/kit/KeyValueRow.h"

using namespace engine;
using testing::ElementsAre;

namespace {

class FacesTest : public KitStage {
protected:
    enum Goods { kSword = 1, kFullDress = 19 };

    FacesTest() {
        // Both goods share image 1, so a face shows the picture "1" for either. They differ in
        // type: the full dress is what makes a Figure leave out the weapon.
        for (const int id : {kSword, kFullDress}) {
            GoodsItem& row = tables->dic_item.put(id, {});
            row.goodId = id;
            row.imageId = 1;
        }
        tables->dic_item.row(kFullDress)->goodsType = kGoodsFullFashion;
        // The only row for strengthening, so one star has a quality to show and two stars lie
        // beyond the table.
        tables->dic_strengthen_consume.add({.quality = 3});
    }

    /// The files that show, from back to front.
    static std::vector<std::string> pictures(const Node& node) {
        std::vector<std::string> names;
        // Looks at direct children only and skips hidden sprites, since a piece may hide a part
        // instead of removing it.
        for (const Ref<Node>& child : node.children())
            if (const auto* sprite = dynamic_cast<const Sprite*>(child.get()); sprite && sprite->isVisible())
                names.push_back(std::filesystem::path(sprite->texture()->path()).stem());
        return names;
    }
};

TEST_F(FacesTest, LongTextsStayInTheirPlaces) {
    // A height of 0 in `room` sets no limit. `shrinks` tells whether the text has to lose size or
    // already fits, be it on one line or wrapped in its box.
    const struct {
        const char* text;
        Size box, room;
        bool shrinks;
    } cases[] = {{"short", {}, {100, 0}, false},
                 {"WWWWWWWWWW", {}, {100, 0}, true},
                 {"one line or two", {100, 0}, {100, 60}, false},
                 {"many many many many many words", {60, 0}, {60, 40}, true},
                 {"many more words than a box would show", {60, 40}, {60, 40}, true}};
    for (const auto& [text, box, room, shrinks] : cases) {
        const Label* const label = fitText(Label::create(text, 16, box), room);
        EXPECT_LE(label->contentSize().width, room.width) << text;
        // Where the height is free, 100 serves as a generous bound.
        EXPECT_LE(label->contentSize().height, room.height == 0 ? 100 : room.height) << text;
        EXPECT_LE(textHeight(*label), room.height == 0 ? 100 : room.height) << text;
        EXPECT_EQ(label->fontSize() < 16, shrinks) << text;
    }
    const Label* const tale =
        textAt({}, "a tale of more lines than its box has", {.box = {90, 60}, .lineHeight = 25});
    EXPECT_LE(textHeight(*tale), 60);
    // The text gets smaller to fit into 60, and the line height must shrink along with it: 25 for
    // size 18 stays a ratio of about 1.39.
    EXPECT_NEAR(tale->lineHeight() / tale->fontSize(), 25 / 18., 0.01);

    GoodsFace* const face =
        put(GoodsFace::create({}, {.frame = nullptr, .countStyle = GoodsLook::Count::Plain}));
    const auto count = [face] {
        for (const Ref<Node>& child : face->children())
            if (const auto* label = dynamic_cast<const Label*>(child.get()))
                return label->contentSize().width;
        return 0.f;
    };
    face->show(kSword, 1'234'567);
    EXPECT_LE(count(), 48);
}

TEST_F(FacesTest, ALongRowGetsSmallerAndBeginsWhereItDid) {
    const auto rowOf = [](int tiles) {
        Node* const row = put(Node::create());
        // Tiles of 50 stand 58 apart around their centres. Five end at 40 + 4 × 58 + 25 = 297 and
        // fit into 300 as they are. Six would end at 355, so the 340 from the left edge at 15 are
        // scaled to 285, and the left edge and the middle line stay put.
        for (float x = 40; tiles-- > 0; x += 58) row->addChild(GoodsFace::create({x, 30}));
        fitRow(row, 300);
        const auto faces = row->children();
        const Vec2 begin = faces.front()->nodeToWorld({0, 25}), end = faces.back()->nodeToWorld({50, 25});
        EXPECT_EQ(begin.y, 30);
        EXPECT_NEAR(begin.x, 15, 0.01);
        return end.x;
    };
    EXPECT_EQ(rowOf(5), 297);
    EXPECT_NEAR(rowOf(6), 300, 0.01);
    EXPECT_NEAR(rowOf(20), 300, 0.01);
}

TEST_F(FacesTest, AFaceKeepsNothingOfWhatItShowedBefore) {
    GoodsFace* const face = put(GoodsFace::create());
    face->show(kSword, 150'000, 1);
    EXPECT_THAT(pictures(*face), ElementsAre("item_box_bg", "1", "q3_1", "star_b_1"));
    EXPECT_THAT(texts(), ElementsAre(std::string("15") + LL("cnwan")));
    // A count of 1 is not written, and without a row for two stars both the quality frame and the
    // star go.
    face->show(kSword, 1, 2);
    EXPECT_THAT(pictures(*face), ElementsAre("item_box_bg", "1")) << "a star level beyond the table";
    EXPECT_TRUE(texts().empty());
    face->show(777, 5, 1);
    EXPECT_THAT(pictures(*face), ElementsAre("item_box_bg"));
    EXPECT_TRUE(texts().empty());
}

TEST_F(FacesTest, TheWeaponLiesWhereItsRowSaysForTheFrame) {
    // The numbers belong to frames: with 0 for frame 7 the weapon is drawn behind the body. In the
    // pictures below, 100 marks the weapon, while the body's name begins with the gender.
    tables->net_hero_dress.put(1, {}).mov = {{6, 1}, {7, 0}};
    Figure* const figure = put(Figure::create())->show(Outfit{.gender = 2, .clothes = 18, .weapon = 1});
    EXPECT_THAT(pictures(*figure), ElementsAre("2_18_mov", "100_1_mov"));
    figure->setPose({.frame = 7});
    EXPECT_THAT(pictures(*figure), ElementsAre("100_1_mov", "2_18_mov"));
    figure->setPose({"spc", 4});
    // Weapon 18 has no row to place it and goes behind the body. The gender is left out and counts
    // as 1.
    figure->show(Outfit{.clothes = 18, .weapon = 18});
    EXPECT_THAT(pictures(*figure), ElementsAre("100_18_spc", "1_18_spc")) << "a skin without a row";
    figure->show(Outfit{.clothes = kFullDress, .weapon = 1});
    EXPECT_THAT(pictures(*figure), ElementsAre("1_19_spc"));
    figure->show(Outfit{.clothes = 777});
    EXPECT_TRUE(pictures(*figure).empty());
}

TEST_F(FacesTest, ALongValueWrapsBesideItsKey) {
    KeyValueRow* const row = put(KeyValueRow::create({}, "key", "short", {.width = 150}));
    const float oneLine = row->contentSize().height;
    row->setValue("a value that is much too long for one line");
    // The limit holds for key and value together, so the long value can only grow downwards.
    EXPECT_LE(row->contentSize().width, 150);
    EXPECT_GT(row->contentSize().height, oneLine);
}

}  // namespace
