#include "net/SignedRequest.h"

#include "base/TeskMD5.h"
#include "model/state/History.h"
#include "model/state/LoginInfo.h"

SignedRequest& SignedRequest::add(std::string_view name, std::string_view text) {
    json_.add(name, text);
    sign(name, text);
    return *this;
}

SignedRequest& SignedRequest::addJson(std::string_view name, std::string_view json) {
    json_.addJson(name, json);
    sign(name, json);
    return *this;
}

SignedRequest& SignedRequest::addToken() {
    return add("gameToken", history->loginInfo->gameToken);
}

std::string SignedRequest::body() const {
    return JsonText(json_).add("validateCode", TeskMD5().ToMD5(query_)).text();
}

void SignedRequest::sign(std::string_view name, std::string_view value) {
    if (!query_.empty()) query_ += '&';
    query_.append(name) += '=';
    query_ += value;
}
