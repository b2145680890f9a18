#include "ui/heroes/SoulRequest.h"

#include "app/Later.h"
#include "base/JsonRead.h"
#include "model/state/History.h"
#include "ui/activities/data/BeneLimitDaily.h"

void addOrUpHero(engine::Object* asker, int heroId, Ask::Take taken) {
    const ChipSoulDate::Elem souls = history->chipSouls->GetSoulElemByActorId(heroId);
    if (!souls) return;
    Ask(asker, "addOrUpHero", SignedRequest().add("id", souls->netId).addToken())
        .spends()
        .then([heroId, taken = std::move(taken)](const Json::Value& result) {
            int spent = 0;
            takeMember(history->gold, result, "gold");
            takeMember(spent, result, "minus");
            history->chipSouls->ReduceActorSoulNumByActorId(heroId, spent);
            taken(result);
            BeneLimitDaily::getInstance()->loadAloneJson(result);
        });
}
