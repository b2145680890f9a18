// How an answer of the stand-in goes wrong on purpose.
#pragma once
#include <json/json.h>

#include <string_view>

struct Fault {
    enum Kind {
        CloseConnection,  // the request isn't carried out
        Refuse,           // nor is it here
        LoseAnswer,       // it is carried out, and then the connection closes
        AnswerLate,
        SignWrongly,
        BreakJson,
        Empty,
        Garble
    };

    Fault(Kind faultKind, int faultNumber = 0) : kind(faultKind), number(faultNumber) {}
    /// "close", "lost", "late", "forged", "broken", "empty", "refuse", "refuse=CODE" or "garble=SEED". Throws
    /// std::runtime_error for anything else.
    static Fault parse(std::string_view text);

    Kind kind;
    int number;  // a refusal's error code, or the seed of the garbling
};

/// The result with some members dropped, of another type, or with absurd numbers; alike for the same seed.
Json::Value garbled(Json::Value result, int seed);
