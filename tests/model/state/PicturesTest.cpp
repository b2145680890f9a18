/*
 * Checks which picture file stands for a unit, a fashion or a goods item. The tests write small
 * PNG files into a temporary image folder, let the state load them or build a path, and compare
 * widths or names. A unit's sheet is named after picture, variant and action, a fashion's after
 * its figure and action. When the exact file is missing, the rules for a substitute decide, and
 * they differ between loading a sheet and naming its path.
 */
#include "app/nodes/UnitFigure.h"
#include "base/ChessFile.h"
#include "base/canvas/QmImage.h"
#include "engine/draw/Image.h"
#include "engine/draw/Sprite.h"
#include "model/state/PlayerInfo.h"
#include "support/BattleFixture.h"
#include "support/TempDirectory.h"

/// Pictures are made on the spot; their width tells them apart.
class PicturesTest : public BattleFixture {
protected:
    PicturesTest() {
        ChessFile::configure("game", false);
        state.playerInfo = std::make_shared<PlayerInfo>();
        // The folders have to exist before paint() can save into them.
        for (const char* folder : {"UnitS", "Nunits"}) std::filesystem::create_directories(images + folder);
    }
    void paint(const std::string& name, int width) {
        // Three bytes for each pixel of two rows make 6 * width.
        const engine::Image image{.width = width, .height = 2, .pixels = std::vector<uint8_t>(6u * width)};
        ASSERT_TRUE(image.savePng(images + name));
    }
    void paintUnit(int picture, int variant, int width) {
        paint("UnitS/" + std::to_string(picture) + "_" + std::to_string(variant) + "_mov.png", width);
    }
    /// The widths of a unit's walking sheets by colour, 0 for a missing one.
    std::vector<int> sheets(const HistoryActor& unit, int colours) {
        // Loads afresh on each call, so pictures painted since the last one are found.
        state.LoadBattleActorImage(unit.actorId);
        std::vector<int> widths;
        for (int colour = 0; colour < colours; ++colour) {
            const QmImage* image = state.unitImage(state.unitMoveImages, unit.actorId, colour);
            widths.push_back(image ? image->width : 0);
        }
        return widths;
    }
    // The second and third number name the body's sheet and the last two the weapon's: {1, 2, 18,
    // 100, 7} leads to 2_18 and 100_7.
    static void dress(HistoryActor& unit, FashionSlots fashion) { unit.fashionSlots = fashion; }
    // movingInFront has the walking frames in which the weapon is drawn before the body.
    void addDress(int id, int type, int dressGoods, IntMap movingInFront = {}) {
        tables.net_hero_dress.put(
            id, {.id = id, .type = type, .dress = dressGoods, .atk = {}, .mov = movingInFront, .spc = {}});
    }

    // Declared before images, whose initial value asks it for its path.
    const TempDirectory files;
    const std::string images = files.path() + "packaged/game/img/";
};

TEST_F(PicturesTest, AMissingColourOfAHeroBorrowsAnother) {
    hero.unitImageId = 12;
    comrade.unitImageId = 13;
    paintUnit(12, 3, 30);
    paintUnit(13, 2, 20);
    paintUnit(13, 5, 50);
    EXPECT_EQ(sheets(hero, 7), std::vector<int>(7, 30));
    // Colour n belongs to file n + 1. A missing one takes the next lower file, or a higher one if
    // there is none: colour 3 falls from 4 to 2, and colour 0 rises from 1 to 2.
    EXPECT_EQ(sheets(comrade, 7), (std::vector<int>{20, 20, 20, 20, 50, 50, 50}));
    EXPECT_EQ(state.GetActorScaleImage(comrade.actorId, "mov", 0.5f)->width, 10);
}

TEST_F(PicturesTest, ASoldierShowsItsPromotion) {
    foe.unitImageId = 405;
    foe.initialJobId = 1;
    // Job 3 is two steps above the initial job 1.
    foe.setActorIdAttribute("ACTOR_JOBID", 3);
    EXPECT_EQ(state.getBattleActorImageId(foe.actorId), 6405);
    // Without a sheet of its own, picture 405 falls back to 5.
    paintUnit(5, 1, 5);
    EXPECT_EQ(state.GetActorScaleImage(foe.actorId, "mov", 1)->width, 5) << "the hero that it stands for";
    paintUnit(405, 2, 20);
    paintUnit(405, 4, 40);
    // Files 2 and 4 surround the missing third one, and the lower is taken.
    EXPECT_EQ(sheets(foe, 1), std::vector{20});
}

TEST_F(PicturesTest, HeroesAndSoldiersNeverShareASheet) {
    hero.unitImageId = 301;
    foe.unitImageId = 401;
    foe.initialJobId = 0;
    paintUnit(301, 1, 30);
    paintUnit(401, 1, 40);
    // The premise of the test: both have the same image id, so sheets filed under that id alone
    // would overwrite each other.
    EXPECT_EQ(state.getBattleActorImageId(hero.actorId), state.getBattleActorImageId(foe.actorId));
    EXPECT_EQ(sheets(hero, 1), std::vector{30});
    EXPECT_EQ(sheets(foe, 1), std::vector{40});
}

TEST_F(PicturesTest, FashionSheetsAreLoadedByFigure) {
    HistoryActor& changing = unit(17);
    dress(changing, {1, 2, 18, 100, 7});
    paint("Nunits/2_18_mov.png", 18);
    paint("Nunits/100_7_atk.png", 7);
    paint("Nunits/2_19_mov.png", 19);
    paint("Nunits/2_10020_mov.png", 20);
    // The returned index depends on the gender and picks the body's walking sheet; the attack
    // sheet of the weapon is found at 1.
    const int sheet = state.GetFashionImgIndex(&changing);
    EXPECT_EQ(state.fashionImagesA[18][sheet]->width, 18);
    EXPECT_EQ(state.fashionImagesB[7][1]->width, 7);
    // Its file is there, but nobody wears it yet, so it isn't loaded.
    EXPECT_FALSE(state.fashionImagesA.contains(19));
    putOn(changing, 1518);
    state.GetFashionImgIndex(&changing);
    EXPECT_EQ(state.fashionImagesA[19][sheet]->width, 19);
    // What slot 5 holds goes before the goods put on above.
    changing.equipSlots[5].setGoods(kRobe);
    state.GetFashionImgIndex(&changing);
    EXPECT_EQ(state.fashionImagesA[10020][sheet]->width, 20);
}

TEST_F(PicturesTest, AFashionIsDrawnForOneOfTwoGenders) {
    // The extremes check that a gender outside 1 and 2 is brought into range before it serves in
    // an index.
    constexpr int kLowest = std::numeric_limits<int>::min(), kHighest = std::numeric_limits<int>::max();
    const auto sheetFor = [this](int gender) {
        dress(hero, {1, gender, 18, 100, 7});
        return state.GetFashionImgIndex(&hero);
    };
    const int first = sheetFor(1), second = sheetFor(2);
    EXPECT_NE(first, second);
    for (const int gender : {kLowest, 0}) EXPECT_EQ(sheetFor(gender), first) << gender;
    for (const int gender : {3, kHighest}) EXPECT_EQ(sheetFor(gender), second) << gender;
}

TEST_F(PicturesTest, AGoodsIconFitsWhoWearsIt) {
    const auto add = [&](int id, int type, IntMap heroIds) {
        GoodsItem item;
        item.goodId = id;
        item.imageId = id == 60 ? 1000 : id + 100;
        item.goodsType = type;
        item.heroIds = std::move(heroIds);
        tables.dic_item.put(id, item);
    };
    add(60, kGoodsFragment, {});
    add(61, kGoodsFashion, {});
    add(62, kGoodsFashion, {{1, 2}, {5, 1}});
    add(63, kGoodsFashion, {{5, 1}});
    add(64, kGoodsWeaponSkin, {{5, 1}});
    // Rows count from 0, so row 4 is hero 5, whom the heroIds below name.
    tables.dic_hero.row(4)->gender = 2;
    const auto lord = std::make_shared<HeroElem>();
    state.playerInfo->heroMap[1] = lord;
    // The lord has no gender set yet and gets the second picture.
    EXPECT_EQ(state.GetGoodsImagePath(60), "img/Items/1000_2.png");
    lord->Gender = 1;
    EXPECT_EQ(state.GetGoodsImagePath(60), "img/Items/1000_1.png");
    EXPECT_EQ(state.GetGoodsImagePath(61), "img/Items/161_1.png");
    // Hero 1 is among the wearers, so the first gender is used; goods 63 is for hero 5 alone and
    // follows that hero's 2.
    EXPECT_EQ(state.GetGoodsImagePath(62), "img/Items/162_1.png");
    EXPECT_EQ(state.GetGoodsImagePath(63), "img/Items/163_2.png");
    // Weapon skins have one picture for both genders.
    EXPECT_EQ(state.GetGoodsImagePath(64), "img/Items/164.png");
    EXPECT_EQ(state.GetGoodsImagePath(kSword), "img/Items/0.png");
    EXPECT_EQ(state.GetFashionGoodsPath(63, &hero), "img/Items/163_1.png");
    dress(hero, {1, 2, 18, 100, 7});
    // The gender of the worn fashion goes before the hero's own.
    EXPECT_EQ(state.GetFashionGoodsPath(63, &hero), "img/Items/163_2.png");
    EXPECT_EQ(state.GetGoodImage(99), nullptr);
}

TEST_F(PicturesTest, AFigureTakesTheNextLowerColourOrPromotion) {
    foe.unitImageId = 12;
    EXPECT_EQ(foe.getActorSImgPath("mov", -1), "img/UnitS/12_1_mov.png") << "the last one tried";
    paintUnit(12, 2, 1);
    paintUnit(12, 5, 1);
    EXPECT_EQ(foe.getActorSImgPath("mov", -1), "img/UnitS/12_2_mov.png") << "of its side, or one below";
    // Unlike the loaded sheets, a path is sought downwards only: files 2 and 5 don't help colour
    // 0, and the last name tried comes back although it has no file.
    EXPECT_EQ(foe.getActorSImgPath("mov", 0), "img/UnitS/12_1_mov.png");
    // A grade of 6 also overrides the colour passed in: the search goes down from there to 5.
    foe.imageGrade = 6;
    EXPECT_EQ(foe.getActorSImgPath("mov", 0), "img/UnitS/12_5_mov.png") << "its own colour";

    foe.unitImageId = 450;
    foe.initialJobId = 20;
    foe.setActorIdAttribute("ACTOR_JOBID", 23);
    paintUnit(450, 2, 1);
    paintUnit(450, 4, 1);
    EXPECT_EQ(foe.getActorSImgPath("mov", -1), "") << "a hero without pictures";
    // Adds a row for each hero up to the foe, so that the foe's promotion can be looked up.
    for (int i = 0; i <= foe.actorId; ++i) tables.dic_turn.add({.heroIndex = i, .turn = 2});
    EXPECT_EQ(foe.getActorSImgPath("mov", -1), "img/UnitS/450_2_mov.png");
}

TEST_F(PicturesTest, ARestingFigureFacesItsWay) {
    paint("Nunits/1_18_mov.png", 10);
    paint("Nunits/100_7_mov.png", 10);
    addDress(7, 0, 0, {{8, 1}});
    dress(hero, {1, 1, 18, 100, 7});
    engine::Sprite &body = *engine::Sprite::create(), &weapon = *engine::Sprite::create();
    updateFashion(hero, &body, &weapon, 3, 1);
    // Frames are as high as the sheet is wide, 10, so 80 is frame 8. addDress() lists it, which
    // puts the weapon in front with z 4.
    EXPECT_EQ(body.cut(), (engine::Rect{0, 80, 10, 10}));
    EXPECT_TRUE(body.isFlippedX() && weapon.isFlippedX() && weapon.isVisible());
    EXPECT_TRUE(body.z() == 3 && weapon.z() == 4);
    updateFashion(hero, &body, &weapon, 3, 2);
    // 60 is frame 6, which isn't listed, so body and weapon change places.
    EXPECT_EQ(weapon.cut(), (engine::Rect{0, 60, 10, 10}));
    EXPECT_FALSE(body.isFlippedX());
    EXPECT_TRUE(body.z() == 4 && weapon.z() == 3) << "the weapon is behind in this frame";
    dress(hero, {});
    updateFashion(hero, &body, &weapon, 3, 2);
    EXPECT_FALSE(weapon.isVisible());
}

TEST_F(PicturesTest, AFashionMayBringAnotherFace) {
    HistoryActor& copied = unit(7);
    copied.ownFashionSlots = copied.fashionSlots = {1, 2, 18, 100, kRobe};
    EXPECT_EQ(copied.getFacePath(), "img/Face_s/8.png");
    // The own fashion shows in the face in this mode for the unit marked as a lead; before, the
    // same slots gave the plain face.
    state.BattleMode = BattleModes::Mirror;
    state.lineupLeads[7] = 1;
    EXPECT_EQ(copied.getFacePath(), "img/Face_s/8_2_18.png") << "the lead of a copied line-up";
    EXPECT_EQ(copied.getBigFacePath(), "img/Face/8_18.png");
    state.BattleMode = BattleModes::Campaign;
    EXPECT_EQ(copied.getFashionFaceId(), 0);
    // The dress in the fifth slot names kRing as its goods, and the face appears once slot 3 wears
    // that.
    addDress(kRobe, 0, kRing);
    copied.equipSlots[3].setGoods(kRing);
    EXPECT_EQ(copied.getFacePath(), "img/Face_s/8_6.png") << "of the weapon that belongs to the dress";
    // A body of the full kind brings its own face, which goes before the weapon's.
    GoodsItem full;
    full.goodsType = kGoodsFullFashion;
    tables.dic_item.put(18, full);
    addDress(18, 1, 0);
    EXPECT_EQ(copied.getFashionFaceId(), 18);
}

TEST_F(PicturesTest, SkillAnimationsAreNamedAfterFashionAndFacing) {
    dress(hero, {1, 2, 18, 100, 7});
    bool mirrored = false;
    EXPECT_EQ(hero.getAnimationPlayId(33, 1, mirrored), "2_18&100_7_s33");
    hero.direction = 3;
    EXPECT_EQ(hero.getAnimationPlayId(33, 2, mirrored), "2_18&100_7_s33_3");
    EXPECT_FALSE(mirrored);
    // There is no sheet for direction 1: that of 3 is played mirrored, and the flag tells the
    // caller to flip it.
    hero.direction = 1;
    EXPECT_EQ(hero.getAnimationPlayId(33, 2, mirrored), "2_18&100_7_s33_3");
    EXPECT_TRUE(mirrored);
    EXPECT_EQ(hero.getAnimationPlayId(33, 3, mirrored), "");
}
