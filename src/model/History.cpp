/*
 * Defines the global history, null at the start, and a clearUserData that itself changes no
 * History field.
 */
#include "model/History.h"

#include "app/Chess.h"
#include "app/ChessViewTool.h"
#include "app/SceneHandler.h"

History* history = nullptr;

void History::clearUserData() {
    ChessViewTool::getInstance()->setScreenDefaultSize();
    Chess::getInstance()->removeAllScreen();
    SceneHandler::getInstance()->removeFuncLayer();
}
