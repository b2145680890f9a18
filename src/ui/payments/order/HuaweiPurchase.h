#pragma once
#include <string>

/// As the phone reports it. The token is secret: never logged.
struct HuaweiPurchase {
    std::string data, token, product, order, message;
    int first = 0, second = 0;
};
