/*
 * Draws a hero or unit as two sprites, body and weapon, that show the same frame of their own
 * sheets. The show functions store sheet paths that stop before the action, and showPose()
 * completes them with the action and frame of pose_. So the pose and the wearer can change
 * independently, as long as showPose() follows each change.
 */
#include "ui/kit/Figure.h"

#include <algorithm>

#include "app/Pictures.h"
#include "app/nodes/GreyNode.h"
#include "app/nodes/UnitFigure.h"
#include "data/ChessData.h"
#include "model/state/UnitSheets.h"
#include "model/unit/HistoryActor.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

namespace {

constexpr int kWeaponFigureSet = 100;

// Turns "a_12_mov.png" into "a_12_". Without an underscore rfind gives npos, which plus 1 is 0, so
// the result is empty and the layer hides.
std::string upToAction(const std::string& sheet) {
    return sheet.substr(0, sheet.rfind('_') + 1);
}

/// The sheets are columns of square frames.
void showSheetFrame(Sprite& layer, const std::string& sheet, const FigurePose& pose) {
    Texture* const texture = sheet.empty() ? nullptr : textureAt(sheet + pose.action + ".png");
    layer.setVisible(texture);
    if (!texture) return;
    const float side = texture->size().width;
    layer.setTexture(texture);
    // Frame 6 of a sheet 48 wide is cut from y = 288.
    layer.setCut({0, side * static_cast<float>(pose.frame), side, side});
    layer.setFlippedX(pose.mirrored);
}

}  // namespace

Figure* Figure::create(Vec2 position, FigurePose pose) {
    Figure* const figure = make<Figure>();
    figure->pose_ = pose;
    figure->body_ = addTo(figure, Sprite::create());
    figure->weapon_ = addTo(figure, Sprite::create());
    figure->setCascades(true);
    figure->setPosition(position);
    return figure;
}

Figure* Figure::show(const HistoryActor& hero) {
    return hero.fashionSlots[kFashionOn] >= 1 ? show(hero.fashionSlots) : show(hero, Outfit{});
}

Figure* Figure::show(const HistoryActor& hero, const Outfit& outfit) {
    // With clothes this is all. Without, the body is empty until filled below; a weapon stays
    // beside the hero's own sheet, but showUnit() takes it away.
    show(outfit);
    if (outfit.clothes > 0) return this;
    // A hero who has never joined has no side, and maybe no picture but that of its job.
    if (hero.unitImageId == 0 && hero.jobRow()) return showUnit(hero.jobRow()->imageId);
    bodySheet_ = upToAction(hero.getActorSImgPath(pose_.action, hero.side < 0 ? 0 : -1));
    showPose();
    return this;
}

Figure* Figure::show(const FashionSlots& slots) {
    return show(Outfit{slots[kFashionGender], slots[kFashionBody], slots[kFashionWeapon]});
}

Figure* Figure::show(const Outfit& outfit) {
    const bool armed = outfit.weapon > 0 && qmData->getWeaponVisible(outfit.clothes);
    bodySheet_ =
        outfit.clothes > 0 ? upToAction(fashionSheet(std::max(outfit.gender, 1), outfit.clothes, "")) : "";
    weaponSheet_ = armed ? upToAction(fashionSheet(kWeaponFigureSet, outfit.weapon, "")) : "";
    weaponSkin_ = outfit.weapon;
    showPose();
    return this;
}

Figure* Figure::showUnit(int picture, int variant) {
    bodySheet_ = upToAction(unitSheet(picture, variant, ""));
    weaponSheet_.clear();
    showPose();
    return this;
}

void Figure::clear() {
    show(Outfit{});
}

void Figure::setPose(FigurePose pose) {
    // A running play() would otherwise overwrite the frame of the new pose.
    unschedule("play");
    pose_ = pose;
    showPose();
}

void Figure::play(std::vector<int> frames, float secondsEach) {
    // An empty list would make the remainder below divide by 0.
    if (frames.empty()) return;
    auto showNext = [this, frames = std::move(frames), next = size_t{0}](float) mutable {
        pose_.frame = frames[next++ % frames.size()];
        showPose();
    };
    // Shows the first frame at once and moves next to 1. The schedule gets its copy afterwards, so
    // it goes on with the second frame.
    showNext(0);
    schedule("play", showNext, secondsEach);
}

void Figure::setGrey(bool grey) {
    for (Sprite* const layer : {body_, weapon_}) grey ? addSpriteGray(layer) : removeSpriteGray(layer);
}

void Figure::showPose() {
    showSheetFrame(*body_, bodySheet_, pose_);
    showSheetFrame(*weapon_, weaponSheet_, pose_);
    // The body lies at 0, so the weapon goes in front of it or behind it, which may change with
    // each frame.
    weapon_->setZ(weaponDepth(weaponSkin_, pose_.action, pose_.frame) != 0 ? 1 : -1);
}
