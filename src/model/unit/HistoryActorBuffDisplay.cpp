// The buff icon and the buff animation over a unit on the battle map.
#include "base/ChessFile.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "engine/draw/Skeleton.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Director.h"
#include "model/state/History.h"

// Owns what is drawn for one unit. Copying is forbidden because a second owner would take the same
// nodes off the layer when it is destroyed.
struct BuffDisplay::Nodes {
    engine::Ref<engine::Sprite> icon;
    engine::Ref<engine::Skeleton> animation;
    std::string animationName;

    Nodes() = default;
    Nodes(const Nodes&) = delete;
    ~Nodes() {
        // The null layer is fine here, since empty arguments only detach and return before a layer
        // is used.
        showIcon({}, nullptr);
        play({}, nullptr);
    }

    /// An empty path takes the icon away.
    void showIcon(const std::string& path, engine::Node* layer) {
        constexpr float kScale = 0.6f;
        if (path.empty()) {
            if (icon) icon->removeFromParent();
            icon = nullptr;
        } else if (icon) {
            // An existing icon only changes its picture and keeps its parent and scale, so `layer`
            // matters just for the first one.
            icon->setTexture(path);
        } else {
            icon = engine::Sprite::create(path);
            icon->setScale(kScale);
            layer->addChild(icon);
        }
    }

    /// An empty name ends the animation.
    void play(const std::string& name, engine::Node* layer) {
        // Updates repeat the current name; without this return each of them would restart the
        // animation.
        if (name == animationName) return;
        if (animation) animation->removeFromParent();
        animation = nullptr;
        animationName = name;
        if (name.empty()) return;
        // Has to precede create, which gets only the name and no path.
        engine::Skeleton::load(getRespath(("buff_effect/" + name + ".ExportJson").c_str(), 0, 1));
        animation = engine::Skeleton::create(name);
        animation->play(name);
        layer->addChild(animation);
    }
};

void HistoryActor::updateBuffDisplay(engine::Node* layer) {
    constexpr int kAnimated = 2;
    const BuffElem *shown = nullptr, *played = nullptr;
    for (const auto& [buffId, buff] : buffs) {
        if (buff.roundsLeft <= 0) continue;
        const BuffElem& row = qmData->buff(buffId);
        // The first running buff supplies the icon and the first animated one the animation, so
        // the two can belong to different buffs.
        if (!shown) shown = &row;
        if (!played && row.isPlay == kAnimated) played = &row;
    }
    if (!shown) {
        // Lets go of the nodes; their destructor removes icon and animation from the layer.
        buffDisplay = {};
        return;
    }
    if (!buffDisplay.nodes) buffDisplay.nodes = std::make_shared<BuffDisplay::Nodes>();
    BuffDisplay::Nodes& nodes = *buffDisplay.nodes;
    nodes.showIcon(getRespath(formatText("new_ui/buff/%d.png", shown->img).c_str(), 0, 1), layer);
    nodes.play(played ? played->animation1 : std::string(), layer);
    if (nodes.animation) nodes.animation->setVisible(hidden == 0);
}

void HistoryActor::updateBuffPosition(bool visible) {
    if (!buffDisplay.nodes) return;
    constexpr int kCell = BattleField::kCellPixels;
    constexpr float kIconGap = 5;
    const float left = static_cast<float>(cell_x * kCell - history->viewX);
    // Map rows count downwards while the engine's y grows upwards: 96 pixels below the top of a
    // view 640 high is 544.
    const float top = engine::Director::instance().designSize().height -
                      static_cast<float>(cell_y * kCell - history->viewY);
    const bool shown = visible && hidden == 0 && withdrawn == 0;
    if (engine::Sprite* icon = buffDisplay.nodes->icon) {
        const engine::Size size = icon->contentSize();
        // Positions refer to the middle of the icon, so half its drawn size is added. At scale 0.6
        // a width of 50 moves it 15 to the right.
        const float half = icon->scale() / 2;
        icon->setPosition(left + size.width * half, top - size.height * half - kIconGap);
        icon->setVisible(shown);
    }
    if (engine::Skeleton* animation = buffDisplay.nodes->animation) {
        animation->setPosition(left + kCell / 2, top - kCell / 2);
        animation->setVisible(shown);
    }
}
