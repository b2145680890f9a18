// What each type of PopLayer is made of.
#pragma once
#include "ui/kit/DialogParts.h"
#include "ui/kit/overlays/PopLayer.h"

struct PopKind {
    enum Buttons { Pair, FixedPair, WidePair, ConfirmLow, ConfirmHigh, CancelOnly, NoButtons };
    enum Action { Confirm, RunZero, RunOne, RunType, ChildClose, AnswerYes, Nothing };
    enum Trait {
        Filled = 1 << 0,  // by the owner
        PopsIn = 1 << 1,
        Closable = 1 << 2,  // has a close button
        Warns = 1 << 3,
        Retitled = 1 << 4,    // setTitle changes its message
        Claimable = 1 << 5,   // with the value 1 its button says so
        NeedsClaim = 1 << 6,  // with another value its button only closes it
        StaysOpen = 1 << 7,
        Priced = 1 << 8,  // the value stands between its two texts
    };
    /// Where a message stands.
    enum Place { Usual, Shifted, Middle, AboveMiddle, Paragraph };

    PopType type = {};
    Buttons buttons = Pair;
    Action action = Nothing;
    int traits = 0;
    const char *text = nullptr, *secondText = nullptr;  // keys
    Place place = Usual;
    float textSize = 18;
    engine::Color textColor = {};
    const char* panel = "new_ui/img_global/pop_bg1.png";
    Caption caption = kConfirmCaption;

    bool is(Trait trait) const { return (traits & trait) != 0; }
};

/// The plain frame for an unknown type.
const PopKind& popKindOf(PopType type);
