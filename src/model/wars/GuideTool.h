// The guided battles of a new player.
#pragma once

class GuideTool {
public:
    /// The two guided battles, and the war in which the guide through the city ends.
    static constexpr int kFirstWar = 500, kSecondWar = 501, kWarOfGuide = 502;

    static GuideTool* getInstance();

    bool getIsOpenGuide() const { return isOpenGuide_; }
    void setIsOpenGuide(bool open) { isOpenGuide_ = open; }
    /// Whether the home hub must rebuild the player's state when it opens.
    bool getbIsInitialization() const { return initialization_; }
    void setbIsInitialization(bool needed) { initialization_ = needed; }

    /// Sets up and starts a guided battle without the deployment screen.
    void initBattle(int warId);
    /// The part of it that needs no screen.
    void prepareBattle(int warId);

private:
    bool isOpenGuide_ = false;
    bool initialization_ = true;
};
