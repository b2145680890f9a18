// Figures of the battle at hand for its result request, and the id under which a player is counted.
#pragma once
#include <map>
#include <string>

class ThinkingAnalyTool {
public:
    static ThinkingAnalyTool* getInstance();

    /// JSON text that is sent with the login.
    void setStrThinkingAnaly(const std::string& text) { analyticsText_ = text; }
    const std::string& getStrThinkingAnaly() const { return analyticsText_; }

    /// Starts the figures of a battle with the abilities of the own units.
    void clearThinkingAnaly();
    // Each keeps the highest value of a hero.
    void addHeroAttack(int heroId, int value) { raise(attackMax_, heroId, value); }
    void addHeroSpirit(int heroId, int value) { raise(spiritMax_, heroId, value); }
    void addHeroHarm(int heroId, int value) { raise(harmMax_, heroId, value); }

    struct Best {
        int heroId = 0, value = 0;
        bool operator==(const Best&) const = default;
    };
    /// The hero with the highest value, of equals the one with the smallest id.
    Best getMVPActoAttack() const { return best(attackMax_); }
    Best getMVPActorSpirit() const { return best(spiritMax_); }
    Best getMVPActorHarm() const { return best(harmMax_); }

    /// One second has passed.
    void updateTime() { ++battletime; }
    std::string getTimeString() const;

    int battletime = 0;  // seconds
    int failReason = 0;  // of a defeat, as the battle's script gives it

private:
    using Highest = std::map<int, int>;  // hero id → value

    static void raise(Highest& values, int heroId, int value);
    static Best best(const Highest& values);

    Highest attackMax_, spiritMax_, harmMax_;
    std::string analyticsText_;
};

/// Keeps the id with the channel and the player's id in it.
void ThinkingAnalyCallBackDATA(const std::string& json, const std::string& distinctId);
