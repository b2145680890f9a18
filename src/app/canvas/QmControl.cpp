/*
 * Hands the owner a message that lives only during the call; without an owner nothing happens.
 */
#include "app/canvas/QmControl.h"

#include "app/canvas/Message.h"
#include "app/canvas/Screen.h"

void QmControl::sendMessage(int messageId) {
    Message message{.id = messageId, .sender = this};
    if (owner) owner->onMessage(&message);
}
