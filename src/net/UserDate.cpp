/*
 * Keeps unconfirmed purchases in a map by order id and mirrors it in a saved JSON file. An order
 * enters without a receipt, gets one later and leaves when it is deleted; the whole file is
 * written anew after each of these steps. At the first use the saved rows are read back, so a
 * purchase outlasts a restart.
 */
#include "net/UserDate.h"

#include <algorithm>

#include "base/SavedJson.h"
#include "data/rows/Cell.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"

static constexpr const char* kReceiptFile = "iospay.dat";

void ReceiptInfo::parseJson(const Json::Value& row) {
    const auto number = [&row](const char* key, int& field) {
        // A missing or mistyped cell leaves the field as it was, which is the default in a fresh
        // ReceiptInfo.
        if (const Cell cell(row, key); cell.isInteger()) field = cell.number();
    };
    const auto text = [&row](const char* key, std::string& field) {
        if (const Cell cell(row, key); cell.isText()) field = cell.text();
    };
    number("markcode", markCode);
    number("chargeid", chargeId);
    text("orderid", orderId);
    text("receipt", receipt);
    text("recnum", recNum);
}

Json::Value ReceiptInfo::saveJson() const {
    Json::Value row;
    row["markcode"] = markCode;
    row["chargeid"] = chargeId;
    row["orderid"] = orderId;
    row["receipt"] = receipt;
    row["recnum"] = recNum;
    return row;
}

UserDate* UserDate::getInstance() {
    static UserDate& instance = []() -> UserDate& {
        UserDate& fresh = *new UserDate;
        // Called on the new object itself, since getInstance would enter this initialisation
        // again.
        fresh.loadUserDate();
        return fresh;
    }();
    return &instance;
}

bool UserDate::loadUserDate() {
    Json::Value document;
    if (!readSavedJson(kReceiptFile, document)) return false;
    parseJson(document);
    return true;
}

void UserDate::parseJson(const Json::Value& document) {
    const Json::Value rows = Cell(document, "payList").copy();
    if (!rows.isArray()) return;
    for (const Json::Value& row : rows) {
        ReceiptInfo purchase;
        purchase.parseJson(row);
        pending_[purchase.orderId] = purchase;
    }
}

void UserDate::saveJson() const {
    Json::Value document;
    // Set to an array first, so that an empty map is saved as an empty list and not as null.
    Json::Value& rows = document["payList"] = Json::arrayValue;
    for (const auto& [id, purchase] : pending_) rows.append(purchase.saveJson());
    writeSavedJson(kReceiptFile, document);
}

void UserDate::addTradeNo(const std::string& orderId, int chargeId) {
    // Replaces an entry with the same id, and with it any receipt it held.
    pending_[orderId] = {history->loginInfo->markCode, chargeId, orderId, {}, {}};
    saveJson();
}

void UserDate::addReceipt(const std::string& orderId, const std::string& receipt, const std::string& recNum) {
    const auto found = pending_.find(orderId);
    if (found == pending_.end()) return;
    found->second.receipt = receipt;
    found->second.recNum = recNum;
    saveJson();
}

void UserDate::deleteReceipt(const std::string& orderId) {
    if (pending_.erase(orderId) > 0) saveJson();
}

const ReceiptInfo* UserDate::getPayInfo() const {
    // Points into the map, so it holds only until that entry is deleted.
    return pending_.empty() ? nullptr : &pending_.begin()->second;
}

const ReceiptInfo* UserDate::getReceiptInfo() const {
    const int account = history->loginInfo->markCode;
    const auto found = std::find_if(pending_.begin(), pending_.end(), [account](const auto& entry) {
        // Both are needed: another account's purchase, or an order still without a receipt, is
        // passed over.
        return entry.second.markCode == account && !entry.second.receipt.empty();
    });
    return found == pending_.end() ? nullptr : &found->second;
}
