// What differs between the types of activities: where progress comes from, how it is judged and shown.
#pragma once
#include <span>

class HttpData;

struct BenefitTypes {
    enum : int { Packs = 1, GrowthFund, MonthlyCards, FirstPayment, DayFund };
};

struct ActivityType {
    static constexpr int kExchange = 1004;

    /// What makes a row claimable.
    enum class Measure {
        None,        // there are no rows
        Whole,       // the whole part of the progress reaches the condition
        Exact,       // the progress does
        RowCount,    // the row's own count does
        Listed,      // the condition is among the values reached
        Materials,   // an exchange
        Ranking,     // the server says so
        RedeemCode,  // no rows, but a field for a code
    };
    /// When the activity centre brings it up to date as it opens.
    enum class Opening { Never, BeforeBuilding, AfterBuilding };
    /// The arguments of "actcondition%d".
    enum class Wording { ConditionName, Price, WarName, ConditionGrade, GradeCondition };
    struct Request {
        HttpData (*make)(int activityId) = nullptr;
        const char *tag = "", *replyKey = "";
    };

    int id = 0;
    Measure measure = Measure::None;
    Opening opening = Opening::Never;
    Request request = {};
    int (*count)() = nullptr;  // of progress that the client knows itself
    Wording wording = Wording::ConditionName;
    bool showsNumbers = true;
    bool followsPurchases = false;

    bool hasRows() const {
        return measure != Measure::None && measure != Measure::Ranking && measure != Measure::RedeemCode;
    }

    /// In the order in which they are asked for.
    static std::span<const ActivityType> all();
    /// One that measures nothing for benefits and unknown types.
    static const ActivityType& of(int typeId);
};

/// Of the first hero of the army; 0 without one.
int mainHeroLevel();
/// Own heroes with a soul box, and those of the golden quality.
int getTotialSoul();
int getTotialGold();
