// What all tiles of goods show: frame, picture, the mark of a soul or fragment, quality, star and count.
#pragma once
#include "ui/kit/DialogParts.h"

class HistoryGoods;

/// How one kind of tile differs from the small one of rewards.
struct GoodsLook {
    /// Where a part stands: `corner` of the frame, moved by `shift`.
    struct Spot {
        engine::Vec2 corner, shift, anchor;
    };
    enum class Count {
        Short,         // as IntToStringEx
        TenThousands,  // from 100,000 on with the text "wan"
        Plain,
    };

    const char* frame = "new_ui/img_global/item_box_bg.png";  // null for none: all corners are the middle
    float scale = 0.8f;                                       // of picture and mark
    const char* soulMark = "new_ui/img_global/icon_soul.png";
    Spot mark = {Anchors::TopLeft, {0, -2}, Anchors::TopLeft};
    const char* quality = "new_ui/img_global/q%d_1.png";
    const char* star = "new_ui/img_number/star_b_%d.png";
    engine::Vec2 starAt = {0, -21};  // from the middle
    Spot count = {Anchors::BottomRight, {-2, 0}, Anchors::BottomRight};
    float countSize = 14;
    Count countStyle = Count::Short;
    bool countOnTop = false;  // of quality and star
};
inline constexpr GoodsLook kSmallGoods{};
inline constexpr GoodsLook kLargeGoods{
    .frame = "new_ui/img_global/item_box_bg2.png", .scale = 1, .countSize = 16};

/// As large as its frame, with the position in its middle. It can be filled again and again, and takes no
/// taps by itself.
class GoodsFace : public engine::Node {
public:
    static GoodsFace* create(engine::Vec2 position = {}, const GoodsLook& look = kSmallGoods);

    /// A count below 2 and a star level of 0 don't show; an unknown id leaves the empty frame. These answer
    /// the face.
    GoodsFace* show(int goodsId, int count = 1, int starLevel = 0);
    GoodsFace* show(const HistoryGoods& item, int count = 1);
    void clear() { show(kNothing); }
    /// −1 while it is empty.
    int goodsId() const { return goodsId_; }

    // For the tiles that change a part after `show`.
    engine::Sprite* frame() const { return frame_; }
    engine::Sprite* picture() const { return picture_; }
    engine::Sprite* mark() const { return mark_; }

private:
    static constexpr int kNothing = -1;

    void place(engine::Node* part, const GoodsLook::Spot& spot, int z);
    std::string countText(int count) const;

    GoodsLook look_;
    int goodsId_ = kNothing;
    engine::Sprite *frame_ = nullptr, *picture_ = nullptr, *mark_ = nullptr, *quality_ = nullptr,
                   *star_ = nullptr;
    engine::Label* count_ = nullptr;
};
