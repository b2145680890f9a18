// The little that is needed of scripts and screens that don't exist yet.
#pragma once
#include <json/json.h>

#include <map>
#include <set>
#include <string>
#include <vector>

#include "app/EventDelegate.h"
#include "base/DPoint.h"
#include "engine/scene/Layer.h"
#include "net/PVPActorData.h"

struct BeneGift;
class EventDelegate;
class HistoryActor;
class HistoryGoods;

// Screens that a reply of the server opens, once they exist.
void openClanBoss(const std::map<int, int>& rights, const Json::Value& result, EventDelegate* owner,
                  const std::string& guildId);
void openClanSeason(const Json::Value& seasonWar);
void openMilitary(const Json::Value& result);
void openArmyShop(const Json::Value& result);
void openClanInfo(int textId);
