/*
 * Creates and deletes messages on the heap; `parameter` starts at 0.
 */
#include "app/canvas/Message.h"

Message* CreateMessage(int id, QmControl* sender) {
    return new Message{.id = id, .sender = sender};
}

void DelMessage(Message* message) {
    delete message;
}
