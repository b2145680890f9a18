// What a control tells its screen.
#pragma once

class QmControl;

struct Message {
    static constexpr int kAnsweredYes = 220;  // to the question of a script

    int id = 0;
    int parameter = 0;
    QmControl* sender = nullptr;
};

/// Released with DelMessage.
Message* CreateMessage(int id, QmControl* sender);
void DelMessage(Message* message);
