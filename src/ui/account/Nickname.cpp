/*
 * Draws, checks and takes in nicknames; the dice only fills the box, and checking is left to
 * whoever reads it.
 */
#include "ui/account/Nickname.h"

#include <cstdlib>

#include "base/ChessFile.h"
#include "data/ChessData.h"
#include "engine/widgets/EditBox.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

static std::string anyOf(const TextMap& parts) {
    // The empty check avoids a modulo by zero. The number drawn is used as a key: 20 parts give 0
    // to 19, so the keys must run from 0 without gaps.
    return parts.empty() ? "" : valueAt(parts, std::rand() % static_cast<int>(parts.size()));
}

std::string randomNickname() {
    // Drawn in a statement of its own, as C++ doesn't fix which side of a + calls rand first.
    const std::string first = anyOf(qmData->firstNames);
    return first + anyOf(qmData->secondNames);
}

const char* nicknameFault(const std::string& name) {
    constexpr size_t kShortest = 2, kLongest = 15;  // in bytes, as the server counts
    // Five characters of three bytes make 15 and pass; a sixth makes 18 and is too long.
    if (name.size() < kShortest) return "nichengcuowu";
    if (name.size() > kLongest) return "nichengguochang";
    if (name.find(' ') != std::string::npos || qmData->isForbidden(name)) return "feifanicheng";
    return nullptr;
}

EditBox* addNicknameBox(Node* parent, Vec2 bar, Vec2 box) {
    parent->addChild(sharedPicture("new_ui/main/main_bg5.png", bar));
    const char* const room = "new_ui/hyaline/92x30.png";
    EditBox* const name =
        addTo(parent, EditBox::create(sharedPicture(room)->contentSize(), getRespath(room, 0, 1)));
    name->setPosition(box);
    name->setFontSize(16);
    name->setMaxLength(8);
    parent->addChild(pictureButton("new_ui/main/icon_dice.png", bar + Vec2{85, 0},
                                   [name] { name->setText(randomNickname()); }));
    return name;
}
