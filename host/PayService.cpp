/*
 * Turns a payment request into a sheet of possible endings and acts out the one chosen. billOf
 * reads the request, showPaySheet draws it, and the pressed button hands the bill to endPayment,
 * which posts a notice for the paid endings and lets reportPayment tell the game. Huawei purchases
 * also leave a file under their order, so they outlive the process: reportUnconsumedPurchases
 * announces them again until consumePurchase removes the file.
 */
#include "host/PayService.h"

#include <filesystem>
#include <fstream>

#include "app/SceneHandler.h"
#include "app/nodes/VxLayer.h"
#include "app/start/JavaReports.h"
#include "base/Format.h"
#include "base/JsonRead.h"
#include "base/JsonText.h"
#include "data/ChessData.h"
#include "engine/scene/Director.h"
#include "engine/scene/Layer.h"
#include "engine/services/Files.h"
#include "engine/services/Http.h"
#include "engine/services/Tasks.h"
#include "ui/kit/DialogParts.h"
#include "ui/payments/order/PayMethod.h"

namespace host {
namespace {

using namespace engine;

// Pay reports once the notice is answered, PayLate reports before the notice goes out. PayAndDie
// sends the notice and leaves the game without a report. Cancel and Fail send no notice.
enum class PayEnding { Pay, PayLate, Cancel, Fail, PayAndDie };

struct Bill {
    PaymentType type;
    std::string order, item, price;
};

/// The services name the same things differently.
Bill billOf(const Json::Value& request) {
    // The first name that isn't null wins. A string is taken as it stands, a number gets two
    // decimals (6 becomes "6.00"), and no match gives an empty string.
    const auto firstOf = [&request](std::initializer_list<const char*> names) {
        for (const char* const name : names)
            if (const Json::Value& value = request[name]; !value.isNull())
                return value.isString() ? value.asString() : formatText("%.2f", value.asDouble());
        return std::string();
    };
    Bill bill{static_cast<PaymentType>(request["type"].asInt()),
              firstOf({"order", "requestId", "cpOrderID", "game_orderid", "tradeNo"}),
              firstOf({"title", "productName", "goodsName", "subject"}),
              firstOf({"price", "amount", "game_price"})};
    // WeChat requests count in hundredths: "1250" becomes "12.50".
    if (bill.type == PaymentType::WeChat) bill.price = formatText("%.2f", std::stod(bill.price) / 100);
    return bill;
}

/// Holds an empty file for each purchase, named as its order.
std::filesystem::path unconsumedFolder() {
    const auto folder = std::filesystem::path(files().writableDirectory()) / "channel";
    // Does nothing when the folder exists; without it, listing the folder on a first run would
    // throw.
    std::filesystem::create_directories(folder);
    return folder;
}

// Only the last path part of the order counts, so "a/b" is the file "b" directly in the folder.
std::filesystem::path unconsumedFile(const std::string& order) {
    return unconsumedFolder() / std::filesystem::path(order).filename();
}

/// The play scripts search the log for this prefix.
std::string purchaseTokenOf(const std::string& order) {
    return "secret42-" + order;
}

// Serves new and remembered purchases alike. A remembered one has nothing but its file name, so
// everything here must come from the order or be fixed.
void reportHuaweiPurchase(const std::string& order) {
    JavaReports::current->huaweiPaymentSucceeded(
        {.data = order, .token = purchaseTokenOf(order), .product = "goods", .order = order, .message = ""});
}

void reportPayment(const Bill& bill, PayEnding ending) {
    const bool paid = ending != PayEnding::Cancel && ending != PayEnding::Fail;
    if (bill.type == PaymentType::Huawei)
        return paid ? reportHuaweiPurchase(bill.order)
                    : JavaReports::current->huaweiPaymentFailed(bill.order, -1, "");
    // Paid gives 1 and unpaid 0, except that a cancelled Quick payment gives -1 to tell it from a
    // failed one.
    const int code = bill.type == PaymentType::Quick && ending == PayEnding::Cancel ? -1 : int{paid};
    JavaReports::current->paymentEnded(JsonText()
                                           .add("type", static_cast<int>(bill.type))
                                           .add("succeed", code)
                                           .add("order", bill.order)
                                           .text());
}

void endPayment(const Bill& bill, PayEnding ending) {
    // Copies the bill, as the report runs after this call has returned.
    const auto report = [bill, ending] { reportPayment(bill, ending); };
    if (ending == PayEnding::Cancel || ending == PayEnding::Fail) return runOnMainThread(report);

    // Opening the stream creates the file. That comes before the notice, so after PayAndDie the
    // purchase is still there for the next start.
    if (bill.type == PaymentType::Huawei) std::ofstream(unconsumedFile(bill.order)).flush();
    const std::string notice =
        JsonText().add("order", bill.order).add("token", purchaseTokenOf(bill.order)).text();
    const auto notify = [=] {
        httpPost({.url = qmData->currentPartition().appAddress + "payNotice", .body = notice},
                 [report, ending](const HttpResponse&) {
                     if (ending == PayEnding::Pay) report();
                     if (ending == PayEnding::PayAndDie) SceneHandler::getInstance()->exitGames();
                 });
    };
    if (ending != PayEnding::PayLate) return notify();
    constexpr float kLate = 1;
    // Hangs on the scene and not on the sheet, which is removed right after this call.
    Director::instance().scene()->scheduleOnce(
        "notice of " + bill.order, [notify](float) { notify(); }, kLate);
    runOnMainThread(report);
}

}  // namespace

void showPaySheet(const Json::Value& request) {
    constexpr std::pair<PayEnding, const char*> kChoices[] = {{PayEnding::Pay, "Pay"},
                                                              {PayEnding::PayLate, "Pay, notify late"},
                                                              {PayEnding::Cancel, "Cancel"},
                                                              {PayEnding::Fail, "Fail"},
                                                              {PayEnding::PayAndDie, "Pay and die"}};
    const Bill bill = billOf(request);
    VxLayer* const sheet = VxLayer::create();
    sheet->addChild(ColorLayer::create({238, 240, 243, 255}));
    Node* const middle = addMiddle(sheet);
    middle->addChild(textAt({0, 122}, bill.item, {.size = 22, .color = Colors::Black}));
    middle->addChild(textAt({0, 92}, bill.price, {.size = 28, .color = Colors::DarkRed}));
    for (float y = 45; const auto& [ending, caption] : kChoices) {
        Node* const plate = ColorLayer::create({45, 70, 99, 255}, {240, 38});
        plate->addChild(textAt(middleOf(*plate), caption));
        const auto choose = [sheet, bill, chosen = ending] {
            endPayment(bill, chosen);
            // Comes last, since the button that holds this closure goes with the sheet.
            sheet->removeFromParent();
        };
        middle->addChild(Button::create(plate, nullptr, nullptr, {0, y}, choose, Button::kSilent));
        y -= 48;
    }
    SceneHandler::getInstance()->addFuncLayer(sheet);
}

void reportUnconsumedPurchases() {
    // The order is copied out of the entry, because the report runs after the loop has moved on.
    for (const auto& file : std::filesystem::directory_iterator(unconsumedFolder()))
        runOnMainThread([order = file.path().filename().string()] { reportHuaweiPurchase(order); });
}

void consumePurchase(const std::string& purchaseData) {
    // The purchase data is the order itself, as reportHuaweiPurchase sent it. Removing a file that
    // is already gone does no harm.
    std::filesystem::remove(unconsumedFile(purchaseData));
}

}  // namespace host
