/*
 * Answers every request to open one of these screens with the same notice; the arguments are
 * ignored.
 */
#include "app/Later.h"

#include "app/EventDelegate.h"
#include "base/Format.h"
#include "data/ChessData.h"
#include "data/TextLookup.h"
#include "data/rows/RowTables.h"
#include "model/state/History.h"
#include "net/ITools.h"

using namespace engine;

static void announce(const char* key) {
    ITools::getInstance()->createGlobalPrompt(LL(key), false);
}
static void notBuiltYet() {
    // No screen opens that could take the loading display down, so this has to happen here, before
    // the notice.
    ITools::getInstance()->removeLoading();
    announce("jingqingqidai");
}

void openClanBoss(const std::map<int, int>&, const Json::Value&, EventDelegate*, const std::string&) {
    notBuiltYet();
}
void openClanSeason(const Json::Value&) {
    notBuiltYet();
}
void openMilitary(const Json::Value&) {
    notBuiltYet();
}
void openArmyShop(const Json::Value&) {
    notBuiltYet();
}
void openClanInfo(int) {
    notBuiltYet();
}
