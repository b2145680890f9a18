/*
 * Describes one unit in a panel: name, bars, job, level, side, terrain and buffs. init builds the
 * empty parts once, and updateSprite fills them anew for each unit without changing it. The unit
 * is remembered as a bare pointer that the panel does not own.
 */
#include "battle/panels/ActorInfoSprite.h"

#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "model/state/History.h"
#include "model/unit/Vitals.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

// On an expedition the text is a player's name, found under the actor's id plus 1. Elsewhere own
// units get an empty text.
static std::string sideTextOf(const HistoryActor& unit) {
    if (history->BattleMode == BattleModes::Expedition)
        return valueAt(history->opponentNames, unit.actorId + 1).player;
    return unit.side == Sides::Friendly ? LL("youjun") : unit.side == Sides::Enemy ? LL("dijun") : "";
}

ActorInfoSprite* ActorInfoSprite::create() {
    return makeInit<ActorInfoSprite>();
}

bool ActorInfoSprite::init() {
    if (!Sprite::init()) return false;
    background_ = addTo(this, sharedPicture("new_ui/battle/war_infobg1.png", {}, Anchors::BottomLeft));
    bars_ = UnitBars(*background_, 99);
    level_ = textAt({192, 99}, "", {.size = 14, .anchor = Anchors::Right});
    side_ = textAt({5, 15}, "", {.size = 16, .anchor = Anchors::Left});
    terrainName_ = textAt({150, 15}, "", {.size = 16, .color = sideColor(0), .anchor = Anchors::Right});
    terrainGain_ = textAt({192, 15}, "", {.size = 14, .anchor = Anchors::Right});
    for (Label* label : {level_, side_, terrainName_, terrainGain_}) background_->addChild(label);
    return true;
}

void ActorInfoSprite::updateSprite(const HistoryActor* unit, const LandAttr* terrain) {
    unit_ = unit;
    // The side picks the background: side 0 takes war_infobg1.png, the picture that init starts
    // with.
    showPicture(background_, formatText("new_ui/battle/war_infobg%d.png", unit->side + 1));
    bars_.showName(*unit);
    bars_.showHp(*unit);
    bars_.showMp(*unit);
    const JobAttr* const job = unit->jobRow();
    level_->setText(formatText("%s %d%s", job ? job->name.c_str() : "", levelOf(*unit), LL("ji")));
    side_->setText(sideTextOf(*unit));
    side_->setColor(sideColor(unit->side));
    terrainName_->setText(terrain ? terrain->name : "");
    terrainGain_->setText(terrain ? formatText("%d%%", unit->getLandAbilityGain(terrain->mapId)) : "");
    updateBuff(unit);
    setVisible(true);
}

void ActorInfoSprite::updateBuff(const HistoryActor* unit) {
    // Icons are kept for reuse, so all are hidden first; otherwise those of a unit with more buffs
    // would stay visible.
    for (Sprite* icon : buffIcons_) icon->setVisible(false);
    size_t slot = 0;
    for (const auto& [buffId, buff] : unit->buffs) {
        const BuffElem* const row = qmData->net_buff.row(buffId);
        // A buff that has run out or has no table row takes no slot, which leaves no gap in the
        // line.
        if (buff.roundsLeft < 1 || !row) continue;
        if (slot == buffIcons_.size()) addChild(buffIcons_.emplace_back(Sprite::create()));
        Sprite& icon = *buffIcons_[slot];
        showPicture(&icon, formatText("new_ui/buff/%d.png", row->img));
        // The size is read after the new picture is set, since the place depends on it. Icons 20
        // wide have their centres at 10, 30 and 50, just above the background.
        const auto [width, height] = icon.contentSize();
        icon.setPosition(width * (static_cast<float>(slot++) + 0.5f),
                         height / 2 + background_->contentSize().height);
    }
}
