// Animations, toasts and sounds for what the smith has done.
#include "app/SceneHandler.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "engine/draw/Skeleton.h"
#include "model/goods/HistoryGoods.h"
#include "net/screens/NetPromptTool.h"
#include "ui/equipment/smithy/EquipLayer.h"
#include "ui/equipment/smithy/EquipmentInfoLayer.h"
#include "ui/equipment/smithy/EquipmentUp.h"
#include "ui/items/ItemFacts.h"
#include "ui/kit/ScreenEffect.h"
#include "ui/kit/Toast.h"
#include "ui/kit/TouchBlock.h"

using namespace engine;

namespace {

constexpr int kAnvilSound = 203, kNewEffectSound = 204;
constexpr Vec2 kOverTheItem{76, 205};

}  // namespace

// By now the reply has been applied to money and item, so this only shows the change. oldStar is
// the one trace of the state before.
void EquipmentUp::showResult(const SmithyOrder& order, const Json::Value& result, int oldStar) {
    SceneHandler* const scene = SceneHandler::getInstance();
    switch (order.kind) {
        case SmithyOrder::Strengthen:
            return onStrengSucceed(order, result, oldStar);
        case SmithyOrder::StrengthenTen:
            // The animation starts on the panel first, then the report of the ten attempts is laid
            // over the screen.
            onStrengSucceed(order, result, oldStar);
            return scene->addFuncLayer(EquipmentInfoLayer::create(result));
        case SmithyOrder::Recast:
        case SmithyOrder::KeepRecast:
            return onRecastSucceed(*order.item);
        case SmithyOrder::RecastTen:
            // Ten recasts leave the item as it is until one result is kept; the redraw is for the
            // jade spent.
            panel().updateLayer();
            return scene->addFuncLayer(EquipmentInfoLayer::create(result, order, this));
        case SmithyOrder::Enchant:
            return onEnchantSucceed(*order.item);
        case SmithyOrder::UnloadEnchant:
            return onUnLoadEnchantSucceed();
    }
}

// Answers the layer with the ten results. Keeping one has changed the item and gets the full
// recast animation; drawing again has only cost jade, so a plain redraw will do.
void EquipmentUp::onHttpReqSucceed(std::string tag, Json::Value) {
    const auto item = currentItem();
    if (tag == EquipmentInfoLayer::kKept && item) onRecastSucceed(*item);
    if (tag == EquipmentInfoLayer::kDrawnAgain) panel().updateLayer();
}

void EquipmentUp::onStrengSucceed(const SmithyOrder& order, const Json::Value& result, int oldStar) {
    constexpr int kBroadcastMaxStar = 10;
    playEffect("qh1", kOverTheItem);
    ChessPlayNetSound(kAnvilSound);
    // A failure is still redrawn through updateShow(), as the attempt has been paid for.
    if (!order.raisesStar(result, oldStar)) {
        refuseWith(LL("strengfailed"));
        return updateShow(current_);
    }
    const HistoryGoods& item = *order.item;
    // A single success counts as one star up, so 3 becomes 4. Ten attempts can gain several, so
    // the star is read from the item, which the reply has already replaced.
    const int star = order.kind == SmithyOrder::Strengthen ? oldStar + 1 : item.starLevel();
    tellNews(formatText(LL("qhcg"), item.GetGoodsName(0), star));
    // The redraw waits for the end of this animation, so the panel shows the new star only after
    // the effect has played on it.
    playEffect("qh2", panel().getCurStar(), [this] { updateShow(current_); });
    // A star whose row names special goods gets a second sound on top of the anvil.
    if (starLevelRow(star).specialGoods != 0) ChessPlayNetSound(kNewEffectSound);
    // Only items that can reach exactly 10 stars are announced; for others the news stays on this
    // screen.
    if (item.getMaxStar() == kBroadcastMaxStar)
        NetPromptTool::getInstance()->AddNetPrompt(Deeds::Strengthened, item.getGoodsId(), star);
}

// Plays in two steps: the hammering, then the toast together with the effect on the line, and only
// after that the redraw.
void EquipmentUp::onRecastSucceed(const HistoryGoods& item) {
    ChessPlayNetSound(kAnvilSound);
    // The name is fetched now because item is a mere reference, which may no longer hold when the
    // animation ends.
    playEffect("qh1", kOverTheItem, [this, name = item.GetGoodsName(0)] {
        tellNews(formatText("%s %s", name, LL("recastsucceed")));
        playEffect("cztx1", panel().getCurStar(), [this] { panel().updateLayer(); });
    });
}

// Has no animation to wait for, so it redraws at once. The boxes need it too: they show the stone,
// and the button to remove it depends on it.
void EquipmentUp::onEnchantSucceed(const HistoryGoods& item) {
    ChessPlayNetSound(kAnvilSound);
    tellNews(formatText("%s %s", item.GetGoodsName(0), LL("enchantsucceed")));
    panel().updateLayer();
    updateEquipBox();
}

void EquipmentUp::onUnLoadEnchantSucceed() {
    ChessPlayNetSound(kAnvilSound);
    tellNews(LL("cgxxls"));
    updateShow(current_);
}

// Plays on the panel of the current tab. The callback may start another effect, as
// onRecastSucceed() does.
void EquipmentUp::playEffect(const char* movement, Vec2 position, std::function<void()> ended) {
    Skeleton* const effect = addTo(panel().getInfoBG(), screenEffect("special_eff", "", position), 1);
    effect->onMovement = [ended = std::move(ended)](Skeleton* played, MovementEvent event,
                                                    const std::string&) {
        // Other movement events also arrive here; only the end removes the effect and runs the
        // callback.
        if (event != MovementEvent::Complete) return;
        played->removeFromParent();
        if (ended) ended();
    };
    effect->play(movement, Skeleton::Loop::Once);
    blockTouches(effect);
}
