/*
 * Follows the beginner's guide from its start in the hub, through a battle, to its end, and checks
 * how it gives way to messages from the server. updateGuide() moves it on step by step while
 * history->guideRunning is set, and the guide layer decides for each touch whether to keep it or
 * let it through. The hub tests prepare server replies first, as entering the hub sends the
 * requests.
 */
#include "ui/hub/GuideLayer.h"

#include "base/Deadline.h"
#include "model/wars/GuideTool.h"
#include "net/AskUntilTold.h"
#include "net/screens/NetPromptTool.h"
#include "ui/hub/OpenHub.h"

using namespace engine;

using Guide = OpenHub;

TEST(GuideRect, FollowsTheEdgesOfItsPlacement) {
    // Listed in the order of the placement numbers, starting at 1, so the order must match the
    // enum. The middle placements lie halfway between the edges: 55 between 10 and 100, 60 between
    // 20 and 100.
    const Vec2 corners[] = {{55, 60}, {10, 20}, {100, 20}, {10, 100}, {100, 100}, {55, 20}, {10, 60}};
    for (int placement = 1; const Vec2 corner : corners) {
        const GuideRect step{{10, 20, 30, 40}, static_cast<GuideRect::Placement>(placement++)};
        EXPECT_EQ(step.getRect({800, 480}), (Rect{corner.x, corner.y, 30, 40})) << step.placement;
    }
}

TEST_F(Guide, BeginsWithItsBattlesHoweverTheServerWritesAnEmptyList) {
    constexpr const char* kRequests[] = {"getMapInfo", "getUserPlotScript", "getAllActivities",
                                         "getBenefitsList"};
    const auto asked = [&] {
        int times = 0;
        for (const char* const request : kRequests) times += server.received(request);
        return times;
    };
    for (const char* const nothing :
         {R"({"MapInfo": [], "maps": [], "activities": [], "benefits": []})",
          R"({"MapInfo": {}, "maps": {}, "activities": {}, "benefits": {}})", "{}"}) {
        for (const char* const request : kRequests) answer(request, nothing);
        // Both the flag and the record of battles are reset, or the guide of the previous round
        // would carry over into this one.
        GuideTool::getInstance()->setIsOpenGuide(false);
        history->playerInfo->warCountMap.clear();
        enter();
        EXPECT_TRUE(GuideTool::getInstance()->getIsOpenGuide()) << nothing;
        // An empty answer is still an answer. Even a minute later, askUntold() must not send any
        // of these requests again.
        const int before = asked();
        Deadline::skip(60);
        askUntold();
        settle();
        EXPECT_EQ(asked(), before) << nothing;
    }
}

TEST_F(Guide, GoesOnByItselfInTheBattleAndEndsWithItsLastTap) {
    // True means that the guide keeps the touch, false that it reaches what lies below. The height
    // is turned over because touches count from the other end of the 400 high screen.
    const auto isTaken = [](Vec2 point) {
        Touch touch;
        touch.inView = {point.x, 400 - point.y};
        return GuideLayer::getInstance()->onTouchBegan(touch);
    };
    const auto advance = [](int steps) {
        while (steps-- > 0) updateGuide();
    };
    advance(3);  // doesn't count
    history->guideRunning = true;
    advance(18);
    EXPECT_FALSE(GuideLayer::getInstance()->isVisible()) << "a story is told";
    EXPECT_FALSE(isTaken({320, 200}) || isTaken({20, 20}));
    advance(1);
    EXPECT_TRUE(GuideLayer::getInstance()->isVisible());
    EXPECT_TRUE(isTaken({550, 200}));
    // The touch inside the step's area passes through and completes the step, but the next area
    // opens only after some frames, so 550 is still held at first.
    EXPECT_FALSE(isTaken({260, 200}));
    EXPECT_TRUE(isTaken({550, 200})) << "too early";
    StartedGame::frames(20);
    EXPECT_FALSE(isTaken({550, 200}));

    advance(20);
    // Held weakly, since the last touch ends the guide and the layer must be gone a frame later. A
    // strong reference would keep it alive.
    const WeakRef guide(GuideLayer::getInstance());
    EXPECT_TRUE(isTaken({385, 140}));
    StartedGame::frames();
    EXPECT_FALSE(guide || history->guideRunning);
}

TEST_F(Guide, LetsTheServerSpeakAndGoesOnWithItsStep) {
    enter();
    GuideLayer::start();
    StartedGame::frames();
    const GuideLayer& guide = *GuideLayer::getInstance();
    // Remembered so that the guide can be shown to return to the same step after the message, not
    // to the next.
    const Rect step = guide.area();
    const auto hear = [&](const char* told) {
        // The heartbeat carries more fields than the token alone, so they are named here.
        answer("heartbeatWA", told, "username isFirst gamePackage gameToken");
        history->firstHeartbeat = true;
        NetPromptTool::getInstance()->StartGetNetPrompt(true);
        settle();
        EXPECT_FALSE(guide.isVisible()) << told;
    };
    hear(R"({"sysMes": "hello"})");
    stroke({kSky});
    EXPECT_FALSE(shows("hello"));
    EXPECT_TRUE(guide.isVisible());
    EXPECT_EQ(guide.area(), step);

    hear(R"({"status": 0, "msg": "who?"})");
    tap(LL("shimingrz"));
    EXPECT_TRUE(shows("ty_rz1.png"));
    // Closing the plain message brought the guide back, but this one leads on to another screen,
    // and the guide stays hidden behind it.
    EXPECT_FALSE(guide.isVisible());
}
