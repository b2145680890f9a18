// The requests that activities, payments and the season use, with their fields.
#pragma once
#include <array>
#include <concepts>
#include <string>
#include <string_view>
#include <type_traits>

#include "net/SignedRequest.h"

/// One request, ready to send. Its tag is its name.
class HttpData {
public:
    struct Format {
        std::string_view name, fields;  // %d a number, %s a text
    };
    static constexpr Format kCatalogue[] = {
        {"getActivityNum", "aid=%d"},
        {"getActivityJade", "aid=%d"},
        {"getActivityMoney", "aid=%d"},
        {"getBenefitsNum", "id=%d"},
        {"getMyPayRank", "aid=%d"},
        {"newReceivePayRank", "aid=%d"},
        {"getPayRank", "aid=%d"},
        {"activitiesItem", "aid=%d&gid=%d"},
        {"activitiesItem2", "aid=%d&gid=%d"},
        {"receiveBenefits", "id=%d&gid=%d"},
        {"duihuan", "code=%s"},
        {"createOrder", "id=%d&payType=%s&choiceID=%d&fid=%d&sid=%d"},
        {"Win32pay", "payID=%s"},
        {"getOrderStatus", "payID=%s"},
        {"iosPayIsTrue", "payID=%s&receipt=%s&tid=%s"},
        {"setOrderStatus", "payID=%s"},
        {"googlePayIsTrue", "payID=%s&productId=%s&token=%s"},
        {"huaweiPayIsTrue", "payID=%s&purchaseToken=%s&productId=%s"},
        {"getAllSuperFundActivity", "seasonWarID=%d"},
        {"getSuperFundActivityStatus", "seasonWarID=%d"},
        {"superFundActivityItem", "aid=%d&gid=%d&fid=%d&seasonWarID=%d"},
        {"getActivitiesByType", "type=%d"},
        {"activitiesItem3", "aid=%d&gid=%d&num=%d"},
    };

    /// A name whose fields fit the values; the compiler refuses others. A name outside the catalogue has no
    /// fields.
    template <class... Values>
    class Name {
    public:
        template <std::convertible_to<std::string_view> Text>
        consteval Name(const Text& name) : format_{name, {}} {
            for (const Format& format : kCatalogue)
                if (format.name == format_.name) format_ = format;
            std::string_view rest = format_.fields;
            if (!(takes<Values>(rest) && ...) || !rest.empty()) throw "the values don't fit the request";
        }
        const Format& format() const { return format_; }

    private:
        template <class Value>
        static consteval bool takes(std::string_view& rest) {
            const size_t mark = rest.find('%');
            if (mark == rest.npos) return false;
            const bool fits = (rest[mark + 1] == 'd') == std::integral<Value>;
            rest.remove_prefix(std::min(mark + 3, rest.size()));
            return fits;
        }

        Format format_;
    };

    /// The values stand in the order of the fields.
    template <class... Values>
    static HttpData create(std::type_identity_t<Name<Values...>> name, const Values&... values) {
        return {std::string(name.format().name), fields(name.format(), values...).addToken().body()};
    }
    /// For a player who isn't logged in.
    template <class... Values>
    static HttpData createNotoken(std::type_identity_t<Name<Values...>> name, const Values&... values) {
        return {std::string(name.format().name), fields(name.format(), values...).body()};
    }

    std::string name, body;

private:
    HttpData(std::string requestName, std::string requestBody)
        : name(std::move(requestName)), body(std::move(requestBody)) {}
    template <class... Values>
    static SignedRequest fields(const Format& format, const Values&... values) {
        SignedRequest request;
        [[maybe_unused]] std::string_view rest = format.fields;
        (request.add(nextField(rest), values), ...);
        return request;
    }
    /// Takes the first field off the list.
    static std::string_view nextField(std::string_view& rest) {
        const std::string_view field = rest.substr(0, rest.find('='));
        rest.remove_prefix(std::min(field.size() + 4, rest.size()));
        return field;
    }
};
