#pragma once
#include <json/json.h>

/// Codes of the error texts, "net_error_msg".
struct Errors {
    enum : int {
        Failed = 1,
        WrongLogin = 2,
        AccountExists = 3,
        NameTaken = 4,
        TooLittleJade = 6,
        TooLittleGold = 7,
        TooFewGoods = 8,
        NoTriesLeft = 9,
        NotOpen = 10,
        WrongIdentity = 13,
        LoggedOut = 100
    };
};

/// Thrown by whatever can't do what the player wants, before it changes anything.
struct Refusal {
    int code;
    Json::Value error;  // text for a code without one, or an object
    int status = 400;
};
