// What differs between the payment services.
#pragma once
#include <json/json.h>

#include <string>

class FunctionConst;
struct NetJadeCharge;
struct ServerPartition;

/// The numbers are those of the Java side.
enum class PaymentType { Store, Desktop, WeChat, Alipay, Huawei, Quick, X7sy, Google };

/// An order of the game server, as a service is asked to collect it.
struct ChannelOrder {
    PaymentType type;
    const NetJadeCharge& item;
    std::string payId;
    Json::Value data = {};  // that came with the order; it holds a signature: never log it
};

struct PayMethod {
    PaymentType type = PaymentType::Store;
    const char* mark = "";  // in "createOrder"
    /// The build that always pays this way.
    bool (FunctionConst::*isBuild)() const = nullptr;
    /// What the service is handed; null where the game hands nothing over. It holds keys: never log it.
    Json::Value (*request)(const ChannelOrder&) = nullptr;
    // Where the service tells the server of a payment: an address, and what follows it.
    std::string ServerPartition::*notifyAddress = nullptr;
    const char *separator = "", *callback = "";

    std::string notifyUrl() const;

    /// That of the store for an unknown type.
    static const PayMethod& of(PaymentType type);
    /// Null where the player chooses.
    static const PayMethod* ofThisBuild();
};

/// A text of the game's configuration, or the other one when it is missing.
std::string configuredText(const char* key, std::string otherwise = "");
