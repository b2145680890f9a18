// The pop-up that describes one skill or trait.
#pragma once
#include "app/nodes/VxLayer.h"
#include "ui/heroes/SkillInfo.h"

class KeyValueRow;
class TextPage;

/// A touch beside the panel closes it.
class SkillSheet : public VxLayer {
public:
    bool onTouchBegan(engine::Touch& touch) override;
    void onTouchEnded(engine::Touch& touch) override;

protected:
    /// A trait is complete with it; a skill needs `showSkill`.
    bool initSheet(const SkillInfo& entry, const HistoryActor& hero, float windowHeight);
    /// Writes the skill's lines, and stays where the page is scrolled to.
    void showSkill(int level, const SkillValues& values);

    SkillInfo entry_;
    engine::Node* panel_ = nullptr;

private:
    engine::Node* rangeBox() const;

    const HistoryActor* caster_ = nullptr;
    KeyValueRow* cost_ = nullptr;
    TextPage* page_ = nullptr;
    bool closeOnRelease_ = false;
};

/// The icon with the badge of its kind, which `badgeShift` moves from the middle.
engine::Node* skillIcon(const SkillInfo& entry, engine::Vec2 position, float scale, engine::Vec2 badgeShift);
