// How an answer of the stand-in goes wrong on purpose.
#pragma once
#include <json/json.h>

#include <optional>
#include <string>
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
        Garble,
        UnknownRequest,  // an error page with status 404; it isn't carried out
        BadGateway       // one with 502, after it is carried out
    };

    Fault(Kind faultKind, int faultNumber = 0) : kind(faultKind), number(faultNumber) {}
    /// "close", "lost", "late", "forged", "broken", "empty", "unknown", "gateway", "refuse", "refuse=CODE" or
    /// "garble=SEED". Throws std::runtime_error for anything else.
    static Fault parse(std::string_view text);
    /// What `parse` reads.
    std::string text() const;

    Kind kind;
    int number;  // a refusal's error code, or the seed of the garbling
};

/// Faults of any kind that meet any request.
struct Mishaps {
    int seed = 0, percent = 0;

    /// Depends on nothing but the seed, the name and how often that came, since requests overtake each other.
    std::optional<Fault> faultOf(std::string_view request, int time) const;
};

/// The result with some members dropped, of another type, or with absurd numbers; alike for the same seed.
Json::Value garbled(Json::Value result, int seed);
