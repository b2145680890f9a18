// Trait parameters that come in groups: what a group is about, then its numbers.
#pragma once
#include "data/ChessData.h"
#include "model/unit/HistoryActor.h"

/// Whether a parameter of a trait type names the subject (an ability, a terrain, a skill type) or all of
/// them.
inline bool isAbout(int traitType, int parameter, int subject) {
    if (parameter == subject) return true;
    const SeidType* type = qmData->net_seid_add.row(traitType);
    return type && parameter == type->seidClass;
}

class TraitGroup {
public:
    TraitGroup(const TraitParams& params, int start) : params_(&params), start_(start) {}
    int operator[](int position) const { return (*params_)[start_ + position]; }

private:
    const TraitParams* params_;
    int start_;
};

/// A range over the groups of a unit's trait; empty without the trait.
class TraitGroups {
public:
    TraitGroups(const HistoryActor& unit, int traitType)
        : params_(unit.getSpecialMap(traitType)),
          length_(params_.size() == 0 ? 1 : qmData->groupLength(traitType)) {}

    struct End {};
    class Iterator {
    public:
        Iterator(const TraitParams& params, int length) : params_(&params), length_(length) {}
        TraitGroup operator*() const { return {*params_, start_}; }
        Iterator& operator++() {
            start_ += length_;
            return *this;
        }
        bool operator==(End) const { return start_ >= params_->size(); }

    private:
        const TraitParams* params_;
        int length_, start_ = 0;
    };
    Iterator begin() const { return {params_, length_}; }
    End end() const { return {}; }

private:
    const TraitParams& params_;
    int length_;
};
