/*
 * Checks how BgAddFashionSImg picks the pictures of a body and a weapon, and where and at which
 * depth it puts the two sprites. The fixture points the global qmData at its own tables and writes
 * strips of frames into a temporary package. A test adds pictures first, then calls build and
 * reads body, weapon and place.
 */
#include "app/nodes/UnitFigure.h"

#include <gtest/gtest.h>

#include "base/ChessFile.h"
#include "data/ChessData.h"
#include "engine/draw/Image.h"
#include "engine/draw/Sprite.h"
#include "support/TempDirectory.h"

using namespace engine;

namespace {

/// Every picture has its own frame size, by which it is told apart.
class UnitFigureTest : public testing::Test {
protected:
    UnitFigureTest() {
        ChessFile::configure("game", false);
        qmData = &tables;
        for (int16_t i = 0; i < 5; ++i) {
            ActorAttr hero;
            hero.gender = 2;
            tables.dic_hero.add(hero);
        }
        NetHeroDress skin;
        // Each pair is a frame and the weapon's depth in it. The tests look at frame 1, so an
        // attack has to give -1 and not the 1 of frame 0.
        skin.atk = {{0, 1}, {1, -1}};
        skin.mov = {{1, -2}};
        skin.spc = {{1, -3}};
        tables.net_hero_dress.put(3, skin);
        GoodsItem robe;
        robe.goodsType = kGoodsFullFashion;
        tables.dic_item.put(8, robe);
    }
    ~UnitFigureTest() override { qmData = nullptr; }

    void addPicture(const std::string& name, int side) const {
        Image image{
            .width = side, .height = side * 4, .hasAlpha = false, .premultiplied = false, .pixels = {}};
        // Four square frames lie one below the other with three bytes a pixel, as there is no
        // alpha: side 4 gives 4 x 16 pixels or 192 bytes.
        image.pixels.resize(static_cast<size_t>(side * side * 4 * 3));
        const std::string path = dir.put("packaged/game/img/Nunits/" + name + ".png", "");
        ASSERT_TRUE(image.savePng(path));
    }
    void build(int heroId, const std::map<int, int>& fashions, const std::string& action, int divX = 0,
               int divY = 0) {
        // The call moves place, so each build has to start from the same point again.
        place = {100, 100};
        BgAddFashionSImg(heroId, fashions, place, 1, parent, &body, &weapon, action, divX, divY);
    }

    const TempDirectory dir;
    ChessData tables;
    Node* parent = Node::create();
    Vec2 place;
    Sprite *body = nullptr, *weapon = nullptr;
};

TEST_F(UnitFigureTest, TheFigureComesFromTheFashionOrElseTheHero) {
    addPicture("1_7_atk", 4);
    addPicture("2_7_atk", 6);
    addPicture("9_7_atk", 8);
    // Hero 5 has gender 2 and gets 2_7_atk with side 6, unless fashion 9 overrides it. Hero 0 and
    // the unknown hero 99 fall back to 1_7_atk.
    const struct {
        int heroId, fashion;
        float side;
    } cases[] = {{5, 0, 6}, {5, 9, 8}, {0, -2, 4}, {99, 0, 4}};
    for (const auto& [heroId, fashion, side] : cases) {
        build(heroId, {{1, fashion}, {2, 7}}, "atk");
        ASSERT_TRUE(body);
        EXPECT_EQ(body->cut(), (Rect{0, side, side, side})) << heroId;
        EXPECT_EQ(weapon, nullptr);
    }
}

TEST_F(UnitFigureTest, TheWeaponLiesBeforeOrBehindTheBodyByFrame) {
    for (const char* action : {"atk", "mov", "spc"}) {
        addPicture(std::string("1_7_") + action, 10);
        addPicture(std::string("1_8_") + action, 10);
        addPicture(std::string("100_3_") + action, 20);
    }
    const std::pair<std::string, int> depths[] = {{"atk", -1}, {"mov", -2}, {"spc", -3}};
    for (const auto& [action, depth] : depths) {
        build(0, {{2, 7}, {4, 3}}, action, 2, -4);
        ASSERT_TRUE(body && weapon);
        EXPECT_EQ(weapon->z(), depth);
        EXPECT_EQ(body->z(), 0);
        EXPECT_TRUE(weapon->isVisible());
        // The frame size divided by divX and divY is added, here that of the weapon: 100 + 20 / 2
        // = 110 and 100 + 20 / -4 = 95.
        EXPECT_EQ(place, (Vec2{110, 95}));
        EXPECT_EQ(weapon->position(), place);
        EXPECT_EQ(body->position(), place);
    }
    build(0, {{2, 8}, {4, 3}}, "mov");
    EXPECT_FALSE(weapon->isVisible()) << "a whole costume has its own weapon";
}

TEST_F(UnitFigureTest, AMissingPictureLeavesOutItsLayer) {
    addPicture("1_7_mov", 10);
    build(0, {{2, 7}, {4, 3}}, "mov", 2);
    EXPECT_TRUE(body);
    EXPECT_EQ(weapon, nullptr);
    // Without a weapon the body's frame counts, 100 + 10 / 2 = 105, and a divisor of 0 leaves y
    // alone.
    EXPECT_EQ(place, (Vec2{105, 100}));
    build(0, {{2, 70}, {4, 3}}, "mov", 2);
    EXPECT_EQ(body, nullptr);
    // The one child is the body of the first build; the second build added nothing and set body
    // back to null.
    EXPECT_EQ(parent->children().size(), 1u);
}

}  // namespace
