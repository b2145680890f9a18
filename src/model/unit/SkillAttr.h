// One row of the skill table.
#pragma once
#include <string>
#include <vector>

class HistoryActor;

/// This much or more in SkillAttr::mpConsume takes all MP that is left.
inline constexpr int kAllMp = 9999;

class SkillAttr {
public:
    int skillIndex = 0;  // row in the skill table: "skid" − 1
    int imageIndex = 0;  // "imgid" − 1
    int object = 0;
    int upgradable = 0;
    int type = 0;
    int skillType = 0;
    int mpConsume = 0;
    int power = 0;  // a hero id for Revive and Summon
    int hurtNum = 0;
    int propNum = 0;
    int propPer = 0;
    int seid = 0;  // the skill's kind, which most conditions test
    int seidRound = 0;
    int hitPer = 0;
    int buffHitPer = 0;
    int mp3 = 0;
    int delay1 = 0;
    int delay2 = 0;
    int bossLimit = 0;
    int fullAnim = 0;
    int noCopy = 0;
    int noCost = 0;
    int times = 0;    // casts allowed in a battle, 0 no limit
    int skillCd = 0;  // rounds between two casts
    int heroTimes = 0;
    int controlAtkid = 0;
    std::vector<int> animation;
    std::string name;
    std::string info;
    std::string effTxt;
    std::string effect;
    std::string explain;

    /// Whether the caster may cast the skill now.
    bool BeingAbleToCastSpells(HistoryActor* caster) const;
    /// The MP cost at the caster's skill level; with `nominal` a skill that takes all MP answers kAllMp.
    int GetMpConsume(const HistoryActor* caster, int nominal) const;
    /// Whether casting costs nothing. Belongs to the caster: the row is shared by everybody.
    bool isFree(const HistoryActor* caster) const;
    /// Whether script variable 5009 can switch the skill off.
    bool LimitUseSkill() const;
    /// What the caster's skill level adds to value 1 (hurt), 2 (prop) or 3 (percent).
    float GetExtraGainHp(const HistoryActor* caster, int which) const;
    /// Value 1, 2 or 3 with everything the caster adds to it.
    float getTotalSkillHurt(const HistoryActor* caster, int which) const;
    /// The caster's hero id for skills that remember who cast them, else 0.
    int GetCasterActorId(const HistoryActor* caster) const;

    /// The attack range row and the effect area row; a caster's traits may replace them.
    int getSkillAtkId(const HistoryActor* caster = nullptr) const;
    int getSkillEffectId(const HistoryActor* caster = nullptr) const;
    void setSkillAtkId(int id) { skillAtkId_ = id; }
    void setSkillEffectId(int id) { skillEffectId_ = id; }

    /// The number of cells that the skill's last predicted area covers.
    int getEffectNum() const { return effectNum_; }
    void setEffectNum(int cells) { effectNum_ = cells; }

private:
    int replacedRow(const HistoryActor* caster, int parameter) const;

    int skillAtkId_ = 0;
    int skillEffectId_ = 0;
    int effectNum_ = 0;
};
