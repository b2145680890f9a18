/*
 * Opens the scenes of a war: a story gets its own screen, a battle gets a title card and the
 * battle screen. Here enterBattle clears the old screens, derives the mode from the first scene
 * and calls openScene, which relies on that mode. The card names either both opponents or the war.
 */
#include "ui/battle/overlays/BattleTitleLayer.h"

#include "app/SceneHandler.h"
#include "app/canvas/Chess.h"
#include "battle/screen/BattleScreen.h"
#include "battle/story/RedeScreen.h"
#include "data/ChessData.h"
#include "model/DoneAbove.h"
#include "model/state/History.h"
#include "model/state/PlayerInfo.h"
#include "model/wars/CurrentWar.h"
#include "ui/battle/ModeRules.h"
#include "ui/battle/Opponent.h"
#include "ui/kit/AtRandom.h"
#include "ui/kit/DialogParts.h"

using namespace engine;

static void addVersus(Node* card) {
    // The names sit against the two edges of the sign, so its box is needed first.
    const Rect sign =
        addTo(card, sharedPicture("img_ui/city/vs1.png", {middleOf(*card).x, 350}))->boundingBox();
    card->addChild(textAt({sign.x, 350}, history->playerInfo->Name,
                          {30, Colors::Yellow, Anchors::Right, {}, Colors::Black}));
    card->addChild(textAt({sign.x + sign.width, 350}, opponentName(),
                          {30, Colors::Green, Anchors::Left, {}, Colors::Black}));
}

bool BattleTitleLayer::init() {
    if (!VxLayer::init()) return false;
    Sprite* const card = addTo(this, sharedPicture("new_ui/bg/bg1.jpg", screenMiddle()));
    const float middle = middleOf(*card).x;
    if (ModeRules::current().showsVersus)
        addVersus(card);
    else
        card->addChild(textAt({middle, 320}, currentWar().name, {.size = 50, .anchor = Anchors::Bottom}));

    // A tip is drawn only from a list that has one.
    if (const auto& tips = qmData->tips; !tips.empty())
        card->addChild(textAt({middle, 91}, anyOneOf(tips), {.anchor = Anchors::Bottom}));
    return true;
}

void openScene() {
    Chess* const chess = Chess::getInstance();
    if (history->sceneMode == SceneModes::Story) return chess->appendScreen(new RedeScreen);
    BattleTitleLayer* const card = makeInit<BattleTitleLayer>();
    // Kept in the history so that other code can reach the card.
    history->battleTitleLayer = card;
    SceneHandler::getInstance()->addFuncLayer(card);
    chess->appendScreen(new BattleScreen);
}

void enterBattle() {
    Chess::getInstance()->removeAllScreen();
    // The old layer must go before openScene adds the card, or the card could be removed instead.
    SceneHandler::getInstance()->removeFuncLayer();
    // A first scene whose name begins with R is a story.
    const bool opensWithStory = valueAt(currentScenes(), 0).starts_with('R');
    history->sceneMode = opensWithStory ? SceneModes::Story : SceneModes::Battle;
    openScene();
}
