/*
 * Sends a country map request chosen by kind and either opens the map with the reply or hands it
 * to the delegate with the same kind.
 */
#include "net/screens/HttpReqTools.h"

#include "net/Ask.h"
#include "ui/citywar/map/CountryMapLayer.h"

HttpReqTools* HttpReqTools::getInstance() {
    static HttpReqTools& instance = *new HttpReqTools;
    return &instance;
}

void HttpReqTools::onHttpRequest(int kind, const std::string& body, EventDelegate* delegate) {
    // In the order of Kind, which is the index: Move is 1 and gives moveToNextCity.
    constexpr const char* kNames[] = {"getMyPosition", "moveToNextCity", "getAllCityUsers", "getSomeUsers",
                                      "isEliteWarOpen"};
    Ask(this, kNames[kind], body.empty() ? SignedRequest().addToken().body() : body)
        .thenAny([kind, delegate = DelegateRef(delegate)](const Json::Value& result) {
            if (kind == MyPosition)
                CountryMapLayer::open(result);
            else
                delegate->onHttpReqSucceed(kind, result);
        });
}
