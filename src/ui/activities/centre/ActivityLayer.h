// The activity centre.
#pragma once
#include "ui/activities/centre/ActivityFrame.h"

class ActivityLayer : public ActivityFrame {
public:
    static void open();
    bool init() override;

    /// After a claim the exchanges are redrawn too, since materials may have come or gone.
    void updateShow(int id, int what) override;

private:
    engine::Node* makePane(int id) override;
    void close() override;
};
