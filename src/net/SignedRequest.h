// The body of a request to the game server.
#pragma once
#include <concepts>
#include <string>
#include <string_view>

#include "base/JsonText.h"

/// The fields stand in the order in which they are added, once in the JSON body and once, plainly, in the
/// text that the server's signature check covers:
///
///     SignedRequest().add("warID", id).addToken().body()
class SignedRequest {
public:
    /// A yes or no goes as 1 or 0.
    template <std::integral T>
    SignedRequest& add(std::string_view name, T number) {
        return addJson(name, std::to_string(number));
    }
    SignedRequest& add(std::string_view name, std::string_view text);
    /// A list or an object that is JSON already.
    SignedRequest& addJson(std::string_view name, std::string_view json);
    /// The token of the player who is logged in.
    SignedRequest& addToken();

    /// For the few fields that the signature leaves out.
    template <class T>
    SignedRequest& addUnsigned(std::string_view name, const T& value) {
        json_.add(name, value);
        return *this;
    }
    SignedRequest& addUnsignedJson(std::string_view name, std::string_view json) {
        json_.addJson(name, json);
        return *this;
    }

    /// Everything, with the signature last.
    std::string body() const;

private:
    void sign(std::string_view name, std::string_view value);

    JsonText json_;
    std::string query_;
};
