/*
 * Builds the pictures, corner pieces and request fields that the season screens have in common.
 */
#include "ui/season/SeasonParts.h"

#include "ui/kit/FullSize.h"

using namespace engine;

std::string seasonPicture(const std::string& name) {
    return "img_ui/season/" + name + ".png";
}

Button* addSeasonBack(Node* screen, Pressed pressed) {
    Button* const back = addTo(
        screen, pictureButton(seasonPicture("m_fh1"), {}, std::move(pressed), {.sound = kSeasonClick}), 2);
    // Twice the middle is the upper right corner. On a screen of 960 by 640, a button of 60 by 40
    // gets its middle at (930, 620), flush with both edges.
    back->setPosition(screenMiddle() * 2 - middleOf(back->item()));
    return back;
}

Sprite* addSeasonTitle(Node* screen, const char* name) {
    return addTo(screen, sharedPicture(seasonPicture(name), {0, fullSize().height - 2}, Anchors::TopLeft), 2);
}

SignedRequest fieldsOfSeason(int seasonId) {
    SignedRequest fields;
    fields.addToken().add("seasonWarID", seasonId);
    return fields;
}
