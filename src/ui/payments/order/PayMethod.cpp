/*
 * Describes the ways to pay as rows of one table, which hold the check for a build, the builder of
 * the request and the parts of the notify URL. of() finds a row by its type and ofThisBuild() by
 * its check; AndroidTools then calls the row's builder. The builders turn a ChannelOrder into the
 * JSON members of their service, starting from requestOf(), and take settings of this build from
 * configuredText().
 */
#include "ui/payments/order/PayMethod.h"

#include <algorithm>

#include "app/phone/JavaCalls.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "data/ChessData.h"
#include "data/FunctionConst.h"
#include "data/ModConst.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"
#include "model/state/PlayerInfo.h"
#include "net/RoleReport.h"
#include "ui/activities/data/ActivityTypes.h"

namespace {

Json::Value requestOf(const ChannelOrder& order,
                      std::initializer_list<std::pair<const char*, Json::Value>> members) {
    Json::Value request;
    request["type"] = static_cast<int>(order.type);
    // The members are written after the type, so one that is itself called "type" would replace
    // it.
    for (const auto& [name, value] : members) request[name] = value;
    return request;
}

std::string yuanText(const ChannelOrder& order) {
    // The price is a whole number of yuan, so 6 becomes "6.00".
    return formatText("%d.00", order.item.rmb);
}

int buyerLevel() {
    // Without an army there is no main hero whose level could be taken, so the player's own level
    // is used.
    return history->army.empty() ? history->playerInfo->getPlaysLv() : mainHeroLevel();
}

Json::Value walletRequest(const ChannelOrder& order) {
    // Names and values alternate with nothing but commas between them, so a comma within a value
    // would shift whatever follows. An official build names its own channel id, others the one the
    // phone reports.
    const std::string body =
        formatText("qmid,Oj472124,chargeid,%s,buyid,111,platform,%s,pkgname,%s,channel,%s,ver,%s",
                   order.item.chargeId, deviceText(kDevicePlatform), deviceText(kDevicePackage),
                   funConst->isOfficial() ? funConst->getChannelId() : deviceText(kDeviceChannel),
                   deviceText(kDeviceVersion));
    // WeChat counts in fen, a hundredth of a yuan: a price of 6 goes out as "600" there and as
    // "6.00" to Alipay. The product is made in 64 bits, so that a large price can't overflow. Both
    // rows share this builder, which is why the order's type decides the price and the URL.
    const std::string fen = std::to_string(int64_t{order.item.rmb} * 100);
    return requestOf(order, {{"order", order.payId},
                             {"title", order.item.subject},
                             {"body", body},
                             {"price", order.type == PaymentType::WeChat ? fen : yuanText(order)},
                             {"wxapikey", history->playerInfo->WXAPIKEY},
                             {"url", PayMethod::of(order.type).notifyUrl()}});
}

Json::Value huaweiRequest(const ChannelOrder& order) {
    return requestOf(order, {{"productName", order.item.subject},
                             {"productDesc", order.item.subject},
                             {"applicationID", configuredText("hwAppId")},
                             {"requestId", order.payId},
                             {"amount", yuanText(order)},
                             {"chargeId", order.item.chargeId},
                             {"merchantId", configuredText("hwMerchantId")},
                             {"merchantName", configuredText("companyName")},
                             {"extReserved", configuredText("hwReserved")},
                             {"sign", configuredText("hwPrivateKey")},
                             {"url", PayMethod::of(order.type).notifyUrl()}});
}

Json::Value quickRequest(const ChannelOrder& order) {
    // The amount is a number here, while the other builders send their price as text.
    Json::Value request = requestOf(order, {{"name", "quickpayBegan"},
                                            {"goodsID", order.payId},
                                            {"goodsName", order.item.subject},
                                            {"cpOrderID", order.payId},
                                            {"count", 1},
                                            {"amount", static_cast<double>(order.item.rmb)},
                                            {"goodsDesc", order.item.subject},
                                            {"extrasParams", "nothing"},
                                            {"callbackUrl", PayMethod::of(order.type).notifyUrl()}});
    // The buyer's role is merged in last, so a member of the same name would replace one from
    // above.
    const Json::Value buyer = roleForChannel(buyerLevel());
    for (const std::string& name : buyer.getMemberNames()) request[name] = buyer[name];
    return request;
}

Json::Value x7syRequest(const ChannelOrder& order) {
    // These three come from the order's data. Where it lacks them, "0" and an empty text are sent.
    int notifyId = 0, gameGuid = 0;
    std::string gameSign;
    takeMember(notifyId, order.data, "notify_id");
    takeMember(gameGuid, order.data, "game_guid");
    takeMember(gameSign, order.data, "game_sign");
    return requestOf(order, {{"game_area", std::to_string(qmData->currentServerId)},
                             {"game_level", std::to_string(buyerLevel())},
                             {"game_orderid", order.payId},
                             {"game_price", yuanText(order)},
                             {"game_role_id", history->loginInfo->markCode},
                             {"game_role_name", history->playerInfo->Name},
                             {"notify_id", std::to_string(notifyId)},
                             {"subject", order.item.subject},
                             {"game_sign", gameSign},
                             {"game_guid", std::to_string(gameGuid)}});
}

Json::Value googleRequest(const ChannelOrder& order) {
    // The price is googlePrice and not the one in yuan, always with two decimals: 4.9 becomes
    // "4.90".
    return requestOf(order, {{"name", "startSDKPay"},
                             {"click", "googlePay"},
                             {"token", configuredText("googlePayToken", "XJBWN4")},
                             {"tradeNo", order.payId},
                             {"chargeId", order.item.chargeId},
                             {"googleID", order.item.googleId},
                             {"subject", order.item.subject},
                             {"price", formatText("%.2f", order.item.googlePrice)},
                             {"sdkName", "google"}});
}

// Store has to stay first, because of() falls back to the first row. A row without a check for its
// build is passed over by ofThisBuild() and can be found by its type alone. Desktop has a name but
// no request builder, so it can't be started through AndroidTools.
constexpr PayMethod kPayMethods[] = {
    {PaymentType::Store},
    {PaymentType::Desktop, "Win32PAY"},
    {PaymentType::WeChat, "WXPAY", nullptr, walletRequest, &ServerPartition::brastovin},
    {PaymentType::Alipay, "ALIPAY", nullptr, walletRequest, &ServerPartition::orvel},
    {PaymentType::Huawei, "HUAWEI", &FunctionConst::isNewHaweiChannel, huaweiRequest,
     &ServerPartition::huawei, "", "verifyHuaweiPay"},
    {PaymentType::Quick, "QUICK", &FunctionConst::isQuickChannel, quickRequest, &ServerPartition::quick, "/",
     "verifyQuickPay"},
    {PaymentType::X7sy, "X7SY", &FunctionConst::isX7syChannel, x7syRequest, nullptr, "", "verifyX7syPay"},
    {PaymentType::Google, "GOOGLEPAY", &FunctionConst::isGoogleChannel, googleRequest},
};

}  // namespace

std::string PayMethod::notifyUrl() const {
    // The row holds a pointer to a member, so the address is read from the current partition at
    // each call and follows a change of server. With an address A, Quick gives A/verifyQuickPay,
    // while Huawei, whose separator is empty, joins the two directly. X7sy names a callback but
    // has no address, so its URL is empty.
    return notifyAddress ? qmData->currentPartition().*notifyAddress + separator + callback : "";
}

const PayMethod& PayMethod::of(PaymentType type) {
    const auto* const found = std::ranges::find(kPayMethods, type, &PayMethod::type);
    // An unknown type is treated as Store, so AndroidTools::startPayment() returns false for it.
    return found == std::end(kPayMethods) ? kPayMethods[0] : *found;
}

const PayMethod* PayMethod::ofThisBuild() {
    // The first row whose check holds is taken, so the table's order would decide between two. The
    // pointer stays valid, since the table is constant; it is null when no check holds.
    for (const PayMethod& method : kPayMethods)
        if (method.isBuild && (funConst->*method.isBuild)()) return &method;
    return nullptr;
}

std::string configuredText(const char* key, std::string otherwise) {
    // The default is overwritten only by a setting that is there. While modConst is null, or when
    // gameConfig lacks the key, the caller gets its own default back.
    if (modConst) takeMember(otherwise, modConst->gameConfig, key);
    return otherwise;
}
