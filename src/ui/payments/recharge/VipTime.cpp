/*
 * Turns the due time in a reply into a calendar day, and has the title bar and the home page
 * follow when the player was not yet marked as a VIP.
 */
#include "ui/payments/recharge/VipTime.h"

#include <algorithm>
#include <chrono>

#include "base/Format.h"
#include "base/JsonRead.h"
#include "model/state/History.h"
#include "ui/hub/Net_HomePage.h"
#include "ui/kit/TitleBars.h"

std::optional<std::string> takeVipDate(const Json::Value& result) {
    using namespace std::chrono;
    constexpr double kYear10000 = 2.534e14;
    const Json::Value& due = memberOf(result, "dueTime");
    if (!due.isNumeric()) return {};
    if (history->vipFlag == 0) {
        history->vipFlag = 1;
        updateTitleBar();
        Net_HomePage::delegate()->updateState();
    }
    // The clamp keeps the cast in range and the year at four digits. The eight hours count days in
    // UTC+8: 57600000 ms, which is 16:00 UTC on 1 January 1970, gives 1970-01-02.
    const milliseconds since1970(static_cast<int64_t>(std::clamp(due.asDouble(), 0., kYear10000)));
    const year_month_day date{sys_days(floor<days>(since1970 + hours(8)))};
    return formatText("%04d-%02d-%02d", static_cast<int>(date.year()), static_cast<unsigned>(date.month()),
                      static_cast<unsigned>(date.day()));
}
