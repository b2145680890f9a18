// How the tiles of the item screens differ from the plain ones.
#pragma once
#include "ui/kit/GoodsFace.h"

// Holds the looks that tiles hand to GoodsFace::create(), as constants fixed at compile time. A
// look names only what it sets itself; fields left out keep the defaults of GoodsLook. Bag must
// stay above Material, which copies places from it. Reward is a starting point: NGoodsSprite
// copies it and, for its large style, replaces the frame and the scale. Its scale of 50.f / 60 is
// about 0.83; the float matters, as whole numbers would divide to 0.
struct TileLooks {
    // Taken from kLargeGoods, so that a new large frame there reaches these looks too.
    static constexpr const char* kLargeFrame = kLargeGoods.frame;
    static constexpr const char* kRoundSoul = "new_ui/hero/icon_soul.png";
    // A pattern, not a finished path: %d stands for the number, so 3 gives q3.png. kSmallStar
    // works the same way.
    static constexpr const char* kSmallQuality = "new_ui/img_global/q%d.png";
    static constexpr const char* kSmallStar = "new_ui/img_number/star_%d.png";

    /// NGoodsSprite
    static constexpr GoodsLook Reward{.scale = 50.f / 60,
                                      .mark = {Anchors::TopLeft, {2, -2}, Anchors::TopLeft},
                                      .starAt = {},
                                      .count = {Anchors::BottomRight, {-4, 0}, Anchors::BottomRight},
                                      .countStyle = GoodsLook::Count::TenThousands,
                                      .countOnTop = true};
    /// BPGoodsSprite
    static constexpr GoodsLook Bag{.frame = nullptr,
                                   .soulMark = kRoundSoul,
                                   .mark = {Anchors::Middle, {-15, 15}, Anchors::Middle},
                                   .quality = kSmallQuality,
                                   .star = kSmallStar,
                                   .starAt = {0, -18},
                                   .count = {Anchors::Middle, {24, -25}, Anchors::BottomRight},
                                   .countStyle = GoodsLook::Count::Plain};
    // Mark and star follow Bag, so moving them there moves them here as well. Nothing is set for
    // the count.
    static constexpr GoodsLook Material{.frame = nullptr,
                                        .soulMark = kRoundSoul,
                                        .mark = Bag.mark,
                                        .quality = kSmallQuality,
                                        .star = kSmallStar,
                                        .starAt = Bag.starAt};
    // For the tiles of SpecialBoxTableView, which add the check box below the face themselves.
    // Scale 1 goes with the large frame here, as it does in Card.
    static constexpr GoodsLook BoxChoice{.frame = kLargeFrame,
                                         .scale = 1,
                                         .soulMark = kRoundSoul,
                                         .mark = {Anchors::TopLeft, {10, -10}, Anchors::Middle},
                                         .count = {Anchors::BottomRight, {-5, 10}, Anchors::Right},
                                         .countSize = 16,
                                         .countStyle = GoodsLook::Count::Plain};
    /// At the head of a dialog, which adds glow and star itself.
    static constexpr GoodsLook Card{.frame = kLargeFrame,
                                    .scale = 1,
                                    .soulMark = kRoundSoul,
                                    .mark = {Anchors::Middle, {-22, 22}, Anchors::Middle}};
};
