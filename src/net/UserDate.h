// Purchases that the game server hasn't confirmed yet. Each is kept in a file until then, so that a paid one
// is never lost.
#pragma once
#include <json/json.h>

#include <map>
#include <string>

struct ReceiptInfo {
    int markCode = 0;  // the account that buys
    int chargeId = 0;  // what it buys
    std::string orderId;
    std::string receipt, recNum;  // of the store, once the player has paid

    /// Skips what is missing or of a wrong type.
    void parseJson(const Json::Value& row);
    Json::Value saveJson() const;
};

/// Every change is written at once.
class UserDate {
public:
    /// The first call reads the file.
    static UserDate* getInstance();

    /// False when there is no file.
    bool loadUserDate();

    void addTradeNo(const std::string& orderId, int chargeId);
    /// Does nothing for an unknown order, as does the next one.
    void addReceipt(const std::string& orderId, const std::string& receipt, const std::string& recNum);
    void deleteReceipt(const std::string& orderId);

    // In the order of the ids; null when there is none
    const ReceiptInfo* getPayInfo() const;
    /// One that this account has paid for.
    const ReceiptInfo* getReceiptInfo() const;

private:
    void parseJson(const Json::Value& document);
    void saveJson() const;

    std::map<std::string, ReceiptInfo> pending_;  // by order id
};
