#include "ui/activities/centre/ActBaseSprite.h"

#include "base/Format.h"
#include "data/TextLookup.h"
#include "ui/items/NGoodsSprite.h"
#include "ui/kit/FitRow.h"
#include "ui/kit/FitText.h"

using namespace engine;

namespace {

constexpr float kRowTitleY = 79, kRowGoodsY = 35, kRowTileStep = 58, kRowGoodsEnd = 298;
constexpr TextLook kRowCounter{.size = 16, .anchor = Anchors::Right};

void showJudged(Label* label, const std::string& text, bool enough) {
    label->setText(text);
    label->setColor(enough ? Colors::Green : Colors::LightRed);
}

/// Of a label that is anchored at its right.
Vec2 leftEndOf(const Label& label) {
    return label.position() - Vec2{label.contentSize().width, 0};
}

NGoodsSprite* addRowTile(Node* parent, int goodsId, int count, Vec2 position) {
    NGoodsSprite* const tile = addTo(parent, NGoodsSprite::create(goodsId, count));
    tile->setPosition(position);
    tile->setMaxOffsetY(5);
    return tile;
}

void addRowTiles(Node* row, const GoodsMap& goods, Vec2 first, float step) {
    for (const auto& [goodsId, count] : goods) {
        addRowTile(row, goodsId, count, first);
        first.x += step;
    }
}

}  // namespace

void addGoodsTiles(Node* parent, const GoodsMap& goods, Vec2 first, float end, float step) {
    Node* const row = addTo(parent, Node::create());
    addRowTiles(row, goods, first, step);
    fitRow(row, end);
}

RewardStateViews* RewardStateViews::create(Vec2 position, const char* caption, Pressed pressed,
                                           const char* unmetPicture) {
    RewardStateViews* const states = make<RewardStateViews>();
    states->setPosition(position);
    states->views_ = {sharedPicture(unmetPicture),
                      captionedButton("img_ui/img_global/ban2_1.png", {}, LL(caption),
                                      {.size = 16, .outline = {170, 106, 51}}, std::move(pressed)),
                      sharedPicture("img_ui/img_global/ts_txt1.png")};
    for (Node* const view : states->views_) states->addChild(view);
    return states;
}

void RewardStateViews::show(RewardState state) {
    for (int number = 0; Node* const view : views_) view->setVisible(RewardState{number++} == state);
}

void ActBaseSprite::build(std::shared_ptr<ActGiftElem> row, const std::string& title, Color titleOutline,
                          const char* caption, Pressed pressed) {
    row_ = std::move(row);
    setContentSize(addTo(this, sharedPicture("img_ui/activity/activity_bg2.png", {}, Anchors::BottomLeft))
                       ->contentSize());
    title_ = addTo(
        this, textAt({2, kRowTitleY}, title, {.size = 16, .anchor = Anchors::Left, .outline = titleOutline}));
    states_ = addTo(this, RewardStateViews::create({340, kRowGoodsY}, caption, std::move(pressed)));
}

void ActBaseSprite::fitTitle(const Label* counter) {
    const float end = counter ? leftEndOf(*counter).x : contentSize().width;
    fitText(title_, {end - title_->position().x - 6, 0});
}

Label* ActBaseSprite::addCounter(const std::string& limit) {
    const Label* const target =
        addTo(this, textAt({contentSize().width - 10, kRowTitleY}, "/" + limit, kRowCounter));
    return addTo(this, textAt(leftEndOf(*target), "", kRowCounter));
}

ActRewardSprite* ActRewardSprite::create(std::shared_ptr<ActGiftElem> row, Texts texts, Pressed claim) {
    ActRewardSprite* const sprite = make<ActRewardSprite>();
    sprite->build(row, texts.condition, texts.outline, "lingqu", std::move(claim));
    if (texts.progress)
        sprite->progress_ = sprite->addCounter(texts.withCents ? formatText("%0.2f", row->condition.exact)
                                                               : std::to_string(row->condition.whole));
    addGoodsTiles(sprite, row->goods, {40, kRowGoodsY}, kRowGoodsEnd);
    sprite->texts_ = std::move(texts);
    sprite->updateReward();
    sprite->fitTitle(sprite->progress_);
    return sprite;
}

void ActRewardSprite::updateReward() {
    ActBaseSprite::updateReward();
    if (!progress_) return;
    const float progress = texts_.progress();
    if (texts_.withCents)
        showJudged(progress_, formatText("%0.2f", progress), progress >= row_->condition.exact);
    else
        showJudged(progress_, std::to_string(wholePartOf(progress)),
                   wholePartOf(progress) >= row_->condition.whole);
}

ActExchSprite* ActExchSprite::create(std::shared_ptr<ActGiftElem> row, Holdings held, Pressed exchange) {
    std::string names;
    for (const auto& [goodsId, count] : row->goods) {
        if (!names.empty()) names += LL("dunhao");
        names += HistoryGoods(goodsId).GetGoodsName(0);
    }
    ActExchSprite* const sprite = make<ActExchSprite>();
    sprite->held_ = std::move(held);
    sprite->build(row, LL("duihuan") + names, {0, 0, 0, 0}, "duihuan", std::move(exchange));
    sprite->timesLeft_ = sprite->addCounter(std::to_string(row->maxTimes));
    sprite->timesHeading_ = addTo(sprite, textAt({}, formatText("%s: ", LL("shengyucishu")), kRowCounter));
    Node* const line = addTo(sprite, Node::create());
    sprite->addMaterials(line);
    const auto materials = static_cast<float>(row->original.size());
    line->addChild(sharedPicture("img_ui/activity/global_sj.png", {64 * materials + 25, kRowGoodsY}));
    addRowTiles(line, row->goods, {kRowTileStep * materials + 78, kRowGoodsY}, kRowTileStep);
    fitRow(line, kRowGoodsEnd);
    sprite->updateReward();
    sprite->fitTitle(sprite->timesHeading_);
    return sprite;
}

void ActExchSprite::addMaterials(Node* line) {
    constexpr TextLook kLook{.size = 12, .anchor = Anchors::BottomRight, .outline = Colors::Black};
    for (Vec2 place{40, kRowGoodsY}; const auto& [goodsId, needed] : row_->original) {
        const Vec2 half = middleOf(*addRowTile(line, goodsId, 0, place)->getBackSprite());
        const Label* const need =
            addTo(line, textAt(place + Vec2{half.x - 5, 3 - half.y}, formatText("/%d", needed), kLook));
        heldLabels_[goodsId] = addTo(line, textAt(leftEndOf(*need), "", kLook));
        place.x += kRowTileStep;
    }
}

void ActExchSprite::updateReward() {
    ActBaseSprite::updateReward();
    showJudged(timesLeft_, std::to_string(row_->timesLeft()), row_->timesLeft() > 0);
    timesHeading_->setPosition(leftEndOf(*timesLeft_));
    for (const auto& [goodsId, label] : heldLabels_) {
        const int held = held_(goodsId);
        showJudged(label, std::to_string(held), held >= row_->original[goodsId]);
    }
}
