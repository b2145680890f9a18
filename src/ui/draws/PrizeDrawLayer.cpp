/*
 * Presents the lucky draw: a wheel of prizes, two draw buttons, the player's points and the way
 * into the point shop. init() loads the data and builds the parts from it. A draw button checks
 * the price and asks the server; onExchSucceed() books the answer in history and returns an
 * Outcome. present() then runs the light round the wheel or goes straight to showOutcome(), which
 * opens the prizes and plays the notices. litPlace_ remembers where the light stands, and the next
 * spin starts from there.
 */
#include "ui/draws/PrizeDrawLayer.h"

#include <algorithm>
#include <climits>

#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChineseNumbers.h"
#include "data/FunctionConst.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "net/Ask.h"
#include "ui/draws/LuckyInfoLayer.h"
#include "ui/draws/PrizeBuyLayer.h"
#include "ui/draws/PrizeShopLayer.h"
#include "ui/items/ItemFacts.h"
#include "ui/kit/Gains.h"
#include "ui/kit/GoodsFace.h"
#include "ui/kit/ScreenEffect.h"
#include "ui/kit/TouchBlock.h"
#include "ui/shops/Prices.h"

using namespace engine;

namespace {

constexpr Vec2 kWheelMiddle{185, 174};
// Clockwise from the left spot of the top side, in the order of draw_.pool. Indexes count from 0,
// while the server's position counts from 1.
constexpr Vec2 kWheelSpots[kWheelPlaces] = {{142, 281}, {230, 281}, {295, 219}, {295, 129},
                                            {220, 59},  {142, 59},  {77, 129},  {77, 219}};
constexpr Color kWheelBrown{81, 36, 0};

}  // namespace

void PrizeDrawLayer::open(const Json::Value& draw) {
    SceneHandler::getInstance()->addFuncLayer(makeInit<PrizeDrawLayer>(draw));
}

bool PrizeDrawLayer::init(const Json::Value& draw) {
    if (!VxLayer::init()) return false;
    // Must come before the parts are built, since they read the pool, the price and the offers
    // from draw_.
    draw_.loadJson(draw);
    Sprite* const frame = addShopFrame(this, "shop_txt6");
    const auto [width, height] = frame->contentSize();
    addWheel(frame);
    addPoints(frame);

    TextLook look{.size = 16, .anchor = Anchors::TopLeft, .outline = {164, 122, 53}};
    frame->addChild(textAt({391, 335}, LL("prizeendclear"), look));
    look.color = kYellow;
    frame->addChild(textAt({33, 335}, formatText(LL("prizetime"), draw_.startDate, draw_.endDate), look));
    if (funConst->isNewHaweiChannel() && !draw_.strInfo.empty())
        frame->addChild(pictureButton("img_ui/img_global/global_th.png", {50, height - 105}, [this] {
            SceneHandler::getInstance()->addFuncLayer(LuckyInfoLayer::create(draw_.strInfo));
        }));
    frame->addChild(closeButton({width - 20, height - 30}, this));
    return true;
}

void PrizeDrawLayer::addWheel(Node* frame) {
    frame->addChild(sharedPicture("new_ui/img_global/xydb_bg2.png", kWheelMiddle));
    frame->addChild(screenEffect("special_eff", "ui_zp", kWheelMiddle));
    // loadJson() has cut the pool to kWheelPlaces, so place stays inside kWheelSpots.
    for (size_t place = 0; place < draw_.pool.size(); ++place)
        frame->addChild(prizeTile(kWheelSpots[place], draw_.pool[place]));
    frame->addChild(drawButton(DrawType::One, {185, 200}));
    frame->addChild(drawButton(DrawType::Ten, {185, 147}));
    // It starts on spot 0 to agree with the initial litPlace_, and stays hidden until the first
    // spin.
    light_ = addTo(frame, qualityGlow(kWheelSpots[0], 4));
    light_->setVisible(false);
}

Button* PrizeDrawLayer::drawButton(DrawType type, Vec2 position) {
    // Called twice, because the button takes two separate faces that differ in their outline.
    const auto face = [&](Color outline) {
        Sprite* const plate = sharedPicture("new_ui/img_global/xydb_ban.png");
        const float y = middleOf(*plate).y;
        if (draw_.currency() != PayType::None)
            plate->addChild(sharedPicture(currencyIcon(draw_.currency()), {35, y}));
        // The 64-bit price is held within int before it is narrowed: at 300000000 for one draw,
        // ten cost 3000000000, which is passed on as INT_MAX.
        plate->addChild(
            textAt({50, y}, IntToStringEx(static_cast<int>(std::clamp<int64_t>(priceOf(type), 0, INT_MAX))),
                   {.size = 16, .color = kYellow, .anchor = Anchors::Left, .outline = outline}));
        plate->addChild(textAt({140, y}, formatText(LL("prize"), drawsOf(type)),
                               {.size = 16, .anchor = Anchors::Right, .outline = outline}));
        return plate;
    };
    return Button::create(face(kWheelBrown), shrunkInPlace(face(Colors::Black)), nullptr, position,
                          [this, type] { callBackPrizeDraw(type); });
}

void PrizeDrawLayer::addPoints(Node* frame) {
    constexpr TextLook kLook{.size = 16, .color = kYellow, .outline = kWheelBrown};
    Sprite* const panel = addTo(frame, sharedPicture("new_ui/img_global/xydb_bg3.png", {455, 175}));
    const auto [width, height] = panel->contentSize();
    points_ = addTo(panel, textAt({width / 2, height - 20}, "", kLook));
    panel->addChild(sharedPicture("new_ui/img_global/xydb_bg7.png", {width / 2, 20}));
    panel->addChild(textAt({width / 2, 20}, formatText(LL("prizerule"), draw_.perPoint), kLook));
    // Two across and 90 down for each row: place 3 stands at 162, 70. Only the goodsId is handed
    // on, so the count stays 0.
    for (int place = 0; const Prize& goods : draw_.hotSale) {
        panel->addChild(prizeTile({place % 2 == 0 ? 64.f : 162.f, static_cast<float>(160 - place / 2 * 90)},
                                  {.goodsId = goods.goodsId}));
        ++place;
    }
    frame->addChild(
        pictureButton("new_ui/img_global/xydb_ban1.png", {454, 117}, [this] { callBackPrizeShop(); }));
    // Fills the label made empty above, so points_ must be set by now.
    updateState();
}

// PrizeShopLayer calls this as well, through its opener, once a purchase has changed the points.
void PrizeDrawLayer::updateState() {
    points_->setText(formatText(LL("prizetotal"), history->drawPoints));
}

// --- Requests

int64_t PrizeDrawLayer::priceOf(DrawType type) const {
    // Widened before the multiplication, so that ten times the count can't overflow int.
    return int64_t{draw_.pay.count} * drawsOf(type);
}

void PrizeDrawLayer::callBackPrizeShop() {
    // The goods that pay for a draw also choose the shop; below 1 there is no type to ask for.
    if (draw_.pay.goodsId < 1) return;
    Ask(this, "getPrizeShop", SignedRequest().add("type", draw_.pay.goodsId).addToken())
        .tag("Post_SendUpdateShop")
        .then([this](const Json::Value& result) {
            SceneHandler::getInstance()->addFuncLayer(PrizeShopLayer::create(result, this, draw_.id));
        });
}

void PrizeDrawLayer::callBackPrizeDraw(DrawType type) {
    // Goods that are not one of the three currencies have no PayType to check a balance by, so no
    // draw is sent.
    if (draw_.id.empty() || draw_.currency() == PayType::None) return;
    if (!canPay(draw_.currency(), priceOf(type), this)) return;
    Ask(this, "prizeDraw", SignedRequest().add("id", draw_.id).add("type", static_cast<int>(type)).addToken())
        .tag("Post_SendPrizeDraw")
        .spends()
        .then([this](const Json::Value& result) {
            // The result is booked first, whether or not the layer is still running, because the
            // server has already made the draw. If it isn't running, the wheel and the prizes are
            // left out and only the notices are played.
            const Outcome outcome = onExchSucceed(result);
            isRunning() ? present(outcome) : playGainToasts(nullptr, outcome.notices);
        });
}

PrizeDrawLayer::Outcome PrizeDrawLayer::onExchSucceed(const Json::Value& result) {
    // Taken first, these get no toast.
    takeMember(history->gold, result, "gold");
    takeMember(history->jade, result, "jade");
    takeMember(history->longCoin, result, "long");
    takeMember(history->drawPoints, result, "point");
    Outcome outcome{.prizes = readPrizes(result["goods"]), .notices = takeGains(result)};
    takeMember(outcome.position, result, "position");
    return outcome;
}

// --- Presenting

void PrizeDrawLayer::present(const Outcome& outcome) {
    // Only a lone prize with a place on the wheel is spun to; ten prizes, or a position of 0, go
    // straight to the outcome. Position 3 becomes index 2 in kWheelSpots. An empty prize list with
    // a valid position spins as well.
    const bool spins = outcome.prizes.size() < 2 && outcome.position >= 1 && outcome.position <= kWheelPlaces;
    updateState();
    light_->setVisible(spins);
    if (!spins) return showOutcome(outcome);
    // Held until the light has stopped, so that a second draw can't be tapped meanwhile; the last
    // call of playAnimation() undoes it.
    blockTouches(this);
    playAnimation(wheelSpin(litPlace_, outcome.position - 1), outcome);
}

// Each call takes one step off the front, waits for its delay, moves the light and calls again
// with the rest. Three steps make three such waits, then 0.2 seconds pass before the outcome. The
// callbacks hold their own copies of the steps and the outcome, since the caller's are gone when
// they run.
void PrizeDrawLayer::playAnimation(std::vector<WheelStep> steps, const Outcome& outcome) {
    if (steps.empty()) {
        const auto stopped = [this, outcome](float) {
            unblockTouches(this);
            showOutcome(outcome);
        };
        return scheduleOnce("playLayer", stopped, 0.2f);
    }
    // A copy, because the erase would put the following step in its place.
    const WheelStep next = steps.front();
    steps.erase(steps.begin());
    const auto step = [this, place = next.place, steps, outcome](float) {
        light_->setPosition(kWheelSpots[litPlace_ = place]);
        ChessPlayPrizeSound(300);
        playAnimation(steps, outcome);
    };
    // The delay is in milliseconds and the timer takes seconds: 150 becomes 0.15.
    scheduleOnce("playAction", step, static_cast<float>(next.delay) / 1000);
}

void PrizeDrawLayer::showOutcome(const Outcome& outcome) {
    // A draw can bring notices alone, and then no empty prize layer opens.
    if (!outcome.prizes.empty())
        SceneHandler::getInstance()->addFuncLayer(PrizeBuyLayer::create(outcome.prizes));
    playGainToasts(this, outcome.notices);
}
