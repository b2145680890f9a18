/*
 * Builds a message on the stack and hands it to the owner, if there is one, which must not keep
 * the pointer.
 */
#include "app/QmControl.h"

#include "app/Message.h"
#include "app/Screen.h"

void QmControl::sendMessage(int messageId) {
    Message message{.id = messageId, .sender = this};
    if (owner) owner->onMessage(&message);
}
