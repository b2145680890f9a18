/*
 * Finds the point where a new player left off and leads on from there. Until the second war of the
 * guide is won, it starts the battle that is due or opens the lord's page. After that it asks for
 * the mails and starts GuideLayer, unless the guide's own war is won, too.
 */
#include "ui/hub/GuidedStart.h"

#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "model/wars/GuideTool.h"
#include "net/Ask.h"
#include "ui/heroes/ActorInfoLayer.h"
#include "ui/hub/GuideLayer.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/hub/mail/MailElem.h"

namespace {

void resumeBattles(bool firstIsWon) {
    GuideTool& guide = *GuideTool::getInstance();
    guide.setIsOpenGuide(true);
    guide.setbIsInitialization(false);  // the city after them keeps what they bring
    if (!firstIsWon) return guide.initBattle(GuideTool::kFirstWar);
    const HistoryActor* const lord = heroWithId(1);
    // Without goods in his first slot the lord isn't sent into the second war; his page opens
    // instead.
    lord && lord->equipSlots[0].isGoods() ? guide.initBattle(GuideTool::kSecondWar)
                                          : ActorInfoLayer::openLord();
}

/// The guide's first steps claim the goods of the first mail.
void resumeGuide(const Json::Value& emails) {
    // Tested again, since hub and guide may have changed while the reply was on its way.
    if (!Net_HomePage::current() || history->guideRunning) return;
    Mails mails = readMails(emails);
    arrangeMails(mails);
    // The marks lie at fixed places, so the first mail after arranging is the one that counts. If
    // it is read or empty, or the request failed, the guide starts at the campaign.
    const bool canClaim = !mails.empty() && !mails.front()->isRead && !mails.front()->goods.empty();
    GuideLayer::start(canClaim ? GuideLayer::From::Mail : GuideLayer::From::Campaign);
}

}  // namespace

void resumeGuidedStart() {
    const MapDateInfo& wars = *history->mapProgress;
    Net_HomePage* const hub = Net_HomePage::current();
    if (!hub || history->guideRunning || wars.isPassed(GuideTool::kWarOfGuide)) return;
    if (!wars.isPassed(GuideTool::kSecondWar)) return resumeBattles(wars.isPassed(GuideTool::kFirstWar));
    Ask(hub, "getAllEmail").orElse([] { resumeGuide({}); }).thenList("emails", resumeGuide);
}
