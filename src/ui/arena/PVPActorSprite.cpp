#include "ui/arena/PVPActorSprite.h"

#include "app/Pictures.h"
#include "app/Sound.h"
#include "base/Format.h"
#include "data/TextLookup.h"
#include "net/PVPActorData.h"
#include "ui/arena/PVPActorLayer.h"
#include "ui/kit/TapSprite.h"
#include "ui/kit/Toast.h"

using namespace engine;

PVPActorSprite* PVPActorSprite::create(Vec2 position, std::shared_ptr<const PVPActorData> opponent,
                                       bool clickable) {
    PVPActorSprite* const tile = make<PVPActorSprite>();
    tile->setPosition(position);
    tile->opponent_ = opponent;
    Sprite* const figure =
        addTo(tile, sharedPicture(formatText("new_ui/pvp/1_%d_%d.png", opponent ? opponent->Gender : 1,
                                             opponent ? opponent->FaceId : 1)));
    if (clickable) onTap(figure, [tile] { tile->callBackClick(); });
    tile->addChild(sharedPicture("new_ui/daily/stalker_bg2.png", {0, -70}));
    tile->addChild(
        textAt({0, -77}, opponent ? opponent->Name : "XXX", {.size = 16, .outline = Colors::Black}));
    tile->addRank(opponent ? opponent->RankID : 1);
    // An opponent at level 0 gets no badge, while an empty seat does get one, the picture for
    // level 0.
    if (const int vipLevel = opponent ? opponent->e_VipLv : 0; vipLevel != 0 || !opponent)
        tile->addChild(sharedPicture(formatText("new_ui/main/vip1_%d.png", vipLevel), {44, -45}));
    return tile;
}

void PVPActorSprite::addRank(int rank) {
    constexpr int kMedals = 3, kDigitStyle = 11;
    // Ranks up to 3 have a picture of their own; from 4 on the rank is drawn in digits at nearly
    // the same spot.
    if (rank <= kMedals)
        return addChild(
            sharedPicture(formatText("new_ui/img_global/global_ph_icon%d.png", rank), {-50, -43}));
    addTo(this, numberSprite(rank, false, kDigitStyle))->setPosition(-70, -43);
}

void PVPActorSprite::callBackClick() {
    playSound(Button::kClick);
    if (opponent_)
        parent()->addChild(PVPActorLayer::create(opponent_));
    else
        refuseWith(LL("pvpnorenshu"));
}
