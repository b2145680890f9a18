/*
 * Sends the request that spends a hero's souls and books the reply in the shared history: the gold
 * first, then the souls, then the recruit or the higher quality. `show` comes after these, so a
 * redraw reads the new numbers, and it depends on the screen still running.
 */
#include "ui/heroes/SoulRequest.h"

#include "base/JsonRead.h"
#include "model/state/HeroById.h"
#include "model/state/History.h"
#include "model/unit/ActorJoinOwnDate.h"
#include "net/BlankResult.h"
#include "net/screens/NetPromptTool.h"
#include "ui/activities/data/BeneLimitDaily.h"
#include "ui/heroes/HeroFacts.h"

namespace {

ActorJoinOwnDate recruitOf(const Json::Value& result) {
    const Json::Value& hero = memberOf(result, "hero");
    ActorJoinOwnDate record = ActorJoinOwnDate::of(hero);
    takeMember(record.Gender, hero, "gender");
    record.GoodsValue = listOf(memberOf(result, "goods"));
    return record;
}

void takeRecruit(int heroId, const Json::Value& result) {
    // A reply without a usable hero id books nobody. inArmy is asked with the id less one, so hero
    // 5 is looked up as 4.
    if (const ActorJoinOwnDate record = recruitOf(result); record.ActorId > 0) {
        history->NewActorJoinOwn(record, !history->inArmy(record.ActorId - 1));
        history->popOpenNotice(kArmyGrownNotice);
    }
    NetPromptTool::getInstance()->AddNetPrompt(Deeds::Recruited, heroId);
}

void takePromotion(int heroId) {
    HistoryActor& hero = *heroWithId(heroId);
    // The reply isn't read for the new quality: it is counted up here, 3 to 4, and the prompt gets
    // the raised value.
    ++hero.quality;
    hero.UpdataGoodEffect();
    NetPromptTool::getInstance()->AddNetPrompt(Deeds::Promoted, heroId, hero.quality);
}

}  // namespace

void addOrUpHero(engine::Node* screen, int heroId, SoulUse use, std::function<void()> show) {
    const ChipSoulDate::Elem souls = history->chipSouls->GetSoulElemByActorId(heroId);
    if (!souls) return;
    // Captured by value, since the reply comes after addOrUpHero has returned.
    const auto take = [=, show = std::move(show)](const Json::Value& result) {
        takeMember(history->gold, result, "gold");
        const int spent = intMember(result, "minus");
        history->chipSouls->ReduceActorSoulNumByActorId(heroId, spent);
        if (use == SoulUse::Recruit)
            takeRecruit(heroId, result);
        else
            takePromotion(heroId);
        if (screen->isRunning()) show();
        BeneLimitDaily::getInstance()->loadAloneJson(result);
    };
    Ask(screen, "addOrUpHero", SignedRequest().add("id", souls->netId).addToken())
        .spends()
        .then(unlessBlank(take));
}
